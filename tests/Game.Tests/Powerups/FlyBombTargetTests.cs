/*
 * Checks how a fly-bomb chooses its target, how it flies there and what happens when the target
 * moves or vanishes. The choice is tested by planting ScoredPiece objects with known scores and
 * asking the board, or a strategy such as SelectMost or SelectRandom, again and again. Random
 * picks are judged by which cells turn up and how often. The flight tests start from InTheAir,
 * which returns a board at the moment a distant piece has been marked, and then disturb that
 * piece.
 */
using Gemvault.Board;
using Gemvault.Foundation;

namespace Gemvault.Powerups.Tests;

/// <summary>Where fly-bombs go.</summary>
public class FlyBombTargetTests
{
    /// <summary>A piece with a fixed fly-bomb score and priority.</summary>
    private sealed class ScoredPiece(int score, SlotFlyBombPriority priority = SlotFlyBombPriority.Normal) : Piece
    {
        /// <summary>
        /// The same score whatever the goal or the position, so a test knows the weights in
        /// advance.
        /// </summary>
        public override int FlyBombScore(bool isLevelTarget, GridPosition targetPosition) => score;

        public override int FlyBombScore2(GridPosition targetPosition, out SlotFlyBombPriority result)
        {
            result = priority;
            return score;
        }

        /// <summary>
        /// Refuses all damage, so a blast does not use the piece up.
        /// </summary>
        public override bool TakeDamage(GridDamage damage, Action? pieceDestroyCallback) => false;
    }

    private static BoardFixture Field() => new("RYBGRYB\nBGRYBGR\nRYBGRYB\nBGRYBGR\nRYBGRYB");

    /// <summary>How often each cell is chosen in many tries from the lower left corner.</summary>
    private static Dictionary<GridPosition, int> Choices(BoardFixture board, int load = 0)
    {
        var counts = new Dictionary<GridPosition, int>();
        // Nothing is marked as selected between the tries, so each one chooses from the same
        // candidates and the counts reflect the weights.
        for (int i = 0; i < 600; i++)
        {
            Assert.NotNull(board.Board.FindFlyBombTargetPiece(new(0, 4), load, out var cell));
            counts[cell] = counts.GetValueOrDefault(cell) + 1;
        }
        return counts;
    }

    /// <summary>
    /// The goal pieces P lie at (0, 0), (6, 0) and (0, 2). Row 0 holds two of them, so either end
    /// may be picked; column 0 also holds two, and so does the best square, which leaves column 0
    /// only.
    /// </summary>
    [Theory]
    [InlineData(SelectMost.SelectType.Row, 0, 0, 6, 0)]
    [InlineData(SelectMost.SelectType.Column, 0, 0, 0, 3)]
    [InlineData(SelectMost.SelectType.Square, 0, 0, 0, 3)]
    public void Counting_picks_a_goal_piece_where_most_of_them_are(SelectMost.SelectType type, int left, int top, int right, int bottom)
    {
        var board = new BoardFixture(
            "PYBGRYP\nBGRYBGR\nPYBGRYB\nBGRYBGR",
            goals:
            [
                [5, 9],
            ]
        );
        var strategy = new SelectMost(board.Board);
        strategy.SetSelectType(type);
        var piece = strategy.SelectTarget(default)!;
        Assert.Equal(Constants.PiecePurpleId, piece.id);
        Assert.InRange(piece.GridPosition.X, left, right);
        Assert.InRange(piece.GridPosition.Y, top, bottom);
        // A strategy serves for one pick; asking again without setting it up anew must throw and
        // not return a stale target.
        Assert.Throws<InvalidOperationException>(() => strategy.SelectTarget(default));
    }

    [Fact]
    public void A_rocket_that_is_set_off_in_mid_fall_clears_the_row_in_which_it_is()
    {
        var board = new BoardFixture("-RY\n.YB\n.BR");
        var rocket = (Rocket)board[0, 0].nextPiece!;
        board.Board.moveUpdateFlag = true;
        // Waits until the two positions differ, which is when the rocket is between two cells.
        // Fired then, it must clear R and Y in row 0, where it still is, and leave row 1 below
        // untouched.
        board.Driver.Until(() => rocket.LogicPosition != rocket.GridPosition);
        board.Board.HandlePowerupStandaloneActivate(rocket, false);
        board.Settle();
        Assert.Equal("...\n.YB\n.BR", board.Rows);
    }

