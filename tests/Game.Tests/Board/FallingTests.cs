/*
 * Lets pieces fall, slide into pockets and be supplied from above, and checks both the way and the
 * final state. Drawn builds a field from rows separated by slashes, in which a dot is an empty
 * cell, # a hole and t a sculpture that blocks the fall, and it switches movement on. A test then
 * either settles the board and compares its rows, or steps it frame by frame to watch the motion.
 * AssertAtRest states what a finished board must look like. Random fields depend only on the seed,
 * so a failure can be repeated.
 */
using Gemvault.Level;
using Gemvault.Obstacles;

namespace Gemvault.Board.Tests;

public class FallingTests
{
    /// <summary>
    /// In the first pocket case the cell below t gets the G from its upper left, R drops into the
    /// place of G, and P is supplied on top. In the last case the pocket is two cells deep: G
    /// slides in and falls on to the bottom, then a P follows it.
    /// </summary>
    [Theory]
    [InlineData("straight down, the lowest first", "", "R/Y/./B/.", "././R/Y/B")]
    [InlineData("through a hole in the field", "", "R/#/./.", "./#/./R")]
    [InlineData("not through an obstacle", "", "R/t/.", "R/t/.")]
    [InlineData("into a pocket, first from the upper left", "P", "RYB/GtG/R.Y", "PYB/RtG/RGY")]
    [InlineData("into a pocket from the upper right", "P", "#YB/#tG/R.Y", "#YP/#tB/RGY")]
    [InlineData("on below the pocket", "P", "GtB/Y.Y/R.R", "PtB/YPY/RGR")]
    public void Pieces_fall(string how, string spawns, string before, string after)
    {
        var board = Drawn(before, spawns);
        board.Settle();
        // The description is compared with itself only so that a failure shows which case it was.
        Assert.Equal((how, after), (how, board.Rows.Replace('\n', '/')));
    }

    [Fact]
    public void A_column_fills_from_below_and_new_pieces_show_only_inside_the_field()
    {
        var board = Drawn("R/./././.", spawns: "YB");
        var first = board[0, 0].nextPiece;
        bool wasClipped = false;
        for (int i = 0; i < 120; i++)
        {
            board.Step();
            foreach (var piece in board.Board.Children.OfType<Piece>().Where(piece => piece.IsActive))
            {
                // Y grows upwards here, so a piece more than 6 above the centre of the top cell
                // sticks out of the field. It must then be clipped by the floor of that cell.
                bool isOutside = piece.Y > board.Board.GetGridPositionLocalPosition(new(0, 0)).Y + 6;
                Assert.True(!isOutside || piece.ClippedBy == board[0, 0].floor, "a piece stands above the board");
                wasClipped |= isOutside;
            }
        }
        // Without this, the loop would also pass if no piece had ever been seen outside.
        Assert.True(wasClipped);
        // The piece that was there first ends lowest, so the supply must have come in above it.
        Assert.Same(first, board[0, 4].nextPiece);
        AssertAtRest(board);
        Assert.All(board.Board.slotGrid, slot => Assert.Null(slot.nextPiece!.ClippedBy));
    }

