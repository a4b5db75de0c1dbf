/*
 * Layers an icon over a body picture and fits both to the button in OnResized. The Icon and
 * IconRatio setters call OnResized themselves, because they change the layout without changing the
 * button's size. The constructor that takes a hue builds on the other one, then enlarges the
 * button and its icon.
 */
namespace Gemvault.Interface;

/// <summary>A button with an icon on a round background, or on a coloured square one.</summary>
public class IconButton : SimpleButton
{
    private const float NaturalHeight = 138;

    private readonly Sprite body;
    private readonly Sprite icon;
    private float iconRatio = 0.62f;

    public IconButton(string? icon = null, string body = "ui/round_white")
    {
        this.body = new Sprite(body);
        this.icon = new Sprite(icon);
        Children.Add([this.body, this.icon]);
        Size = new(104, 104);
    }

    public IconButton(string? icon, Hue hue)
        : this(icon, BodyOf(hue))
    {
        Size = new(196, 196);
        IconRatio = 0.7f;
    }

    public string? Icon
    {
        get => icon.Picture;
        set
        {
            icon.Picture = value;
            OnResized();
        }
    }

    public Hue Hue
    {
        set => body.Picture = BodyOf(value);
    }

    /// <summary>The icon's size as a fraction of the button's.</summary>
    public float IconRatio
    {
        set
        {
            iconRatio = value;
            OnResized();
        }
    }

    /// <summary>The icon's node, for animations.</summary>
    public Sprite IconSprite => icon;

    protected override void OnResized()
    {
        // Covers a resize that arrives before the constructor has assigned the sprites.
        if (icon is null)
            return;
        float scale = Math.Min(Width, Height) / NaturalHeight;
        body.Size = Size;
        // Corners shrink with a small button but don't grow with a large one: 104 gives about
        // 0.75, while 196 stays at 1.
        body.CornerScale = Math.Min(1, scale);
        icon.FitInto(Width * iconRatio, Height * iconRatio);
        // On the "ui/button" bodies the icon sits above the centre, by about 7 units at size 196;
        // on others it is centred.
        icon.Y = body.Picture?.StartsWith("ui/button") == true ? 5 * scale : 0;
    }

    private static string BodyOf(Hue hue) => $"ui/button_{hue.ToString().ToLowerInvariant()}";
}
