namespace Gemvault.Interface;

/// <summary>
/// The cream panel of a popup, with its title on a ribbon and a cross to close it. What it holds is listed in Rows,
/// from top to bottom; the panel is as tall as that needs.
/// </summary>
public class PopupPanel : Node, ILateStep
{
    private const float Top = 130, Bottom = 64, AboveHeading = 20;

    private readonly Sprite body = new("ui/panel") { Fill = Vector2.Zero };
    private readonly Sprite shadow = new("ui/panel") { Fill = new(-6, -6), Y = -20, Tint = Color.Black.Fade(0.22f) };
    private readonly Node content = new() { Anchor = new(0.5f, 1), Y = -Top };
    private float arranged = -1;

    public PopupPanel(string? title = null, Hue hue = Hue.Blue)
    {
        Ribbon = new Ribbon(hue, title) { Anchor = new(0.5f, 1), Y = -12 };
        Close = new CloseButton { Anchor = new(1, 1), Position = new(-32, -30) };
        Children.Add([shadow, body, content, Ribbon, Close]);
        Size = new(920, 600);
    }

    public Ribbon Ribbon { get; }
    public CloseButton Close { get; }

    /// <summary>What it holds, from top to bottom. Hidden things take no room; an empty node is a gap.</summary>
    public NodeList Rows => content.Children;

    /// <summary>The space between two rows.</summary>
    public float Gap { get; set; } = 22;

    /// <summary>The picture of the panel: ui/panel, ui/panel_gold, ui/panel_hard or ui/panel_superhard.</summary>
    public string Skin
    {
        set => body.Picture = value;
    }

    public Sprite Body => body;

    protected override void OnStart() => LateStep();

    /// <summary>Follows every change of its rows.</summary>
    public void LateStep()
    {
        float needed = Rows.Where(row => row.IsActive).Sum(row => SpaceAbove(row) + row.Height + Gap);
        if (needed == arranged) return;
        arranged = needed;
        Height = Top + needed - Gap + Bottom;
        float y = 0;
        foreach (var row in Rows)
        {
            if (!row.IsActive) continue;
            y -= SpaceAbove(row);
            row.Position = new(row.X, y - (1 - row.Pivot.Y) * row.Height);
            y -= row.Height + Gap;
        }
    }

    /// <summary>A heading stands closer to its own group than to the one before.</summary>
    private float SpaceAbove(Node row) => row is Heading && row.Index > 0 ? AboveHeading : 0;
}
