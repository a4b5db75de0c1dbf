using Gemvault.Player;
using Gemvault.Rewards;

namespace Gemvault.Events;

/// <summary>How a box of the trail looks: as its only reward, or as a chest.</summary>
public enum CollectEventRewardType
{
    singleReward,
    smallBox,
    middleBox,
    bigBox,
}

/// <summary>One box of the collect event's trail.</summary>
public sealed class CollectEventReward
{
    public CollectEventRewardType rewardType;

    /// <summary>For each target, the pieces that this box needs after the one before it.</summary>
    public int[] targetNum = [];
    public DynamicRewards rewards;

    public CommonReward[] Rewards => rewards.GetRewards();
    public bool IsChest => rewardType != CollectEventRewardType.singleReward;
}

/// <summary>The settings of the collect event. A run lasts <see cref="EventBaseConfig.eventLastTime"/> hours.</summary>
public sealed class CollectEventConfigSO : EventBaseConfig
{
    /// <summary>The pieces that the runs count in turn.</summary>
    public int[] collectTargetId = [];
    public CollectEventReward[] rewardBundles = [];

    /// <summary>The picture of each kind of reward, for the whole game.</summary>
    public Dictionary<RewardType, CollectPropIcon> propIcons = [];

    /// <summary>The small, the middle and the big chest.</summary>
    public string[] boxSprites = [];

    public string? FindHomeSpriteByID(RewardType id) => propIcons.GetValueOrDefault(id).homeIcon;

    public string ChestOf(CollectEventReward box) => boxSprites[(int)box.rewardType - 1];

    /// <summary>The picture of one kind of reward.</summary>
    public record struct CollectPropIcon(string? homeIcon);
}
