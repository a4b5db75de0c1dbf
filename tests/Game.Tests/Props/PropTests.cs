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
    private static T Take<T>(BoardFixture board, T prop, Vector2 place)
        where T : BoardEffect
    {
        board.Board.Children.Add(prop);
        prop.WorldPosition = place;
        board.Board.AddAction(prop);
        return prop;
    }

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
        var ground = new Ground(board);
        Take(board, new Gun(), new(510, 0)).PropActivate(board.Board.slotGrid, new(5, 1));
        Assert.True(board.Game.IsInputMuted);
        var totals = new List<int>();
        while (board.Board.ActivatedActions.Count > 0)
        {
            board.Step();
            if (ground.Total == totals.LastOrDefault())
                continue;
            totals.Add(ground.Total);
            Assert.Single(ground.BlastsAt(0, 1));
            Assert.Equal(ground.Total == 6 ? 1 : 0, ground.BlastsAt(6, 1).Count());
        }
        Assert.True(totals.Count > 3, "It hit them all at once.");
        Assert.Equal(".......\n111#111\n.......\n.......\n.......", ground.Hits);
        board.Settle();
        AssertNothingIsLeft(board);
    }

    [Fact]
    public void Cannon_clears_its_column_from_below()
    {
        var board = new BoardFixture(Field);
        var ground = new Ground(board);
        Take(board, new Cannon(), new(board[3, 0].WorldPosition.X, -830)).PropActivate(board.Board.slotGrid, new(3, 0));
        board.Driver.Until(() => ground.Total > 0);
        Assert.Single(ground.BlastsAt(3, 4));
        board.Settle();
        Assert.Equal("...1...\n...#...\n...1...\n...1...\n...1...", ground.Hits);
        AssertNothingIsLeft(board);
    }

    [Fact]
    public void Hammer_hits_when_it_strikes()
    {
        var board = new BoardFixture(Field);
        var ground = new Ground(board);
        Take(board, new Hammer(), new(-400, -800)).PropActivate(new(2, 2));
        board.Seconds(0.3f);
        Assert.Equal(0, ground.Total);
        board.Settle();
        Assert.Equal(".......\n...#...\n..1....\n.......\n.......", ground.Hits);
        AssertNothingIsLeft(board);
    }

    [Fact]
    public void Dice_mix_the_board_once()
    {
        var board = new BoardFixture(Field);
        Take(board, new Dice(), Vector2.Zero).PropActivate();
        board.Driver.Until(() => board.Board.shuffling);
        board.Settle();
        Assert.Equal(1, board.Driver.Speaker.Played.Count(sound => sound == "g_block_reflash"));
        Assert.NotEqual(Field, board.Rows);
        AssertNothingIsLeft(board);
    }
}
