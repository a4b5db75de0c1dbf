using System.Numerics;

namespace Gemvault.Engine;

/// <summary>Returns the character to insert for a typed one, or '\0' to reject it. It may also edit the text and caret itself.</summary>
public delegate char CharacterFilter(ref string text, ref int caret, char character);

/// <summary>A single-line text input. A click focuses it; Enter or a click elsewhere removes the focus.</summary>
public class TextField : Node, IStep
{
    private const float BlinkSeconds = 0.5f;

    private readonly Sprite caretSprite = new("") { IsActive = false };
    private readonly Sprite selectionSprite = new("") { IsActive = false, Alpha = 0.3f };
    private string text = "";
    private int caret;
    private float blink;

    public TextField()
    {
        IsTouchable = true;
        Children.Add(selectionSprite);
        Label = new Label();
        Children.Add(caretSprite);
    }

    public event Action? FocusLost;

    /// <summary>Called when the player presses Enter.</summary>
    public Action? Submitted { get; set; }

    public string Text
    {
        get => text;
        set
        {
            text = value;
            caret = Math.Clamp(caret, 0, value.Length);
            Refresh();
        }
    }

    /// <summary>The index at which the next character is inserted.</summary>
    public int Caret
    {
        get => caret;
        set
        {
            caret = Math.Clamp(value, 0, text.Length);
            Refresh();
        }
    }

    /// <summary>The label that shows the text and defines its style, size and alignment.</summary>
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

    /// <summary>Shown while the text is empty.</summary>
    public Node? Placeholder
    {
        get;
        set
        {
            field?.Destroy();
            field = value;
            if (value is not null)
                Children.Add(value);
            Refresh();
        }
    }

    public Color CaretColor
    {
        get => caretSprite.Tint;
        set => caretSprite.Tint = value;
    }

    /// <summary>Filters typed characters. Without a filter, all but control characters and surrogates are accepted.</summary>
    public CharacterFilter? Filter { get; set; }
    public int MaxLength { get; set; } = int.MaxValue;

    /// <summary>Whether the click that focuses it selects the whole text, so that typing replaces it.</summary>
    public bool SelectsOnClick { get; set; }

    public bool IsFocused => Stage?.Input.FocusedField == this;

    /// <summary>Gives it the keyboard focus, with the caret at the end.</summary>
    public void Focus()
    {
        if (!IsShown)
            return;
        Stage!.Input.FocusedField = this;
        caret = text.Length;
        Refresh();
    }

    public void Step()
    {
        if (!IsFocused)
            return;
        blink = (blink + Stage!.Clock.Delta) % (2 * BlinkSeconds);
        caretSprite.IsActive = blink < BlinkSeconds;
    }

    internal void Type(char character)
    {
        if (!char.IsControl(character))
            DeleteSelection();
        if (Filter is { } filter)
            character = filter(ref text, ref caret, character);
        else if (char.IsControl(character) || char.IsSurrogate(character))
            character = '\0';
        if (character != '\0' && text.Length < MaxLength)
        {
            text = text.Insert(caret, $"{character}");
            caret++;
        }
        caret = Math.Clamp(caret, 0, text.Length);
        Refresh();
    }

    internal void Press(Key key)
    {
        if (key is Key.Backspace or Key.Delete)
            DeleteSelection();
        // A letter's key event comes before its character, which has yet to replace the selection.
        if (key != Key.R)
            selectionSprite.IsActive = false;
        switch (key)
        {
            case Key.Backspace when caret > 0:
                caret--;
                text = text.Remove(caret, 1);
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
                Stage!.Input.FocusedField = null;
                Submitted?.Invoke();
                break;
        }
        Refresh();
    }

    /// <summary>Called when it loses the keyboard focus.</summary>
    internal void OnFocusLost()
    {
        caretSprite.IsActive = false;
        selectionSprite.IsActive = false;
        FocusLost?.Invoke();
    }

    protected internal override Node? HoverTarget(Vector2 position) => this;

    protected internal override void OnPointerDown(Pointer pointer)
    {
        selectionSprite.IsActive = SelectsOnClick && !IsFocused;
        Focus();
        if (selectionSprite.IsActive || Label.Lines.Count == 0)
            return;
        float x = Label.ToLocal(pointer.Position).X - Label.Lines[0].Start.X;
        int nearest = 0;
        while (nearest < text.Length && WidthOf(nearest + 1) - Label.Font.WidthOf(text[nearest]) * Label.FittedFontSize / 2 < x)
            nearest++;
        Caret = nearest;
    }

    private protected override void OnLifecycleChanged()
    {
        if (!IsShown && IsFocused)
            Stage!.Input.FocusedField = null;
    }

    private void DeleteSelection()
    {
        if (selectionSprite.IsActive)
            Text = "";
        selectionSprite.IsActive = false;
    }

    private void Refresh()
    {
        Label.Text = text;
        if (Placeholder is not null)
            Placeholder.IsActive = text.Length == 0;
        blink = 0;
        float height = Label.FittedFontSize;
        float x = Label.Lines.Count > 0 ? Label.Lines[0].Start.X + WidthOf(caret) : 0;
        caretSprite.Size = new Vector2(MathF.Max(3, height * 0.06f), height);
        caretSprite.Position = Label.Position + new Vector2(x, 0);
        selectionSprite.Size = new Vector2(WidthOf(text.Length), height);
        selectionSprite.Position = caretSprite.Position - new Vector2(selectionSprite.Width / 2, 0);
    }

    private float WidthOf(int length) =>
        length == 0 ? 0 : Label.Font.WidthOf(text.AsSpan(0, length), Label.FittedFontSize) + Font.LetterSpacing * Label.FittedFontSize / 2;
}
