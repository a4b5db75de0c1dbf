using Gemvault.Interface;

namespace Gemvault.Shop;

/// <summary>Registers the shop, the offers and their popups.</summary>
public static class ShopPages
{
    public const string Complete = "ShopCompleteBuyPopup";
    public const string Failed = "ShopFailedBuyPopup";

    public static void Register()
    {
        var pages = PopupPages.Instance;
        pages.Register(Complete, () => new ShopCompleteBuyPopupDisplayer());
        pages.Register(Failed, () => new ShopFailedBuyPopupDisplayer());
    }
}
