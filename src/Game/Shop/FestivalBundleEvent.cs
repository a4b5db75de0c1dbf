// Stub: the offer is never active.

using Gemvault.Events;

namespace Gemvault.Shop;

/// <summary>The offers of the festivals.</summary>
public sealed class FestivalBundleEvent : EventBase
{
    public static FestivalBundleEvent? Instance => EventControlCenter.Get<FestivalBundleEvent>();

    /// <summary>True when its popup has yet to be shown today.</summary>
    public bool NeedShowFirstPopupInFestivalDay() => false;

    public void OnClickHomeIcon() { }

    public override bool ActiveCheck() => false;

    public override void ShowMe(Node parent) { }

    public override void SaveEventData() { }
}
