namespace Gemvault.Board;

/// <summary>
/// Chooses the colours of a new board: no three in a line, no square, and at least one move.
/// Colours are indices from 0; values from <see cref="FirstForeign"/> up are preset pieces of colours outside the fill rule.
/// </summary>
public sealed class GridFiller
{
    private const int MaxAttempts = 50;
    private const int FirstForeign = 10;
    private const int Unset = -1;

    /// <summary>For each line and square that a cell can be part of, the offsets of its other cells.</summary>
    private static readonly GridPosition[][] Shapes =
    [
        [new(-1, 0), new(-2, 0)],
        [new(1, 0), new(2, 0)],
        [new(-1, 0), new(1, 0)],
        [new(0, -1), new(0, -2)],
        [new(0, 1), new(0, 2)],
        [new(0, -1), new(0, 1)],
        [new(-1, 0), new(0, -1), new(-1, -1)],
        [new(-1, 0), new(0, 1), new(-1, 1)],
        [new(1, 0), new(0, -1), new(1, -1)],
        [new(1, 0), new(0, 1), new(1, 1)],
    ];

    /// <summary>With two colours: a cell that must differ from a new one when the listed cells equal it. Earlier rows win.</summary>
    private static readonly (GridPosition Forced, GridPosition[] Same)[] Consequences =
    [
        (new(-2, 0), [new(-1, 0)]),
        (new(1, 0), [new(-1, 0)]),
        (new(0, -1), [new(-1, 0), new(-1, -1)]),
        (new(-1, -1), [new(-1, 0), new(0, -1)]),
        (new(0, 1), [new(-1, 0), new(-1, 1)]),
        (new(-1, 1), [new(-1, 0), new(0, 1)]),
        (new(2, 0), [new(1, 0)]),
        (new(-1, 0), [new(1, 0)]),
        (new(0, -1), [new(1, 0), new(1, -1)]),
        (new(1, -1), [new(1, 0), new(0, -1)]),
        (new(0, 1), [new(1, 0), new(1, 1)]),
        (new(1, 1), [new(1, 0), new(0, 1)]),
        (new(0, -2), [new(0, -1)]),
        (new(0, 1), [new(0, -1)]),
        (new(-1, 0), [new(0, -1), new(-1, -1)]),
        (new(1, 0), [new(0, -1), new(1, -1)]),
        (new(0, 2), [new(0, 1)]),
        (new(0, -1), [new(0, 1)]),
        (new(-1, 0), [new(0, 1), new(-1, 1)]),
        (new(1, 0), [new(0, 1), new(1, 1)]),
        (new(-1, 0), [new(-2, 0)]),
        (new(1, 0), [new(2, 0)]),
        (new(0, -1), [new(0, -2)]),
        (new(0, 1), [new(0, 2)]),
    ];

    /// <summary>
    /// Patterns of a possible move, relative to a cell: offsets of the same colour, of which the last is swapped into Open.
    /// </summary>
    private static readonly (GridPosition Open, GridPosition[] Same)[] Moves =
    [
        (new(-2, 0), [new(-1, 0), new(-3, 0)]),
        (new(-2, 0), [new(-1, 0), new(-2, -1)]),
        (new(-2, 0), [new(-1, 0), new(-2, 1)]),
        (new(1, 0), [new(-1, 0), new(2, 0)]),
        (new(1, 0), [new(-1, 0), new(1, -1)]),
        (new(1, 0), [new(-1, 0), new(1, 1)]),
        (new(-1, -1), [new(-1, 0), new(-1, -2), new(0, -1)]),
        (new(-1, 1), [new(-1, 0), new(-1, 2), new(0, 1)]),
        (new(0, -1), [new(-1, 0), new(0, -2), new(-1, -1)]),
        (new(0, 1), [new(-1, 0), new(0, 2), new(-1, 1)]),
        (new(0, -2), [new(0, -1), new(0, -3)]),
        (new(0, -2), [new(0, -1), new(-1, -2)]),
        (new(0, -2), [new(0, -1), new(1, -2)]),
        (new(0, 1), [new(0, -1), new(0, 2)]),
        (new(0, 1), [new(0, -1), new(-1, 1)]),
        (new(0, 1), [new(0, -1), new(1, 1)]),
    ];

    private readonly RandomSource random = Stage.Current.Random;
    private readonly Stack<(GridPosition Cell, int Color)> forced = new();
    private int width;
    private int height;
    private int[,] grid = new int[0, 0];
    private int[,] resultGrid = new int[0, 0];
    private int[,] originGrid = new int[0, 0];
    private bool[,] activeGrid = new bool[0, 0];
    private bool[,] checkMask = new bool[0, 0];

    /// <summary>The colours by column and row; -1 for inactive cells.</summary>
    public int[,] Result => resultGrid;

