using Gemvault.Player;
using Gemvault.Rewards;

namespace Gemvault.Events;

/// <summary>The settings of the season pass.</summary>
public sealed class BattlePassConfigSO : EventBaseConfig
{
    /// <summary>The tiers, in the order of the track. The first needs no keys.</summary>
    public BattlePassReward[] rewards = [];

    /// <summary>Part of the file format; the bank pays only coins.</summary>
    public CommonReward[] bonusBankReward = [];
    public BattlePassBonusReward bonusBankRewardCfg;
}

/// <summary>One tier: the keys that pass it after all earlier ones, and its rewards on both tracks.</summary>
public record struct BattlePassReward
{
    public int targetKeyNum { get; set; }
    public DynamicRewards freeReward_Dynamic { get; set; }
    public DynamicRewards advancedReward_Dynamic { get; set; }

    /// <summary>The chests that stand for a list of several rewards.</summary>
    public string? freeBoxSprite { get; set; }
    public string? advancedBoxSprite { get; set; }

    internal readonly CommonReward[] freeReward => freeReward_Dynamic.GetRewards();
    internal readonly CommonReward[] advancedReward => advancedReward_Dynamic.GetRewards();

    public readonly CommonReward[] RewardsOf(bool isAdvance) => isAdvance ? advancedReward : freeReward;
}

/// <summary>The bank fills in steps of keys, up to its coins at its target.</summary>
public record struct BattlePassBonusReward(int rewardCoinNum, int targetKeyNum, int smallTargetKey)
{
    internal readonly int Steps => smallTargetKey == 0 ? 0 : targetKeyNum / smallTargetKey;

    public readonly int CoinsAfter(int steps) => Steps == 0 ? 0 : rewardCoinNum / Steps * steps;
}
