namespace Gemvault.Board;

/// <summary>A pattern of cells that turns a match into a powerup.</summary>
public sealed class MatchShape
{
    private GridPosition[][]? forms;

    public List<GridPosition> positionList
    {
        get;
        init => field = value.Count == 0 ? [GridPosition.Zero] : value;
    } = [GridPosition.Zero];

    /// <summary>The cell of the shape that lies on the tested cell of the board.</summary>
    public GridPosition centerPosition { get; init; }

    /// <summary>Whether it also fits after quarter turns.</summary>
    public bool canRotate { get; init; }

    /// <summary>Whether it also fits mirrored; used only by <see cref="FitIn"/>.</summary>
    public bool canMirror { get; init; }

    /// <summary>
    /// The shape as defined, rotated by 90, 180 and 270 degrees, and mirrored horizontally and vertically; all with origin (0, 0).
    /// </summary>
    private GridPosition[][] Forms => forms ??= BuildForms();

    /// <summary>Tests whether the shape fits a group with its centre on a cell, and adds the cells that it covers.</summary>
    public bool FitInCenter(GridPosition centerPos, HashSet<GridPosition> positions, List<GridPosition> matchedPositions)
    {
        for (int turns = 0; turns < (canRotate ? 4 : 1); turns++)
        {
            int found = matchedPositions.Count;
            foreach (var cell in positionList)
            {
                // A shape's rows count upwards, the board's downwards.
                var position = centerPos + Rotate(new(cell.X - centerPosition.X, centerPosition.Y - cell.Y), turns);
                if (!positions.Contains(position))
                    break;
                matchedPositions.Add(position);
            }
            if (matchedPositions.Count - found == positionList.Count)
                return true;
            matchedPositions.RemoveRange(found, matchedPositions.Count - found);
        }
        return false;
    }

    /// <summary>Tests whether the shape fits anywhere in a group in any rotation, and returns that rotation in degrees.</summary>
    public bool FitInCore(HashSet<GridPosition> positions, List<GridPosition> matchedPositions, out int rotation)
    {
        bool fits = FitAnywhere(positions, [0, 1, 2, 3], matchedPositions, out int form);
        rotation = form * 90;
        return fits;
    }

    /// <summary>Tests whether the shape fits anywhere in a group, as <see cref="canRotate"/> and <see cref="canMirror"/> allow.</summary>
    public bool FitIn(HashSet<GridPosition> positions, List<GridPosition> matchedPositions) =>
        FitAnywhere(
            positions,
            [0, .. canRotate ? [1, 2, 3] : Array.Empty<int>(), .. canMirror ? [4, 5] : Array.Empty<int>()],
            matchedPositions,
            out _
        );

    /// <summary>Optionally mirrors an offset horizontally, then rotates it.</summary>
    public static GridPosition TransPosition(int deltaX, int deltaY, int rot90Times, bool hMirror) =>
        Rotate(new(hMirror ? -deltaX : deltaX, deltaY), rot90Times);

    /// <summary>
    /// The smallest rectangle around the cells. Its size is the distance between the outermost cells: one cell has the size 0.
    /// </summary>
    public static GridArea GetBoundOf(ReadOnlySpan<GridPosition> cells)
    {
        if (cells.IsEmpty)
            return default;
        int left = int.MaxValue;
        int top = int.MaxValue;
        int right = int.MinValue;
        int bottom = int.MinValue;
        foreach (var cell in cells)
        {
            left = Math.Min(left, cell.X);
            right = Math.Max(right, cell.X);
            top = Math.Min(top, cell.Y);
            bottom = Math.Max(bottom, cell.Y);
        }
        return new GridArea(left, top, right - left, bottom - top);
    }

    /// <summary>Rotates a point about a pivot by 90, 180 and 270 degrees.</summary>
    public static void GetRotation(
        GridPosition pivot,
        GridPosition point,
        out GridPosition rot90,
        out GridPosition rot180,
        out GridPosition rot270
    )
    {
        var offset = point - pivot;
        rot90 = pivot + Rotate(offset, 1);
        rot180 = pivot + Rotate(offset, 2);
        rot270 = pivot + Rotate(offset, 3);
    }

    private static GridPosition Rotate(GridPosition offset, int quarters)
    {
        for (; quarters > 0; quarters--)
            offset = new(offset.Y, -offset.X);
        return offset;
    }

    private bool FitAnywhere(HashSet<GridPosition> positions, ReadOnlySpan<int> tried, List<GridPosition> matchedPositions, out int form)
    {
        form = 0;
        if (positions.Count < positionList.Count)
            return false;
        Span<GridPosition> cells = stackalloc GridPosition[positions.Count];
        int count = 0;
        foreach (var position in positions)
            cells[count++] = position;
        var group = GetBoundOf(cells);
        int slack = 1 - Math.Min(group.Width, group.Height);
        for (int y = group.YMin; y <= group.YMin + group.Height + slack; y++)
        for (int x = group.XMin; x <= group.XMin + group.Width + slack; x++)
            foreach (int candidate in tried)
            {
                if (!FitsAt(new(x, y), Forms[candidate], positions))
                    continue;
                foreach (var cell in Forms[candidate])
                    matchedPositions.Add(new(x + cell.X, y + cell.Y));
                form = candidate;
                return true;
            }
        return false;
    }

    private static bool FitsAt(GridPosition corner, GridPosition[] form, HashSet<GridPosition> positions)
    {
        foreach (var cell in form)
            if (!positions.Contains(corner + cell))
                return false;
        return true;
    }

    private GridPosition[][] BuildForms()
    {
        var (left, top, width, height) = GetBoundOf([.. positionList]);
        return
        [
            Form((x, y) => new(x, y)),
            Form((x, y) => new(y, width - x)),
            Form((x, y) => new(width - x, height - y)),
            Form((x, y) => new(height - y, x)),
            Form((x, y) => new(width - x, y)),
            Form((x, y) => new(x, height - y)),
        ];

        GridPosition[] Form(Func<int, int, GridPosition> transform) =>
            [.. positionList.Select(cell => transform(cell.X - left, cell.Y - top)).OrderBy(cell => cell.Y).ThenBy(cell => cell.X)];
    }
}
