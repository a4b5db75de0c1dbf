using System.Diagnostics.CodeAnalysis;

namespace Gemvault.Board;

/// <summary>A rectangle of cells; its right and lower edges are not part of it.</summary>
public readonly record struct GridArea(int XMin, int YMin, int Width, int Height);

/// <summary>Predicates on grid positions. None of them throws for a position outside the grid.</summary>
public static class GridMath
{
    public static bool IsPositionOnGrid(GridPosition position, int xMax, int yMax) =>
        position.X >= 0 && position.X < xMax && position.Y >= 0 && position.Y < yMax;

    public static bool IsPositionOnGrid(IGrid grid, GridPosition position) => IsPositionOnGrid(position, grid.XMax, grid.YMax);

    public static bool IsPositionOnGrid(Grid grid, GridPosition position, [NotNullWhen(true)] out Slot? slot)
    {
        slot = IsPositionOnGrid(grid, position) ? grid[position] : null;
        return slot is not null;
    }

    public static bool IsPositionOnBoard(Grid grid, GridPosition position) => IsPositionOnBoard(grid, position, out _);

    /// <summary>True for an active cell. The slot is returned for an inactive one too.</summary>
    public static bool IsPositionOnBoard(Grid grid, GridPosition position, [NotNullWhen(true)] out Slot? slot) =>
        IsPositionOnGrid(grid, position, out slot) && slot.IsActive;

    /// <summary>True for the four cells that share an edge with the source.</summary>
    public static bool IsPositionDiagonal(GridPosition source, GridPosition other) =>
        other == source + GridPosition.Up
        || other == source + GridPosition.Right
        || other == source + GridPosition.Down
        || other == source + GridPosition.Left;

    /// <summary>An area of negative width or height extends the other way from its corner.</summary>
    public static bool IsPositionWithinArea(GridArea area, GridPosition position) =>
        IsWithin(position.X, area.XMin, area.Width) && IsWithin(position.Y, area.YMin, area.Height);

    /// <summary>The cells of the rectangle with two opposite corners, column by column from the first corner.</summary>
    public static IEnumerable<GridPosition> CellsBetween(GridPosition first, GridPosition last) =>
        from x in Between(first.X, last.X)
        from y in Between(first.Y, last.Y)
        select new GridPosition(x, y);

    /// <summary>A cell and all that can be reached from it by steps up, down, left and right onto cells that belong.</summary>
    public static List<GridPosition> ConnectedCells(GridPosition start, Func<GridPosition, bool> belongs)
    {
        List<GridPosition> cells = [start];
        for (int i = 0; i < cells.Count; i++)
            foreach (var step in GameBoardManager.adjacentLookupDirections)
                if (belongs(cells[i] + step) && !cells.Contains(cells[i] + step))
                    cells.Add(cells[i] + step);
        return cells;
    }

    private static IEnumerable<int> Between(int first, int last)
    {
        for (int value = first; value != last; value += last > first ? 1 : -1)
            yield return value;
        yield return last;
    }

    private static bool IsWithin(int value, int start, int length) =>
        value >= Math.Min(start, start + length) && value < Math.Max(start, start + length);
}
