using Gemvault.Events;
using Gemvault.Player;

namespace Gemvault.Rewards;

/// <summary>A configured list of rewards with a variant for while the card collection is running.</summary>
public record struct DynamicRewards
{
    public CommonReward[] defaultRewards { get; set; }
    public CardPackReward[]? cardRewardVarint { get; set; }

    /// <summary>The list that applies now. It is the configuration's own array: do not modify it.</summary>
    public readonly CommonReward[] GetRewards() =>
        CardCollectDataMgr.TakesPacks && cardRewardVarint is { Length: > 0 } variant ? variant : defaultRewards ?? [];
}
