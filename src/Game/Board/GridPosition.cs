/*
 * Adds, subtracts and scales column and row pairs, so that a neighbour is reached as a cell plus a
 * direction. Nothing is clamped: (0, 0) + Up gives (0, -1), so bounds must be tested before a
 * result indexes an array.
 */
namespace Gemvault.Board;

/// <summary>A cell's column and row: (0, 0) is the top left cell, and rows count downwards.</summary>
public readonly record struct GridPosition(int X, int Y)
{
    public static GridPosition Zero => new(0, 0);
    public static GridPosition Up => new(0, -1);
    public static GridPosition Down => new(0, 1);
    public static GridPosition Left => new(-1, 0);
    public static GridPosition Right => new(1, 0);
    public static GridPosition UpLeft => new(-1, -1);
    public static GridPosition UpRight => new(1, -1);
    public static GridPosition DownRight => new(1, 1);
    public static GridPosition DownLeft => new(-1, 1);

    public static GridPosition operator +(GridPosition a, GridPosition b) => new(a.X + b.X, a.Y + b.Y);

    public static GridPosition operator -(GridPosition a, GridPosition b) => new(a.X - b.X, a.Y - b.Y);

    public static GridPosition operator *(GridPosition position, int times) => new(position.X * times, position.Y * times);

    public static GridPosition operator *(int times, GridPosition position) => position * times;

    public GridPosition Copy() => this;

    /// <summary>
    /// Different cells can share a hash: (0, 1) and (4, 0) both give 4. Equality still compares X
    /// and Y, so sets keep them apart.
    /// </summary>
    public override int GetHashCode() => X ^ (Y << 2);

    public override string ToString() => $"({X}, {Y})";
}