    [Fact]
    public void Pieces_of_a_column_never_run_into_each_other_and_never_stop_on_their_way()
    {
        for (ulong seed = 1; seed <= 20; seed++)
        {
            var board = Drawn("????t?/?t????/??.??t/.?..t./...t../.#..../......", spawns: "RYBGP", seed);
            var stopped = new Dictionary<Piece, (float Y, int Steps)>();
            for (int i = 0; i < 240; i++)
            {
                board.Step();
                var pieces = board
                    .Board.slotGrid.Select(slot => slot.nextPiece)
                    .OfType<Piece>()
                    .Where(piece => piece.Moveable)
                    .OrderByDescending(piece => piece.Y)
                    .ToArray();
                // Those on a slide lie between two columns.
                foreach (var column in pieces.GroupBy(piece => MathF.Round(piece.X / 2)))
                foreach (var (upper, lower) in column.Zip(column.Skip(1)))
                    Assert.False(upper.Y - lower.Y < 90, $"seed {seed}, step {i}: {upper.Position} and {lower.Position}");
                foreach (var piece in pieces)
                {
                    // A piece seen for the first time gets the largest float as its last height,
                    // so it cannot count as hanging in its first step.
                    var (y, steps) = stopped.GetValueOrDefault(piece, (float.MaxValue, 0));
                    // The first 0.05 seconds are exempt, since a piece that starts moves very
                    // little. After that, less than 0.5 per step counts as hanging; one normal
                    // step resets the count, and six in a row fail.
                    bool hangs = piece is { CurrentState: Piece.State.Moving, MoveTime: > 0.05f } && y - piece.Y < 0.5f;
                    stopped[piece] = (piece.Y, hangs ? steps + 1 : 0);
                    Assert.True(steps < 6, $"seed {seed}, step {i}: a piece hangs in the air at {piece.Position}");
                }
            }
        }
    }

    [Fact]
    public void A_column_starts_and_lands_as_one()
    {
        var board = Drawn("R/Y/B/G/R/Y/B/G/.");
        var pieces = board.Board.slotGrid.Select(slot => slot.nextPiece).OfType<Piece>().ToArray();
        // The wait stops at the first step in which any piece bounces, and all eight must bounce
        // in that same step. If they started one after another, the upper ones would still be
        // moving.
        board.Driver.Until(() => pieces.Any(piece => piece.CurrentState == Piece.State.Bouncing));
        Assert.All(pieces, piece => Assert.Equal(Piece.State.Bouncing, piece.CurrentState));
    }

    [Fact]
    public void A_hidden_piece_stays_hidden_while_it_falls_and_lands()
    {
        var board = Drawn("R/#/./.");
        var piece = board[0, 0].nextPiece!;
        // Alpha is set before the fall and must still be 0 in row 3, so neither moving nor landing
        // may reset it.
        piece.SetAlpha(0);
        board.Settle();
        Assert.Equal((3, 0f), (piece.GridPosition.Y, piece.Alpha));
    }

    [Fact]
    public void The_payout_does_not_slide_a_piece_that_was_held_back_and_has_landed()
    {
        var board = Drawn("tR/.Y", spawns: "B");
        var piece = board[1, 0].nextPiece!;
        // The red piece has the empty cell below t at its lower left, into which it could slide.
        // It is held back and stopped where it stands, and the full drop check must then leave it
        // there.
        piece.PauseCheck();
        piece.StopMove();
        board.Board.moveUpdateFlag = false;
        board.Board.DoFullDropCheck();
        Assert.Same(piece, board[1, 0].nextPiece);
    }

    [Fact]
    public void An_emptied_cell_stays_closed_for_its_moment()
    {
        var board = Drawn("R/.");
        board.Board.AddToEmptyPositionsWithDelay(new(0, 1), 0.2f);
        // The second call for the same cell must not prolong the first. After 0.65 seconds in all
        // the piece has fallen, although 5 seconds were asked for.
        board.Board.AddToEmptyPositionsWithDelay(new(0, 1), 5);
        board.Seconds(0.15f);
        Assert.Equal("R\n.", board.Rows);
        // A cell that is still closed keeps the board from counting as inactive, so nothing may
        // treat the level as settled too early.
        Assert.False(board.Board.GameBoardInactivity);
        board.Seconds(0.5f);
        Assert.Equal(".\nR", board.Rows);
        Assert.False(board[0, 1].HasMoveConstrain);
    }

