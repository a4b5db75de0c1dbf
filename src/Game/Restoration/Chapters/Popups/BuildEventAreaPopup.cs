/*
 * Hosts the chapter list manager in a popup page, and plays it on each showing with the buttons
 * locked.
 */
using Gemvault.Home;

namespace Gemvault.Restoration;

/// <summary>The chapter list as a popup.</summary>
public sealed class BuildEventAreaPopup : ChapterPopupPage
{
    private readonly AreaListManager_BuildEvent areaListManager;
    private bool inited;

    public BuildEventAreaPopup()
    {
        areaListManager = new AreaListManager_BuildEvent(this, "BuildEventAreaPopup_Title");
        Children.Add([areaListManager, CornerCloseButton()]);
    }

    public override void ShowMe()
    {
        HomeSceneUIManager.ScreenViewLog("screen_stories");
        base.ShowMe();
        // The scroll view is set up before the first play and kept for later showings, which only
        // play the list again.
        if (!inited)
            areaListManager.InitScrollView();
        inited = true;
        Flow.Run(areaListManager.PlayWithButtonsLocked());
    }
}
