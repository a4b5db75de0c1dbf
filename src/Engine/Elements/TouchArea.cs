/*
 * Passes the pointer callbacks that Input makes on a node on to events, so that code can react to
 * them by subscribing.
 */
using System.Numerics;

namespace Gemvault.Engine;

/// <summary>An invisible rectangle that raises events for pointer input.</summary>
public class TouchArea : Node
{
    public TouchArea() => IsTouchable = true;

    public event Action<Pointer>? Down;
    public event Action<Pointer>? Up;
    public event Action<Pointer>? Click;
    public event Action<Pointer>? Drag;
    public event Action<Pointer>? DragEnd;

    /// <summary>
    /// Without a Click subscriber the area names no hover target, so one that only listens for
    /// presses or drags does not light up.
    /// </summary>
    protected internal override Node? HoverTarget(Vector2 position) => Click is null ? null : this;

    protected internal override void OnPointerDown(Pointer pointer) => Down?.Invoke(pointer);

    protected internal override void OnPointerUp(Pointer pointer) => Up?.Invoke(pointer);

    protected internal override void OnPointerClick(Pointer pointer) => Click?.Invoke(pointer);

    protected internal override void OnDrag(Pointer pointer) => Drag?.Invoke(pointer);

    protected internal override void OnDragEnd(Pointer pointer) => DragEnd?.Invoke(pointer);
}
