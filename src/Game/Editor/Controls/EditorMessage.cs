/*
 * Shows one message at a time in a single node that registers itself with the stage. The static
 * methods find that node and overwrite its text, colour and hiding time, so a new message replaces
 * the one on show. Step then hides it. An EditorMessage must have been constructed before the
 * first call.
 */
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

    public static void Confirm(string text) => Show(text, SuccessColor, SuccessSeconds);

    public static void Warn(string text) => Show(text, WarningColor, float.PositiveInfinity);

    public static void Fail(string text) => Show(text, ErrorColor, float.PositiveInfinity);

    public void Step()
    {
        // The press that caused a message may still count as down in the same frame, so only a
        // press in a later frame dismisses it.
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
        // An infinite duration is never exceeded, which leaves a press as the only way out; a
        // success shown at time 10 goes after 13.
        message.hideTime = Stage.Current.Clock.Time + seconds;
        message.IsActive = true;
    }
}
