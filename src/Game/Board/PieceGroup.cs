namespace Gemvault.Board;

/// <summary>A connected group of equal pieces, in breadth-first order from its start cell.</summary>
internal sealed class PieceGroup
{
    public List<GridPosition> InOrder { get; } = [];
    public HashSet<GridPosition> Cells { get; } = [];

    /// <summary>Flood-fills from a cell, skipping covered pieces and those that <paramref name="joins"/> rejects.</summary>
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
