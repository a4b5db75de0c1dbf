// Stub: the offer is never active.

using Gemvault.Events;

namespace Gemvault.Shop;

/// <summary>The offer of the weekend.</summary>
public sealed class WeekendBundleEvent : EventBase
{
    public static WeekendBundleEvent Instance => Stage.Current.Get<WeekendBundleEvent>();

    /// <summary>True when its popup has yet to be shown today.</summary>
    public bool NeedShowFirstPopupInFestivalDay() => false;

    public void OnClickHomeIcon() { }
}
