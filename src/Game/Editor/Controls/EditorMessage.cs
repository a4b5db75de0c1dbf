using static Gemvault.Editor.EditorTheme;

namespace Gemvault.Editor;

/// <summary>Says what came of loading, saving or a wrong input. A success goes by itself; a problem stays until the next press.</summary>
public sealed class EditorMessage : Column, IStep
{
    private const float SuccessSeconds = 3;

    private readonly Sprite background = Background(SuccessColor);
    private readonly Label label = Text("");
    private long shownInFrame;
    private double hideTime;
    private bool isCorrection;

    public EditorMessage()
    {
        Stage.Current.Set(this);
        Layer = Engine.Layer.PopupUICanvas;
        Pivot = new(0.5f, 1);
        Padding = new(24, 14);
        IsActive = false;
        label.Wraps = true;
        label.MaxWidth = 720;
        Children.Add([background, label]);
    }

    /// <summary>
    /// The correction on the screen; null for none. The next press takes it away, so a click that finds one has itself ended the edit.
    /// </summary>
    public static string? Correction =>
        Stage.Current.Find<EditorMessage>() is { IsActive: true, isCorrection: true } message ? message.label.Text : null;

    public static void Confirm(string text) => Show(text, SuccessColor, SuccessSeconds);

    public static void Warn(string text) => Show(text, WarningColor, float.PositiveInfinity);

    public static void Fail(string text) => Show(text, ErrorColor, float.PositiveInfinity);

    /// <summary>Warns that the text of an input was replaced.</summary>
    public static void Correct(string text)
    {
        Warn(text);
        Stage.Current.Find<EditorMessage>()!.isCorrection = true;
    }

    public void Step()
    {
        bool isDismissed = Stage!.Input.AnyDown && Stage.Clock.Frame > shownInFrame;
        if (isDismissed || Stage.Clock.Time > hideTime)
            IsActive = false;
    }

    private static void Show(string text, Color color, float seconds)
    {
        var message = Stage.Current.Find<EditorMessage>()!;
        message.label.Text = text;
        message.background.Tint = color;
        message.shownInFrame = Stage.Current.Clock.Frame;
        message.hideTime = Stage.Current.Clock.Time + seconds;
        message.isCorrection = false;
        message.IsActive = true;
    }
}
