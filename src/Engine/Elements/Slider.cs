using System.Numerics;

namespace Gemvault.Engine;

/// <summary>A bar that is filled as far as its value goes. With <see cref="Node.IsDraggable"/> a finger can set it.</summary>
public class Slider : Node
{
    private float value,
        maximum = 1,
        shortest;
    private Node? bar,
        knob;

    public event Action<float>? Changed;

    public float Maximum
    {
        get => maximum;
        set => Change(ref maximum, value);
    }

    /// <summary>Always from 0 to the maximum.</summary>
    public float Value
    {
        get => Math.Clamp(value, 0, MathF.Max(0, maximum));
        set
        {
            float before = Value;
            Change(ref this.value, value);
            if (Value != before)
                Changed?.Invoke(Value);
        }
    }

    /// <summary>How much of it is filled, from 0 to 1.</summary>
    public float Part => maximum > 0 ? Value / maximum : 0;

    /// <summary>The filling. It begins on the left, and only its width changes.</summary>
    public Node? Bar
    {
        get => bar;
        set => Take(ref bar, value);
    }

    /// <summary>What stands at the end of the filling.</summary>
    public Node? Knob
    {
        get => knob;
        set => Take(ref knob, value);
    }

    /// <summary>The least width of a filling that is not empty, so that its round ends keep their shape.</summary>
    public float ShortestBar
    {
        get => shortest;
        set => Change(ref shortest, value);
    }

    /// <summary>Lets the value run to another one.</summary>
    public Tween SlideTo(float to, float seconds)
    {
        float from = 0;
        return new Tween(this, seconds, () => from = Value, t => Value = t == 1 ? to : Math2D.Lerp(from, to, t));
    }

    protected override void OnResized() => Show();

    protected internal override void OnPointerDown(Pointer pointer) => Follow(pointer);

    protected internal override void OnDrag(Pointer pointer) => Follow(pointer);

    private void Follow(Pointer pointer)
    {
        if (IsDraggable && Width > 0)
            Value = (ToLocal(pointer.Position).X - Bounds.Min.X) / Width * maximum;
    }

    private void Change(ref float field, float to)
    {
        field = to;
        Show();
    }

    private void Take(ref Node? field, Node? node)
    {
        field?.Destroy();
        field = node;
        if (node is not null)
            Children.Add(node);
        Show();
    }

    private void Show()
    {
        var start = new Vector2(Bounds.Min.X, Bounds.Middle.Y);
        if (bar is not null)
        {
            (bar.Pivot, bar.Position) = (new Vector2(0, 0.5f), start);
            bar.Size = new Vector2(Part > 0 ? MathF.Max(shortest, Part * Width) : 0, bar.Height > 0 ? bar.Height : Height);
        }
        if (knob is not null)
            knob.Position = start + new Vector2(Part * Width, 0);
    }
}
