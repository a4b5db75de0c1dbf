namespace Gemvault.Interface;

/// <summary>A button that shows a picture: on a round body, or on a coloured one with corners.</summary>
public class IconButton : SimpleButton
{
    private const float NaturalHeight = 138;

    private readonly Sprite body,
        icon;
    private float iconPart = 0.62f;

    public IconButton(string? icon = null, string body = "ui/round_white")
    {
        Children.Add([this.body = new Sprite(body), this.icon = new Sprite(icon)]);
        Size = new(104, 104);
    }

    public IconButton(string? icon, Hue hue)
        : this(icon, BodyOf(hue)) => (Size, IconPart) = (new(196, 196), 0.7f);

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

    /// <summary>How much of the button its picture takes.</summary>
    public float IconPart
    {
        set
        {
            iconPart = value;
            OnResized();
        }
    }

    /// <summary>The picture on it, for whoever moves it.</summary>
    public Sprite IconSprite => icon;

    protected override void OnResized()
    {
        if (icon is null)
            return;
        float scale = Math.Min(Width, Height) / NaturalHeight;
        (body.Size, body.CornerScale) = (Size, Math.Min(1, scale));
        icon.FitInto(Width * iconPart, Height * iconPart);
        icon.Y = body.Picture?.StartsWith("ui/button") == true ? 5 * scale : 0;
    }

    private static string BodyOf(Hue hue) => $"ui/button_{hue.ToString().ToLowerInvariant()}";
}
