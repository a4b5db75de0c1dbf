/*
 * Plays the session of a player who is led from a won level straight into the next one, without
 * the home screen. The constructor boots the game and waits for the first level. Everything after
 * that builds on the coins, lives and level left by the step before, so the steps cannot be
 * reordered.
 */
using Gemvault.Foundation;
using Gemvault.Interface;

namespace Gemvault.Level.Tests;

/// <summary>The way from the first start through won, lost and given up levels, as a player goes it.</summary>
public class LevelRoadTests
{
    private readonly Driver game = new();
    private readonly LevelPlayer player;

    public LevelRoadTests()
    {
        player = new LevelPlayer(game);
        Boot.Start(game.Stage);
        player.Wait();
    }

    [Fact]
    public void Level_after_level_is_won_lost_gone_on_with_and_given_up()
    {
        int before = UserDataManager.Coin;
        WinAndGoOn();
        Assert.Equal(2, UserDataManager.NextLevelID);
        Assert.InRange(UserDataManager.Coin - before, 10, 200);

        RunOutOfMoves();
        int coins = UserDataManager.Coin;
        game.Tap("RevivePopup_Moves_Label");
        game.Until(() => GameManager.Moves == 5);
        Assert.Equal(coins - 900, UserDataManager.Coin);

        RunOutOfMoves();
        Close("RevivePopup");
        Expect("RetryPopup");
        Assert.Equal(4, UserDataManager.Life);
        game.Tap("RetryPopup_Retry_Button");

        player.Wait();
        game.Press(Key.Back);
        Expect("QuitPopup");
        game.Tap("QuitPopup_Leave_Button");
        Expect("RetryPopup");
        Assert.Equal(3, UserDataManager.Life);
        // Closing the popup instead of tapping Retry also leads into the level again, as the next
        // wait shows.
        Close("RetryPopup");

        player.Wait();
        WinAndGoOn();
        Assert.Equal(3, UserDataManager.NextLevelID);
        Assert.Empty(game.Errors);
    }

    private void WinAndGoOn()
    {
        player.PlayToEnd();
        Expect("SuccessPopup");
        game.Tap("Continue_Button");
        // Waits for the old level to be torn down, as the wait for the player could otherwise be
        // met by the level just finished.
        game.Until(() => GameManager.instance.IsDestroyed);
        player.Wait();
    }

    private void RunOutOfMoves()
    {
        player.RunOut();
        Expect("RevivePopup");
    }

    /// <summary>
    /// The name does not choose the button: the close button that is found gets the tap, and the
    /// name only tells which page has to vanish.
    /// </summary>
    private void Close(string page)
    {
        game.Tap(game.Find<CloseButton>()!);
        game.Until(() => game.Find(page) is null);
    }

    private void Expect(string page)
    {
        game.Until(() => game.Find(page) is not null, 60, page);
        game.Seconds(0.5f);
    }
}
