namespace Gemvault.Interface;

/// <summary>A button that closes the top page directly, bypassing <see cref="PopupPage.OnClickCloseBtn"/>.</summary>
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
