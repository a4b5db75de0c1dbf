/*
 * Adds press and release events to the editor's button, for tools that must react while a finger
 * is down and not just to a click.
 */
using Gemvault.Editor;

namespace Gemvault.DeveloperTools;

/// <summary>A developer's button. Besides the click it reports the press and the release.</summary>
internal sealed class TestButton : EditorButton
{
    public const float StandardHeight = 72;

    public TestButton(string text, Action? click = null, float width = 164)
        : base(text, click, EditorTheme.Text(text)) => Size = new(width, StandardHeight);

    public Action? downEvent { get; init; }
    public Action? upEvent { get; init; }

    /// <summary>
    /// Press and release are each checked against the lock, so one may be reported without the
    /// other.
    /// </summary>
    protected override void OnPointerDown(Pointer pointer)
    {
        base.OnPointerDown(pointer);
        if (CanClick())
            downEvent?.Invoke();
    }

    protected override void OnPointerUp(Pointer pointer)
    {
        base.OnPointerUp(pointer);
        if (CanClick())
            upEvent?.Invoke();
    }
}
