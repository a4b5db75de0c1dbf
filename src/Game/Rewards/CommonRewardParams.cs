using Gemvault.Player;

namespace Gemvault.Rewards;

/// <summary>Selects the reward popup's template in <see cref="RewardTemplates"/>.</summary>
public enum RewardUIType
{
    Custom,
    BattlePassAdvance,
    PurchaseComplete,
    BuildFinish,
    KartRaceReward,
    BuyLifeReward,
    CustomBoxReward,
    DailyBonusReward,
    LevelReward,
    BuildEventReward,
    BuildFinish2,
    CardCollect_Final,
    CardCollect_Star1,
    CardCollect_Star2,
    CardCollect_Star3,
    CardCollect_Coin,
}

/// <summary>One request for the reward popup. The caller has already granted the rewards.</summary>
public sealed class CommonRewardParams
{
    public RewardUIType type { get; set; }
    public CommonReward[] rewards { get; set; } = [];

    /// <summary>Runs once after the claim, in place of closing the popup and opening card packs.</summary>
    public Action? claimAction { get; set; }

    public KartRaceRewardParams? kartRaceParams { get; set; }
    public TrophyHuntRewardParams? trophyHuntParams { get; set; }
    public DailyBonusRewardParams? dailyBonusParams { get; set; }
}

/// <summary>The extra data of a race reward.</summary>
public sealed class KartRaceRewardParams
{
    /// <summary>The world position from which the prize box jumps.</summary>
    public Vector2 startPos { get; set; }
    public string winDes { get; set; } = "";
    public int rank { get; set; }
}

/// <summary>The extra data of a cup reward.</summary>
public sealed class TrophyHuntRewardParams
{
    public int rank { get; set; }
    public string boxColor { get; set; } = "";
}

/// <summary>The extra data of a daily bonus reward.</summary>
public sealed class DailyBonusRewardParams
{
    /// <summary>The world position from which each reward flies.</summary>
    public Vector2[] allStartPos { get; set; } = [];

    /// <summary>The icon for that day's coins.</summary>
    public string? coinIcon { get; set; }
}
