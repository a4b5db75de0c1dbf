using System.Globalization;
using static Gemvault.Editor.EditorTheme;

namespace Gemvault.Editor;

/// <summary>A text field for a whole number.</summary>
public sealed class NumberInput : TextField
{
    private const float Margin = 6;

    private readonly Sprite background = Background(FieldColor);
    private readonly Sprite outline = Outline(ButtonColor);
    private readonly Sprite focusOutline = Outline(ToolColor);
    private (string Message, double Time) correction = ("", -1);

    public NumberInput(string name, int number)
    {
        Name = name;
        Label = EditorTheme.Text("", 32);
        MaxLength = 7;
        SelectsOnClick = true;
        Number = number;
        focusOutline.IsActive = false;
        Children.Insert(0, new Node { Fill = Vector2.Zero, Children = { background, outline, focusOutline } });
        FocusLost += () => focusOutline.IsActive = false;
        FocusLost += () => EditEnded?.Invoke();
    }

    public Action? EditEnded { get; set; }

    /// <summary>Null while the text is no whole number.</summary>
    public int? Number
    {
        get => int.TryParse(Text, CultureInfo.InvariantCulture, out int number) ? number : null;
        set => Text = string.Create(CultureInfo.InvariantCulture, $"{value}");
    }

    /// <summary>Why nothing should be saved: the text is no number, or was none until the present click ended the edit.</summary>
    public string? Problem =>
        Number is null ? $"{Name}: \"{Text}\" is not a whole number."
        : correction.Time >= Stage!.Input.Pointer.StartTime ? correction.Message
        : null;

    public void SetTint(Color color)
    {
        background.Tint = color;
        outline.Tint = Color.Lerp(color, Color.White, 0.35f);
    }

    /// <summary>Returns the nearest number of a range; the least for a text that is none. A message says so if that is another.</summary>
    public int ReadClamped(int least, int most) => Correct(Math.Clamp(Number ?? least, least, most), $" from {least} to {most}");

    /// <summary>Returns the number. Any other text is replaced by <paramref name="fallback"/>, and a message says so.</summary>
    public int ReadOr(int fallback) => Correct(Number ?? fallback, "");

    /// <summary>Shows a number, with a message if the text was another.</summary>
    /// <param name="range">Ends the sentence "… is not a whole number".</param>
    public int Correct(int number, string range)
    {
        if (Number != number)
        {
            correction = ($"{Name}: \"{Text}\" is not a whole number{range}. It is {number} now.", Stage!.Clock.Time);
            EditorMessage.Warn(correction.Message);
        }
        Number = number;
        return number;
    }

    protected override void OnPointerDown(Pointer pointer)
    {
        base.OnPointerDown(pointer);
        focusOutline.IsActive = true;
    }

    protected override void OnResized() => Label.MaxWidth = Width - 2 * Margin;
}
