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

/// <summary>Square tiles that stand side by side: their size, and a place where corners of them meet.</summary>
public readonly record struct Tiling(float Size, Vector2 Corner);

// Where a node is drawn, and how much of it.
public partial class Node
{
    /// <summary>Draws it and all that stands on it in this layer; null leaves it where its parent is.</summary>
    public Layer? Layer { get; set; }

    /// <summary>Its place within the layer; a higher one lies in front. Null leaves it where its parent is.</summary>
    public int? Order { get; set; }

    /// <summary>Shows only what lies inside its rectangle.</summary>
    public bool Clips { get; set; }

    /// <summary>Shows it only inside the rectangle of another node.</summary>
    public Node? ClippedBy { get; set; }

    /// <summary>Tiles on it. They are drawn on whole pixels and a whole number of pixels wide, so that no seam shows between them.</summary>
    public Tiling? Tiling { get; set; }

    /// <summary>What the renderer remembers of it from one frame to the next.</summary>
    public object? Drawn { get; set; }

    /// <summary>Is still drawn after it was hidden, so that it can fade away. It feels and does nothing any more.</summary>
    public bool Lingers { get; set; }

    /// <summary>Called when a child has come, gone, hidden, or changed its order or size.</summary>
    protected internal virtual void ChildrenChanged() { }
}
