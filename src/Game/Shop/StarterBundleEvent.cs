// Stub: the offer is never active.

using Gemvault.Events;

namespace Gemvault.Shop;

/// <summary>The offer for players who have never bought anything.</summary>
public sealed class StarterBundleEvent : EventBase
{
    public static StarterBundleEvent? Instance => EventControlCenter.Get<StarterBundleEvent>();

    /// <summary>Hides the offer's button, for a home screen with too many buttons.</summary>
    public void DisableHomeBtn() { }

    public override bool ActiveCheck() => false;

    public override void ShowMe(Node parent) { }

    public override void SaveEventData() { }
}
