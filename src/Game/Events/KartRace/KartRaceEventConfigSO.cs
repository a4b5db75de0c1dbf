using Gemvault.Player;
using Gemvault.Rewards;

namespace Gemvault.Events;

/// <summary>The settings of the race, which lasts <see cref="EventBaseConfig.eventLastTime"/> minutes.</summary>
public sealed class KartRaceEventConfigSO : EventBaseConfig
{
    public DynamicRewards rewardsFirst_Dynamic;
    public CommonReward[] rewardsSecond = [];
    public CommonReward[] rewardsThird = [];

    /// <summary>The chests of the first three places.</summary>
    public string[] boxDataAssets = [];

    public CommonReward[] rewardsFirst => rewardsFirst_Dynamic.GetRewards();
}
