namespace Gemvault.Interface;

/// <summary>Position calculations for the content of a <see cref="Scroll"/>.</summary>
public static class ScrollRectExtensions
{
    /// <summary>
    /// The centre of a list item, visible or not. It is measured from the top left corner of the content,
    /// whose pivot is the centre of its top edge.
    /// </summary>
    public static Vector2 CalculateItemAnchorPosition(
        this Scroll scrollRect,
        int itemIndex,
        float itemSize,
        float spacing,
        float edgePadding
    )
    {
        float along = edgePadding + (itemSize + spacing) * itemIndex + itemSize / 2;
        var corner = scrollRect.Content is { } content ? (Vector2.One - content.Pivot) * content.Size : default;
        return (scrollRect.Direction == ScrollDirection.Right ? new(along, 0) : new(0, -along)) + corner with { Y = -corner.Y };
    }
}
