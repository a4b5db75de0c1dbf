/*
 * Follows powerups onto the board from three sources: boosters chosen beforehand, the win streak,
 * and a revive. The tests compare the number of powerups on the board with what the sources owe,
 * and check that the player gets the turn only afterwards.
 */
using Gemvault.Board;
using Gemvault.Foundation;
using Gemvault.Player;

namespace Gemvault.Level.Tests;

/// <summary>Placing boosters, win streak and revive powerups on the board.</summary>
public class PlacementTests
{
    private readonly Driver game = new();

    private static GameBoardManager Board => GameBoardManager.instance;
    private static int Powerups => Board.GetGameBoardPowerupCountDic(ignoreUsed: true).Values.Sum();

    [Fact]
    public void Boosters_come_first_then_the_streak_and_only_then_does_the_player_play()
    {
        var player = LevelPlayer.Enter(game);
        UserDataManager.boostPowerups.AddRange([Constants.PieceBombId, Constants.PieceRainbowId]);
        UserDataManager.Instance.userData.nextLevel = 40;
        UserDataManager.Instance.userData.winStreak = 2;
        List<int> seen = [];
        // The condition doubles as a recorder: it runs while the game is stepped and notes each
        // change of the count until the player can move.
        game.Until(() =>
        {
            if (seen.Count == 0 || seen[^1] != Powerups)
                seen.Add(Powerups);
            return player.CanMove;
        });
        // Two boosters come one by one, then two for the streak. Whether a count of 3 is seen
        // between depends on timing, so it is dropped.
        Assert.Equal([0, 1, 2, 4], seen.Where(count => count != 3));
        Assert.Empty(UserDataManager.boostPowerups);
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void What_finds_no_free_cell_comes_after_a_move()
    {
        var player = LevelPlayer.Enter(game);
        // More than there are cells.
        UserDataManager.boostPowerups.AddRange(Enumerable.Repeat(Constants.PieceBombId, 60));
        game.Until(() => GameManager.instance.PendingAssignPowerups);
        // Leaves a single booster to place. RemoveRange throws if the list is shorter than 60, so
        // this also shows that nothing was taken off while pending.
        UserDataManager.boostPowerups.RemoveRange(1, 59);
        player.Move();
        // Called by hand after the move to set off the assignment that was put off.
        GameManager.instance.LateConsumeMove();
        game.Until(() => player.CanMove && Powerups > 0);
        Assert.False(GameManager.instance.PendingAssignPowerups);
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void A_revive_brings_its_powerups_and_gives_the_board_back()
    {
        var player = LevelPlayer.Enter(game);
        player.RunOut();
        game.WaitFor("RevivePopup");
        game.Seconds(1);
        // The popup is closed without an answer, so that the revive can be called directly with
        // chosen powerups.
        game.Await(Interface.PopupManager.CloseCurrentPageAsync());
        int before = Powerups;
        GameManager.instance.Revive(5, [Constants.PieceBombId, Constants.PieceHRocketId]);
        player.Wait();
        Assert.Equal((5, before + 2), (GameManager.Moves, Powerups));
        // Running out a second time shows that the board is playable again after the revive.
        player.RunOut();
        game.WaitFor("RevivePopup");
        Assert.Empty(game.Errors);
    }
}
