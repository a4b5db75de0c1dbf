using System.Numerics;

namespace Gemvault.Engine;

/// <summary>The horizontal alignment of text.</summary>
public enum Align
{
    Left,
    Center,
    Right,
}

/// <summary>One line of a label. Its start is the left end of its baseline, relative to the label's pivot.</summary>
public readonly record struct TextLine(string Text, Vector2 Start, float Width);

/// <summary>Shows a literal or localized text. It sizes itself to the text, and wraps or shrinks to fit <see cref="MaxWidth"/>.</summary>
public class Label : Node
{
    private const float LineHeight = 1.25f;
    private const float CapitalsMiddle = 0.36f;
    private const float MinShrink = 0.4f;

    private readonly List<TextLine> lines = [];
    private string text = "";
    private string? key;
    private object[] arguments = [];
    private Font font = Font.Default;
    private float fontSize = 44;
    private float maxWidth;
    private float maxHeight;
    private bool wraps;
    private Align align = Align.Center;
    private int textsVersion = -1;

    public Label(string text = "") => Text = text;

    /// <summary>The displayed text. Setting it clears <see cref="Key"/>.</summary>
    public string Text
    {
        get => text;
        set
        {
            key = null;
            SetText(value);
        }
    }

    /// <summary>The localization key of the text, which then follows the current language.</summary>
    public string? Key
    {
        get => key;
        set => SetKey(value);
    }

    public TextStyle Style { get; set; } = new(Color.White);

    public Font Font
    {
        get => font;
        set => Change(ref font, value);
    }

    public float FontSize
    {
        get => fontSize;
        set => Change(ref fontSize, value);
    }

    /// <summary>The width to wrap or shrink to; 0 for no limit.</summary>
    public float MaxWidth
    {
        get => maxWidth;
        set => Change(ref maxWidth, value);
    }

    /// <summary>The height above which wrapped text shrinks; 0 for no limit.</summary>
    public float MaxHeight
    {
        get => maxHeight;
        set => Change(ref maxHeight, value);
    }

    /// <summary>Whether long text breaks into several lines instead of shrinking.</summary>
    public bool Wraps
    {
        get => wraps;
        set => Change(ref wraps, value);
    }

    public Align Align
    {
        get => align;
        set => Change(ref align, value);
    }

    /// <summary>The lines as they are drawn.</summary>
    public IReadOnlyList<TextLine> Lines => lines;

    /// <summary>The font size after shrinking to fit.</summary>
    public float FittedFontSize { get; private set; }

    /// <summary>The width of its longest line.</summary>
    public float TextWidth => LongestLineWidth();

    /// <summary>Called after the text has been laid out again.</summary>
    protected virtual void OnArranged() { }

    /// <summary>Sets <see cref="Key"/> together with the arguments for its placeholders.</summary>
    public void SetKey(string? key, params object[] arguments)
    {
        this.key = key;
        this.arguments = arguments;
        Localize();
    }

    private protected override void OnLifecycleChanged()
    {
        if (IsShown && textsVersion != Stage!.Texts.Version)
            Localize();
    }

    /// <summary>Looks up <see cref="Key"/> in the current language. A hidden label does this when it is shown again.</summary>
    internal void Localize()
    {
        if (key is null)
            return;
        var texts = Stage.Current.Texts;
        textsVersion = texts.Version;
        SetText(texts.Get(key, arguments));
    }

    private void SetText(string value)
    {
        if (text == value)
            return;
        text = value;
        Arrange();
    }

    private void Change<T>(ref T field, T value)
    {
        if (EqualityComparer<T>.Default.Equals(field, value))
            return;
        field = value;
        Arrange();
    }

    private void Arrange()
    {
        FittedFontSize = fontSize;
        BreakLines();
        if (maxWidth > 0)
        {
            while (!Fits() && FittedFontSize > fontSize * MinShrink)
            {
                FittedFontSize = wraps
                    ? FittedFontSize * 0.95f
                    : MathF.Max(fontSize * MinShrink, FittedFontSize * maxWidth / LongestLineWidth() * 0.999f);
                BreakLines();
            }
        }
        Size = new Vector2(maxWidth > 0 ? maxWidth : LongestLineWidth(), lines.Count * FittedFontSize * LineHeight);
        PositionLines();
        OnArranged();
    }

    private bool Fits() =>
        LongestLineWidth() <= maxWidth && (!wraps || maxHeight <= 0 || lines.Count * FittedFontSize * LineHeight <= maxHeight);

    private float LongestLineWidth()
    {
        float widest = 0;
        foreach (var line in lines)
            widest = MathF.Max(widest, line.Width);
        return widest;
    }

    private void BreakLines()
    {
        lines.Clear();
        foreach (var range in text.AsSpan().Split('\n'))
        {
            string paragraph = text[range];
            int first = lines.Count;
            if (wraps && maxWidth > 0)
                Wrap(paragraph, maxWidth);
            else
                Add(paragraph);
            if (align == Align.Center)
                Balance(paragraph, first);
        }
    }

    /// <summary>Adds the lines of a paragraph, each with as many words as fit.</summary>
    private void Wrap(string paragraph, float width)
    {
        string line = "";
        foreach (string word in paragraph.Split(' '))
        {
            string longer = line.Length == 0 ? word : $"{line} {word}";
            if (line.Length > 0 && WidthOf(longer) > width)
            {
                Add(line);
                line = word;
            }
            else
            {
                line = longer;
            }
        }
        Add(line);
    }

    /// <summary>Evens out the line lengths of a paragraph, so that the last line is not a single word.</summary>
    private void Balance(string paragraph, int first)
    {
        int count = lines.Count - first;
        while (count > 1)
        {
            var before = lines.GetRange(first, count);
            float widest = before.Max(line => line.Width);
            lines.RemoveRange(first, count);
            Wrap(paragraph, widest - 1);
            if (lines.Count - first == count && lines.Skip(first).Max(line => line.Width) < widest)
                continue;
            lines.RemoveRange(first, lines.Count - first);
            lines.AddRange(before);
            return;
        }
    }

    private void Add(string line) => lines.Add(new TextLine(line, default, WidthOf(line)));

    private float WidthOf(string line) => font.WidthOf(line, FittedFontSize);

    private void PositionLines()
    {
        var box = Bounds;
        float height = FittedFontSize * LineHeight;
        for (int i = 0; i < lines.Count; i++)
        {
            float free = Size.X - lines[i].Width;
            float indent = align switch
            {
                Align.Left => 0,
                Align.Center => free / 2,
                _ => free,
            };
            float x = box.Min.X + indent;
            float y = box.Max.Y - height * (i + 0.5f) - CapitalsMiddle * FittedFontSize;
            lines[i] = lines[i] with { Start = new Vector2(x, y) };
        }
    }

    /// <summary>A label's pivot may be set after its text.</summary>
    protected internal override void PivotChanged() => PositionLines();
}
