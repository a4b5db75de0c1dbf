namespace Gemvault.Interface;

/// <summary>A button that opens a page.</summary>
public class PopupButton : ButtonBase
{
    /// <summary>A page that is already in the scene. It takes precedence over <see cref="targetPageName"/>.</summary>
    public PopupPage? targetPage { get; set; }

    /// <summary>The popup's id in <see cref="PopupPages"/>.</summary>
    public string targetPageName { get; set; } = "";

    /// <summary>Replaces the current page instead of stacking on it.</summary>
    public bool jumpTo { get; set; }

    /// <summary>Leaves the current page visible behind the new one.</summary>
    public bool overlap { get; set; }

    protected override void OnPointerClick(Pointer pointer)
    {
        base.OnPointerClick(pointer);
        if (!CanClick())
            return;
        if (TimeCheck())
            Flow.Run(
                targetPage is { } page
                    ? PopupManager.ShowPageAsync(page, jumpTo, overlap)
                    : PopupManager.ShowPopPageAsync(targetPageName, jumpTo, overlap)
            );
        PlayClick();
    }
}