    [Fact]
    public void Better_priorities_come_first_and_then_weights_count()
    {
        var board = Field();
        board[3, 1].bottomPiece = new ScoredPiece(800);
        board[5, 1].bottomPiece = new ScoredPiece(400);
        // With 9000 it outweighs the two normal ones by far, yet its low priority keeps it out
        // while they are there.
        board[6, 4].bottomPiece = new ScoredPiece(9000, SlotFlyBombPriority.Low);
        board[1, 4].bottomPiece = new ScoredPiece(90000);
        // The one beside the start is taken only when there is no other.
        var counts = Choices(board);
        Assert.Equal([new(3, 1), new(5, 1)], counts.Keys.OrderBy(cell => cell.X));
        // The weights 800 and 400 give the first cell two thirds of 600 tries, that is 400, with
        // 40 either way for chance.
        Assert.InRange(counts[new(3, 1)], 360, 440);

        // A score of 1 is enough to win here, since priority is compared before any weight.
        board[2, 0].upperPiece = new ScoredPiece(1, SlotFlyBombPriority.High);
        Assert.Equal([new(2, 0)], Choices(board).Keys);
    }

    /// <summary>
    /// The highest score, 500, lies in columns 1, 3 and 6. A range of 2 rules out column 1 and
    /// leaves 3 as the nearest; a range of 3 also rules out column 3, so the limit itself still
    /// counts as near.
    /// </summary>
    [Theory]
    [InlineData(2, 3)]
    [InlineData(3, 6)]
    public void Of_the_highest_scores_a_distant_one_is_taken(int lowPriorityRange, int nearestColumn)
    {
        var board = Field();
        foreach (int x in (int[])[1, 3, 6])
            board[x, 0].bottomPiece = new ScoredPiece(500);
        board[5, 4].bottomPiece = new ScoredPiece(499);
        var strategy = new SelectRandom(board.Board);
        // Forty picks give the nearer of two possible columns ample chance to turn up. The 499 in
        // row 4 must stay out, however distant it is.
        var cells = Enumerable.Range(0, 40).Select(_ => strategy.SelectTargetTest(default, lowPriorityRange)!.GridPosition).ToHashSet();
        Assert.Equal(nearestColumn, cells.Min(cell => cell.X));
        Assert.All(cells, cell => Assert.Equal(0, cell.Y));
    }

    [Fact]
    public void Random_basic_pieces_are_free_ones_and_padded()
    {
        var board = new BoardFixture("RxYB");
        // With B taken and x no basic piece, only columns 0 and 2 remain for a request of three,
        // so the last entry is null.
        board[3, 0].nextPiece!.OnSelectedByFlyBomb(null);
        var pieces = new SelectFirst(board.Board).SelectRandomBasicPiece(3);
        Assert.Equal([0, 2], pieces.Take(2).Select(piece => piece!.GridPosition.X).Order());
        Assert.Null(pieces[2]);
    }

    [Fact]
    public void The_walker_reports_the_end_of_each_path_once_and_keeps_to_its_top_speed()
    {
        var board = Field();
        var cells = board.Board.ConvertPathToWorldPosition([new(0, 0), new(3, 0), new(3, 4)]);
        // The curve asks for a speed of 5 but the limit is 1, so after one second the walker must
        // be one cell along and not five.
        var walker = new BezierWalkerForFlyBomb { maxSpeed = 1, launchSpeedCurve = new(new CurveKey(0, 5)) };
        List<string> ends = [];
        walker.OnCompleteLaunchEvent += () => ends.Add("launch");
        walker.OnCompleteFlyEvent += () => ends.Add("fly");
        board.Board.Children.Add(walker);
        walker.Initialize(new KnotPath(cells[0], cells[1]));
        board.Seconds(1);
        Assert.Equal(1, (walker.WorldPosition.X - cells[0].X) / GameBoardManager.WorldUnit, 0.05);
        // The launch path is three cells long and done after about three seconds. The walker then
        // waits at its end, which must not report the launch a second time.
        board.Seconds(4);
        walker.SwitchToMoveSpline(new KnotPath(cells[1], cells[2]));
        board.Seconds(6);
        Assert.Equal(["launch", "fly"], ends);
        Assert.Equal(cells[2].Y, walker.WorldPosition.Y, 0.01);
    }

