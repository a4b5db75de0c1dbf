// Stub: the offer is never active.

using Gemvault.Events;
using Gemvault.Player;

namespace Gemvault.Shop;

/// <summary>The chain of gifts and offers that has no end.</summary>
public sealed class EndlessPackEvent : EventBase
{
    public static EndlessPackEvent Instance => Stage.Current.Get<EndlessPackEvent>();

    /// <summary>The running chain.</summary>
    public string ID => "1";

    /// <summary>What a bundle holds; nothing where there is none of that number.</summary>
    public CommonReward[] GetBundleRewards(int id) => [];
}
