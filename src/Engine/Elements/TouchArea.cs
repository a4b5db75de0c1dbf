namespace Gemvault.Engine;

/// <summary>An invisible rectangle that tells others what the pointer does on it.</summary>
public class TouchArea : Node
{
    public TouchArea() => IsTouchable = true;

    public event Action<Pointer>? Down,
        Up,
        Click,
        Drag,
        DragEnd;

    protected internal override void OnPointerDown(Pointer pointer) => Down?.Invoke(pointer);

    protected internal override void OnPointerUp(Pointer pointer) => Up?.Invoke(pointer);

    protected internal override void OnPointerClick(Pointer pointer) => Click?.Invoke(pointer);

    protected internal override void OnDrag(Pointer pointer) => Drag?.Invoke(pointer);

    protected internal override void OnDragEnd(Pointer pointer) => DragEnd?.Invoke(pointer);
}
