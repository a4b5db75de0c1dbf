using Gemvault.Board;

namespace Gemvault.Tests.Board;

public class SetupTests
{
    [Fact]
    public void Start_board_is_full_has_no_match_and_keeps_what_was_drawn()
    {
        var board = new BoardFixture("""
            ?????
            ?R#.?
            ????o
            """, spawns: "RYBG");
        Assert.Equal("R#.", board.Rows.Split('\n')[1][1..4]);
        Assert.Equal('o', board.Rows[^1]);
        Assert.DoesNotContain('.', board.Rows.Remove(9, 1));
        Assert.Empty(board.Board.MatchesToExecute);
        Assert.Equal(14, board.Board.ActiveGrids);
        foreach (var slot in board.Board.slotGrid)
        {
            Assert.Equal(slot.currentPiece, slot.nextPiece);
            if (slot.nextPiece is { } piece) Assert.Equal(slot.WorldPosition, piece.WorldPosition);
        }
        Assert.Empty(board.Driver.Errors);
    }

    [Fact]
    public void Cells_know_from_where_they_are_filled()
    {
        var board = new BoardFixture("""
            ????
            ?c#?
            ??c?
            ????
            """, spawns: "RYB", more: new() { ['c'] = 115 });
        string types = string.Join(' ', board.Board.slotGrid.Select(slot => slot.FillType));
        // Straight from above, also over a hole; below an obstacle only from beside it.
        Assert.Equal("2 2 2 2 2 -2 -2 2 2 1 -2 2 2 2 1 2", types);
    }
}
