/*
 * Plays the game from its first boot through 23 levels by tapping the real buttons, and checks the
 * player's data after each win. A round wins the level, waits until the star and coins have
 * arrived at home, lets SeeWhatIsNew handle tutorials and popups, and starts the next level. All
 * steps share one driver and one player, so a popup left open in one round would block the next.
 */
using Gemvault.App;
using Gemvault.Interface;
using Gemvault.Level;
using Gemvault.Player;

namespace Gemvault.Home.Tests;

/// <summary>Plays all tutorial levels, from the first start of the game.</summary>
public class FirstDaysTests
{
    private const int Levels = 23;

    private readonly Driver game = new();
    private readonly LevelPlayer player;

    public FirstDaysTests()
    {
        Boot.Start(game.Stage);
        player = new LevelPlayer(game);
    }

    [Fact, Trait("Speed", "Slow")]
    public void Every_won_level_brings_its_star_its_coins_and_what_it_unlocks()
    {
        player.Wait();
        Assert.Equal((1, 5, 2000), (UserDataManager.NextLevelID, UserDataManager.Life, UserDataManager.Coin));
        for (int level = 1; level <= Levels; level++)
        {
            int coins = UserDataManager.Coin;
            player.Win(movesLeft: 1);
            game.WaitFor("SuccessPopup", 60);
            game.Seconds(3);
            game.Tap("Continue_Button");
            // Adds built stages to the stars, because building spends stars: the sum equals the
            // levels won, before and after the gate is built.
            game.Until(() =>
                HomeSceneUIManager.Instance is { } home
                && UserDataManager.Stars + UserDataManager.totBuildStage == level
                && !UserDataManager.WinFlag
                && home.CanClick()
                && ButtonBase.CanClick()
            );
            // The first star goes into the garden gate.
            int stars = level == 1 ? 1 : level - 1;
            Assert.Equal((stars, level + 1, 5), (UserDataManager.Stars, UserDataManager.NextLevelID, UserDataManager.Life));
            Assert.True(UserDataManager.Coin >= coins + 10);
            SeeWhatIsNew(level + 1);
            // Ends at home, so no further level is opened after the last check.
            if (level == Levels)
                break;
            game.Tap(HomeSceneUIManager.LevelBtn!);
            game.WaitFor("Common_Play_Button");
            game.Seconds(0.5f);
            game.Tap("Common_Play_Button");
            game.Until(() => game.Find<GameManager>() is not null);
        }
        Assert.Empty(game.Errors);
    }

    /// <summary>
    /// Handles the build tutorial at level two, the profile tutorial at level ten, the starter offer and the four prop unlock popups.
    /// </summary>
    private void SeeWhatIsNew(int level)
    {
        // A popup can interrupt the arrival, so either one ends the wait, provided the screen
        // takes clicks.
        game.Until(() => (HomeSceneManager.HasArrived || PopupManager.IsOpen) && EventPlayer.CanClick);
        game.Seconds(1);
        if (level == 2)
            BuildTheGate();
        // The offer is closed with the back key so that it does not cover what is checked below.
        if (level == UserDataManager.GameConfigSO.starterBundleUnlockLevel + 1)
        {
            game.WaitFor("StarterBundlePopup");
            game.Press(Key.Back);
            game.Seconds(1);
        }
        if (GuideManager.IsGuiding)
        {
            // By now the gate's tutorial is finished, so the one for the profile is the only one
            // expected.
            Assert.Equal(10, level);
            game.Tap(HomeSceneUIManager.AvatarTrans!);
            game.Seconds(0.5f);
            while (PopupManager.IsOpen)
            {
                game.Press(Key.Back);
                game.Seconds(0.3f);
            }
        }
        // IndexOf gives -1 when no prop unlocks at this level, and then the popup must be absent.
        int prop = Array.IndexOf(UserDataManager.GameConfigSO.PropUnlockLevel, UserDataManager.LevelFileID);
        Assert.Equal(prop >= 0, game.Find("NewPropPopup") is not null);
        if (prop < 0)
            return;
        // The three pieces are in stock while the popup is still open, before the claim button is
        // tapped.
        Assert.Equal(3, UserDataManager.PropCount(prop));
        game.Tap("Common_Claim_Button");
        game.Until(() => !PopupManager.IsOpen && ButtonBase.CanClick());
    }

    private void BuildTheGate()
    {
        var build = game.Find<HomeButtons>()!.Build;
        // Guidance and the badge must both be there before the tap. Building then spends the first
        // star, which the next round's star count relies on.
        Assert.True(GuideManager.IsGuiding);
        Assert.True(build.CountBadge.IsShown);
        game.Tap(build);
        game.Seconds(1);
        game.Tap("Build0");
        game.Seconds(2);
        game.Tap("Close");
        game.Seconds(1);
    }
}
