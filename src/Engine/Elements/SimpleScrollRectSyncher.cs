/*
 * Passes each drag callback on to the target, which holds all drag state. Its OnDrag does nothing
 * until OnDragBegin has run, so the beginning must be forwarded as well.
 */
namespace Gemvault.Engine;

/// <summary>An area outside a scroll view whose drags scroll that view.</summary>
public sealed class SimpleScrollRectSyncher : Node
{
    private readonly Scroll target;

    public SimpleScrollRectSyncher(Scroll target)
    {
        this.target = target;
        IsTouchable = true;
        IsDraggable = true;
    }

    protected internal override void OnDragBegin(Pointer pointer) => target.OnDragBegin(pointer);

    protected internal override void OnDrag(Pointer pointer) => target.OnDrag(pointer);

    protected internal override void OnDragEnd(Pointer pointer) => target.OnDragEnd(pointer);
}
