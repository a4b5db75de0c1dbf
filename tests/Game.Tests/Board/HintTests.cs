/*
 * Checks when the board offers a hint, how the hinted pieces move and what ends a hint. The tests
 * let time pass on a BoardFixture and watch gameBoardHintEntity, which starts hinting after a
 * spell of inactivity. One test calls DisplayHint directly to look at the glowing cells alone.
 */
using Gemvault.Level;

namespace Gemvault.Board.Tests;

public class HintTests
{
    [Fact]
    public void A_waiting_player_is_shown_the_best_move_again_and_again()
    {
        var board = new BoardFixture("RRYR\nBGRB\nGYBG\nYYGY");
        var hint = board.Board.gameBoardHintEntity;
        board.Driver.Until(() => hint.IsHinting, 6);
        Assert.InRange(board.Board.InactivityDuration, hint.InactivityBeforeHint, hint.InactivityBeforeHint + 0.1f);
        // Moving this R up to (2, 0) lines up four, while moving the R at (3, 0) to the left gives
        // only three. The hint must therefore lift this piece, straight up.
        var dragged = board[2, 1].nextPiece!;
        var (position, highest) = (dragged.Position, 0f);
        while (hint.IsHinting)
        {
            board.Step();
            Assert.Equal(position.X, dragged.X);
            highest = MathF.Max(highest, dragged.Y - position.Y);
        }
        Assert.InRange(highest, 8, 30);
        // Exact equality, since any offset left over would add up with each repeated hint.
        Assert.Equal(position, dragged.Position);
        // The wait starts anew when a hint ends: 0.2 seconds too early there is none, 0.2 seconds
        // late there is one.
        board.Seconds(hint.InactivityBeforeHint - 0.2f);
        Assert.False(hint.IsHinting);
        board.Seconds(0.4f);
        Assert.True(hint.IsHinting);
    }

    [Fact]
    public void Only_the_cells_of_the_move_glow()
    {
        var board = new BoardFixture("YYRYY\nBGYGB\nGYBGY");
        var hint = board.Board.gameBoardHintEntity;
        // The smaller hint comes second, so glows left on from the first would be counted.
        foreach (int cells in new[] { 5, 3 })
        {
            hint.DisplayHint(
                new() { HintAnimation = "hint", ContainPosition = [.. Enumerable.Range(0, cells).Select(x => new GridPosition(x, 0))] }
            );
            Assert.Equal(cells, hint.Children.Count(glow => glow.IsActive));
        }
        // Without a HintAnimation no cell glows, although positions are given.
        hint.DisplayHint(new() { ContainPosition = [new(0, 0), new(1, 0), new(2, 0)] });
        Assert.DoesNotContain(hint.Children, glow => glow.IsActive);
    }

    [Fact]
    public void Two_powerups_nudge_towards_each_other()
    {
        var board = new BoardFixture("RYB\noxG\nBGY");
        var (left, right) = (board[0, 1].nextPiece!, board[1, 1].nextPiece!);
        // Only the gap between the two is measured, so the test leaves open how they share the
        // way.
        float apart = right.X - left.X;
        board.Driver.Until(() => board.Board.gameBoardHintEntity.HintingTime > 0.2f, 6);
        Assert.InRange(right.X - left.X, apart - 60, apart - 15);
    }

    [Theory]
    [InlineData("the player moves")]
    [InlineData("hints are switched off")]
    public void A_hint_ends_at_once_when(string what)
    {
        var board = new BoardFixture("RYR\nBRB\nGYG");
        var hint = board.Board.gameBoardHintEntity;
        board.Driver.Until(() => hint.HintingTime > 0.2f, 6);
        var piece = board[0, 0].nextPiece!;
        // This swap matches nothing, so the pieces return and the move at (1, 1) remains to be
        // hinted at again.
        if (what == "the player moves")
            board.Board.QueueSwap(new(0, 0), new(0, 1));
        else
            hint.HintOn = false;
        board.Step();
        Assert.False(hint.IsHinting);
        // One step after the hint is broken off, the hinted piece must already sit exactly in its
        // cell.
        Assert.Equal(board[1, 1].WorldPosition, board[1, 1].nextPiece!.WorldPosition);
        board.Settle();
        Assert.Equal(board[0, 0].WorldPosition, piece.WorldPosition);
        board.Seconds(6);
        Assert.Equal(what == "the player moves", hint.IsHinting);
    }

    [Fact]
    public void No_hint_comes_while_the_tutorial_speaks_and_a_quick_one_comes_after_a_second()
    {
        var board = new BoardFixture("RYR\nBRB\nGYG");
        board.Settle();
        var guide = new GuideManagerInGame { bIsGuiding = true };
        board.Seconds(8);
        Assert.False(board.Board.gameBoardHintEntity.IsHinting);
        guide.bIsGuiding = false;
        // A swap without a match, which leaves the board's possible move in place for the quick
        // hint.
        board.Swap(0, 0, GridPosition.Down);
        board.Board.QuickHint();
        board.Seconds(1.1f);
        Assert.True(board.Board.gameBoardHintEntity.IsHinting);
    }
}
