using System.Numerics;

namespace Gemvault.Engine;

/// <summary>
/// One thing on the screen, or a group of them. Places are in interface units, x to the right and y up,
/// measured from the parent's pivot, or from a point of the parent's rectangle when an anchor is set.
/// </summary>
public partial class Node
{
    private Vector2 position,
        scale = Vector2.One,
        size,
        pivot = new(0.5f, 0.5f);
    private Vector2? anchor,
        fill;
    private float rotation;
    private Matrix3x2 world;
    private bool isWorldKnown;

    public Node() => Children = new NodeList(this);

    public string Name { get; set; } = "";

    /// <summary>The things that stand on this one, from back to front.</summary>
    public NodeList Children { get; }

    public Vector2 Position
    {
        get => position;
        set
        {
            if (position == value)
                return;
            position = value;
            Moved();
        }
    }

    public float X
    {
        get => position.X;
        set => Position = position with { X = value };
    }

    public float Y
    {
        get => position.Y;
        set => Position = position with { Y = value };
    }

    public Vector2 Scale
    {
        get => scale;
        set
        {
            if (scale == value)
                return;
            scale = value;
            Moved();
        }
    }

    /// <summary>The same scale in both directions.</summary>
    public float UniformScale
    {
        get => scale.X;
        set => Scale = new Vector2(value);
    }

    /// <summary>Degrees, counted against the clock.</summary>
    public float Rotation
    {
        get => rotation;
        set
        {
            if (rotation == value)
                return;
            rotation = value;
            Moved();
        }
    }

    public Vector2 Size
    {
        get => size;
        set
        {
            if (size == value)
                return;
            size = value;
            Moved();
            OnResized();
            for (int i = 0; i < Children.Count; i++)
                Children[i].ParentResized();
            Parent?.ChildrenChanged();
        }
    }

    public float Width
    {
        get => size.X;
        set => Size = size with { X = value };
    }

    public float Height
    {
        get => size.Y;
        set => Size = size with { Y = value };
    }

    /// <summary>The point of its rectangle that stands on its position: 0,0 is the lower left corner.</summary>
    public Vector2 Pivot
    {
        get => pivot;
        set
        {
            pivot = value;
            Moved();
            PivotChanged();
        }
    }

    /// <summary>The point of the parent's rectangle that its position counts from: 0.5,1 is the middle of the upper edge.</summary>
    public Vector2? Anchor
    {
        get => anchor;
        set
        {
            anchor = value;
            Moved();
        }
    }

    /// <summary>What fills its parent lies on it edge to edge, wherever both have their pivots.</summary>
    private Vector2? Origin => anchor ?? (fill is null ? null : pivot);

    /// <summary>How much of it and of all that stands on it can be seen.</summary>
    public float Alpha { get; set; } = 1;

    /// <summary>Its rectangle, in its own units.</summary>
    public Box Bounds => new(-pivot * size, (Vector2.One - pivot) * size);

    /// <summary>From its own units to those of the stage.</summary>
    public Matrix3x2 World
    {
        get
        {
            if (isWorldKnown)
                return world;
            var place = position;
            if (Parent is { } parent && Origin is { } point)
                place += (point - parent.pivot) * parent.size;
            world = Matrix3x2.CreateScale(scale);
            if (rotation != 0)
                world *= Matrix3x2.CreateRotation(rotation * MathF.PI / 180);
            world.Translation = place;
            if (Parent is not null)
                world *= Parent.World;
            isWorldKnown = true;
            return world;
        }
    }

    /// <summary>Its place on the stage.</summary>
    public Vector2 WorldPosition
    {
        get => World.Translation;
        set
        {
            var place = Parent?.ToLocal(value) ?? value;
            if (Parent is { } parent && Origin is { } point)
                place -= (point - parent.pivot) * parent.size;
            Position = place;
        }
    }

    public Vector2 ToWorld(Vector2 local) => Vector2.Transform(local, World);

    public Vector2 ToLocal(Vector2 place) => Matrix3x2.Invert(World, out var inverse) ? Vector2.Transform(place, inverse) : Vector2.Zero;

    public bool Contains(Vector2 place) => World.GetDeterminant() != 0 && Bounds.Contains(ToLocal(place));

    /// <summary>Space that it leaves free inside its parent's rectangle, whose size it follows; null keeps its own size.</summary>
    public Vector2? Fill
    {
        get => fill;
        set
        {
            fill = value;
            ParentResized();
        }
    }

    /// <summary>Called when its size has changed.</summary>
    protected virtual void OnResized() { }

    protected internal virtual void PivotChanged() { }

    protected internal virtual void ParentResized()
    {
        if (fill is { } margin && Parent is { } parent)
            Size = parent.Size - 2 * margin;
    }

    private void Moved()
    {
        if (!isWorldKnown)
            return;
        isWorldKnown = false;
        foreach (var child in Children)
            child.Moved();
    }
}
