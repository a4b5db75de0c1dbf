/*
 * Plays one unbroken session from the boot of the app: a won level, the home screen with its
 * tutorial, a level revived and then given up, a retry that is quit, and another win. Coins, lives
 * and progress carry over from step to step, so the numbers expected later depend on the order.
 * The helpers each wait until the game takes input, because the taps follow at once.
 */
using Gemvault.App;
using Gemvault.Home;
using Gemvault.Interface;
using Gemvault.Player;

namespace Gemvault.Level.Tests;

/// <summary>Plays from the first start through won, lost and quit levels.</summary>
public class LevelJourneyTests
{
    private readonly Driver game = new();
    private readonly LevelPlayer player;

    public LevelJourneyTests()
    {
        player = new LevelPlayer(game) { IsGreedy = true };
        Boot.Start(game.Stage);
        player.Wait();
    }

    [Fact]
    public void Level_after_level_is_won_lost_gone_on_with_and_given_up()
    {
        int before = UserDataManager.Coin;
        player.PlayToEnd();
        Expect("SuccessPopup");
        game.Tap("Continue_Button");
        ComeHome();
        Assert.Equal(2, UserDataManager.NextLevelID);
        Assert.InRange(UserDataManager.Coin - before, 10, 200);
        BuildTheGate();

        StartLevel();
        RunOutOfMoves();
        // Read only when the revive popup is up, so that the difference of 900 is the price of the
        // revive alone.
        int coins = UserDataManager.Coin;
        game.Tap("RevivePopup_Keep_Button");
        game.Until(() => GameManager.Moves == 5);
        Assert.Equal(coins - 900, UserDataManager.Coin);

        RunOutOfMoves();
        game.Tap(game.Find<CloseButton>()!);
        Expect("RetryPopup");
        Assert.Equal(4, UserDataManager.Life);
        game.Tap("RetryPopup_Retry_Button");

        player.Wait();
        game.Press(Key.Back);
        Expect("QuitPopup");
        game.Tap("QuitPopup_Leave_Button");
        Expect("RetryPopup");
        // Quitting costs a life just as giving up did: 5, then 4, now 3.
        Assert.Equal(3, UserDataManager.Life);
        game.Press(Key.Back);

        StartLevel();
        player.PlayToEnd();
        Expect("SuccessPopup");
        Assert.Equal(3, UserDataManager.NextLevelID);
        Assert.Empty(game.Errors);
    }

    /// <summary>
    /// All of these must hold in the same step, since a button can be on screen while clicks are
    /// still held back.
    /// </summary>
    private void ComeHome() =>
        game.Until(() =>
            game.Find<LevelButton>() is not null && ButtonBase.CanClick() && HomeSceneUIManager.Instance is { } home && home.CanClick()
        );

    /// <summary>Follows the tutorial that holds the home screen until the first star is spent.</summary>
    private void BuildTheGate()
    {
        game.Until(() => GuideManager.IsGuiding);
        game.Tap(game.Find<HomeButtons>()!.Build);
        game.Seconds(1);
        game.Tap("Build0");
        game.Seconds(2);
        game.Tap("Close");
        game.Seconds(1);
    }

    private void StartLevel()
    {
        ComeHome();
        // Being clickable is not enough here; the home scene must also report its arrival before
        // the level button is tapped.
        game.Until(() => HomeSceneManager.HasArrived);
        game.Tap(game.Find<LevelButton>()!);
        Expect("StartPopup");
        game.Tap("Common_Play_Button");
        player.Wait();
    }

    private void RunOutOfMoves()
    {
        player.RunOut();
        Expect("RevivePopup");
    }

    private void Expect(string page)
    {
        game.WaitFor(page, 60);
        // Gives the page time to settle before the caller taps on it.
        game.Seconds(0.5f);
    }
}
