/*
 * Drives whole players through the first minutes around a tutorial, with clicks at awkward moments
 * or a restart in the middle. Before builds a player one win short of the tutorial, Win and
 * CloseAllPopups bring him to it, and FindNextLevel then plays on by what is on the screen and
 * reports whether he was taught. Timing faults depend on single steps, so two tests repeat the
 * scene with a new player for a range of delays.
 */
using Gemvault.Events;
using Gemvault.Foundation;
using Gemvault.Interface;
using Gemvault.Player;
using Gemvault.Restoration;

namespace Gemvault.Home.Tests;

/// <summary>The home screen's tutorials, and a player who clicks at the wrong moment or closes the game during them.</summary>
public class HomeTutorialTests
{
    /// <summary>
    /// Not the name of a node like the tabs below: PositionOf turns it into the build button of
    /// HomeButtons.
    /// </summary>
    private const string Build = "Build";
    private const string AreasTab = "Home_Areas_Tab";
    private const string StoryTab = "Home_Story_Tab";
    private const string HomeTab = "Home_Home_Tab";

    /// <summary>Clicks one button four times a second until the tutorial is due, and then only what the screen asks for.</summary>
    /// <param name="closesGame">Closes the game during the tutorial, and clicks during the next arrival.</param>
    [Theory]
    [InlineData("build", AreasTab, false)]
    [InlineData("profile", Build, true)]
    [InlineData("pass", Build, true)]
    [InlineData("pass", AreasTab, true)]
    [InlineData("super rainbow", StoryTab, true)]
    [InlineData("album", Build, false)]
    [InlineData("album", StoryTab, true)]
    public void Clicks_before_a_tutorial_neither_lock_the_game_nor_cost_the_tutorial(string tutorial, string button, bool closesGame)
    {
        for (int delay = 0; delay < 15; delay++)
        {
            var player = Before(tutorial);
            // Taken before the win, while the button is at rest, because the clicks below go to a
            // fixed spot whatever has come to lie over it.
            var position = PositionOf(button, player.Game);
            player.Win();
            if (closesGame)
            {
                // The tutorial must have begun before the game is closed; otherwise the restart
                // would prove nothing about an interrupted one.
                player.CloseAllPopups();
                Assert.True(GuideManager.IsPointing);
                player.Restart();
            }
            player.Game.Step(delay);
            // Stops as soon as the tutorial points at something, so the stray clicks do not answer
            // it. The limit of 30 ends the loop if they have led elsewhere.
            for (int clicks = 0; clicks < 30 && !GuideManager.IsPointing; clicks++)
            {
                player.Game.Tap(position);
                player.Game.Step(12);
            }

            bool isTaught = FindNextLevel(player);
            // A stray click may have taken the player past the tutorial. It may come one win
            // later, but not be lost.
            if (!isTaught)
            {
                player.Win();
                player.CloseAllPopups();
                isTaught = FindNextLevel(player);
            }
            Assert.True(isTaught, $"The tutorial was lost after {delay} steps.");
            Assert.Empty(player.Game.Errors);
        }
    }

    [Fact]
    public void A_press_that_is_under_way_does_not_go_through_the_mask()
    {
        // Found in a separate run after 60 steps, when the build view is up, since the button's
        // place is needed before the press.
        var close = OpenBuildView(steps: 60).Game.Find("Close")!.WorldPosition;
        // The second step of the build tutorial begins after about 35 steps.
        for (int delay = 28; delay < 42; delay++)
        {
            // With a delay of 28 the finger goes down before the mask and up at step 40, after it;
            // with 41 it goes down when the mask is there. Neither press may reach the close
            // button.
            var player = OpenBuildView(delay);
            player.Game.Stage.Input.Send(new(InputKind.Down, close));
            player.Game.Step(12);
            player.Game.Stage.Input.Send(new(InputKind.Up, close));
            player.Game.Seconds(1);
            Assert.True(player.Game.Find("Build0") is not null, $"A press after {delay} steps has closed the build view.");

            player.Game.Tap("Build0");
            player.Game.Seconds(2);
            Assert.Equal((1, false), (UserDataManager.BuildStage[0], GuideManager.IsGuiding));
        }
    }

