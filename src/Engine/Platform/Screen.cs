using System.Numerics;

namespace Gemvault.Engine;

/// <summary>
/// The logical screen: always 1080 units wide, with a height that follows the window's aspect ratio within limits. Beyond them the
/// window shows side art around it.
/// </summary>
public sealed class Screen
{
    public const float Width = 1080;
    public const float ReferenceHeight = 1920;
    private const float MaxAspectRatio = 0.5625f;

    public event Action? Changed;

    /// <summary>
    /// The narrowest screen. It stays just wider than 1:2, from where pages leave space for a banner that a window never has.
    /// </summary>
    public float MinAspectRatio { get; set; } = 0.501f;

    /// <summary>Size in interface units.</summary>
    public Vector2 Size { get; private set; } = new(Width, ReferenceHeight);

    /// <summary>Size of the window in pixels.</summary>
    public Vector2 Window { get; private set; } = new(Width, ReferenceHeight);

    /// <summary>Pixels of the window for one interface unit.</summary>
    public float PixelsPerUnit { get; private set; } = 1;

    public void Resize(float width, float height)
    {
        if (width < 1 || height < 1 || Window == new Vector2(width, height))
            return;
        Window = new Vector2(width, height);
        float ratio = Math.Clamp(width / height, MinAspectRatio, MaxAspectRatio);
        Size = new Vector2(Width, Width / ratio);
        PixelsPerUnit = Math.Min(width / Size.X, height / Size.Y);
        Changed?.Invoke();
    }

    /// <summary>Converts window pixels from the top left to interface units from the centre.</summary>
    public Vector2 FromWindow(Vector2 pixel) => new Vector2(pixel.X - Window.X / 2, Window.Y / 2 - pixel.Y) / PixelsPerUnit;
}
