using System.Numerics;

namespace Gemvault.Engine;

/// <summary>
/// Base class of automatic layouts. Arranges its children immediately whenever one is added, removed, hidden or resized, and fits its
/// size to them until a width or height is set. Children with <see cref="Node.Fill"/>, such as a background, are not arranged.
/// </summary>
public abstract class LayoutContainer : Node
{
    private Vector2 padding;
    private Vector2 alignment = new(0.5f, 0.5f);
    private Vector2 fitted;
    private bool isArranging;
    private bool isSuspended;
    private bool hasOwnWidth;
    private bool hasOwnHeight;

    /// <summary>The horizontal and vertical space between the edges and the children.</summary>
    public Vector2 Padding
    {
        get => padding;
        set => Change(ref padding, value);
    }

    /// <summary>Where the children sit within the bounds: (0, 1) is the top left corner.</summary>
    public Vector2 Alignment
    {
        get => alignment;
        set => Change(ref alignment, value);
    }

    /// <summary>Set to false to suspend the layout, for example while children are animated.</summary>
    public bool IsLayoutEnabled
    {
        get => !isSuspended;
        set => Change(ref isSuspended, !value);
    }

    public void Arrange()
    {
        if (isArranging || isSuspended)
            return;
        isArranging = true;
        var needed = Measure(Size - 2 * padding);
        fitted = new Vector2(hasOwnWidth ? Width : needed.X + 2 * padding.X, hasOwnHeight ? Height : needed.Y + 2 * padding.Y);
        Size = fitted;
        var available = fitted - 2 * padding;
        var corner = Bounds.Min + padding + (available - needed) * alignment;
        ArrangeChildren(new Box(corner, corner + needed));
        isArranging = false;
    }

    /// <summary>Returns the size that the children need within the available space.</summary>
    protected abstract Vector2 Measure(Vector2 available);

    /// <summary>Positions the children in a rectangle of the size that <see cref="Measure"/> returned.</summary>
    protected abstract void ArrangeChildren(Box box);

    /// <summary>Whether a child takes up space in the layout.</summary>
    protected static bool IsInLayout(Node node) => node is { IsActive: true, Fill: null };

    /// <summary>Positions a child in a rectangle, by <see cref="Alignment"/> if the rectangle is larger.</summary>
    protected void ArrangeChild(Node node, Box box)
    {
        var position = box.Min + (box.Size - node.Size) * alignment + node.Pivot * node.Size;
        if (node.Anchor is { } anchor)
            position -= (anchor - Pivot) * Size;
        node.Position = position;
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
        hasOwnWidth |= Width != fitted.X;
        hasOwnHeight |= Height != fitted.Y;
        Arrange();
    }
}
