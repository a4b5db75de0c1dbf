/*
 * Calls single functions of the board directly, on tiny fields drawn as text, and compares their
 * answers with cells worked out by hand. In the drawings a row is a line, so Y grows downwards
 * from 0, and # is a hole. BoardFixture builds the field and gives access to its slots, while its
 * Board is the manager under test. Many tests put the board into a state that play would reach
 * only briefly, such as a piece in motion or a lock held twice, and then ask one question.
 */
using Gemvault.Foundation;
using Gemvault.Level;
using Gemvault.Obstacles;

namespace Gemvault.Board.Tests;

/// <summary>The queries and callbacks that the board offers to pieces and tools.</summary>
public class BoardServiceTests
{
    private static readonly GridPosition center = new(1, 1);

    [Fact]
    public void Neighbours_come_clockwise_without_holes_and_can_be_narrowed_to_one_kind()
    {
        var board = new BoardFixture("GRG\n#YB\nGRG");
        // The lower red piece is sent on a move to its own cell, so it stays where it is but no
        // longer counts as resting.
        board[1, 2].nextPiece!.StartMove(board[1, 2]);
        string Neighbours(int id, bool resting, bool any) =>
            string.Concat(board.Board.GetAdjacentSlots(board.Board.slotGrid, center, (id, resting, any)).Select(slot => slot.GridPosition));
        // The left neighbour is a hole, so three of four remain: up, right, down. An id of 0
        // accepts all kinds, 1 only red ones, and resting then drops the moving piece at (1, 2).
        Assert.Equal("(1, 0)(2, 1)(1, 2)", Neighbours(0, false, false));
        Assert.Equal("(1, 0)(1, 2)", Neighbours(1, false, true));
        Assert.Equal("(1, 0)", Neighbours(1, true, false));
        // The cell straight ahead comes first, then its right and left neighbours; at the left
        // edge, the next call has no cell at x = -1 to return.
        Assert.Equal("(1, 0)(2, 0)(0, 0)", string.Concat(board.Board.GetVerticalAdjacentGridPositions(center, GridPosition.Up)));
        Assert.Equal("(0, 2)(1, 2)", string.Concat(board.Board.GetVerticalAdjacentGridPositions(new(0, 1), GridPosition.Down)));
        // First asks for an item, because a lazy sequence throws only once it is enumerated.
        Assert.Throws<ArgumentException>(() => board.Board.GetVerticalAdjacentGridPositions(center, GridPosition.Left).First());
    }

    [Fact]
    public void Covered_pieces_count_as_pieces_but_not_as_colours_or_neighbouring_powerups()
    {
        var board = new BoardFixture("BxRRx", upper: "CC...", legend: new() { ['C'] = new(nameof(Curtain)) });
        // The curtains cover the B and the first x. The covered B still counts as a piece, giving
        // two of id 1 and one of id 3, while powerups are not counted at all; the number of
        // colours leaves it out and is 1.
        Assert.Equal(new Dictionary<int, int> { [1] = 2, [3] = 1 }, board.Board.GetGameBoardBasicPieceCountDic());
        Assert.Equal(1, board.Board.GetGameBoardBasicPieceTypecCount());
        // Cell 2 lies beside the covered x and passes; cell 3 lies beside the open one at 4 and
        // does not.
        Assert.True(board.Board.AdjacentSlotsDonotIncludePowerups(new(2, 0)));
        Assert.False(board.Board.AdjacentSlotsDonotIncludePowerups(new(3, 0)));
    }

    [Fact]
    public void A_new_powerup_that_has_already_gone_off_is_not_offered_for_a_tap()
    {
        var board = new BoardFixture("RYB\nBRY", spawns: "RYBG");
        // The powerup is put on the list by hand, and the test never takes it off. After the click
        // the check must therefore notice by itself that the piece is gone.
        board.Board.newPowerupList.Add(board.Board.ReplacePiece(center, Constants.PieceFlyBombId, SpawnTypeEnum.NormalSpawn));
        board.Settle();
        Assert.True(board.Board.PowerupClickGuideCheck(out var slot));
        Assert.Equal(center, slot.GridPosition);
        board.Click(1, 1);
        Assert.False(board.Board.PowerupClickGuideCheck(out _));
    }

