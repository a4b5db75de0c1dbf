using Gemvault.Foundation;
using Gemvault.Home;
using Gemvault.Interface;

namespace Gemvault.Restoration;

/// <summary>The base of the two popups that show the chapter screen and the chapter list outside the story page.</summary>
public abstract class ChapterPopupPage : PopupPage, IChapterPage
{
    private bool awaitsClosing;

    protected ChapterPopupPage()
    {
        Fit = BannerFit.BannerAndEdge;
        enterType = EnterType.None;
    }

    public bool IsInFront => IsOnTop;

    /// <summary>A popup can't be slid away.</summary>
    public void SlideLock() { }

    public void SlideUnlock() { }

    public void SwitchToBuild() => PopupManager.Show(ChapterPages.Chapter, jumpTo: true);

    public void SwitchToList()
    {
        Leave(ChapterPages.Music);
        PopupManager.Show(ChapterPages.List, jumpTo: true);
    }

    public override void ShowMe()
    {
        base.ShowMe();
        if (!awaitsClosing)
            Flow.Run(RestoreHomeWhenClosed());
    }

    public override void OnClickCloseBtn()
    {
        Leave("BGM_common");
        HomeSceneUIManager.ScreenViewLog("screen_homePage");
        base.OnClickCloseBtn();
    }

    protected static CloseButton CornerCloseButton() =>
        new()
        {
            Anchor = new(0.5f, 1),
            Position = new(460, -60),
            Size = new(88, 88),
        };

    /// <summary>Does not rely on the close button, because a popup above this one can close them all.</summary>
    private async Flow RestoreHomeWhenClosed()
    {
        awaitsClosing = true;
        await Flow.Until(() => !PopupManager.IsOpen && !PopupManager.IsBusy);
        awaitsClosing = false;
        Leave("BGM_common");
        // The story page has a chapter screen of its own, which has missed what was built here.
        BuildEventPageManager.Instance?.Reload();
    }

    private static void Leave(string music)
    {
        BuildEventDataMgr.Instance.UpdateIcon?.Invoke();
        AudioManager.StopAllLoopAudio();
        AudioManager.PlayBGM(music);
    }
}
