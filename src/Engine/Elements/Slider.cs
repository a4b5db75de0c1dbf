using System.Numerics;

namespace Gemvault.Engine;

/// <summary>A progress bar. With <see cref="Node.IsTouchable"/> and <see cref="Node.IsDraggable"/> the player can set its value.</summary>
public class Slider : Node
{
    private float value;
    private float maximum = 1;
    private float minBarWidth;
    private Node? bar;
    private Node? knob;

    public event Action<float>? Changed;

    public float Maximum
    {
        get => maximum;
        set => Change(ref maximum, value);
    }

    /// <summary>The value, clamped between 0 and <see cref="Maximum"/>.</summary>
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

    /// <summary>The filled fraction, from 0 to 1.</summary>
    public float Fraction => maximum > 0 ? Value / maximum : 0;

    /// <summary>The filled part. It is aligned left, and only its width changes.</summary>
    public Node? Bar
    {
        get => bar;
        set => ReplaceChild(ref bar, value);
    }

    /// <summary>A node that follows the end of <see cref="Bar"/>.</summary>
    public Node? Knob
    {
        get => knob;
        set => ReplaceChild(ref knob, value);
    }

    /// <summary>The minimum width of a non-empty <see cref="Bar"/>, so that its rounded ends keep their shape.</summary>
    public float MinBarWidth
    {
        get => minBarWidth;
        set => Change(ref minBarWidth, value);
    }

    /// <summary>Tweens <see cref="Value"/>.</summary>
    public Tween SlideTo(float to, float seconds)
    {
        float from = 0;
        return new Tween(this, seconds, () => from = Value, t => Value = t == 1 ? to : Math2D.Lerp(from, to, t));
    }

    protected override void OnResized() => UpdateLayout();

    protected internal override Node? HoverTarget(Vector2 position) => this;

    protected internal override void OnPointerDown(Pointer pointer) => SetValueFrom(pointer);

    protected internal override void OnDrag(Pointer pointer) => SetValueFrom(pointer);

    private void SetValueFrom(Pointer pointer)
    {
        if (IsDraggable && Width > 0)
            Value = (ToLocal(pointer.Position).X - Bounds.Min.X) / Width * maximum;
    }

    private void Change(ref float field, float to)
    {
        field = to;
        UpdateLayout();
    }

    private void ReplaceChild(ref Node? field, Node? node)
    {
        field?.Destroy();
        field = node;
        if (node is not null)
            Children.Add(node);
        UpdateLayout();
    }

    private void UpdateLayout()
    {
        var start = new Vector2(Bounds.Min.X, Bounds.Center.Y);
        if (bar is not null)
        {
            bar.Pivot = new Vector2(0, 0.5f);
            bar.Position = start;
            bar.Size = new Vector2(Fraction > 0 ? MathF.Max(minBarWidth, Fraction * Width) : 0, bar.Height > 0 ? bar.Height : Height);
        }
        if (knob is not null)
            knob.Position = start + new Vector2(Fraction * Width, 0);
    }
}
