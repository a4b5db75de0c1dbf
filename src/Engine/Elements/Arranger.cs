using System.Numerics;

namespace Gemvault.Engine;

/// <summary>
/// Puts the things on it in order, at once whenever one comes, goes, hides or changes its size. It is as large as they need until
/// another width or height is set. Things that fill it, such as its ground, are left alone.
/// </summary>
public abstract class Arranger : Node
{
    private Vector2 padding,
        alignment = new(0.5f, 0.5f),
        fitted;
    private bool isArranging,
        isResting,
        hasOwnWidth,
        hasOwnHeight;

    /// <summary>Free space to both sides, and above and below.</summary>
    public Vector2 Padding
    {
        get => padding;
        set => Change(ref padding, value);
    }

    /// <summary>Where the things lie in its rectangle: 0,1 is the upper left corner.</summary>
    public Vector2 Alignment
    {
        get => alignment;
        set => Change(ref alignment, value);
    }

    /// <summary>While it is false everything stays where it is, so that somebody can move it.</summary>
    public bool KeepsOrder
    {
        get => !isResting;
        set => Change(ref isResting, !value);
    }

    public void Arrange()
    {
        if (isArranging || isResting)
            return;
        isArranging = true;
        var needed = Measure(Size - 2 * padding);
        fitted = new Vector2(hasOwnWidth ? Width : needed.X + 2 * padding.X, hasOwnHeight ? Height : needed.Y + 2 * padding.Y);
        Size = fitted;
        var free = fitted - 2 * padding;
        var corner = Bounds.Min + padding + (free - needed) * alignment;
        PutInOrder(new Box(corner, corner + needed));
        isArranging = false;
    }

    /// <summary>The size that the things need in the free space.</summary>
    protected abstract Vector2 Measure(Vector2 free);

    /// <summary>Puts the things into a rectangle of the size that they need.</summary>
    protected abstract void PutInOrder(Box box);

    /// <summary>True for what takes a place of its own.</summary>
    protected static bool Counts(Node node) => node is { IsActive: true, Fill: null };

    /// <summary>Puts a thing into a rectangle, by the alignment where it leaves room.</summary>
    protected void Put(Node node, Box box)
    {
        var place = box.Min + (box.Size - node.Size) * alignment + node.Pivot * node.Size;
        if (node.Anchor is { } anchor)
            place -= (anchor - Pivot) * Size;
        node.Position = place;
    }

    protected void Change<T>(ref T field, T value)
    {
        field = value;
        Arrange();
    }

    protected internal override void ChildrenChanged() => Arrange();

    protected internal override void PivotChanged() => Arrange();

    protected override void OnResized()
    {
        if (isArranging)
            return;
        (hasOwnWidth, hasOwnHeight) = (hasOwnWidth || Width != fitted.X, hasOwnHeight || Height != fitted.Y);
        Arrange();
    }
}
