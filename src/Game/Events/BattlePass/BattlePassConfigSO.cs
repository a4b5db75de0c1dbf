// Stub: most settings of the season pass are missing.

namespace Gemvault.Events;

/// <summary>The settings of the season pass.</summary>
public sealed class BattlePassConfigSO : EventBaseConfig
{
    public BonusBankConfig bonusBankRewardCfg;
}

/// <summary>The bank fills in steps of keys, up to its coins at its target.</summary>
public record struct BonusBankConfig(int rewardCoinNum, int targetKeyNum, int smallTargetKey);
