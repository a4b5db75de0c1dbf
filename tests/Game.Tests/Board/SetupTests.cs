/*
 * Checks what a board looks like right after it is built from a drawing, before anything is
 * played. Each test makes a BoardFixture with the cells, legend and extra layers it needs and
 * reads the slots: random filling, directions of filling, settings from the legend, and pieces
 * larger than one cell.
 */
using Gemvault.Obstacles;

namespace Gemvault.Board.Tests;

public class SetupTests
{
    [Fact]
    public void Start_board_is_full_has_no_match_and_keeps_what_was_drawn()
    {
        var board = new BoardFixture(
            """
            ?????
            ?R#.?
            ????o
            """,
            spawns: "RYBG"
        );
        Assert.Equal("R#.", board.Rows.Split('\n')[1][1..4]);
        Assert.Equal('o', board.Rows[^1]);
        // A row takes 6 characters with its line break, so index 9 is column 3 of the second row,
        // the cell that was drawn empty. It is taken out, and no other may be empty.
        Assert.DoesNotContain('.', board.Rows.Remove(9, 1));
        Assert.Empty(board.Board.MatchesToExecute);
        // Of the 15 cells, the hole does not count as active.
        Assert.Equal(14, board.Board.ActiveGrids);
        foreach (var slot in board.Board.slotGrid)
        {
            Assert.Equal(slot.currentPiece, slot.nextPiece);
            if (slot.nextPiece is { } piece)
                Assert.Equal(slot.WorldPosition, piece.WorldPosition);
        }
        Assert.Empty(board.Driver.Errors);
    }

    [Fact]
    public void Cells_know_from_where_they_are_filled()
    {
        var board = new BoardFixture(
            """
            ????
            ?c#?
            ??c?
            ????
            """,
            spawns: "RYB",
            legend: new() { ['c'] = new(nameof(Crate)) }
        );
        // The slots run row by row. The crates and the hole give -2, and the two cells right below
        // a crate give 1.
        string types = string.Join(' ', board.Board.slotGrid.Select(slot => slot.FillType));
        // Straight from above, also over a hole; below an obstacle only from beside it.
        Assert.Equal("2 2 2 2 2 -2 -2 2 2 1 -2 2 2 2 1 2", types);
    }

    [Fact]
    public void Pieces_get_the_hits_colours_and_order_of_the_level()
    {
        var curtain = new LegendEntry(nameof(Curtain))
        {
            Hits = 7,
            Colors = [PieceColors.Blue],
            Size = (2, 2),
        };
        var board = new BoardFixture(
            "???\n???",
            upper: ".CC\n.CC",
            legend: new() { ['C'] = curtain },
            links:
            [
                [1, 0, 2, 2, 1],
            ],
            orders:
            [
                [1, 0, 2, 0],
            ]
        );
        // The four C cells make one curtain, so it is listed once and not once for each cell. Its
        // 7 hits come from the legend.
        var collector = Assert.Single(board.Board.CollectList);
        Assert.Same(board[1, 0].upperPiece, collector);
        Assert.Equal(7, collector.ClearNum);
        Assert.Equal([2], collector.pieceColorsList);
    }

    [Fact]
    public void Large_piece_lies_in_the_middle_of_all_its_cells()
    {
        var board = new BoardFixture("RRBB\nRLLB\nYLLG", legend: new() { ['L'] = new(nameof(Lawn)) });
        var piece = board[1, 1].nextPiece!;
        // All four cells refer to the same piece, not to copies. Its place is halfway between the
        // upper left and the lower right cell.
        Assert.All([board[2, 1], board[1, 2], board[2, 2]], slot => Assert.Same(piece, slot.currentPiece));
        Assert.Equal((board[1, 1].WorldPosition + board[2, 2].WorldPosition) / 2, piece.WorldPosition);
    }
}
