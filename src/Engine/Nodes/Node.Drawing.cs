using System.Numerics;

namespace Gemvault.Engine;

/// <summary>The layers of the screen, from back to front.</summary>
public enum Layer
{
    BackgroundUICanvas,
    FloorAndFrame,
    BottomPiece,
    CenterPiece,
    UpperPiece,
    VFX,
    ForegroundUICanvas,
    PopupUICanvas,
    GuideLayer,
}

/// <summary>A grid of square tiles: their size, and any point where their corners meet.</summary>
public readonly record struct Tiling(float Size, Vector2 Corner);

// Draw order and clipping.
public partial class Node
{
    /// <summary>The layer of this node and its descendants; null inherits the parent's.</summary>
    public Layer? Layer { get; set; }

    /// <summary>The draw order within the layer, higher in front; null inherits the parent's.</summary>
    public int? Order { get; set; }

    /// <summary>Whether its descendants are clipped to its bounds.</summary>
    public bool ClipsChildren { get; set; }

    /// <summary>A node whose bounds clip this one and its descendants.</summary>
    public Node? ClippedBy { get; set; }

    /// <summary>Snaps the tiles among its descendants to whole pixels, so that no seams show between them.</summary>
    public Tiling? Tiling { get; set; }

    /// <summary>Its scale is there to stay, so the pictures of its descendants are rasterized at that scale and not in full size.</summary>
    public bool IsMiniature { get; init; }

    /// <summary>Data that the renderer keeps for this node between frames.</summary>
    public object? RenderCache { get; set; }

    /// <summary>Whether it is still drawn while hidden, so that it can fade out. It gets no input or steps meanwhile.</summary>
    public bool DrawsWhileHidden { get; set; }

    /// <summary>Called when a child is added, removed, shown, hidden, reordered or resized.</summary>
    protected internal virtual void ChildrenChanged() { }
}
