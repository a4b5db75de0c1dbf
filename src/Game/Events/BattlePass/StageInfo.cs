namespace Gemvault.Events;

/// <summary>How far a number of keys reaches along the season pass's track.</summary>
public readonly record struct StageInfo
{
    /// <summary>The tiers passed, which is also the index of the tier in progress.</summary>
    public int curIndex { get; init; }

    /// <summary>The bank steps done.</summary>
    public int bonusBankCompleteIndex { get; init; }

    /// <summary>The keys towards the next tier or bank step.</summary>
    public int leftProgress { get; init; }

    /// <summary>The keys that the next tier or bank step needs.</summary>
    public int Target { get; init; }
    public bool isCompleteAllNormal { get; init; }
    public bool isBonusBankAllComplete { get; init; }

    public static StageInfo Of(int keys, BattlePassConfigSO config)
    {
        foreach (var (index, tier) in config.rewards.Index())
        {
            if (keys < tier.targetKeyNum)
            {
                return new()
                {
                    curIndex = index,
                    leftProgress = keys,
                    Target = tier.targetKeyNum,
                };
            }
            keys -= tier.targetKeyNum;
        }

        var bank = config.bonusBankRewardCfg;
        int done = 0;
        // Unlike a tier, a bank step counts only with a key to spare.
        for (; keys > bank.smallTargetKey && done < bank.Steps; done++)
            keys -= bank.smallTargetKey;
        return new()
        {
            curIndex = config.rewards.Length,
            bonusBankCompleteIndex = done,
            leftProgress = Math.Min(keys, bank.smallTargetKey),
            Target = bank.smallTargetKey,
            isCompleteAllNormal = true,
            isBonusBankAllComplete = done >= bank.Steps,
        };
    }
}
