using System.Numerics;

namespace Gemvault.Engine;

// What a node feels of the pointer.
public partial class Node
{
    /// <summary>Takes presses, and keeps them from whatever lies behind it.</summary>
    public bool IsTouchable { get; set; }

    /// <summary>Takes drags and the wheel, also those that begin on something standing on it.</summary>
    public bool IsDraggable { get; set; }

    /// <summary>While this is above 0, neither it nor anything on it feels the pointer.</summary>
    public int InputBlockCount { get; set; }

    /// <summary>Whether it would follow a drag, or the wheel, in this direction. A drag that nobody takes goes to the nearest that can be dragged.</summary>
    protected internal virtual bool TakesDrag(Vector2 movement) => IsDraggable;

    protected internal virtual void OnPointerDown(Pointer pointer) { }

    protected internal virtual void OnPointerUp(Pointer pointer) { }

    protected internal virtual void OnPointerExit(Pointer pointer) { }

    protected internal virtual void OnPointerClick(Pointer pointer) { }

    protected internal virtual void OnDragBegin(Pointer pointer) { }

    protected internal virtual void OnDrag(Pointer pointer) { }

    protected internal virtual void OnDragEnd(Pointer pointer) { }

    protected internal virtual void OnWheel(Pointer pointer) { }
}
