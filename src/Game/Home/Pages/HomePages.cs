using Gemvault.Interface;

namespace Gemvault.Home;

/// <summary>The popups of the home screen.</summary>
public static class HomePages
{
    public static void Register()
    {
        var pages = PopupPages.Instance;
        pages.Register("BuyLifePopup", () => new BuyLifePopupDisplayer());
        pages.Register("BuyLifePopup_B", () => new BuyLifePopupDisplayer());
        pages.Register("GetFreeLifeTimePopup", () => new GetFreeLifeTimePopup());
        pages.Register("NewPropPopup", () => new PropUnlockPopupDisplayer());
    }
}
