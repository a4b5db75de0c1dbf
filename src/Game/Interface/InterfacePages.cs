/*
 * Hands the popup registry a factory for each id, not a finished popup.
 */
namespace Gemvault.Interface;

/// <summary>Registers the popups that all features share.</summary>
public static class InterfacePages
{
    public static void Register()
    {
        var pages = PopupPages.Instance;
        pages.Register("CommonConfirmPopup", () => new CommonConfirmPopupDisplayer());
        // One class serves this id and NoADPopup; only the arguments differ.
        pages.Register("NoNetConnectionPopup", () => new NoNetConnectionPopupDisplayer("ui/icon_no_network", "NoNetConnectionPopup"));
        pages.Register("NoADPopup", () => new NoNetConnectionPopupDisplayer("ui/icon_video", "NoADPopup"));
    }
}