    public void SetSize(int width, int height)
    {
        this.width = width;
        this.height = height;
        grid = new int[width, height];
        resultGrid = new int[width, height];
    }

    /// <summary>Sets the active cells: those to fill and those that hold basic pieces.</summary>
    public void SetActiveGrid(bool[,] activeGrid) => this.activeGrid = activeGrid;

    /// <summary>Sets the colours preset by the level, -1 elsewhere.</summary>
    public void SetOriginGrid(int[,] originGrid) => this.originGrid = originGrid;

    /// <summary>Sets the cells whose pieces can be swapped.</summary>
    public void SetCheckMask(bool[,] checkMask) => this.checkMask = checkMask;

    public void DoFill(int colorCnt)
    {
        for (int attempt = 0; attempt < MaxAttempts; attempt++)
        {
            if (colorCnt == 2)
                FillWithTwoColors();
            else if (!FillWithManyColors(colorCnt))
                continue;
            if (TakeResult() == 0 || Cells().Any(HasMove))
                return;
        }
    }

    private bool FillWithManyColors(int colorCnt)
    {
        Clear();
        foreach (var cell in Cells())
            if (Origin(cell) != Unset && !CompletesShape(cell, Origin(cell)))
                this[cell] = Origin(cell);
        foreach (var cell in Cells())
        {
            if (this[cell] != Unset)
                continue;
            int first = random.Int(colorCnt);
            for (int i = 0; i < colorCnt && this[cell] == Unset; i++)
            {
                int color = (first + i) % colorCnt;
                if (!CompletesShape(cell, color))
                    this[cell] = color;
            }
            if (this[cell] == Unset)
                return false;
        }
        return true;
    }

    /// <summary>Random choices rarely succeed with two colours, so each choice propagates the colours that it forces.</summary>
    private void FillWithTwoColors()
    {
        Clear();
        forced.Clear();
        foreach (var cell in Cells())
        {
            if (Origin(cell) >= FirstForeign)
                this[cell] = Origin(cell);
            else if (Origin(cell) != Unset)
                Place(cell, Origin(cell));
        }
        foreach (var cell in Cells())
        {
            if (this[cell] != Unset)
                continue;
            Place(cell, random.Int(2));
            while (forced.TryPop(out var next))
                Place(next.Cell, next.Color);
        }
    }

    /// <summary>Colours an unset cell, and forces the other colour wherever this one would now complete a line or a square.</summary>
    private void Place(GridPosition cell, int color)
    {
        if (!IsInside(cell) || this[cell] != Unset)
            return;
        this[cell] = color;
        // Pushed in reverse, so that they come off the stack in the table's order.
        foreach (var (offset, same) in Enumerable.Reverse(Consequences))
            if (same.All(other => Holds(cell + other, color)))
                forced.Push((cell + offset, 1 - color));
    }

    /// <summary>Copies the colours to <see cref="Result"/>, unsets unswappable cells, and counts the newly filled swappable ones.</summary>
    private int TakeResult()
    {
        int movable = 0;
        foreach (var cell in Cells())
        {
            if (!activeGrid[cell.X, cell.Y])
                this[cell] = Unset;
            resultGrid[cell.X, cell.Y] = this[cell];
            if (!checkMask[cell.X, cell.Y])
                this[cell] = Unset;
            else if (Origin(cell) == Unset)
                movable++;
        }
        Stage.Current.Log.Info($"{movable} new pieces can be moved");
        return movable;
    }

    private bool HasMove(GridPosition cell) =>
        this[cell] is not Unset and int color
        && Moves.Any(move => IsOpen(cell + move.Open) && move.Same.All(same => Holds(cell + same, color)));

    private bool CompletesShape(GridPosition cell, int color) => Shapes.Any(shape => shape.All(other => Holds(cell + other, color)));

    private bool Holds(GridPosition cell, int color) => IsInside(cell) && this[cell] == color;

    private bool IsOpen(GridPosition cell) => IsInside(cell) && checkMask[cell.X, cell.Y];

    private bool IsInside(GridPosition cell) => GridMath.IsPositionOnGrid(cell, width, height);

    private int Origin(GridPosition cell) => originGrid[cell.X, cell.Y];

    private int this[GridPosition cell]
    {
        get => grid[cell.X, cell.Y];
        set => grid[cell.X, cell.Y] = value;
    }

    private void Clear()
    {
        foreach (var cell in Cells())
            this[cell] = Unset;
    }

    /// <summary>All cells, column by column.</summary>
    private IEnumerable<GridPosition> Cells()
    {
        for (int x = 0; x < width; x++)
        for (int y = 0; y < height; y++)
            yield return new GridPosition(x, y);
    }
}
