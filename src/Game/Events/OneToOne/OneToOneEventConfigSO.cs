using Gemvault.Player;
using Gemvault.Rewards;

namespace Gemvault.Events;

/// <summary>The settings of the daily duel, which lasts <see cref="EventBaseConfig.eventLastTime"/> minutes.</summary>
public sealed class OneToOneEventConfigSO : EventBaseConfig
{
    /// <summary>The gift for starting a duel.</summary>
    public CommonReward startReward = new();
    public DynamicRewards rewards_Dynamic;

    public CommonReward[] rewards => rewards_Dynamic.GetRewards();
}
