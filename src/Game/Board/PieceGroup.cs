namespace Gemvault.Board;

/// <summary>The cells of equal pieces that touch each other, in the order in which they are reached from the first one.</summary>
internal sealed class PieceGroup
{
    public List<GridPosition> InOrder { get; } = [];
    public HashSet<GridPosition> Cells { get; } = [];

    /// <summary>Gathers the group around a cell. A cover keeps a piece out, and so does the answer of the test.</summary>
    public void Gather(Grid grid, GridPosition start, Predicate<Piece> joins)
    {
        InOrder.Clear();
        Cells.Clear();
        Add(start);
        int id = grid[start].nextPiece!.id;
        for (int i = 0; i < InOrder.Count; i++)
            foreach (var direction in GameBoardManager.adjacentLookupDirections)
            {
                var cell = InOrder[i] + direction;
                if (
                    GridMath.IsPositionOnBoard(grid, cell, out var slot)
                    && slot is { upperPiece: null, nextPiece: { } piece }
                    && piece.id == id
                    && joins(piece)
                )
                    Add(cell);
            }
    }

    private void Add(GridPosition cell)
    {
        if (Cells.Add(cell))
            InOrder.Add(cell);
    }
}
