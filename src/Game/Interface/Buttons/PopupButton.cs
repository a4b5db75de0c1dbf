namespace Gemvault.Interface;

/// <summary>A button that opens a page.</summary>
public class PopupButton : ButtonBase
{
    /// <summary>The page itself, when it stands in the scene already.</summary>
    public PopupPage? targetPage { get; set; }

    /// <summary>The id of the page.</summary>
    public string targetPageName { get; set; } = "";

    /// <summary>Puts the new page in the place of the current one.</summary>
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
