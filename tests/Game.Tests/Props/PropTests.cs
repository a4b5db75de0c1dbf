/*
 * Runs board props against a fixed field of 7 by 5 cells and checks which cells they hit, and
 * when. The tests that count hits attach a BlastRecorder before the prop starts, and AddProp puts
 * the prop on the board before PropActivate is called. The recorder's Hits string has the same
 * shape as Field, with a digit where a cell was hit. After Settle, AssertNothingIsLeft demands
 * that the board is free again.
 */
using Gemvault.Pieces;
using Gemvault.Powerups.Tests;

namespace Gemvault.Props.Tests;

public class PropTests
{
    private const string Field = """
        RYBGPRY
        GBP#YGB
        YRGBRPG
        BGRPBYP
        PYBPGRY
        """;

    /// <summary>Puts a prop to work as the level does, from far beside the board.</summary>
    private static T AddProp<T>(BoardFixture board, T prop, Vector2 position)
        where T : BoardEffect
    {
        board.Board.Children.Add(prop);
        prop.WorldPosition = position;
        board.Board.AddAction(prop);
        return prop;
    }

    /// <summary>
    /// Call it after Settle: a lock count other than zero, muted input or an action still in the
    /// list means that the prop has not handed the board back.
    /// </summary>
    private static void AssertNothingIsLeft(BoardFixture board)
    {
        Assert.Empty(board.Driver.Errors);
        Assert.Empty(board.Board.ActivatedActions);
        Assert.False(board.Game.IsInputMuted);
        Assert.All(board.Board.slotGrid, slot => Assert.Equal((0, 0), (slot.EnterLock, slot.LeaveLock)));
    }

    [Fact]
    public void Arrow_clears_its_row_from_the_left_one_cell_after_the_other()
    {
        var board = new BoardFixture(Field);
        var recorder = new BlastRecorder(board);
        AddProp(board, new Gun(), new(510, 0)).PropActivate(board.Board.slotGrid, new(5, 1));
        Assert.True(board.Game.IsInputMuted);
        var totals = new List<int>();
        while (board.Board.ActivatedActions.Count > 0)
        {
            board.Step();
            // LastOrDefault gives 0 for the empty list, so the steps before the first hit are
            // skipped as well as those between two hits.
            if (recorder.Total == totals.LastOrDefault())
                continue;
            totals.Add(recorder.Total);
            Assert.Single(recorder.BlastsAt(0, 1));
            // The right end may be hit only with the sixth and last hit. The row has seven cells,
            // but column 3 holds # and takes none.
            Assert.Equal(recorder.Total == 6 ? 1 : 0, recorder.BlastsAt(6, 1).Count());
        }
        Assert.True(totals.Count > 3, "It hit them all at once.");
        Assert.Equal(".......\n111#111\n.......\n.......\n.......", recorder.Hits);
        board.Settle();
        AssertNothingIsLeft(board);
    }

    [Fact]
    public void Cannon_clears_its_column_from_below()
    {
        var board = new BoardFixture(Field);
        var recorder = new BlastRecorder(board);
        AddProp(board, new Cannon(), new(board[3, 0].WorldPosition.X, -830)).PropActivate(board.Board.slotGrid, new(3, 0));
        // Stopping at the first hit shows the direction: it must lie in row 4, the bottom one,
        // although the prop was activated with row 0.
        board.Driver.Until(() => recorder.Total > 0);
        Assert.Single(recorder.BlastsAt(3, 4));
        board.Settle();
        Assert.Equal("...1...\n...#...\n...1...\n...1...\n...1...", recorder.Hits);
        AssertNothingIsLeft(board);
    }

    [Fact]
    public void Hammer_hits_when_it_strikes()
    {
        var board = new BoardFixture(Field);
        var recorder = new BlastRecorder(board);
        AddProp(board, new Hammer(), new(-400, -800)).PropActivate(new(2, 2));
        board.Seconds(0.3f);
        Assert.Equal(0, recorder.Total);
        board.Settle();
        Assert.Equal(".......\n...#...\n..1....\n.......\n.......", recorder.Hits);
        AssertNothingIsLeft(board);
    }

    [Fact]
    public void Dice_mix_the_board_once()
    {
        var board = new BoardFixture(Field);
        AddProp(board, new Dice(), Vector2.Zero).PropActivate();
        board.Driver.Until(() => board.Board.shuffling);
        board.Settle();
        Assert.Equal(1, board.Driver.Speaker.Played.Count(sound => sound == "g_block_reflash"));
        Assert.NotEqual(Field, board.Rows);
        AssertNothingIsLeft(board);
    }
}
