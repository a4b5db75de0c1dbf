using Gemvault.Events;
using Gemvault.Player;

namespace Gemvault.Shop;

/// <summary>The chains of the endless pack. Each needs at least two steps more than its page shows.</summary>
public sealed class EndlessPackConfigSO : EventBaseConfig
{
    /// <summary>The steps by chain id, 1 or 2.</summary>
    public Dictionary<int, EndlessPackReward[]> endlessRewards = [];

    /// <summary>What a reward of the type <see cref="RewardType.bundle"/> contains, by its value.</summary>
    public Dictionary<int, CommonReward[]> bundleRewards = [];
}

/// <summary>Whether a step of the endless pack is free or paid.</summary>
public enum EndlessRewardType
{
    Free,
    Advance,
}

/// <summary>One step of a chain.</summary>
public sealed class EndlessPackReward
{
    /// <summary>Notes for whoever edits the file; the game reads neither.</summary>
    public int index;
    public string price = "";
    public EndlessRewardType type;

    /// <summary>The product of a paid step.</summary>
    public EProductKey productKey;

    /// <summary>It is shown as one closed box.</summary>
    public bool bIsBox;
    public string boxSprite = "";

    /// <summary>What a free step grants. A paid step only shows these, and grants its product's.</summary>
    public CommonReward[] rewards = [];
}
