using Gemvault.Events;
using Gemvault.Player;

namespace Gemvault.Rewards;

/// <summary>A configured list of rewards that has other entries while cards are being collected.</summary>
public record struct DynamicRewards
{
    public CommonReward[] defaultRewards { get; set; }
    public CardPackReward[]? cardRewardVarint { get; set; }

    /// <summary>The list that holds now. It is the configured one: read it, never change it.</summary>
    public readonly CommonReward[] GetRewards() =>
        CardCollectDataMgr.EventActive && cardRewardVarint is { Length: > 0 } variant ? variant : defaultRewards ?? [];
}
