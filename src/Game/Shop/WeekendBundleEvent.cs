// Stub: the offer is never active.

using Gemvault.Events;

namespace Gemvault.Shop;

/// <summary>The offer of the weekend.</summary>
public sealed class WeekendBundleEvent : EventBase
{
    public static WeekendBundleEvent? Instance => EventControlCenter.Get<WeekendBundleEvent>();

    /// <summary>True when its popup has yet to be shown today.</summary>
    public bool NeedShowFirstPopupInFestivalDay() => false;

    public void OnClickHomeIcon() { }

    public void BuySuccess() { }

    public override bool ActiveCheck() => false;

    public override void ShowMe(Node parent) { }

    public override void SaveEventData() { }
}
