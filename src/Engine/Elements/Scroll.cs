using System.Numerics;

namespace Gemvault.Engine;

/// <summary>The direction in which the content of a <see cref="Scroll"/> continues.</summary>
public enum ScrollDirection
{
    Down,
    Up,
    Right,
}

/// <summary>
/// A viewport whose <see cref="Content"/> is scrolled along one axis by dragging or the mouse wheel, with elastic ends. A drag along
/// the other axis goes to an ancestor that scrolls that way. Set <see cref="Node.IsDraggable"/> to false to lock it.
/// </summary>
public class Scroll : Node, IStep
{
    private const float Friction = 2.2f;
    private const float SpringBackRate = 14;
    private const float WheelRate = 16;
    private const float UnitsPerNotch = 170;
    private const float Elasticity = 0.5f;
    private const float MinSpeed = 8;
    private const float CatchSpeed = 60;

    private Node? content;
    private ScrollDirection direction;
    private float offset;
    private float dragOffset;
    private float movedThisStep;
    private float? wheelTarget;
    private bool isHeld;
    private Tween? scrollTween;

    public Scroll()
    {
        ClipsChildren = true;
        IsTouchable = true;
        IsDraggable = true;
    }

    /// <summary>The scrolled node. At offset 0 it is aligned with the start of the viewport.</summary>
    public Node? Content
    {
        get => content;
        set
        {
            content?.Destroy();
            content = value;
            if (value is not null)
                Children.Add(value);
        }
    }

    /// <summary>The direction in which the content continues from its start.</summary>
    public ScrollDirection Direction
    {
        get => direction;
        set
        {
            direction = value;
            UpdateLayout();
        }
    }

    /// <summary>Whether it keeps moving after a drag is released.</summary>
    public bool HasInertia { get; set; } = true;

    /// <summary>The scroll position in units. Outside 0 to <see cref="MaxOffset"/> it springs back.</summary>
    public float Offset
    {
        get => offset;
        set
        {
            if (offset == value)
                return;
            offset = value;
            UpdateLayout();
        }
    }

    /// <summary>The offset at the end of the content.</summary>
    public float MaxOffset => MathF.Max(0, ContentLength - ViewportLength);

    /// <summary>The scroll position from 0 at the start to 1 at the end.</summary>
    public float Progress
    {
        get => MaxOffset > 0 ? Math.Clamp(offset / MaxOffset, 0, 1) : 0;
        set => Offset = value * MaxOffset;
    }

    public bool IsDragged { get; private set; }

    public event Action? DragMoved;
    public event Action? DragEnded;

    /// <summary>The change of <see cref="Offset"/> in units per second.</summary>
    public float Speed { get; private set; }

    /// <summary>The length of the viewport along the scroll axis.</summary>
    public float ViewportLength => AlongAxis(Size);
    protected virtual float ContentLength => content is null ? 0 : AlongAxis(content.Size);

    /// <summary>The unit vector from the start of the content to its end.</summary>
    protected Vector2 Axis =>
        direction switch
        {
            ScrollDirection.Down => -Vector2.UnitY,
            ScrollDirection.Up => Vector2.UnitY,
            _ => Vector2.UnitX,
        };

    /// <summary>Scrolls to an offset, clamped to the content.</summary>
    public Tween ScrollTo(float to, float seconds)
    {
        StopScrolling();
        float from = 0;
        scrollTween = new Tween(this, seconds, () => from = offset, t => Offset = Math2D.Lerp(from, Math.Clamp(to, 0, MaxOffset), t));
        return scrollTween;
    }

    /// <summary>Scrolls a descendant of the content to the centre of the viewport, as far as the content allows.</summary>
    public Tween ScrollTo(Node node, float seconds)
    {
        var middle = ToLocal(node.ToWorld(node.Bounds.Center));
        return ScrollTo(offset + Vector2.Dot(middle - Bounds.Center, Axis), seconds);
    }

    /// <summary>Stops inertia, wheel scrolling and any scroll tween.</summary>
    public void StopScrolling()
    {
        scrollTween?.Kill();
        Speed = 0;
        wheelTarget = null;
    }

