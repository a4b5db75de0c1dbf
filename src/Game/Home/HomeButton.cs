using Gemvault.Interface;

namespace Gemvault.Home;

/// <summary>A yellow home screen button: an icon above a label or progress bar, with a badge on its corner.</summary>
public sealed class HomeButton : IconButton
{
    private const float PictureRise = 22;
    private const float PlateDrop = -52;

    public HomeButton(string icon, Node plate)
        : base(icon, Hue.Yellow)
    {
        plate.Y = PlateDrop;
        Children.Add([plate, CountBadge]);
        IconRatio = 0.6f;
    }

    /// <summary>Creates a button with a text label.</summary>
    public HomeButton(string icon, string key)
        : this(icon, new LightText(28, key, Hue.Yellow) { MaxWidth = 160 }) { }

    /// <summary>The badge that counts the actions available behind this button.</summary>
    public Badge CountBadge { get; } = new() { Anchor = new(1, 1), Position = new(-12, -12) };

    protected override void OnResized()
    {
        base.OnResized();
        if (IconSprite is { } icon)
            icon.Y = PictureRise;
    }
}
