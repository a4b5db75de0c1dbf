// Stub: the season pass never unlocks; only the members that other features call exist.

using Gemvault.Foundation;

namespace Gemvault.Events;

public enum EBattlePassActivityState
{
    Locked,
    PreStart,
    InActivity,
    Settle,
    Over,
    TimeError,
}

/// <summary>The state of the season pass.</summary>
public sealed class BattlePassDataMgr
{
    public static BattlePassDataMgr Instance => Stage.Current.Get<BattlePassDataMgr>();

    public EBattlePassActivityState activityState { get; set; }

    /// <summary>The paid track of this season is bought.</summary>
    public bool IsAdvanced { get; set; }

    /// <summary>The purchase of the paid track still has to be shown.</summary>
    public bool bNeedShowBuySuccess { get; set; }

    public void Initialize(BattlePassConfigSO config) { }

    public bool ActiveCheck() => false;

    public int TotalKeyCount => 0;

    public BonusBankConfig GetBattlePassBonusBankConfig() => Configs.Get<BattlePassConfigSO>().bonusBankRewardCfg;

    public StageInfo GetStageInfoByTotalKey(int totalKey) => default;

    public record struct StageInfo(int bonusBankCompleteIndex);
}