    public virtual void Step()
    {
        float seconds = Stage!.Clock.Delta;
        if (seconds <= 0)
            return;
        bool wasHeld = isHeld;
        isHeld = Stage.Input.Pointer is { IsDown: true, Pressed: { } pressed } && pressed.IsWithin(this);
        if (isHeld && !wasHeld && IsDraggable && HasInertia)
        {
            // A press that stops a moving list must not click the item under it.
            if (MathF.Abs(Speed) > CatchSpeed)
                Stage.Input.CancelClick();
            StopScrolling();
        }
        if (IsDragged && !IsDraggable)
            EndDrag();
        if (IsDragged)
        {
            Speed = Math2D.Lerp(Speed, movedThisStep / seconds, 0.35f);
            movedThisStep = 0;
            return;
        }
        if (wheelTarget is { } target)
        {
            Offset = Approach(offset, target, WheelRate * seconds);
            if (offset == target)
                wheelTarget = null;
            return;
        }
        float edge = Math.Clamp(offset, 0, MaxOffset);
        if (offset != edge)
        {
            Speed *= MathF.Exp(-SpringBackRate * seconds);
            Offset = Approach(offset + Speed * seconds, edge, SpringBackRate * seconds);
        }
        else if (Speed != 0)
        {
            Speed = MathF.Abs(Speed) < MinSpeed ? 0 : Speed * MathF.Exp(-Friction * seconds);
            Offset += Speed * seconds;
        }
    }

    protected internal override bool AcceptsDrag(Vector2 movement) =>
        IsDraggable && MaxOffset > 0 && MathF.Abs(AlongAxis(movement)) >= MathF.Abs(movement.X + movement.Y - AlongAxis(movement));

    protected internal override void OnDragBegin(Pointer pointer)
    {
        StopScrolling();
        IsDragged = true;
        dragOffset = offset;
        movedThisStep = 0;
    }

    protected internal override void OnDrag(Pointer pointer)
    {
        if (!IsDragged)
            return;
        float by = -Vector2.Dot(pointer.Delta / Math2D.ScaleOf(World), Axis);
        dragOffset += by;
        movedThisStep += by;
        float edge = Math.Clamp(dragOffset, 0, MaxOffset);
        float overscroll = dragOffset - edge;
        Offset = edge + overscroll * Elasticity / (1 + MathF.Abs(overscroll) / MathF.Max(1, ViewportLength));
        DragMoved?.Invoke();
    }

    protected internal override void OnDragEnd(Pointer pointer) => EndDrag();

    protected internal override void OnWheel(Pointer pointer)
    {
        float notches = Vector2.Dot(pointer.Delta, Axis);
        if (notches == 0)
            return;
        float target = Math.Clamp((wheelTarget ?? offset) + notches * UnitsPerNotch, 0, MaxOffset);
        StopScrolling();
        wheelTarget = target;
    }

    protected internal override void ChildrenChanged() => UpdateLayout();

    protected override void OnResized() => UpdateLayout();

    protected internal override void PivotChanged() => UpdateLayout();

    private protected override void OnLifecycleChanged()
    {
        if (!IsShown && IsDragged)
            EndDrag();
    }

    /// <summary>Positions the content for the current offset.</summary>
    protected virtual void UpdateLayout()
    {
        if (content is null)
            return;
        var middle = Bounds.Center + Axis * ((ContentLength - ViewportLength) / 2 - offset);
        content.Position = middle + (content.Pivot - new Vector2(0.5f)) * content.Size;
    }

    /// <summary>Compensates for content added or removed before the viewport, so that nothing appears to move.</summary>
    protected void ShiftOffset(float by)
    {
        offset += by;
        dragOffset += by;
        wheelTarget += by;
    }

    protected float AlongAxis(Vector2 size) => direction == ScrollDirection.Right ? size.X : size.Y;

    private void EndDrag()
    {
        IsDragged = false;
        if (!HasInertia)
            Speed = 0;
        DragEnded?.Invoke();
    }

    private static float Approach(float from, float to, float rate) =>
        MathF.Abs(to - from) < 0.5f ? to : Math2D.Lerp(from, to, 1 - MathF.Exp(-rate));
}
