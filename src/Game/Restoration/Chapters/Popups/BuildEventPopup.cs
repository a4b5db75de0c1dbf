using Gemvault.Foundation;
using Gemvault.Home;
using Gemvault.Interface;

namespace Gemvault.Restoration;

/// <summary>The chapter screen as a popup.</summary>
public sealed class BuildEventPopup : ChapterPopupPage
{
    private readonly BuildScene2 buildScene;

    public BuildEventPopup()
    {
        buildScene = new BuildScene2(this);
        buildScene.AddControl(CornerCloseButton());
        buildScene.AddControl(
            new TextButton(Hue.Blue, "BuildEventAreaPopup_Title")
            {
                Anchor = new(0.5f, 0),
                Y = 100,
                clickEvent = SwitchToList,
            }
        );
        Children.Add(buildScene);
    }

    public override void ShowMe()
    {
        HomeSceneUIManager.ScreenViewLog("screen_savePage");
        // Behind the token hint it has stayed in view, and its sounds have gone on.
        bool wasInView = IsActive;
        base.ShowMe();
        if (wasInView || buildScene.IsBusy)
            return;
        AudioManager.StopAllLoopAudio();
        AudioManager.PlayBGM(ChapterPages.Music);
        buildScene.LoadBuildSceneV2();
        buildScene.EnterCheck();
    }

    /// <summary>The back key does not break off a dialogue.</summary>
    public override void OnClickCloseBtn()
    {
        if (!buildScene.IsBusy)
            base.OnClickCloseBtn();
    }
}
