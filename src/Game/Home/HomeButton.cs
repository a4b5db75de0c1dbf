using Gemvault.Interface;

namespace Gemvault.Home;

/// <summary>A yellow button of the home page: a picture above a small plate that tells how things stand, and news on its corner.</summary>
public sealed class HomeButton : IconButton
{
    private const float PictureRise = 22,
        PlateDrop = -52;

    public HomeButton(string icon, Node plate)
        : base(icon, Hue.Yellow)
    {
        plate.Y = PlateDrop;
        Children.Add([plate, News]);
        IconPart = 0.6f;
    }

    /// <summary>A button that says where it leads.</summary>
    public HomeButton(string icon, string key)
        : this(icon, new LightText(28, key, Hue.Yellow) { MaxWidth = 160 }) { }

    /// <summary>How many things wait behind it.</summary>
    public Badge News { get; } = new() { Anchor = new(1, 1), Position = new(-12, -12) };

    protected override void OnResized()
    {
        base.OnResized();
        if (IconSprite is { } icon)
            icon.Y = PictureRise;
    }
}
