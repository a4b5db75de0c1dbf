/*
 * Checks which cells the board picks when something is to take the place of a piece: start
 * powerups, boosters, revive powerups, gems and birds. Each test settles a small field, calls the
 * board directly and reads the scores, locks and marks that the call leaves on the slots.
 * Positions count x from the left and y from the top row down. CalcStartScore runs before the
 * score grid, the slot count or a random slot is read.
 */
using Gemvault.Foundation;
using Gemvault.Obstacles;
using Gemvault.Player;

namespace Gemvault.Board.Tests;

/// <summary>Cells for powerups that the player brings along, for gems and for birds.</summary>
public class StartPowerupTests
{
    // No move is possible but the one that brings three red pieces together, or five.
    private const string Three = """
        YBGPYB
        GRPBGP
        RYRYPB
        PGBGBY
        """;
    private const string Five = """
        YBRPYB
        RRYRRP
        GYPBGB
        PGBGYP
        """;

    [Fact]
    public void Cells_that_a_move_needs_are_kept_free()
    {
        // The red at (1, 1) can move down to (1, 2) and complete that row. The three reds of the
        // match score -999 each, the cell moved into scores -9, and a cell apart from the move
        // keeps 0.
        var board = new BoardFixture(Three);
        board.Settle();
        board.Board.CalcStartScore();
        Assert.Equal((-999, -999, -999, -9), (Score(board, 0, 2), Score(board, 2, 2), Score(board, 1, 1), Score(board, 1, 2)));
        Assert.Equal(0, Score(board, 5, 0));

        // Here the red at (2, 0) drops between two pairs of reds in row 1, and a match of five
        // weighs more: -9999 and -99.
        board = new BoardFixture(Five);
        board.Settle();
        board.Board.CalcStartScore();
        Assert.Equal((-9999, -9999, -9999, -99), (Score(board, 0, 1), Score(board, 4, 1), Score(board, 2, 0), Score(board, 2, 1)));
    }

    [Fact]
    public void Powerups_keep_their_distance_and_never_take_an_obstacle_or_each_other()
    {
        var board = new BoardFixture("YBGPY\nGYxBG\nYGcYP\nBPYGB", legend: new() { ['c'] = new(nameof(Crate)) });
        board.Settle();
        board.Board.CalcStartScore();
        // The bomb lies at (2, 1), so its side neighbour bears -600 and its corner neighbour -300.
        // The remainder drops whole multiples of 900 and keeps the minus sign: -1500 would also
        // give -600.
        Assert.Equal((-600, -300), (Score(board, 3, 1) % 900, Score(board, 3, 0) % 900));
        // Twenty cells less the bomb and the crate leave 18. Eighteen draws must then give 18
        // different cells, so a drawn slot does not come up again.
        Assert.Equal(18, board.Board.availableStartPowerupSlotCount);
        var chosen = Enumerable.Range(0, 18).Select(_ => board.Board.GetRandomStartPowerupSlot().GridPosition).ToHashSet();
        Assert.Equal(18, chosen.Count);
        Assert.DoesNotContain(new GridPosition(2, 1), chosen);
        Assert.DoesNotContain(new GridPosition(2, 2), chosen);
    }

    [Theory]
    [InlineData(3, false)]
    [InlineData(4, true)]
    public void Boosters_leave_space_for_the_win_streak(int cells, bool hasSpace)
    {
        // The slice leaves four pieces, or three when a crate replaces the last P. Three could
        // hold the two boosters, yet the call refuses because the streak needs cells too, and
        // refused boosters stay in the list.
        var board = new BoardFixture(
            "YcBc\ncGcP"[..(cells == 4 ? 9 : 8)] + (cells == 4 ? "" : "c"),
            legend: new() { ['c'] = new(nameof(Crate)) }
        );
        board.Settle();
        UserDataManager.Instance.userData.nextLevel = 40;
        UserDataManager.Instance.userData.winStreak = 2;
        UserDataManager.boostPowerups.AddRange([Constants.PieceBombId, Constants.PieceRainbowId]);
        List<string> raised = [];
        board.Board.TryAssignBoostAndRetryPowerups(
            queue => raised.Add(string.Join(' ', queue.Select(item => item.PieceId))),
            () => raised.Add("no room"),
            () => raised.Add("done")
        );
        Assert.Equal(hasSpace ? ["1002 1005", "done"] : ["no room"], raised);
        Assert.Equal(hasSpace ? 0 : 2, UserDataManager.boostPowerups.Count);
    }

    [Fact]
    public void Revive_powerups_lie_apart_and_never_on_a_goal()
    {
        for (ulong seed = 1; seed <= 30; seed++)
        {
            var board = new BoardFixture(
                "?????\n?????\n?????\n?????",
                goals:
                [
                    [1, 10],
                    [3, 10],
                ],
                seed: seed
            );
            board.Settle();
            board.Game.RevivePowerupIds.AddRange([Constants.PieceBombId, Constants.PieceHRocketId, Constants.PieceRainbowId]);
            Slot[] cells = [];
            board.Board.TryAssignRevivePowerups(queue => cells = [.. queue.Select(item => item.Cell)], null, null);
            // It is all or nothing: if no cells are handed over, the three ids stay for later,
            // otherwise the list is emptied.
            Assert.Equal(cells.Length == 0 ? 3 : 0, board.Game.RevivePowerupIds.Count);
            Assert.DoesNotContain(cells, cell => cell.nextPiece!.id is 1 or 3);
            Assert.DoesNotContain(cells, cell => cells.Any(other => GridMath.IsPositionDiagonal(cell.GridPosition, other.GridPosition)));
        }
    }

    [Fact]
    public void Gems_come_of_purple_pieces_last()
    {
        var board = new BoardFixture("PcP\ncRc", legend: new() { ['c'] = new(nameof(Crate)) });
        board.Settle();
        var hat = new MagicHat();
        Assert.True(board.Board.TrySpawnGems(hat));
        // The red is the one piece that is not purple, so it comes first, and three distinct
        // targets then include both purples. Once all are marked, a second call finds no target.
        Assert.Equal(new(1, 1), hat.targetList[0]);
        Assert.Equal(3, hat.targetList.Distinct().Count());
        Assert.All(
            hat.targetList,
            cell => Assert.True(board[cell.X, cell.Y] is { EnterLock: 1, LeaveLock: 1, nextPiece.SelectedToReplace: true })
        );
        Assert.False(board.Board.TrySpawnGems(hat));
    }

    [Fact]
    public void Birds_fly_to_three_pieces_that_can_fall()
    {
        for (ulong seed = 1; seed <= 10; seed++)
        {
            var board = new BoardFixture("????\n????\n#???\n????", "RYBGP", seed: seed);
            board.Settle();
            board.Board.SpawnBirds(new BirdNest());
            Slot[] cells = [.. board.Board.slotGrid.Where(slot => slot.birdTarget)];
            Assert.Equal(3, cells.Length);
            Assert.All(cells, cell => Assert.True(cell is { IsBottomSlot: false, EnterLock: 1, nextPiece.SelectedToReplace: true }));
            Assert.Equal(0, board.Stage.Log.Errors);
        }
    }

    private static int Score(BoardFixture board, int x, int y) => board.Board.startScoreGrid[x, y];
}
