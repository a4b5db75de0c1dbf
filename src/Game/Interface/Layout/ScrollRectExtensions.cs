namespace Gemvault.Interface;

/// <summary>Where things stand on what a window scrolls.</summary>
public static class ScrollRectExtensions
{
    /// <summary>
    /// The middle of an item of a list, whether it can be seen or not. It counts from the upper left corner of the content,
    /// which has its pivot at the middle of its upper edge.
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
        return (scrollRect.Direction == Direction.Right ? new(along, 0) : new(0, -along)) + corner with { Y = -corner.Y };
    }
}
