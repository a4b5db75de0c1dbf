using Gemvault.Player;

namespace Gemvault.Rewards;

/// <summary>The look of the reward popup.</summary>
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

/// <summary>What the reward popup shows once. Whoever asks for it has already granted the rewards.</summary>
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

/// <summary>What the reward of a race adds.</summary>
public sealed class KartRaceRewardParams
{
    /// <summary>Where on the stage the prize box starts its jump.</summary>
    public Vector2 startPos { get; set; }
    public string winDes { get; set; } = "";
    public int rank { get; set; }
}

/// <summary>What the reward of a cup adds.</summary>
public sealed class TrophyHuntRewardParams
{
    public int rank { get; set; }
    public string boxColor { get; set; } = "";
}

/// <summary>What the reward of a day adds.</summary>
public sealed class DailyBonusRewardParams
{
    /// <summary>Where on the stage each reward starts its flight.</summary>
    public Vector2[] allStartPos { get; set; } = [];

    /// <summary>The picture that stands for that day's coins.</summary>
    public string? coinIcon { get; set; }
}
