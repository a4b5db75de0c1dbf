using System.Numerics;

namespace Gemvault.Engine;

/// <summary>How a picture is blended with what lies behind it.</summary>
public enum Blend
{
    Normal,
    Add,
    Multiply,
    Screen,
}

/// <summary>The side from which a partly filled <see cref="Sprite"/> is revealed.</summary>
public enum FillKind
{
    All,
    FromLeft,
    FromRight,
    FromBottom,
    FromTop,
    Radial,
}

/// <summary>
/// Shows a picture of assets/art, at its natural size until a size is set. Pictures listed in ui/slices.json stretch as nine-slices.
/// </summary>
public class Sprite : Node
{
    private string? picture;
    private bool hasOwnSize;

    public Sprite() { }

    public Sprite(string? picture) => Picture = picture;

    /// <summary>The path in assets/art without extension. Null draws nothing; "" draws a plain rectangle in <see cref="Tint"/>.</summary>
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

    /// <summary>The scale of a nine-slice picture's corners.</summary>
    public float CornerScale { get; set; } = 1;

    public bool FlipX { get; set; }
    public bool FlipY { get; set; }

    /// <summary>How the picture is cropped to <see cref="FillAmount"/>.</summary>
    public FillKind FillKind { get; set; }
    public float FillAmount { get; set; } = 1;

    /// <summary>Tiles the picture at its natural size instead of stretching it.</summary>
    public bool Repeats { get; set; }

    /// <summary>The offset of the tiles when <see cref="Repeats"/> is set, in units.</summary>
    public Vector2 Offset { get; set; }

    public Vector2 NaturalSize =>
        picture is { Length: > 0 } name && Stage.Current.Platform.Assets.Picture(name) is { } info ? info.Size : Size;

    public void SetNaturalSize()
    {
        Size = NaturalSize;
        hasOwnSize = false;
    }

    /// <summary>Resizes it to fit a square or rectangle, keeping its aspect ratio.</summary>
    public Sprite FitInto(float width, float? height = null)
    {
        var natural = NaturalSize;
        if (natural is { X: > 0, Y: > 0 })
            Size = natural * MathF.Min(width / natural.X, (height ?? width) / natural.Y);
        return this;
    }

    protected override void OnResized() => hasOwnSize = true;
}
