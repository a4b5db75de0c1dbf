using Gemvault.Board;
using Gemvault.Level;

namespace Gemvault.Tests.Board;

public class FallingTests
{
    private static readonly Dictionary<char, int> mailbox = new() { ['m'] = 115 };

    [Theory]
    [InlineData("straight down, the lowest first", "", "R/Y/./B/.", "././R/Y/B")]
    [InlineData("through a hole in the field", "", "R/#/./.", "./#/./R")]
    [InlineData("not through an obstacle", "", "R/m/.", "R/m/.")]
    [InlineData("into a pocket, first from the upper left", "P", "RYB/GmG/R.Y", "PYB/RmG/RGY")]
    [InlineData("into a pocket from the upper right", "P", "#YB/#mG/R.Y", "#YP/#mB/RGY")]
    [InlineData("on below the pocket", "P", "GmB/Y.Y/R.R", "PmB/YPY/RGR")]
    public void Pieces_fall(string how, string spawns, string before, string after)
    {
        var board = Drawn(before, spawns);
        board.Settle();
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
                bool isOutside = piece.Y > board.Board.GetGridPositionLocalPosition(new(0, 0)).Y + 6;
                Assert.True(!isOutside || piece.ClippedBy == board[0, 0].floor, "a piece stands above the board");
                wasClipped |= isOutside;
            }
        }
        Assert.True(wasClipped);
        Assert.Same(first, board[0, 4].nextPiece);
        AssertAtRest(board);
        Assert.All(board.Board.slotGrid, slot => Assert.Null(slot.nextPiece!.ClippedBy));
    }

    [Fact]
    public void Pieces_of_a_column_never_run_into_each_other_and_never_stop_on_their_way()
    {
        for (ulong seed = 1; seed <= 20; seed++)
        {
            var board = Drawn("????m?/?m????/??.??m/.?..m./...m../.#..../......", spawns: "RYBGP", seed);
            var last = new Dictionary<Piece, float>();
            var stopped = new Dictionary<Piece, int>();
            for (int i = 0; i < 240; i++)
            {
                board.Step();
                var pieces = board.Board.Children.OfType<Piece>().Where(piece => piece.Moveable && piece.MovingToSlot?.nextPiece == piece).OrderBy(piece => piece.Y).ToArray();
                foreach (var (piece, index) in pieces.Select((piece, index) => (piece, index)))
                {
                    foreach (var other in pieces[(index + 1)..])
                        Assert.False(MathF.Abs(other.X - piece.X) < 20 && other.Y - piece.Y < 90, $"seed {seed}, step {i}: {piece.Position} and {other.Position}");
                    bool stands = piece is { CurrentState: Piece.State.Moving, MoveTime: > 0.05f } && last.TryGetValue(piece, out float y) && y - piece.Y < 0.5f;
                    stopped[piece] = stands ? stopped.GetValueOrDefault(piece) + 1 : 0;
                    Assert.True(stopped[piece] < 6, $"seed {seed}, step {i}: a piece hangs in the air at {piece.Position}");
                    last[piece] = piece.Y;
                }
            }
        }
    }

    [Fact]
    public void An_emptied_cell_stays_closed_for_its_moment()
    {
        var board = Drawn("R/.");
        board.Board.AddToEmptyPositionsWithDelay(new(0, 1), 0.2f);
        board.Board.AddToEmptyPositionsWithDelay(new(0, 1), 5);
        board.Seconds(0.15f);
        Assert.Equal("R\n.", board.Rows);
        Assert.False(board.Board.GameBoardInactivity);
        board.Seconds(0.5f);
        Assert.Equal(".\nR", board.Rows);
        Assert.False(board[0, 1].HasMoveConstrain);
    }

    [Fact]
    public void The_payout_fills_every_pocket_and_makes_no_new_matches()
    {
        for (ulong seed = 1; seed <= 20; seed++)
        {
            var board = Drawn("....../.m..m./....../..mm../......", spawns: "RYBG", seed);
            GameManager.LevelProgress = LevelProgress.Rewarding;
            board.Settle();
            Assert.DoesNotContain('.', board.Rows);
            Assert.Equal(0, GameManager.CurrentScore);
            AssertAtRest(board);
        }
    }

    private static BoardFixture Drawn(string rows, string spawns = "", ulong seed = 1)
    {
        var board = new BoardFixture(rows.Replace('/', '\n'), spawns, more: mailbox, seed: seed);
        board.Board.moveUpdateFlag = true;
        return board;
    }

    private static void AssertAtRest(BoardFixture board)
    {
        foreach (var slot in board.Board.slotGrid)
        {
            Assert.Same(slot.nextPiece, slot.currentPiece);
            Assert.False(slot.HasMoveConstrain);
            if (slot.nextPiece is { Moveable: true } piece) Assert.Equal((slot.WorldPosition, Vector2.One, 1f), (piece.WorldPosition, piece.Scale, piece.Alpha));
        }
        Assert.Empty(board.Board.NewEmptyPositions);
        Assert.Empty(board.Driver.Errors);
    }
}
