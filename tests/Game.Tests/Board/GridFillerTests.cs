/*
 * Checks GridFiller on random boards: cells get only permitted colours, no match stands at the
 * start and a move exists. Starts generates a Start, whose Fill runs the filler with a seed and
 * returns the finished grid. CountShapes and HasMove then judge that grid without help from the
 * filler. Grids are indexed by x, then y.
 */
using CsCheck;

namespace Gemvault.Board.Tests;

public class GridFillerTests
{
    /// <summary>
    /// Marks a cell without a piece: in the origin one still to be filled, in the result a hole.
    /// </summary>
    private const int Free = -1;

    private sealed record Start(int Colors, int[,] Origin, bool[,] Active)
    {
        public int Width => Origin.GetLength(0);
        public int Height => Origin.GetLength(1);

        public int[,] Fill(ulong seed)
        {
            // The filler is not handed the seed, so the Driver has to be made first for the seed
            // to have an effect.
            _ = new Driver(seed);
            var filler = new GridFiller();
            filler.SetSize(Width, Height);
            filler.SetActiveGrid(Active);
            filler.SetOriginGrid(Origin);
            filler.SetCheckMask(Active);
            filler.DoFill(Colors);
            return filler.Result;
        }
    }

    /// <summary>Boards of all sizes with holes, and here and there a piece of a colour that is not filled in.</summary>
    private static Gen<Start> Starts(int fewestColors, int mostColors) =>
        from colors in Gen.Int[fewestColors, mostColors]
        from width in Gen.Int[4, 9]
        from height in Gen.Int[4, 11]
        from kinds in Gen.Int[0, 19].Array2D[width, height]
        select new Start(colors, Map(kinds, kind => kind == 0 ? 1005 : Free), Map(kinds, kind => kind != 1));

    /// <summary>
    /// With a function that ignores its input it also makes constant grids, as the last test does.
    /// </summary>
    private static T[,] Map<T>(int[,] from, Func<int, T> change)
    {
        var to = new T[from.GetLength(0), from.GetLength(1)];
        for (int x = 0; x < to.GetLength(0); x++)
        for (int y = 0; y < to.GetLength(1); y++)
            to[x, y] = change(from[x, y]);
        return to;
    }

    /// <summary>
    /// The offsets are zero or positive, so only the upper bounds need a check. A free cell never
    /// starts a shape.
    /// </summary>
    private static bool Same(int[,] board, int x, int y, params (int X, int Y)[] others) =>
        board[x, y] != Free
        && others.All(other =>
            x + other.X < board.GetLength(0) && y + other.Y < board.GetLength(1) && board[x + other.X, y + other.Y] == board[x, y]
        );

    /// <summary>
    /// Counts cells where a line of three or a 2 by 2 square starts. A row of four equal pieces
    /// counts 2, while a cell that starts several shapes counts once.
    /// </summary>
    private static int CountShapes(int[,] board)
    {
        int count = 0;
        for (int x = 0; x < board.GetLength(0); x++)
        for (int y = 0; y < board.GetLength(1); y++)
            if (Same(board, x, y, (1, 0), (2, 0)) || Same(board, x, y, (0, 1), (0, 2)) || Same(board, x, y, (1, 0), (0, 1), (1, 1)))
                count++;
        return count;
    }

    /// <summary>Whether some swap of two neighbours brings three in a line.</summary>
    private static bool HasMove(int[,] board)
    {
        // The board must have no shape beforehand, or an unrelated swap would seem to make one.
        // Right and lower neighbours are enough to reach each pair once.
        for (int x = 0; x < board.GetLength(0); x++)
        for (int y = 0; y < board.GetLength(1); y++)
            foreach (var (toX, toY) in new[] { (x + 1, y), (x, y + 1) })
            {
                if (toX >= board.GetLength(0) || toY >= board.GetLength(1) || board[x, y] == Free || board[toX, toY] == Free)
                    continue;
                (board[x, y], board[toX, toY]) = (board[toX, toY], board[x, y]);
                // Count first and swap back before the result is used, so the caller's board is
                // unchanged on either way out.
                int shapes = CountShapes(board);
                (board[x, y], board[toX, toY]) = (board[toX, toY], board[x, y]);
                if (shapes > 0)
                    return true;
            }
        return false;
    }

    [Fact]
    public void A_new_board_has_no_match_but_a_move() =>
        Starts(3, 5)
            .Sample(
                (start) =>
                {
                    var board = start.Fill(7);
                    Assert.Equal(0, CountShapes(board));
                    Assert.True(HasMove(board));
                    for (int x = 0; x < start.Width; x++)
                    for (int y = 0; y < start.Height; y++)
                        if (start.Origin[x, y] == Free)
                            Assert.InRange(board[x, y], start.Active[x, y] ? 0 : Free, start.Active[x, y] ? start.Colors - 1 : Free);
                },
                iter: 300,
                threads: 1
            );

    [Fact]
    public void Two_colours_leave_hardly_any_match()
    {
        // The two totals are plain variables changed inside the samples, which is why those run on
        // one thread.
        int shapes = 0;
        int boards = 0;
        Starts(2, 2)
            .Sample(
                start =>
                {
                    shapes += CountShapes(start.Fill((ulong)boards++));
                },
                iter: 300,
                threads: 1
            );
        // After 300 boards, up to 15 shapes in total are accepted.
        Assert.InRange(shapes, 0, boards / 20);
    }

    /// <summary>
    /// A single colour can't avoid matches, so the filler has to come to an end and still leave no
    /// cell free.
    /// </summary>
    [Fact]
    public void One_colour_gives_up_and_fills_all_with_it() =>
        Assert.All(
            new Start(1, Map(new int[5, 5], _ => Free), Map(new int[5, 5], _ => true)).Fill(1).Cast<int>(),
            color => Assert.Equal(0, color)
        );
}
