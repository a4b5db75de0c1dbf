// Stub: the offer is never active.

using Gemvault.Events;

namespace Gemvault.Shop;

/// <summary>The offer for players who have never bought anything.</summary>
public sealed class StarterBundleEvent : EventBase
{
    public static StarterBundleEvent Instance => Stage.Current.Get<StarterBundleEvent>();

    /// <summary>Makes room on a home screen with too many buttons.</summary>
    public void DisableHomeBtn() { }
}
