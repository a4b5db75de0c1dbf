using Gemvault.Player;
using Gemvault.Rewards;

namespace Gemvault.Events;

/// <summary>The settings of the cup event. A run lasts <see cref="EventBaseConfig.eventLastTime"/> hours.</summary>
public sealed class TrophyHuntEventConfigSO : EventBaseConfig
{
    /// <summary>The gift for the first cup of a run.</summary>
    public CommonReward startReward = new();
    public DynamicRewards rewardsFirst_Dynamic;
    public DynamicRewards rewardsSecond_Dynamic;
    public DynamicRewards rewardsThird_Dynamic;
    public DynamicRewards rewardsBeforeTenth_Dynamic;

    /// <summary>The chests of places 1, 2, 3 and 4 to 10, in the rows.</summary>
    public string[] boxSpriteAsset = [];

    /// <summary>The same chests on the settled page.</summary>
    public string[] bigBoxSpriteAsset = [];
    public string[] boxDataAssets = [];

    public CommonReward[] rewardsFirst => rewardsFirst_Dynamic.GetRewards();
    public CommonReward[] rewardsSecond => rewardsSecond_Dynamic.GetRewards();
    public CommonReward[] rewardsThird => rewardsThird_Dynamic.GetRewards();
    public CommonReward[] rewardsBeforeTenth => rewardsBeforeTenth_Dynamic.GetRewards();
}