    [Theory]
    [InlineData(1, 108, 1)]
    [InlineData(2, 108, 108)]
    public void A_spawner_brings_no_more_drop_items_than_the_level_wants(int wanted, int first, int second)
    {
        var board = new BoardFixture(
            "RYB\nYBR",
            "RYB",
            goals:
            [
                [108, wanted],
            ]
        );
        // The cell follows rule 1, which knows only item 108. When the goal is 1, the first call
        // uses it up and the second falls back to id 1 of rule 0; when it is 2, both calls bring
        // 108.
        GameManager.LevelSpawnerRule = new LevelSpawnerRule(
            [new SpawnerRule(0, [1, 100]), new SpawnerRule(1, [108, 100])],
            [
                [0, 0, 1],
            ]
        );
        Assert.Equal((first, second), (board.Board.ActivateSpawnerAt(new(0, 0)).id, board.Board.ActivateSpawnerAt(new(0, 0)).id));
    }

    [Fact]
    public void The_payout_fills_every_pocket_and_makes_no_new_matches()
    {
        for (ulong seed = 1; seed <= 20; seed++)
        {
            var board = Drawn("....../.t..t./....../..tt../......", spawns: "RYBG", seed);
            GameManager.LevelProgress = LevelProgress.Rewarding;
            board.Settle();
            Assert.DoesNotContain('.', board.Rows);
            // A score of 0 shows that the supplied pieces formed no match while they filled the
            // board.
            Assert.Equal(0, GameManager.CurrentScore);
            AssertAtRest(board);
        }
    }

    [Fact]
    public void The_payout_comes_to_rest_whatever_the_field_and_the_blasts()
    {
        for (ulong seed = 1; seed <= 250; seed++)
        {
            var random = new RandomSource(seed);
            var (width, height) = (random.IntInclusive(3, 9), random.IntInclusive(3, 11));
            // Of twelve equally likely characters, one is a hole and one a sculpture, so fields of
            // every awkward shape turn up among the seeds.
            string rows = string.Join(
                '/',
                Enumerable
                    .Range(0, height)
                    .Select(_ => string.Concat(Enumerable.Range(0, width).Select(_ => "??????????#t"[random.Int(12)])))
            );
            var board = Drawn(rows, "RYBG", seed);
            GameManager.LevelProgress = LevelProgress.Rewarding;
            for (int i = 0; i < 4; i++)
            {
                // The corner is any cell and the size up to 5, so an area may reach past the edge.
                // Few or no steps between the blasts let them hit pieces that are still falling.
                board.Board.DamageArea(
                    new GridArea(random.Int(width), random.Int(height), random.IntInclusive(1, 5), random.IntInclusive(1, 5)),
                    default
                );
                board.Step(random.Int(40));
            }
            board.Settle();
            // Cells with a FillType of 0 or less may stay empty; all others must have been filled.
            Assert.DoesNotContain(board.Board.slotGrid, slot => slot.FillType > 0 && slot.IsEmpty);
            AssertAtRest(board);
        }
    }

    private static BoardFixture Drawn(string rows, string spawns = "", ulong seed = 1)
    {
        var board = new BoardFixture(rows.Replace('/', '\n'), spawns, seed: seed, legend: new() { ['t'] = new(nameof(Sculpture)) });
        board.Board.moveUpdateFlag = true;
        return board;
    }

    /// <summary>
    /// A slot at rest has the same piece as its current and its next one, or none in both. Movable
    /// pieces must stand exactly on their cell with full size and opacity, so leftovers of a
    /// landing animation are found too.
    /// </summary>
    private static void AssertAtRest(BoardFixture board)
    {
        foreach (var slot in board.Board.slotGrid)
        {
            Assert.Same(slot.nextPiece, slot.currentPiece);
            Assert.False(slot.HasMoveConstrain);
            if (slot.nextPiece is { Moveable: true } piece)
                Assert.Equal((slot.WorldPosition, Vector2.One, 1f), (piece.WorldPosition, piece.Scale, piece.Alpha));
        }
        Assert.Empty(board.Board.NewEmptyPositions);
        // Messages that mention StartShuffle are tolerated, because such random fields may leave
        // no move; any other error fails the test.
        Assert.DoesNotContain(board.Driver.Errors, error => !error.Contains("StartShuffle"));
    }
}
