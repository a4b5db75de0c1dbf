/*
 * Lays out children in a row, a column or a grid in two passes: Measure computes the size the
 * children need, and ArrangeChildren divides a given box into one slot per child. Both passes skip
 * children for which IsInLayout is false, so these take neither room nor a gap. The two must use
 * the same sizes and spacing, or the slots no longer fill the measured box.
 */
using System.Numerics;

namespace Gemvault.Engine;

/// <summary>Arranges its children from left to right.</summary>
public class Row : LayoutContainer
{
    private float spacing;

    public float Spacing
    {
        get => spacing;
        set => Change(ref spacing, value);
    }

    protected override Vector2 Measure(Vector2 available)
    {
        // Starting one gap below zero cancels the gap added after the last child: widths 30 and 50
        // with spacing 10 give -10 + 40 + 60 = 90. Without children the negative start is clamped
        // to zero on return.
        var size = new Vector2(-spacing, 0);
        foreach (var child in Children)
            if (IsInLayout(child))
                size = new Vector2(size.X + child.Width + spacing, MathF.Max(size.Y, child.Height));
        return Vector2.Max(size, Vector2.Zero);
    }

    protected override void ArrangeChildren(Box box)
    {
        float x = box.Min.X;
        foreach (var child in Children)
        {
            if (!IsInLayout(child))
                continue;
            ArrangeChild(child, new Box(box.Min with { X = x }, box.Max with { X = x + child.Width }));
            x += child.Width + spacing;
        }
    }
}

/// <summary>Arranges its children from top to bottom.</summary>
public class Column : LayoutContainer
{
    private float spacing;

    public float Spacing
    {
        get => spacing;
        set => Change(ref spacing, value);
    }

    protected override Vector2 Measure(Vector2 available)
    {
        var size = new Vector2(0, -spacing);
        foreach (var child in Children)
            if (IsInLayout(child))
                size = new Vector2(MathF.Max(size.X, child.Width), size.Y + child.Height + spacing);
        return Vector2.Max(size, Vector2.Zero);
    }

    protected override void ArrangeChildren(Box box)
    {
        // Y grows upwards, so the first child hangs from Max.Y and the rest follow downwards.
        float y = box.Max.Y;
        foreach (var child in Children)
        {
            if (!IsInLayout(child))
                continue;
            ArrangeChild(child, new Box(box.Min with { Y = y - child.Height }, box.Max with { Y = y }));
            y -= child.Height + spacing;
        }
    }
}

/// <summary>Arranges its children in a grid of equal cells, row by row from the top left.</summary>
public class GridLayout : LayoutContainer
{
    private Vector2 cell;
    private Vector2 spacing;
    private int columns;

    /// <summary>The size of a cell; a component of 0 uses the largest child.</summary>
    public Vector2 CellSize
    {
        get => cell;
        set => Change(ref cell, value);
    }

    /// <summary>Space between the columns, and between the rows.</summary>
    public Vector2 Spacing
    {
        get => spacing;
        set => Change(ref spacing, value);
    }

    /// <summary>The number of columns; 0 for as many as fit the width.</summary>
    public int Columns
    {
        get => columns;
        set => Change(ref columns, value);
    }

    protected override Vector2 Measure(Vector2 available)
    {
        int count = 0;
        foreach (var child in Children)
            if (IsInLayout(child))
                count++;
        if (count == 0)
            return Vector2.Zero;
        var step = EffectiveCellSize() + spacing;
        int columnCount = Math.Min(count, ColumnCount(available.X));
        // The division rounds up to count a partly filled last row: 7 children in 3 columns give
        // (7 + 2) / 3 = 3 rows.
        return new Vector2(columnCount, (count + columnCount - 1) / columnCount) * step - spacing;
    }

    protected override void ArrangeChildren(Box box)
    {
        var size = EffectiveCellSize();
        var step = size + spacing;
        // Inverts the width formula of Measure: 3 columns of 100 with spacing 10 are 320 wide, and
        // (320 + 10) / 110 = 3. Rounding absorbs float error.
        int columnCount = Math.Max(1, (int)MathF.Round((box.Size.X + spacing.X) / step.X));
        int index = 0;
        foreach (var child in Children)
        {
            if (!IsInLayout(child))
                continue;
            // The bottom left corner of the cell. With 3 columns, index 4 lands in column 1 of row
            // 1, counted from 0.
            var corner = new Vector2(box.Min.X + index % columnCount * step.X, box.Max.Y - index / columnCount * step.Y - size.Y);
            ArrangeChild(child, new Box(corner, corner + size));
            index++;
        }
    }

    /// <summary>
    /// The last column needs no gap, hence the added spacing. The extra 0.5 keeps a column that
    /// misses by a rounding error.
    /// </summary>
    private int ColumnCount(float width) =>
        columns > 0 ? columns : Math.Max(1, (int)((width + spacing.X + 0.5f) / (EffectiveCellSize().X + spacing.X)));

    private Vector2 EffectiveCellSize()
    {
        var largest = Vector2.Zero;
        foreach (var child in Children)
            if (IsInLayout(child))
                largest = Vector2.Max(largest, child.Size);
        return new Vector2(cell.X > 0 ? cell.X : largest.X, cell.Y > 0 ? cell.Y : largest.Y);
    }
}