    [Fact]
    public void A_cell_keeps_its_callbacks_until_the_last_one_is_removed()
    {
        var board = new BoardFixture("R").Board;
        string calls = "";
        Action first = () => calls += "1";
        Action second = () => calls += "2";
        board.RegisterBottomDamagedCallback(center, first);
        board.RegisterBottomDamagedCallback(center, second);
        // Both callbacks run and add "12"; after the first is removed, the next call adds only
        // "2", which makes "122".
        board.PositionBottomDamagedCallbacks[center]();
        board.UnRegisterBottomDamagedCallback(center, first);
        board.PositionBottomDamagedCallbacks[center]();
        board.UnRegisterBottomDamagedCallback(center, second);
        // Removing a callback again must do no harm, even though the entry of the cell is already
        // gone.
        board.UnRegisterBottomDamagedCallback(center, second);
        Assert.Equal("122", calls);
        Assert.Empty(board.PositionBottomDamagedCallbacks);
    }

    /// <summary>
    /// The check is wider than a true diagonal: the cell itself and (3, 1), two steps along the
    /// same row, count as well. Only a distance of exactly one step across or down gives false.
    /// </summary>
    [Theory]
    [InlineData(1, 1, true, true)]
    [InlineData(1, 0, false, false)]
    [InlineData(2, 1, false, false)]
    [InlineData(2, 2, false, true)]
    [InlineData(3, 1, false, true)]
    public void Every_cell_but_the_four_neighbours_counts_as_diagonal(int x, int y, bool isSame, bool isDiagonal) =>
        Assert.Equal(
            (isSame, isDiagonal),
            (GameBoardManager.IsSlotSame(center, new(x, y)), GameBoardManager.IsSlotDiagonal(center, new(x, y)))
        );

    [Fact]
    public void A_piece_that_is_disappearing_takes_no_part_in_a_swap()
    {
        var board = new BoardFixture("RGRR\nGBYB");
        board[0, 0].nextPiece!.StartDestroy();
        // This swap would make GRRR, a match of three, so unchanged rows prove that it was
        // refused.
        board.Board.QueueSwap(new(0, 0), new(1, 0));
        board.Seconds(1);
        Assert.Equal("RGRR\nGBYB", board.Rows);
    }

    [Fact]
    public void The_sub_update_runs_at_its_interval()
    {
        var board = new BoardFixture("R");
        int calls = 0;
        board.Board.subUpdateIntervalFrame = 10;
        board.Board.RegisterSubUpdate(() => calls++);
        board.Board.StartSubUpdate();
        // Thirty-five frames hold three full intervals of 10; the remaining 5 must not cause a
        // call.
        board.Step(35);
        Assert.Equal(3, calls);
    }

    [Fact]
    public void A_new_piece_may_follow_only_after_the_move_interval()
    {
        var board = new BoardFixture("R");
        board.Seconds(1);
        // The cell is marked as just supplied. A null piece must then wait, while the piece that
        // the cell already expects may pass at once.
        board[0, 0].LastSpawnTime = board.Stage.Clock.Time;
        Assert.False(board.Board.ExceedMoveInterval(null, default));
        Assert.True(board.Board.ExceedMoveInterval(board[0, 0].nextPiece, default));
        board.Seconds(0.1f);
        Assert.True(board.Board.ExceedMoveInterval(null, default));
    }

