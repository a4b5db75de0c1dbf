/*
 * Reads one picture into pieces and writes them as the rows of a level file. The constructor walks
 * the picture's cells, and Place enters each piece in a dictionary under every cell that it
 * covers, as far as LastCell says it reaches. Pieces and ToRows only read that dictionary. If the
 * drawing has no picture for the layer, the dictionary stays empty and every row describes an
 * empty cell.
 */
using Gemvault.Board;
using Gemvault.Obstacles;

namespace Gemvault.LevelDrawing;

/// <summary>The pieces of one picture, each with all the cells that it covers.</summary>
internal sealed class DrawnLayer
{
    private readonly Dictionary<GridPosition, (DrawnPiece Piece, Letter Letter)> byCell = [];
    private readonly Picture board;
    private readonly PieceLayer layer;

    public DrawnLayer(Drawing drawing, PieceLayer layer, Alphabet alphabet)
    {
        board = drawing.Board;
        this.layer = layer;
        if (!drawing.Pictures.TryGetValue(NameOf(layer), out var picture))
            return;
        foreach (var cell in picture.Cells)
        {
            // Cells that an earlier piece has claimed are skipped, so each piece is placed once,
            // from the first of its cells to be met. Place takes that one for the upper left cell.
            if (picture[cell] is Picture.Empty or Picture.Hole || byCell.ContainsKey(cell))
                continue;
            var letter = alphabet.Find(picture[cell]);
            picture.Require(cell, letter is not null, $"is not explained by a line like \"{picture[cell]} = crate\"");
            Place(picture, cell, letter!);
        }
    }

    /// <summary>
    /// A piece of four cells is stored four times. The pairs compare by value and no two pieces
    /// share a root, so Distinct gives each piece once.
    /// </summary>
    public IEnumerable<(DrawnPiece Piece, Letter Letter)> Pieces => byCell.Values.Distinct();

    /// <summary>Its table in the level file.</summary>
    public int[][] ToRows() => [.. board.Cells.Select(RowOf)];

    private static string NameOf(PieceLayer layer) => layer == PieceLayer.Piece ? "pieces" : $"{layer}".ToLowerInvariant();

    /// <param name="first">The piece's upper left cell.</param>
    private void Place(Picture picture, GridPosition first, Letter letter)
    {
        var home = letter.Kind.pieceInsArgs.pieceLayer;
        picture.Require(first, home == layer, $"belongs in the picture \"{NameOf(home)}\"");
        picture.Require(first, board[first] != Picture.Hole, "lies in a hole");
        var last = LastCell(picture, first, letter);
        // A piece that points left or up is met at its far end, so its ends are swapped. A saw
        // pointing left over columns 2 to 5 has its root in column 5 and its last cell in column
        // 2.
        bool pointsBack = letter.Direction is { X: < 0 } or { Y: < 0 };
        var piece = new DrawnPiece(letter.Kind, pointsBack ? last : first, pointsBack ? first : last, letter.Group);
        var size = last - first + GridPosition.DownRight;
        foreach (var cell in GridMath.CellsBetween(first, last))
        {
            // The letter is compared first, so only matching cells are claimed. TryAdd then fails
            // where another piece already holds the cell.
            bool isOwn = picture[cell] == picture[first] && byCell.TryAdd(cell, (piece, letter));
            picture.Require(first, isOwn, $"must be drawn {size.X} wide and {size.Y} high");
        }
    }

    private static GridPosition LastCell(Picture picture, GridPosition first, Letter letter)
    {
        // Only right or down, even for a piece that points left or up, because the search starts
        // at its upper left cell.
        var forward = letter.Direction.X != 0 ? GridPosition.Right : GridPosition.Down;
        switch (letter.Kind.piecePrefab)
        {
            case nameof(Drill):
                return first + forward;
            case nameof(Timbersaw):
                var end = first;
                while (picture[end + forward] == picture[first])
                    end += forward;
                picture.Require(first, end != first, "needs a log in the direction that it points");
                return end;
            case nameof(Curtain):
                var cells = GridMath.ConnectedCells(first, cell => picture[cell] == picture[first]);
                var corner = new GridPosition(cells.Max(cell => cell.X), cells.Max(cell => cell.Y));
                // The corner closes the box around the connected cells. An L of three cells has a
                // box of four, so the sets differ and it is refused.
                bool isRectangle = cells.ToHashSet().SetEquals(GridMath.CellsBetween(first, corner));
                picture.Require(first, isRectangle, "is no rectangle; curtains that touch need two letters");
                picture.Require(first, corner.Y > first.Y, "must be at least two rows high");
                return corner;
            default:
                int[] size = letter.Kind.pieceInsArgs.pieceSize;
                // The last cell is inclusive: a piece of size 2 by 2 at (3, 4) ends at (4, 5).
                return first + new GridPosition(size[0] - 1, size[1] - 1);
        }
    }

    /// <summary>
    /// An empty cell has id 0 and root -1, -1; a covered cell has id 0 and the position of its
    /// root; only the root carries the id, hits and colours.
    /// </summary>
    private int[] RowOf(GridPosition cell)
    {
        if (!byCell.TryGetValue(cell, out var drawn))
            return [cell.X, cell.Y, 0, -1, -1];
        var (piece, letter) = drawn;
        if (cell != piece.Root)
            return [cell.X, cell.Y, 0, piece.Root.X, piece.Root.Y];
        // A saw's hits come from its length, not from its letter: over four cells it gets 3.
        int hits = piece.Kind.piecePrefab == nameof(Timbersaw) ? GridMath.CellsBetween(piece.Root, piece.Last).Count() - 1 : letter.Hits;
        return [cell.X, cell.Y, piece.Kind.pieceId, hits, cell.X, cell.Y, .. letter.Colors];
    }
}
