// Stub: the offer is never active.

using Gemvault.Player;

namespace Gemvault.Shop;

/// <summary>The endless chain of gifts and offers.</summary>
public sealed class EndlessPackEvent
{
    public static EndlessPackEvent Instance => Stage.Current.Get<EndlessPackEvent>();

    /// <summary>The ID of the running chain.</summary>
    public string ID => "1";

    /// <summary>The rewards of a bundle; empty for an unknown ID.</summary>
    public CommonReward[] GetBundleRewards(int id) => [];
}