    [Fact]
    public void Plain_pieces_are_taken_before_powerups_and_only_once()
    {
        // The order from the left corner is the basic piece in column 4, the fly-bomb in 2, then
        // the rocket in 1. Each is marked once found, which takes it out of the next search; with
        // the two bombs marked as well, nothing is left.
        var board = new BoardFixture("x-oxR");
        Assert.Equal(board[4, 0].nextPiece, board.Board.FindFlyBombTargetPiece(new(0, 0), 0, out _));
        foreach (int next in (int[])[4, 2, 1])
        {
            var target = board.Board.FindFlyBombTargetPiece(new(0, 0), 0, out var cell)!;
            Assert.Equal(new(next, 0), cell);
            target.OnSelectedByFlyBomb(null);
        }
        board[0, 0].nextPiece!.OnSelectedByFlyBomb(null);
        board[3, 0].nextPiece!.OnSelectedByFlyBomb(null);
        Assert.Null(board.Board.FindFlyBombTargetPiece(new(0, 0), 0, out _));
    }

    /// <summary>
    /// A target is rated by all that its load would hit. Row 0 adds up to 300 against 250 in row 4,
    /// column 4 to 100 + 250 = 350, and a bomb on (4, 4) or (5, 3) gets 250 + 40 = 290. Cells that
    /// tie are all chosen at times.
    /// </summary>
    [Theory]
    [InlineData(Constants.PieceHRocketId, "1,0 4,0 6,0")]
    [InlineData(Constants.PieceVRocketId, "4,0 4,4")]
    [InlineData(Constants.PieceBombId, "4,4 5,3")]
    public void A_load_goes_where_it_hits_most(int load, string cells)
    {
        var board = Field();
        foreach (var (x, y) in (ReadOnlySpan<(int, int)>)[(1, 0), (4, 0), (6, 0)])
            board[x, y].bottomPiece = new ScoredPiece(100);
        board[4, 4].bottomPiece = new ScoredPiece(250);
        board[5, 3].bottomPiece = new ScoredPiece(40);
        var found = Choices(board, load).Keys.OrderBy(cell => cell.X).ThenBy(cell => cell.Y);
        Assert.Equal(cells, string.Join(' ', found.Select(cell => $"{cell.X},{cell.Y}")));
    }

    /// <summary>A fly-bomb that has left the lower left corner, and the piece far away that it flies to.</summary>
    private static (BoardFixture Board, Piece Target) InTheAir()
    {
        // The target depends on the seed, so seeds are tried in turn until one sends the bomb to a
        // column past 2 and a row above 3. There the target is clear of the start and has room to
        // fall.
        for (ulong seed = 1; ; seed++)
        {
            var board = new BoardFixture("RYBGRYB\nBGRYBGR\nRYBGRYB\noGRYBGR", seed: seed);
            board.Board.QueueClick(new(0, 3));
            board.Driver.Until(() => Target() is not null);
            if (Target() is { GridPosition: { X: > 2, Y: < 3 } } target)
                return (board, target);

            Piece? Target() => board.Board.slotGrid.FirstOrDefault(slot => slot.nextPiece is { SelectedByFlyBomb: 1 })?.nextPiece;
        }
    }

    [Fact]
    public void A_target_that_falls_is_followed()
    {
        var (board, target) = InTheAir();
        // Empties the column below the target, down to the last row, so that it falls while the
        // bomb is in the air.
        for (int y = target.GridPosition.Y + 1; y < 4; y++)
            if (board[target.GridPosition.X, y].currentPiece is { } below)
                board.Board.ReleasePiece(below, new(target.GridPosition.X, y));
        board.Settle();
        Assert.Equal(Piece.State.Disposed, target.CurrentState);
    }

    [Fact]
    public void A_target_that_goes_is_replaced_by_another()
    {
        var (board, target) = InTheAir();
        int before = board.Board.slotGrid.Count(slot => slot.nextPiece is not null);
        board.Board.ReleasePiece(target, target.GridPosition, true);
        board.Settle();
        // Two fewer: the target released here, and the piece that the bomb hit in its place.
        Assert.Equal(before - 2, board.Board.slotGrid.Count(slot => slot.nextPiece is not null));
        Assert.Equal(0, board.Board.LateMoveLock);
    }
}
