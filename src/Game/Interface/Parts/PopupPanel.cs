namespace Gemvault.Interface;

/// <summary>
/// The cream panel of a popup, with its title on a ribbon and a cross to close it. What it holds is listed in Rows,
/// from top to bottom, up to 800 wide; the panel is as tall as that needs. An empty node makes the gap between two rows larger.
/// </summary>
public class PopupPanel : Node
{
    private const float Top = 130,
        Bottom = 64,
        FirstZoom = 0.86f,
        PopSeconds = 0.24f;

    private readonly Sprite shadow = new("ui/panel")
    {
        Fill = new(-6, -6),
        Y = -20,
        Tint = Color.Black.Fade(0.22f),
    };
    private readonly Column content = new()
    {
        Spacing = 22,
        Anchor = new(0.5f, 1),
        Pivot = new(0.5f, 1),
        Y = -Top,
    };

    public PopupPanel(string? title = null, Hue hue = Hue.Blue)
    {
        Ribbon = new Ribbon(hue, title) { Anchor = new(0.5f, 1), Y = -12 };
        Close = new CloseButton { Anchor = new(1, 1), Position = new(-32, -30) };
        Width = 920;
        Children.Add([shadow, Body, content, Ribbon, Close]);
    }

    /// <summary>The title, and for a place or a number of its own: Ribbon = { Title = { Text = … } }.</summary>
    public Ribbon Ribbon { get; }
    public CloseButton Close { get; }
    public NodeList Rows => content.Children;

    /// <summary>The panel itself: ui/panel, ui/panel_gold, ui/panel_hard or ui/panel_superhard.</summary>
    public Sprite Body { get; } = new("ui/panel") { Fill = Vector2.Zero };

    /// <summary>The space between two rows.</summary>
    public float Spacing
    {
        set => content.Spacing = value;
    }

    protected override void OnShown()
    {
        UniformScale = FirstZoom;
        this.ScaleTo(1, PopSeconds).Ease(Ease.OutBack);
    }

    protected override void ChildrenChanged() => Height = Top + content.Height + Bottom;
}
