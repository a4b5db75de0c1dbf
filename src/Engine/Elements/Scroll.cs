using System.Numerics;

namespace Gemvault.Engine;

public enum Direction
{
    Down,
    Up,
    Right,
}

/// <summary>
/// A window on something larger, which is dragged or wheeled along one way. It gives a little at its ends and comes back.
/// A drag across its way goes to whatever scrolls that way around it. It stands still while <see cref="Node.IsDraggable"/> is false.
/// </summary>
public class Scroll : Node, IStep
{
    private const float Friction = 2.2f,
        Pull = 14,
        WheelPull = 16,
        UnitsPerNotch = 170,
        Give = 0.5f,
        Slowest = 8,
        CatchSpeed = 60;

    private Node? content;
    private Direction direction;
    private float offset,
        dragged,
        moved;
    private float? wheelGoal;
    private bool isHeld;
    private Tween? going;

    public Scroll() => Clips = IsTouchable = IsDraggable = true;

    /// <summary>The larger thing. It begins where the window begins.</summary>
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

    /// <summary>Where one gets to, from the beginning on.</summary>
    public Direction Direction
    {
        get => direction;
        set
        {
            direction = value;
            Place();
        }
    }

    /// <summary>Runs on when it is let go in motion.</summary>
    public bool HasInertia { get; set; } = true;

    /// <summary>How much of the content lies before the window, in units. Beyond the ends it is drawn back.</summary>
    public float Offset
    {
        get => offset;
        set
        {
            if (offset == value)
                return;
            offset = value;
            Place();
        }
    }

    /// <summary>The greatest offset at rest.</summary>
    public float MaxOffset => MathF.Max(0, ContentLength - Length);

    /// <summary>The offset from 0 at the beginning to 1 at the end.</summary>
    public float Progress
    {
        get => MaxOffset > 0 ? Math.Clamp(offset / MaxOffset, 0, 1) : 0;
        set => Offset = value * MaxOffset;
    }

    /// <summary>True from the beginning of a drag to its end.</summary>
    public bool IsDragged { get; private set; }

    public event Action? DragEnded;

    /// <summary>Units by which the offset grows in a second.</summary>
    public float Speed { get; private set; }

    /// <summary>Length of the window along its way.</summary>
    public float Length => Along(Size);
    protected virtual float ContentLength => content is null ? 0 : Along(content.Size);

    /// <summary>The way from the beginning to the end.</summary>
    protected Vector2 Way =>
        direction switch
        {
            Direction.Down => -Vector2.UnitY,
            Direction.Up => Vector2.UnitY,
            _ => Vector2.UnitX,
        };

    /// <summary>Goes to an offset, or as near as there is room.</summary>
    public Tween ScrollTo(float to, float seconds)
    {
        Halt();
        float from = 0;
        return going = new Tween(this, seconds, () => from = offset, t => Offset = Math2D.Lerp(from, Math.Clamp(to, 0, MaxOffset), t));
    }

    /// <summary>Brings a thing on the content into the middle of the window, or as near as there is room.</summary>
    public Tween ScrollTo(Node thing, float seconds)
    {
        var middle = ToLocal(thing.ToWorld(thing.Bounds.Middle));
        return ScrollTo(offset + Vector2.Dot(middle - Bounds.Middle, Way), seconds);
    }

    /// <summary>Lets it stand still where it is.</summary>
    public void Halt()
    {
        going?.Kill();
        (Speed, wheelGoal) = (0, null);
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
            // A hand that catches a running list means the list, and not what happens to lie under it.
            if (MathF.Abs(Speed) > CatchSpeed)
                Stage.Input.CancelClick();
            Halt();
        }
        if (IsDragged && !IsDraggable)
            EndDrag();
        if (IsDragged)
        {
            Speed = Math2D.Lerp(Speed, moved / seconds, 0.35f);
            moved = 0;
            return;
        }
        if (wheelGoal is { } goal)
        {
            Offset = Near(offset, goal, WheelPull * seconds);
            if (offset == goal)
                wheelGoal = null;
            return;
        }
        float edge = Math.Clamp(offset, 0, MaxOffset);
        if (offset != edge)
        {
            Speed *= MathF.Exp(-Pull * seconds);
            Offset = Near(offset + Speed * seconds, edge, Pull * seconds);
        }
        else if (Speed != 0)
        {
            Speed = MathF.Abs(Speed) < Slowest ? 0 : Speed * MathF.Exp(-Friction * seconds);
            Offset += Speed * seconds;
        }
    }

    protected internal override bool TakesDrag(Vector2 movement) =>
        IsDraggable && MaxOffset > 0 && MathF.Abs(Along(movement)) >= MathF.Abs(movement.X + movement.Y - Along(movement));

    protected internal override void OnDragBegin(Pointer pointer)
    {
        Halt();
        (IsDragged, dragged, moved) = (true, offset, 0);
    }

    protected internal override void OnDrag(Pointer pointer)
    {
        if (!IsDragged)
            return;
        float by = -Vector2.Dot(pointer.Delta / Math2D.ScaleOf(World), Way);
        dragged += by;
        moved += by;
        float edge = Math.Clamp(dragged, 0, MaxOffset),
            beyond = dragged - edge;
        Offset = edge + beyond * Give / (1 + MathF.Abs(beyond) / MathF.Max(1, Length));
    }

    protected internal override void OnDragEnd(Pointer pointer) => EndDrag();

    protected internal override void OnWheel(Pointer pointer)
    {
        float notches = Vector2.Dot(pointer.Delta, Way);
        if (notches == 0)
            return;
        float goal = Math.Clamp((wheelGoal ?? offset) + notches * UnitsPerNotch, 0, MaxOffset);
        Halt();
        wheelGoal = goal;
    }

    protected internal override void ChildrenChanged() => Place();

    protected override void OnResized() => Place();

    protected internal override void PivotChanged() => Place();

    private protected override void LifeChanged()
    {
        if (!IsShown && IsDragged)
            EndDrag();
    }

    /// <summary>Puts the content where the offset wants it.</summary>
    protected virtual void Place()
    {
        if (content is null)
            return;
        var middle = Bounds.Middle + Way * ((ContentLength - Length) / 2 - offset);
        content.Position = middle + (content.Pivot - new Vector2(0.5f)) * content.Size;
    }

    /// <summary>Changes the offset by what has come or gone before the window, without anybody seeing it move.</summary>
    protected void Shift(float by)
    {
        offset += by;
        dragged += by;
        wheelGoal += by;
    }

    protected float Along(Vector2 size) => direction == Direction.Right ? size.X : size.Y;

    private void EndDrag()
    {
        IsDragged = false;
        if (!HasInertia)
            Speed = 0;
        DragEnded?.Invoke();
    }

    private static float Near(float from, float to, float part) =>
        MathF.Abs(to - from) < 0.5f ? to : Math2D.Lerp(from, to, 1 - MathF.Exp(-part));
}