    /// <summary>
    /// The player leaves for another tab 0.3 seconds after choosing the cards, before the album's
    /// tutorial can begin. The back key must then still lead to the confirm popup instead of being
    /// swallowed.
    /// </summary>
    [Theory]
    [InlineData(HomeTab), InlineData(AreasTab), InlineData(StoryTab)]
    public void Who_turns_back_before_the_album_arrives_can_still_use_the_back_key(string tab)
    {
        var player = Before("album");
        player.Win();
        player.CloseAllPopups();
        player.Game.Tap("Home_Cards_Tab");
        player.Game.Seconds(0.3f);
        player.Game.Tap(tab);
        player.Game.Seconds(2);
        player.Game.Press(Key.Back);
        player.WaitFor("CommonConfirmPopup");
    }

    [Fact]
    public void A_tutorial_whose_target_disappears_lets_the_player_go_and_comes_again()
    {
        var player = Before("pass");
        player.Win();
        player.CloseAllPopups();
        Assert.True(GuideManager.IsPointing);
        // Removes the node the tutorial points at. The player must then reach the next level
        // without being shown a tutorial, and because this one was not completed, it is due again
        // after the next win.
        player.Game.Find<BattlePassHomeDisplayer>()!.Destroy();
        player.Game.Step();
        Assert.False(FindNextLevel(player));

        player.Win();
        player.CloseAllPopups();
        Assert.True(GuideManager.IsPointing);
    }

    /// <summary>Follows the build tutorial's first step.</summary>
    private static EventPlayer OpenBuildView(int steps)
    {
        var player = Before("build");
        player.Win();
        player.CloseAllPopups();
        player.Game.Tap(PositionOf(Build, player.Game));
        player.Game.Step(steps);
        return player;
    }

    private static Vector2 PositionOf(string button, Driver game) =>
        (button == Build ? game.Find<HomeButtons>()!.Build : game.Find(button)!).WorldPosition;

    /// <summary>A player at home, one win before a tutorial.</summary>
    private static EventPlayer Before(string tutorial)
    {
        // For the first two, the event list is emptied so that no event comes between the win and
        // the tutorial; the others allow just the event they teach. An unknown name falls through
        // to the album.
        var player = tutorial switch
        {
            "build" => new EventPlayer(1, prepare: _ => Configs.Get<EventOrder>().events = []),
            "profile" => new EventPlayer(9, prepare: _ => Configs.Get<EventOrder>().events = []),
            "pass" => new EventPlayer(48, only: EventType.BattlePass),
            "super rainbow" => new EventPlayer(SuperRainbowDataMgr.UnlockLevel, only: EventType.SuperRainbow),
            _ => new EventPlayer(51, only: EventType.CardCollect, prepare: game => game.AttachKit()),
        };
        player.CloseAllPopups();
        // Set after the start, on the user data then loaded. It is true for the profile tutorial
        // alone.
        UserDataManager.Instance.userData.defaultName = tutorial == "profile";
        return player;
    }

    /// <summary>Goes on to the next level by the screen alone, and returns whether a tutorial was shown on the way.</summary>
    private static bool FindNextLevel(EventPlayer player)
    {
        bool isTaught = false;
        for (int clicks = 0; clicks < 40; clicks++)
        {
            player.Game.Seconds(1.2f);
            if (EventPlayer.Top == "StartPopup")
                return isTaught;
            isTaught |= GuideManager.IsPointing;
            // A tutorial lifts its target to the guide layer, so a shown node there other than the
            // guide's own root is what the player is asked to tap.
            var lifted = player.Game.Shown().FirstOrDefault(node => node.Layer == Layer.GuideLayer && node != GuideManager.GuideRoot);
            // The order goes from front to back: tutorial, popup, build view, other page, and last
            // the level button, which opens the StartPopup that ends the search. Trying a later
            // one first would tap something that is covered.
            if (lifted is not null && GuideManager.IsPointing)
                player.Game.Tap(lifted);
            else if (PopupManager.IsOpen)
                player.Game.Press(Key.Back);
            else if (player.Game.Find<BuildUIManager>() is not null)
                player.Game.Tap("Close");
            else if (!HomeSceneUIManager.Instance!.Pages.IsAtHome)
                player.Game.Tap(HomeTab);
            else
                player.Game.Tap(HomeSceneUIManager.LevelBtn!);
        }
        // Forty rounds without reaching the next level count as a locked game; the texts on the
        // screen tell where it got stuck.
        throw new InvalidOperationException($"There is no way on from here: {string.Join(" | ", player.Game.Texts)}");
    }
}
