using System.Numerics;

namespace Gemvault.Engine;

public enum Blend
{
    Normal,
    Add,
    Multiply,
    Screen,
}

public enum FillKind
{
    All,
    FromLeft,
    FromRight,
    FromBottom,
    FromTop,
    Radial,
}

/// <summary>A picture of assets/art. It has its natural size until another one is set; pictures with known corners are stretched between them.</summary>
public class Sprite : Node
{
    private string? picture;
    private bool hasOwnSize;

    public Sprite() { }

    public Sprite(string? picture) => Picture = picture;

    /// <summary>Its name: folder and file without ending. Null draws nothing; "" draws a plain rectangle in its tint.</summary>
    public string? Picture
    {
        get => picture;
        set
        {
            if (picture == value)
                return;
            picture = value;
            if (!hasOwnSize)
                SetNaturalSize();
        }
    }

    public Color Tint { get; set; } = Color.White;
    public Blend Blend { get; set; }

    /// <summary>Scale of the corners that keep their shape when the picture is stretched.</summary>
    public float CornerScale { get; set; } = 1;

    public bool FlipX { get; set; }
    public bool FlipY { get; set; }

    /// <summary>Shows only a part of it, as much as <see cref="FillAmount"/> says.</summary>
    public FillKind FillKind { get; set; }
    public float FillAmount { get; set; } = 1;

    /// <summary>Repeats the picture at its natural size instead of stretching it.</summary>
    public bool Repeats { get; set; }

    /// <summary>Where a repeated picture begins, in units.</summary>
    public Vector2 Offset { get; set; }

    public Vector2 NaturalSize =>
        picture is { Length: > 0 } name && Stage.Current.Platform.Assets.Picture(name) is { } info ? info.Size : Size;

    public void SetNaturalSize()
    {
        Size = NaturalSize;
        hasOwnSize = false;
    }

    /// <summary>Scales it so that it fits into a square or rectangle without losing its shape.</summary>
    public Sprite FitInto(float width, float? height = null)
    {
        var natural = NaturalSize;
        if (natural is { X: > 0, Y: > 0 })
            Size = natural * MathF.Min(width / natural.X, (height ?? width) / natural.Y);
        return this;
    }

    protected override void OnResized() => hasOwnSize = true;
}
