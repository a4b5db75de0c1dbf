namespace Gemvault.Interface;

/// <summary>A button that closes the page on top, whatever that page would do itself.</summary>
public class PopupCloseButton : ButtonBase
{
    protected override void OnPointerClick(Pointer pointer)
    {
        base.OnPointerClick(pointer);
        if (!CanClick())
            return;
        PlayClick();
        if (TimeCheck())
            Flow.Run(PopupManager.CloseCurrentPageAsync());
    }
}
