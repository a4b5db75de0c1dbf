using System.Numerics;

namespace Gemvault.Engine;

public enum Align
{
    Left,
    Center,
    Right,
}

/// <summary>One line of a label: where its first letter stands on its baseline, from the label's pivot.</summary>
public readonly record struct TextLine(string Text, Vector2 Start, float Width);

/// <summary>A text, given as it is or by its key. It wraps or shrinks to its greatest width, and its own size is that of its text.</summary>
public class Label : Node
{
    private const float LineHeight = 1.25f,
        CapitalsMiddle = 0.36f,
        SmallestShrink = 0.4f;

    private readonly List<TextLine> lines = [];
    private string text = "";
    private string? key;
    private object[] arguments = [];
    private float fontSize = 44,
        maxWidth,
        maxHeight;
    private bool wraps;
    private Align align = Align.Center;
    private int textsVersion = -1;

    public Label(string text = "") => Text = text;

    /// <summary>The text as it is shown. Setting it forgets the key.</summary>
    public string Text
    {
        get => text;
        set
        {
            key = null;
            Show(value);
        }
    }

    /// <summary>The key of its text; it follows the language.</summary>
    public string? Key
    {
        get => key;
        set => Say(value);
    }

    public TextStyle Style { get; set; } = new(Color.White);

    public float FontSize
    {
        get => fontSize;
        set => Change(ref fontSize, value);
    }

    /// <summary>The width that it may take; 0 for any.</summary>
    public float MaxWidth
    {
        get => maxWidth;
        set => Change(ref maxWidth, value);
    }

    /// <summary>The height that a wrapped text may take before it shrinks; 0 for any.</summary>
    public float MaxHeight
    {
        get => maxHeight;
        set => Change(ref maxHeight, value);
    }

    /// <summary>Breaks into several lines instead of shrinking into one.</summary>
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

    /// <summary>The size of the letters after shrinking.</summary>
    public float ShownSize { get; private set; }

    /// <summary>The width of its longest line.</summary>
    public float TextWidth => Widest();

    /// <summary>Called when its text has changed, or the way in which it is laid out.</summary>
    protected virtual void OnArranged() { }

    /// <summary>Shows the text of a key with its arguments.</summary>
    public void Say(string? key, params object[] arguments)
    {
        this.key = key;
        this.arguments = arguments;
        LookUp();
    }

    private protected override void LifeChanged()
    {
        if (IsShown && textsVersion != Stage!.Texts.Version)
            LookUp();
    }

    /// <summary>Takes its words from the language of now. A hidden label does so when it is shown.</summary>
    internal void LookUp()
    {
        if (key is null)
            return;
        var texts = Stage.Current.Texts;
        textsVersion = texts.Version;
        Show(texts.Get(key, arguments));
    }

    private void Show(string value)
    {
        if (text == value)
            return;
        text = value;
        Arrange();
    }

    private void Change<T>(ref T field, T value)
    {
        if (Equals(field, value))
            return;
        field = value;
        Arrange();
    }

    private void Arrange()
    {
        ShownSize = fontSize;
        Break();
        if (maxWidth > 0)
        {
            while (!Fits() && ShownSize > fontSize * SmallestShrink)
            {
                ShownSize = wraps ? ShownSize * 0.95f : MathF.Max(fontSize * SmallestShrink, ShownSize * maxWidth / Widest() * 0.999f);
                Break();
            }
        }
        Size = new Vector2(maxWidth > 0 ? maxWidth : Widest(), lines.Count * ShownSize * LineHeight);
        Place();
        OnArranged();
    }

    private bool Fits() => Widest() <= maxWidth && (!wraps || maxHeight <= 0 || lines.Count * ShownSize * LineHeight <= maxHeight);

    private float Widest()
    {
        float widest = 0;
        foreach (var line in lines)
            widest = MathF.Max(widest, line.Width);
        return widest;
    }

    private void Break()
    {
        lines.Clear();
        foreach (string paragraph in text.Split('\n'))
        {
            int first = lines.Count;
            if (wraps && maxWidth > 0)
                Wrap(paragraph, maxWidth);
            else
                Add(paragraph);
            if (align == Align.Center)
                Balance(paragraph, first);
        }
    }

    /// <summary>Adds the lines of a paragraph, each as long as there is room for.</summary>
    private void Wrap(string paragraph, float room)
    {
        string line = "";
        foreach (string word in paragraph.Split(' '))
        {
            string longer = line.Length == 0 ? word : $"{line} {word}";
            if (line.Length > 0 && WidthOf(longer) > room)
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

    /// <summary>Makes the lines of a paragraph about equally long: no word stands alone below the others.</summary>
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

    private float WidthOf(string line) => Font.Usual.WidthOf(line, ShownSize);

    private void Place()
    {
        var box = Bounds;
        float height = ShownSize * LineHeight;
        for (int i = 0; i < lines.Count; i++)
        {
            float free = Size.X - lines[i].Width;
            float x =
                box.Min.X
                + (
                    align == Align.Left ? 0
                    : align == Align.Center ? free / 2
                    : free
                );
            float y = box.Max.Y - height * (i + 0.5f) - CapitalsMiddle * ShownSize;
            lines[i] = lines[i] with { Start = new Vector2(x, y) };
        }
    }

    /// <summary>A label's pivot may be set after its text.</summary>
    protected internal override void PivotChanged() => Place();
}
