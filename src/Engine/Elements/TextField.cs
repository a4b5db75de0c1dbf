using System.Numerics;

namespace Gemvault.Engine;

/// <summary>Decides about a letter that is about to be written. It may change text and caret itself, and answer with '\0'.</summary>
public delegate char LetterRule(ref string text, ref int caret, char letter);

/// <summary>A line that the player writes in. A click begins, the enter key or a click elsewhere ends it.</summary>
public class TextField : Node, IStep
{
    private const float BlinkSeconds = 0.5f;

    private readonly Sprite mark = new("") { IsActive = false };
    private string text = "";
    private int caret;
    private float blink;

    public TextField()
    {
        IsTouchable = true;
        Label = new Label();
        Children.Add(mark);
    }

    public event Action? Ended;

    /// <summary>What the enter key does once the player has done writing.</summary>
    public Action? Entered { get; set; }

    public string Text
    {
        get => text;
        set
        {
            text = value;
            caret = Math.Clamp(caret, 0, value.Length);
            Show();
        }
    }

    /// <summary>How many letters stand before the place where the next one goes.</summary>
    public int Caret
    {
        get => caret;
        set
        {
            caret = Math.Clamp(value, 0, text.Length);
            Show();
        }
    }

    /// <summary>Shows the text. Style, size and alignment are its own.</summary>
    public Label Label
    {
        get;
        set
        {
            field?.Destroy();
            field = value;
            Children.Add(value);
        }
    }

    /// <summary>What is seen while nothing is written.</summary>
    public Node? Hint
    {
        get;
        set
        {
            field?.Destroy();
            field = value;
            if (value is not null)
                Children.Add(value);
            Show();
        }
    }

    public Color CaretColor
    {
        get => mark.Tint;
        set => mark.Tint = value;
    }

    /// <summary>What may be written. Without a rule it is everything that is no control sign.</summary>
    public LetterRule? Rule { get; set; }
    public int LongestText { get; set; } = int.MaxValue;

    public bool IsWriting => Stage?.Input.Writing == this;

    /// <summary>Lets the player write here.</summary>
    public void BeginWriting()
    {
        if (!IsShown)
            return;
        Stage!.Input.Writing = this;
        caret = text.Length;
        Show();
    }

    public void Step()
    {
        if (!IsWriting)
            return;
        blink = (blink + Stage!.Clock.Delta) % (2 * BlinkSeconds);
        mark.IsActive = blink < BlinkSeconds;
    }

    internal void Type(char letter)
    {
        if (Rule is { } rule)
            letter = rule(ref text, ref caret, letter);
        else if (char.IsControl(letter) || char.IsSurrogate(letter))
            letter = '\0';
        if (letter != '\0' && text.Length < LongestText)
            text = text.Insert(caret++, $"{letter}");
        caret = Math.Clamp(caret, 0, text.Length);
        Show();
    }

    internal void Press(Key key)
    {
        switch (key)
        {
            case Key.Backspace when caret > 0:
                text = text.Remove(--caret, 1);
                break;
            case Key.Delete when caret < text.Length:
                text = text.Remove(caret, 1);
                break;
            case Key.Left or Key.Right:
                Caret += key == Key.Left ? -1 : 1;
                break;
            case Key.Home or Key.End:
                Caret = key == Key.Home ? 0 : text.Length;
                break;
            case Key.Enter:
                Stage!.Input.Writing = null;
                Entered?.Invoke();
                break;
        }
        Show();
    }

    /// <summary>Called when somebody else is written in, or nobody.</summary>
    internal void EndWriting()
    {
        mark.IsActive = false;
        Ended?.Invoke();
    }

    protected internal override void OnPointerDown(Pointer pointer)
    {
        BeginWriting();
        if (Label.Lines.Count == 0)
            return;
        float x = Label.ToLocal(pointer.Position).X - Label.Lines[0].Start.X;
        int nearest = 0;
        while (nearest < text.Length && WidthOf(nearest + 1) - Font.Usual.WidthOf(text[nearest]) * Label.ShownSize / 2 < x)
            nearest++;
        Caret = nearest;
    }

    private protected override void LifeChanged()
    {
        if (!IsShown && IsWriting)
            Stage!.Input.Writing = null;
    }

    private void Show()
    {
        Label.Text = text;
        if (Hint is not null)
            Hint.IsActive = text.Length == 0;
        blink = 0;
        float height = Label.ShownSize;
        float x = Label.Lines.Count > 0 ? Label.Lines[0].Start.X + WidthOf(caret) : 0;
        mark.Size = new Vector2(MathF.Max(3, height * 0.06f), height);
        mark.Position = Label.Position + new Vector2(x, 0);
    }

    private float WidthOf(int letters) =>
        letters == 0 ? 0 : Font.Usual.WidthOf(text.AsSpan(0, letters), Label.ShownSize) + Font.Spacing * Label.ShownSize / 2;
}
