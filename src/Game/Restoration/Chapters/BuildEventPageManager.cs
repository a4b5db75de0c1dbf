/*
 * Holds two children, the chapter scene and the chapter list, and shows one at a time through
 * ShowList. InitMe prepares the list and then calls Reload, which picks the child by the model's
 * HasEnded. SwitchToList brings up the list with its completion animation, and the start button of
 * a book leads back through SwitchToBuild. SlideLock and SlideUnlock bracket the stretches in
 * which the player must stay on the page.
 */
using Gemvault.Foundation;
using Gemvault.Home;

namespace Gemvault.Restoration;

/// <summary>The story page of the home screen. It shows the current chapter, or the list after a chapter is completed.</summary>
public sealed class BuildEventPageManager : Node, IChapterPage
{
    private readonly BuildEventDataMgr model = BuildEventDataMgr.Instance;
    private readonly BuildScene2 buildScene2;
    private readonly AreaListManager_BuildEvent areaListManager;
    private ScrollRectSyncher? syncher;

    /// <summary>The page has started its music.</summary>
    private bool bgmFlag;

    public BuildEventPageManager()
    {
        buildScene2 = new BuildScene2(this) { IsActive = false };
        areaListManager = new AreaListManager_BuildEvent(this) { IsActive = false };
        ClipsChildren = true;
        Children.Add([buildScene2, areaListManager]);
        Stage.Current.Set(this);
    }

    public static BuildEventPageManager? Instance => Stage.Current.Find<BuildEventPageManager>();

    public bool IsInFront => HomeSceneUIManager.Instance?.Pages.CurrentPage == PageManager.StoryPage;

    public void InitMe()
    {
        // Loading the chapter consumes its announcement.
        model.AnnouncedChapter = model.NeedNewChapterPopup() ? model.EventData.popupSceneID : null;
        // Needs the home screen to exist already. Until this is set, SlideLock and SlideUnlock act
        // on the page slider alone.
        syncher = new ScrollRectSyncher(HomeSceneUIManager.Instance!.Pages, areaListManager.scrollRect);
        areaListManager.areaArea.Resize();
        areaListManager.InitScrollView();
        Reload();
    }

    /// <summary>Shows the model's state afresh.</summary>
    public void Reload()
    {
        ShowList(model.HasEnded);
        if (model.HasEnded)
            Flow.Run(areaListManager.AnimationTest());
        else
            buildScene2.LoadBuildSceneV2();
    }

    public void EnterPage()
    {
        // While the list is showing, the page leaves the music as it is and makes no entry check.
        if (!buildScene2.IsActive)
            return;
        AudioManager.PlayBGM(ChapterPages.Music);
        bgmFlag = true;
        buildScene2.EnterCheck();
    }

    public void LeavePage()
    {
        if (bgmFlag)
        {
            AudioManager.StopAllLoopAudio();
            AudioManager.PlayBGM("BGM_common");
            bgmFlag = false;
        }
        // The next visit then finds the chapter scene active, even if the player left from the
        // list. With the list in front, EnterPage would return early.
        if (!model.HasEnded)
            ShowList(false);
    }

    public void ResizeMask(float width, float height) => Width = width;

    public void UpdateList() => areaListManager.UpdateCurrent();

    public void SwitchToBuild()
    {
        // EnterPage acts only on an active chapter scene, so the switch comes first.
        ShowList(false);
        EnterPage();
    }

    public void SwitchToList()
    {
        ShowList(true);
        Flow.Run(areaListManager.PlayWithButtonsLocked());
    }

    public void SlideLock()
    {
        Stage!.Log.Info("Lock");
        syncher?.IsEnabled = false;
        HomeSceneUIManager.DisablePageSlider();
    }

    public void SlideUnlock()
    {
        Stage!.Log.Info("Unlock");
        syncher?.IsEnabled = true;
        HomeSceneUIManager.EnablePageSlider();
    }

    public void SwitchToBuildTest()
    {
        ShowList(false);
        buildScene2.DebugPrev();
    }

    private void ShowList(bool isList)
    {
        buildScene2.IsActive = !isList;
        areaListManager.IsActive = isList;
    }
}
