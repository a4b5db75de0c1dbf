using System.Numerics;

namespace Gemvault.Engine;

/// <summary>
/// An element of the scene tree. Positions are in interface units, x to the right and y up, relative to the parent's pivot or to
/// <see cref="Anchor"/>.
/// </summary>
public partial class Node
{
    private Vector2 position;
    private Vector2 scale = Vector2.One;
    private Vector2 size;
    private Vector2 pivot = new(0.5f, 0.5f);
    private Vector2? anchor;
    private Vector2? fill;
    private float rotation;
    private Matrix3x2 world;
    private bool isWorldValid;

    public Node() => Children = new NodeList(this);

    public string Name { get; set; } = "";

    /// <summary>Its children, from back to front.</summary>
    public NodeList Children { get; }

    public Vector2 Position
    {
        get => position;
        set
        {
            if (position == value)
                return;
            position = value;
            InvalidateWorld();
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
            InvalidateWorld();
        }
    }

    /// <summary>The same scale in both directions.</summary>
    public float UniformScale
    {
        get => scale.X;
        set => Scale = new Vector2(value);
    }

    /// <summary>Degrees, counter-clockwise.</summary>
    public float Rotation
    {
        get => rotation;
        set
        {
            if (rotation == value)
                return;
            rotation = value;
            InvalidateWorld();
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
            InvalidateWorld();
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

    /// <summary>The point of its bounds that lies at <see cref="Position"/>: (0, 0) is the bottom left corner.</summary>
    public Vector2 Pivot
    {
        get => pivot;
        set
        {
            pivot = value;
            InvalidateWorld();
            PivotChanged();
        }
    }

    /// <summary>
    /// The point of the parent's bounds that <see cref="Position"/> is relative to: (0.5, 1) is the middle of the top edge.
    /// </summary>
    public Vector2? Anchor
    {
        get => anchor;
        set
        {
            anchor = value;
            InvalidateWorld();
        }
    }

    /// <summary>The effective anchor. A node with <see cref="Fill"/> lines up with its parent's edges, whatever their pivots.</summary>
    private Vector2? Origin => anchor ?? (fill is null ? null : pivot);

    /// <summary>The opacity of this node and its descendants.</summary>
    public float Alpha { get; set; } = 1;

    /// <summary>Its rectangle in local coordinates.</summary>
    public Box Bounds => new(-pivot * size, (Vector2.One - pivot) * size);

    /// <summary>The transform from local coordinates to stage coordinates.</summary>
    public Matrix3x2 World
    {
        get
        {
            if (isWorldValid)
                return world;
            var translation = position;
            if (Parent is { } parent && Origin is { } point)
                translation += (point - parent.pivot) * parent.size;
            world = Matrix3x2.CreateScale(scale);
            if (rotation != 0)
                world *= Matrix3x2.CreateRotation(rotation * MathF.PI / 180);
            world.Translation = translation;
            if (Parent is not null)
                world *= Parent.World;
            isWorldValid = true;
            return world;
        }
    }

    /// <summary>Its position in stage coordinates.</summary>
    public Vector2 WorldPosition
    {
        get => World.Translation;
        set
        {
            var local = Parent?.ToLocal(value) ?? value;
            if (Parent is { } parent && Origin is { } point)
                local -= (point - parent.pivot) * parent.size;
            Position = local;
        }
    }

    public Vector2 ToWorld(Vector2 local) => Vector2.Transform(local, World);

    public Vector2 ToLocal(Vector2 worldPoint) =>
        Matrix3x2.Invert(World, out var inverse) ? Vector2.Transform(worldPoint, inverse) : Vector2.Zero;

    public bool Contains(Vector2 worldPoint) => World.GetDeterminant() != 0 && Bounds.Contains(ToLocal(worldPoint));

    /// <summary>Makes it fill its parent, with this horizontal and vertical margin; null keeps its own size.</summary>
    public Vector2? Fill
    {
        get => fill;
        set
        {
            fill = value;
            ParentResized();
        }
    }

    protected virtual void OnResized() { }

    protected internal virtual void PivotChanged() { }

    protected internal virtual void ParentResized()
    {
        if (fill is { } margin && Parent is { } parent)
            Size = parent.Size - 2 * margin;
    }

    private void InvalidateWorld()
    {
        if (!isWorldValid)
            return;
        isWorldValid = false;
        foreach (var child in Children)
            child.InvalidateWorld();
    }
}
