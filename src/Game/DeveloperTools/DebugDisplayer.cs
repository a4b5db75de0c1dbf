/*
 * Attaches the developer tools to the game's screens from outside. DeveloperToolsPages subscribes
 * AddTools to the stage's NodeStarted event, and the type of the started node decides which tools
 * it gets; other nodes are left as they are. The buttons call the screen or its managers directly,
 * so they hold no state of their own.
 */
using Gemvault.Events;
using Gemvault.Home;
using Gemvault.Interface;
using Gemvault.Level;
using Gemvault.Restoration;

namespace Gemvault.DeveloperTools;

/// <summary>Says which screen gets which tools, and where. The screens themselves know nothing of them.</summary>
internal static class DebugDisplayer
{
    private const float ChapterButtonWidth = 290;

    public static void AddTools(Node node)
    {
        switch (node)
        {
            // The tools need the life display to refresh it after a change, so the HUD must
            // already contain one when it starts.
            case MainGameUIManager hud:
                hud.Children.Add(new LevelTools(hud.Find<LifeDisplayer>()!));
                break;
            case StartPopupDisplayer popup:
                popup.Children.Add(new StartPopupDebugArea(popup).AtTop(70));
                break;
            case HomeButtons buttons:
                // A negative distance puts the bar above its parent's upper edge: AtTop(-230) sets
                // Y to 230.
                buttons.Children.Add(HomeTools(buttons).AtTop(-230));
                break;
            case BuildUIManager screen:
                screen.Children.Add(new BuildTestButtons(screen).AtTop(170));
                break;
            case BuildScene2 chapter:
                chapter.AddControl(ChapterButtons(chapter).AtTop(330));
                break;
            // Matches only a list that sits directly in the page manager, since the button calls
            // that parent.
            case AreaListManager_BuildEvent { Parent: BuildEventPageManager page } list:
                list.Children.Add(new ToolBar(new TestButton("Previous chapter", page.SwitchToBuildTest, ChapterButtonWidth)).AtTop(170));
                break;
            case BattlePassAdvanceDetailPopup offer:
                offer.Children.Add(new ToolBar(new TestButton("Buy for free", offer.DebugBuy, 260)).AtTop(280));
                break;
            case CardCollectPageManager album:
                album.Children.Add(new AlbumDebugArea());
                break;
        }
    }

    private static ToolBar HomeTools(Node home) =>
        new(
            new TestButton("Vibration", () => PopupManager.Show(DeveloperToolsPages.Vibration)),
            new TestButton("Ads", () => PopupManager.Show(DeveloperToolsPages.Advertisements)),
            new TestButton("Reset story", () => ResetStory(home.Scene!), 210)
        );

    /// <summary>Does nothing while the story is locked.</summary>
    private static void ResetStory(Scene home)
    {
        // The story button is looked up at the click, not when the tools are built, so the answer
        // fits the present state of the home screen.
        if (home.Find<BuildEventHomeDisplayer>() is not { } storyButton)
            return;
        storyButton.DebugReset();
        // The reset comes first, so that the button and then the page, if there is one, are
        // refreshed from the new state.
        storyButton.OnRefreshState();
        BuildEventPageManager.Instance?.Reload();
    }

    private static ToolBar ChapterButtons(BuildScene2 chapter)
    {
        return new(Button("Previous chapter", chapter.DebugPrev), Button("Next chapter", chapter.DebugNext));

        TestButton Button(string text, Action change) =>
            new(
                text,
                () =>
                {
                    // Tested at each click, because the chapter may become busy long after the
                    // buttons were made.
                    if (!chapter.IsBusy)
                        change();
                },
                ChapterButtonWidth
            );
    }
}
