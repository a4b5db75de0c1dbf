/*
 * Ties each page id and event type to a factory, so that callers such as Purchase and the offer
 * rows can open a page by its id without constructing it.
 */
using Gemvault.Events;
using Gemvault.Interface;

namespace Gemvault.Shop;

/// <summary>Registers the shop, the offers and their popups.</summary>
public static class ShopPages
{
    public const string Shop = "ShopPopup";
    public const string Complete = "ShopCompleteBuyPopup";
    public const string Failed = "ShopFailedBuyPopup";
    public const string Starter = "StarterBundlePopup";
    public const string Weekend = "WeekendBundlePopup";
    public const string Festival = "FestivalBundlePopup";
    public const string Endless1 = "EndlessPackPopup";
    public const string Endless2 = "EndlessPack2Popup";

    public static void Register()
    {
        var events = HomeEvents.Instance;
        // These are factories, not instances: registering constructs no event or page by itself.
        events.Register(EventType.StarterBundle, () => new StarterBundleEvent());
        events.Register(EventType.WeekendBundle, () => new WeekendBundleEvent());
        events.Register(EventType.FestivalBundle, () => new FestivalBundleEvent());
        events.Register(EventType.EndlessPack, () => new EndlessPackEvent());
        var pages = PopupPages.Instance;
        pages.Register(Shop, () => new ShopPopupDisplayer());
        // Purchase.Complete expects this page class behind the id; with another it runs its close
        // callback at once, without thanks.
        pages.Register(Complete, () => new ShopCompleteBuyPopupDisplayer());
        pages.Register(Failed, () => new ShopFailedBuyPopupDisplayer());
        // OpenOffer checks for this class too, and otherwise neither hands over the callbacks nor
        // logs the click.
        pages.Register(Starter, () => new StarterBundlePopup());
        pages.Register(Weekend, () => new WeekendBundlePopup());
        pages.Register(Festival, () => new ThanksgivingBundlePopup());
        // Both endless ids share one page class, and only the chain number differs.
        pages.Register(Endless1, () => new EndlessPackPopup(chain: 1));
        pages.Register(Endless2, () => new EndlessPackPopup(chain: 2));
    }
}
