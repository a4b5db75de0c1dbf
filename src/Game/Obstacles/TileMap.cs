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

    /// <summary>The piece in a cell; null outside the board.</summary>
    public T? this[GridPosition cell]
    {
        get => cell is { X: >= 0, Y: >= 0 } && cell.X < width && cell.Y < height ? pieces[cell.X, cell.Y] : null;
        set => pieces[cell.X, cell.Y] = value;
    }

    /// <summary>All pieces, column by column.</summary>
    public IEnumerable<T> All => pieces.OfType<T>();

    public bool CheckPos(GridPosition cell) => this[cell] is not null;

    /// <summary>The pieces beside and diagonally beside a cell.</summary>
    public IEnumerable<T> Around(GridPosition cell) => around.Select(direction => this[cell + direction]).OfType<T>();
}
