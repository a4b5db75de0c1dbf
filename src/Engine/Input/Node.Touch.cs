using System.Numerics;

namespace Gemvault.Engine;

// Pointer input.
public partial class Node
{
    /// <summary>Whether it receives presses, and so blocks them for the nodes behind it.</summary>
    public bool IsTouchable { get; set; }

    /// <summary>Whether it receives drags and the wheel, including those that start on a descendant.</summary>
    public bool IsDraggable { get; set; }

    /// <summary>While above 0, neither it nor its descendants receive pointer input.</summary>
    public int InputBlockCount { get; set; }

    /// <summary>How much <see cref="Hover"/> brightens and enlarges it and its descendants, from 0 to 1.</summary>
    public float HoverLight { get; internal set; }

    /// <summary>What lights up while the mouse is over this node; null if a press there would do nothing.</summary>
    protected internal virtual Node? HoverTarget(Vector2 position) => null;

    /// <summary>Whether it wants a drag or wheel movement in this direction. If no node does, the nearest draggable one gets it.</summary>
    protected internal virtual bool AcceptsDrag(Vector2 movement) => IsDraggable;

    protected internal virtual void OnPointerDown(Pointer pointer) { }

    protected internal virtual void OnPointerUp(Pointer pointer) { }

    protected internal virtual void OnPointerExit(Pointer pointer) { }

    protected internal virtual void OnPointerClick(Pointer pointer) { }

    protected internal virtual void OnDragBegin(Pointer pointer) { }

    protected internal virtual void OnDrag(Pointer pointer) { }

    protected internal virtual void OnDragEnd(Pointer pointer) { }

    protected internal virtual void OnWheel(Pointer pointer) { }
}
