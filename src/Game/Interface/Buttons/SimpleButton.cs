/*
 * Passes a click on to clickEvent unless a shared button lock is held.
 */
namespace Gemvault.Interface;

/// <summary>A button that raises <see cref="clickEvent"/>.</summary>
public class SimpleButton : ButtonBase
{
    public Action? clickEvent { get; set; }
    public bool isPlayAudio { get; set; } = true;

    protected override void OnPointerClick(Pointer pointer)
    {
        base.OnPointerClick(pointer);
        if (CanClick())
            Click();
    }

    protected void Click()
    {
        // A click within the 0.1 s cooldown raises no event, but still sounds and vibrates.
        if (TimeCheck())
            clickEvent?.Invoke();
        if (isPlayAudio)
            PlayClick();
    }
}
