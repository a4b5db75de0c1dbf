/*
 * Holds the prizes of the first three places, which WeeklyLeaderDataMgr.GetRewardByIndex hands out
 * by place.
 */
using Gemvault.Player;
using Gemvault.Rewards;

namespace Gemvault.Events;

/// <summary>The settings of the weekly league.</summary>
public sealed class WeeklyLeaderConfigSO : EventBaseConfig
{
    public DynamicRewards rewardsFirst_Dynamic;
    public DynamicRewards rewardsSecond_Dynamic;
    public DynamicRewards rewardsThird_Dynamic;

    /// <summary>
    /// Resolved anew on each read, so a caller that needs one stable set must keep the array.
    /// </summary>
    public CommonReward[] rewardsFirst => rewardsFirst_Dynamic.GetRewards();
    public CommonReward[] rewardsSecond => rewardsSecond_Dynamic.GetRewards();
    public CommonReward[] rewardsThird => rewardsThird_Dynamic.GetRewards();
}
