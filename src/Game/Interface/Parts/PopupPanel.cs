namespace Gemvault.Interface;

/// <summary>
/// The cream panel of a popup, with a title ribbon and a close button. Its content goes into <see cref="Rows"/>, top to bottom
/// and up to 800 wide; the panel's height follows. An empty node adds a gap between two rows.
/// </summary>
public class PopupPanel : Node
{
    private const float TopPadding = 130;
    private const float BottomPadding = 64;
    private const float StartScale = 0.86f;
    private const float PopSeconds = 0.24f;

    private readonly Sprite shadow = new("ui/panel")
    {
        Fill = new(-6, -6),
        Y = -20,
        Tint = Color.Black.WithAlpha(0.22f),
    };
    private readonly Column content = new()
    {
        Spacing = 22,
        Anchor = new(0.5f, 1),
        Pivot = new(0.5f, 1),
        Y = -TopPadding,
    };

    public PopupPanel(string? title = null, Hue hue = Hue.Blue)
    {
        Ribbon = new Ribbon(hue, title) { Anchor = new(0.5f, 1), Y = -12 };
        Close = new CloseButton { Anchor = new(1, 1), Position = new(-32, -30) };
        Width = 920;
        Children.Add([shadow, Body, content, Ribbon, Close]);
    }

    /// <summary>The title ribbon. For a title that is not a text key: <c>Ribbon = { Title = { Text = … } }</c>.</summary>
    public Ribbon Ribbon { get; }
    public CloseButton Close { get; }
    public NodeList Rows => content.Children;

    /// <summary>The background: ui/panel, ui/panel_gold, ui/panel_hard or ui/panel_superhard.</summary>
    public Sprite Body { get; } = new("ui/panel") { Fill = Vector2.Zero };

    /// <summary>The space between two rows.</summary>
    public float Spacing
    {
        set => content.Spacing = value;
    }

    protected override void OnShown()
    {
        UniformScale = StartScale;
        this.ScaleTo(1, PopSeconds).Ease(Ease.OutBack);
    }

    protected override void ChildrenChanged() => Height = TopPadding + content.Height + BottomPadding;
}
