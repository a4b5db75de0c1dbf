using Gemvault.Board;

namespace Gemvault.Obstacles;

/// <summary>The pieces of one kind by cell, for tiles whose picture depends on their neighbours.</summary>
public sealed class TileMap<T>(int width, int height)
    where T : Piece
{
    private static readonly GridPosition[] around =
    [
        GridPosition.UpLeft,
        GridPosition.Up,
        GridPosition.UpRight,
        GridPosition.Right,
        GridPosition.DownRight,
        GridPosition.Down,
        GridPosition.DownLeft,
        GridPosition.Left,
    ];

    private readonly T?[,] pieces = new T?[width, height];

    /// <summary>The piece in a cell. Outside the board, where the editor's preview is, there is never one.</summary>
    public T? this[GridPosition cell]
    {
        get => GridMath.IsPositionOnGrid(cell, width, height) ? pieces[cell.X, cell.Y] : null;
        set
        {
            if (GridMath.IsPositionOnGrid(cell, width, height))
                pieces[cell.X, cell.Y] = value;
        }
    }

    /// <summary>All pieces, column by column.</summary>
    public IEnumerable<T> All => pieces.OfType<T>();

    public bool CheckPos(GridPosition cell) => this[cell] is not null;

    /// <summary>The pieces beside and diagonally beside a cell.</summary>
    public IEnumerable<T> Around(GridPosition cell) => around.Select(direction => this[cell + direction]).OfType<T>();
}
