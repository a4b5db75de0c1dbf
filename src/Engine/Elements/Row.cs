using System.Numerics;

namespace Gemvault.Engine;

/// <summary>Things beside each other, from left to right.</summary>
public class Row : Arranger
{
    private float spacing;

    public float Spacing
    {
        get => spacing;
        set => Change(ref spacing, value);
    }

    protected override Vector2 Measure(Vector2 free)
    {
        var size = new Vector2(-spacing, 0);
        foreach (var child in Children)
            if (Counts(child))
                size = new Vector2(size.X + child.Width + spacing, MathF.Max(size.Y, child.Height));
        return Vector2.Max(size, Vector2.Zero);
    }

    protected override void PutInOrder(Box box)
    {
        float x = box.Min.X;
        foreach (var child in Children)
        {
            if (!Counts(child))
                continue;
            Put(child, new Box(box.Min with { X = x }, box.Max with { X = x + child.Width }));
            x += child.Width + spacing;
        }
    }
}

/// <summary>Things below each other, from top to bottom.</summary>
public class Column : Arranger
{
    private float spacing;

    public float Spacing
    {
        get => spacing;
        set => Change(ref spacing, value);
    }

    protected override Vector2 Measure(Vector2 free)
    {
        var size = new Vector2(0, -spacing);
        foreach (var child in Children)
            if (Counts(child))
                size = new Vector2(MathF.Max(size.X, child.Width), size.Y + child.Height + spacing);
        return Vector2.Max(size, Vector2.Zero);
    }

    protected override void PutInOrder(Box box)
    {
        float y = box.Max.Y;
        foreach (var child in Children)
        {
            if (!Counts(child))
                continue;
            Put(child, new Box(box.Min with { Y = y - child.Height }, box.Max with { Y = y }));
            y -= child.Height + spacing;
        }
    }
}

/// <summary>Things in rows of equal cells, from the upper left on.</summary>
public class Tiles : Arranger
{
    private Vector2 cell,
        spacing;
    private int columns;

    /// <summary>Size of a cell; the largest thing gives it where it is 0.</summary>
    public Vector2 Cell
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

    /// <summary>How many cells stand beside each other; 0 for as many as the width allows.</summary>
    public int Columns
    {
        get => columns;
        set => Change(ref columns, value);
    }

    protected override Vector2 Measure(Vector2 free)
    {
        int count = 0;
        foreach (var child in Children)
            if (Counts(child))
                count++;
        if (count == 0)
            return Vector2.Zero;
        var step = CellSize() + spacing;
        int across = Math.Min(count, Across(free.X));
        return new Vector2(across, (count + across - 1) / across) * step - spacing;
    }

    protected override void PutInOrder(Box box)
    {
        var size = CellSize();
        var step = size + spacing;
        int across = Math.Max(1, (int)MathF.Round((box.Size.X + spacing.X) / step.X)),
            index = 0;
        foreach (var child in Children)
        {
            if (!Counts(child))
                continue;
            var corner = new Vector2(box.Min.X + index % across * step.X, box.Max.Y - index / across * step.Y - size.Y);
            Put(child, new Box(corner, corner + size));
            index++;
        }
    }

    private int Across(float width) => columns > 0 ? columns : Math.Max(1, (int)((width + spacing.X + 0.5f) / (CellSize().X + spacing.X)));

    private Vector2 CellSize()
    {
        var largest = Vector2.Zero;
        foreach (var child in Children)
            if (Counts(child))
                largest = Vector2.Max(largest, child.Size);
        return new Vector2(cell.X > 0 ? cell.X : largest.X, cell.Y > 0 ? cell.Y : largest.Y);
    }
}
