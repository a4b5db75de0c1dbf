namespace Gemvault.Editor;

/// <summary>The colours and the plain parts of the level editor's screen.</summary>
internal static class EditorTheme
{
    /// <summary>The opacity of a switch that is off, and of the preview.</summary>
    public const float Dimmed = 0.5f;

    public static readonly Color Ground = Color.Hex("#141925");
    public static readonly Color BoardGround = Color.Hex("#0d111a");
    public static readonly Color PanelColor = Color.Hex("#222a3b");
    public static readonly Color RowColor = Color.Hex("#2b3549");
    public static readonly Color FieldColor = Color.Hex("#121722");
    public static readonly Color ButtonColor = Color.Hex("#364159");
    public static readonly Color PaletteColor = Color.Hex("#414e6b");
    public static readonly Color SuccessColor = Color.Hex("#2f9e55");
    public static readonly Color WarningColor = Color.Hex("#a8650f");
    public static readonly Color ErrorColor = Color.Hex("#c0334a");
    public static readonly Color TextColor = Color.Hex("#e8edf7");
    public static readonly Color CaptionColor = Color.Hex("#93a0bb");
    public static readonly Color ToolColor = Color.Hex("#ffc53d");
    public static readonly Color RuleColor = Color.Hex("#2fe0b0");

    public static float AlphaOf(bool isOn) => isOn ? 1 : Dimmed;

    /// <summary>A rounded background that fills its parent.</summary>
    public static Sprite Background(Color color) => new("ui/flat") { Tint = color, Fill = Vector2.Zero };

    /// <summary>A rounded outline around its parent.</summary>
    public static Sprite Outline(Color color) => new("ui/flat_line") { Tint = color, Fill = Vector2.Zero };

    public static Node Panel(params Node[] content) => new() { Children = { Background(PanelColor), content } };

    public static Label Text(string text, float size = 28) => new(text) { FontSize = size, Style = new(TextColor) };

    public static Label Caption(string text) => new(text) { FontSize = 26, Style = new(CaptionColor) };

    public static Sprite Icon(string name, float size = 36) => new Sprite($"editor/{name}") { Tint = TextColor }.FitInto(size);

    /// <summary>Gives a node a rectangle, measured from its parent's top left corner.</summary>
    public static T At<T>(this T node, float x, float y, float width, float height)
        where T : Node
    {
        node.Size = new(width, height);
        return node.CenterAt(x + width / 2, y + height / 2);
    }

    /// <summary>Places a node's centre, measured from its parent's top left corner.</summary>
    public static T CenterAt<T>(this T node, float x, float y)
        where T : Node
    {
        node.Anchor = new(0, 1);
        node.Position = new(x, -y);
        return node;
    }

    /// <summary>Places the middle of a node's left edge, measured from its parent's top left corner.</summary>
    public static T LeftAt<T>(this T node, float x, float y)
        where T : Node
    {
        node.Pivot = new(0, 0.5f);
        return node.CenterAt(x, y);
    }
}
