using Gemvault.Rewards;

namespace Gemvault.Interface;

/// <summary>The popups that belong to no room of their own.</summary>
public static class InterfacePages
{
    public static void Register()
    {
        var pages = PopupPages.Instance;
        pages.Register("CommonConfirmPopup", () => new CommonConfirmPopupDisplayer());
        pages.Register("CommonRewardPopup", () => new CommonRewardPopup());
        pages.Register("NoNetConnectionPopup", () => new NoNetConnectionPopupDisplayer("ui/icon_no_network", "NoNetConnectionPopup"));
        pages.Register("NoADPopup", () => new NoNetConnectionPopupDisplayer("ui/icon_video", "NoADPopup"));
    }
}
