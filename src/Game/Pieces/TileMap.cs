using Gemvault.Board;

namespace Gemvault.Pieces;

/// <summary>The sides of a tile that lie open, where nothing of its kind goes on. Together they are the number of its picture, 0 to 15.</summary>
[Flags]
public enum OpenSides { None = 0, Top = 1, Right = 2, Bottom = 4, Left = 8 }

/// <summary>All pieces of a kind that grow together with their neighbours: where they lie, and which of them are joined.</summary>
public class TileMap<T>(int width, int height) where T : Piece
{
    private static readonly GridPosition[] around =
        [GridPosition.UpLeft, GridPosition.Up, GridPosition.UpRight, GridPosition.Right, GridPosition.DownRight, GridPosition.Down, GridPosition.DownLeft, GridPosition.Left];

    private readonly T?[,] pieces = new T?[width, height];

    /// <summary>The piece of a cell; outside the board there is none.</summary>
    public T? this[GridPosition cell]
    {
        get => Contains(cell) ? pieces[cell.X, cell.Y] : null;
        set => pieces[cell.X, cell.Y] = value;
    }

    public bool CheckPos(GridPosition cell) => this[cell] is not null;

    /// <summary>All pieces, column by column.</summary>
    public IEnumerable<T> All => pieces.Cast<T?>().OfType<T>();

    /// <summary>The pieces beside and diagonally beside a cell.</summary>
    public IEnumerable<T> Around(GridPosition cell) => around.Select(direction => this[cell + direction]).OfType<T>();

    /// <summary>Whether a cell and its neighbour belong together.</summary>
    public virtual bool IsJoined(GridPosition cell, GridPosition direction) => CheckPos(cell) && CheckPos(cell + direction);

    public OpenSides OpenSidesOf(GridPosition cell) =>
        Open(cell, GridPosition.Up, OpenSides.Top) | Open(cell, GridPosition.Right, OpenSides.Right) |
        Open(cell, GridPosition.Down, OpenSides.Bottom) | Open(cell, GridPosition.Left, OpenSides.Left);

    /// <summary>Whether a tile goes on to both sides of a corner.</summary>
    public bool IsJoinedAround(GridPosition cell, GridPosition vertical, GridPosition horizontal) => IsJoined(cell, vertical) && IsJoined(cell, horizontal);

    /// <summary>Whether the four cells around a corner are joined in a ring, so that no gap is left in their middle.</summary>
    public bool IsCornerFilled(GridPosition cell, GridPosition vertical, GridPosition horizontal) =>
        IsJoinedAround(cell, vertical, horizontal) && IsJoined(cell + vertical, horizontal) && IsJoined(cell + horizontal, vertical);

    private OpenSides Open(GridPosition cell, GridPosition direction, OpenSides side) => IsJoined(cell, direction) ? OpenSides.None : side;

    private bool Contains(GridPosition cell) => cell is { X: >= 0, Y: >= 0 } && cell.X < width && cell.Y < height;
}

/// <summary>A map on which neighbours belong together only where the level links them.</summary>
public sealed class LinkedTileMap<T>(int width, int height) : TileMap<T>(width, height) where T : Piece
{
    private readonly HashSet<(GridPosition Cell, GridPosition Direction)> links = [];

    /// <summary>Links a cell with its right or lower neighbour, or parts them.</summary>
    public void Link(GridPosition cell, GridPosition direction, bool isLinked)
    {
        if (isLinked) links.Add((cell, direction));
        else links.Remove((cell, direction));
    }

    public override bool IsJoined(GridPosition cell, GridPosition direction) =>
        base.IsJoined(cell, direction) && (links.Contains((cell, direction)) || links.Contains((cell + direction, new GridPosition(-direction.X, -direction.Y))));
}
