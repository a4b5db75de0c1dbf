using Gemvault.Interface;

namespace Gemvault.Home;

/// <summary>A yellow button of the home page: a picture above a small plate that tells how things stand, and news on its corner.</summary>
public sealed class HomeButton : IconButton
{
    private const float PictureRise = 22, PlateDrop = -52;

    private static readonly Vector2 plateSize = new(152, 42);

    public HomeButton(string icon, Node plate) : base(icon, Hue.Yellow)
    {
        (plate.Size, plate.Y) = (plateSize, PlateDrop);
        Children.Add([plate, News]);
        IconPart = 0.6f;
    }

    /// <summary>A button with a word on its plate.</summary>
    public HomeButton(string icon, string key)
        : this(icon, new Sprite("ui/progress_track") { Children = { new LightText(30, key) { MaxWidth = plateSize.X - 36 } } }) { }

    /// <summary>How many things wait behind it.</summary>
    public Badge News { get; } = new() { Anchor = new(1, 1), Position = new(-12, -12) };

    protected override void OnResized()
    {
        base.OnResized();
        if (IconSprite is { } icon) icon.Y = PictureRise;
    }
}