    /// <summary>
    /// One holder is the normal case and is released silently. With two, the lock still drops to 0,
    /// but the one left over is logged as an error.
    /// </summary>
    [Theory]
    [InlineData(1, 0)]
    [InlineData(2, 1)]
    public void Clearing_the_late_lock_calls_no_hook_and_logs_other_holders(int held, int errors)
    {
        var board = new BoardFixture("R");
        board.Board.LateMoveCompleteCheck += () => Assert.Fail("the hook was called");
        board.Board.IncLateMoveLock(held);
        board.Board.LateMoveUnlock();
        Assert.Equal((0, errors), (board.Board.LateMoveLock, board.Driver.Errors.Count()));
    }

    [Fact]
    public void A_piece_that_reaches_an_occupied_cell_takes_it_and_logs_the_clash()
    {
        var board = new BoardFixture("RB");
        var red = board[0, 0].nextPiece!;
        // The piece is sent straight to the cell of the blue one. It must give up its old cell and
        // take the new one, with exactly one error logged.
        red.ReachGridPosition(new(1, 0));
        Assert.Null(board[0, 0].currentPiece);
        Assert.Same(red, board[1, 0].currentPiece);
        Assert.Contains("(1, 0) has incoming piece", board.Driver.Errors.Single());
    }

    [Fact]
    public void Offsets_are_mirrored_before_they_are_turned()
    {
        // The offset from the centre is (2, 1). A quarter turn maps (x, y) to (y, -x), which is
        // (1, -2) and gives (2, -1); the half turn gives (-2, -1) and the last (-1, 2).
        MatchShape.GetRotation(center, new(3, 2), out var quarter, out var half, out var threeQuarters);
        Assert.Equal("(2, -1)(-1, 0)(0, 3)", $"{quarter}{half}{threeQuarters}");
        // Mirroring turns (2, 1) into (-2, 1), and the quarter turn makes that (1, 2). In the
        // other order the result would be (-1, -2).
        Assert.Equal(new GridPosition(1, 2), MatchShape.TransPosition(2, 1, 1, hMirror: true));
    }

    [Fact]
    public void A_discarded_rule_gives_way_to_the_default_which_stays()
    {
        int[] allocation = [0, 0, 1];
        var rules = new LevelSpawnerRule([new(0, [1, 100]), new(1, [2, 100])], [allocation]);
        // The allocation gives cell (0, 0) rule 1. Once that is discarded, rule 0 must be the only
        // one left for the cell, and discarding it too has to throw.
        rules.DiscardSpawnerRule(1);
        Assert.Equal(0, Assert.Single(rules.SpawnerRuleDic[default]).index);
        Assert.Throws<InvalidOperationException>(() => rules.DiscardSpawnerRule(0));
    }

    [Fact]
    public void A_rule_that_ends_in_a_coin_without_weight_drops_no_coin()
    {
        var board = new BoardFixture("R");
        int[] allocation = [0, 0, 0];
        // Ids and weights alternate, so the last id, 9999, has no weight after it. The check must
        // answer false and not read past the end.
        GameManager.LevelSpawnerRule = new LevelSpawnerRule([new(0, [1, 100, 9999])], [allocation]);
        Assert.False(board.Game.CoinWeightCheck(default));
    }

    [Fact]
    public void Birds_get_three_different_cells_in_a_column_with_two_bottom_cells()
    {
        for (ulong seed = 1; seed <= 10; seed++)
        {
            var board = new BoardFixture(
                "Rnn\nYnn\nB##\nG##\nR##\nY##",
                "RYBG",
                spawners: "...\n...\n...\n...\nv..\n...",
                seed: seed,
                legend: new() { ['n'] = new(nameof(BirdNest)) }
            );
            // Nest and holes take up the two right columns, so only the left one can receive
            // birds. The targets must be its rows 0, 1 and 2 without repetition, whatever the seed
            // picks.
            board.Board.SpawnBirds((BirdNest)board[1, 0].nextPiece!);
            Assert.Equal([0, 1, 2], board.Board.slotGrid.Where(slot => slot.birdTarget).Select(slot => slot.GridPosition.Y));
        }
    }
}
