using Gemvault.Events;
using Gemvault.Foundation;
using Gemvault.Interface;

namespace Gemvault.Shop;

/// <summary>An offer's home button, with the time that it has left. An offer without an end has no plate.</summary>
public abstract class OfferButton : EventButton
{
    protected OfferButton(string picture, Action click, Func<string>? leftTime)
        : base(picture)
    {
        clickEvent = click;
        if (leftTime is null)
            PlateText.Parent!.IsActive = false;
        else
            this.EverySecond(() => PlateText.Text = leftTime());
    }

    /// <summary>Shows or hides the red dot.</summary>
    public void RefreshIcon(bool show) => RedDot.IsActive = show;
}

/// <summary>The starter offer's home button.</summary>
public sealed class StarterBundleHomeDisplayer() : OfferButton("events/event_starter", () => PopupManager.Show(ShopPages.Starter), null);

/// <summary>The weekend offer's home button.</summary>
public sealed class WeekendBundleHomeDisplayer(WeekendBundleEvent offer)
    : OfferButton("events/event_weekend", offer.OnClickHomeIcon, offer.GetLeftTimeStr);

/// <summary>The running festival's home button.</summary>
public sealed class FestivalBundleHomeDisplayer(FestivalBundleEvent offer)
    : OfferButton(offer.festivalConfig!.protoDisplayer, offer.OnClickHomeIcon, offer.GetLeftTimeStr);

/// <summary>The endless pack's home button, which shows the running chain.</summary>
public sealed class EndlessPackHomeDisplayer(EndlessPackEvent offer)
    : OfferButton(offer.ID == "1" ? "events/event_endless" : "events/event_endless_2", offer.OnClickEndlessIcon, offer.GetLeftTimeStr);
