namespace Gemvault.Interface;

/// <summary>A list row for a cream panel: an icon, a label and an optional control at the right end.</summary>
public class ListRow : Node
{
    private const float Padding = 38;
    private const float IconSize = 84;

    private readonly Sprite body = new("ui/panel_row") { Fill = Vector2.Zero };
    private readonly Sprite icon = new();
    private Node? right;

    public ListRow(string? icon = null, string? key = null)
    {
        Text = new DarkText(46, key) { Align = Align.Left, Pivot = new(0, 0.5f) };
        Children.Add([body, this.icon, Text]);
        Size = new(800, 122);
        Icon = icon;
    }

    public Label Text { get; }

    public string? Icon
    {
        set
        {
            icon.Picture = value;
            icon.FitInto(IconSize);
            Arrange();
        }
    }

    /// <summary>The control at the right end, such as a switch or a button. Setting it destroys the previous one.</summary>
    public Node? Right
    {
        get => right;
        set
        {
            right?.Destroy();
            right = value;
            if (right is not null)
                Children.Add(right);
            Arrange();
        }
    }

    /// <summary>Highlights the row in gold as the player's own.</summary>
    public bool IsPlayer
    {
        set
        {
            body.Picture = value ? "ui/panel_row_player" : "ui/panel_row";
            Text.Style = value ? Theme.Light(Hue.Yellow) : Theme.Plain(Theme.Navy);
        }
    }

    protected override void OnResized() => Arrange();

    private void Arrange()
    {
        if (Text is null)
            return;
        float left = -Width / 2 + Padding;
        float end = Width / 2 - Padding;
        icon.X = left + IconSize / 2 - 4;
        Text.X = left + (icon.Picture is null ? 0 : IconSize + 28);
        if (right is not null)
            right.X = end - right.Width / 2;
        Text.MaxWidth = end - Text.X - (right is null ? 0 : right.Width + 20);
    }
}
