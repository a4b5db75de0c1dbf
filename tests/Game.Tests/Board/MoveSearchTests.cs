/*
 * Checks which moves FindAllPossibleMatch puts into the PossibleSwaps queue and how it ranks them.
 * Each case draws a board, empties the queue into text and compares that with the expected moves;
 * the search must also leave the board as it was.
 */
namespace Gemvault.Board.Tests;

public class MoveSearchTests
{
    /// <summary>
    /// A lone rainbow is worth the number of pieces of the colour it is swapped with: in the last
    /// case there are three G, two R, two Y and one B.
    /// </summary>
    [Theory]
    [InlineData("three in a line", "RYR/BRB/GYG", "(1, 1) up 3")]
    [InlineData("a line that is completed from both sides of a swap", "RY/YR/RY", "(0, 1) right 3, (1, 1) left 3")]
    [InlineData("four in a line is worth a rocket, and hides plain lines", "RRYR/BGRB/GYBG/YYGY", "(2, 1) up 10")]
    [InlineData("an L is worth a bomb, and the same piece could make a rocket", "RYB/RBY/BRR/RYG", "(0, 3) up 15, (1, 2) left 10")]
    [InlineData("two powerups beside each other", "RYB/oxG/BGY", "(0, 1) right 35")]
    [InlineData("two rainbows come before everything", "RYBG/**xR/BGYB", "(0, 1) right 10000, (1, 1) right 57")]
    [InlineData("a lone bomb only waits for a tap", "RYB/GxR/BGY", "")]
    [InlineData(
        "a lone rainbow takes the most frequent colour first",
        "YYR/B*G/GRG",
        "(1, 1) right 3, (1, 1) down 2, (1, 1) up 2, (1, 1) left 1"
    )]
    public void Moves_are_found_the_best_first(string what, string rows, string moves)
    {
        var board = new BoardFixture(rows.Replace('/', '\n'));
        board.Board.UpdateAllowedBasicPieceIds();
        board.Board.FindAllPossibleMatch();
        var found = new List<(int Priority, string Text)>();
        // The queue gives the smallest number first, so good moves have negative priorities, which
        // are printed with the sign turned.
        while (board.Board.PossibleSwaps.TryDequeue(out var move, out int priority))
            found.Add((priority, $"{move.StartPosition} {NameOf(move.SwapDirection)} {-priority}"));
        // Sorting by priority and then by text fixes the order of equal moves, which a priority
        // queue does not. The description stands on both sides only so that a failure names its
        // case.
        Assert.Equal((what, moves), (what, string.Join(", ", found.Order().Select(move => move.Text))));
        Assert.Equal(rows, board.Rows.Replace('\n', '/'));
    }

    /// <summary>
    /// Rows are counted downwards, so a step of -1 in y goes up.
    /// </summary>
    private static string NameOf(GridPosition direction) =>
        direction switch
        {
            (0, -1) => "up",
            (0, 1) => "down",
            (-1, 0) => "left",
            _ => "right",
        };
}
