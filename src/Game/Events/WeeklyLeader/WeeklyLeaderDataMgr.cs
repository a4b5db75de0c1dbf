// Stub: the weekly league never unlocks; only the members that other features call exist.

namespace Gemvault.Events;

public enum EActivityState
{
    Locked,
    Unlock,
}

/// <summary>The league of each week.</summary>
public sealed class WeeklyLeaderDataMgr
{
    private Action? refreshRedDot,
        activityStateChange;

    public static WeeklyLeaderDataMgr Instance => Stage.Current.Get<WeeklyLeaderDataMgr>();

    /// <summary>There is news on the rankings' tab, or no more.</summary>
    public static event Action? onRefreshRedDotEvent
    {
        add => Instance.refreshRedDot += value;
        remove => Instance.refreshRedDot -= value;
    }

    public static event Action? onActicityStateChange
    {
        add => Instance.activityStateChange += value;
        remove => Instance.activityStateChange -= value;
    }

    public EActivityState activityState { get; set; }

    /// <summary>Counted from 0.</summary>
    public int UserRank => 0;
    public bool bNeedShowUnlockTip => false;
    public bool bNeedShowUpTip => false;
    public bool bNeedShowDownTip => false;

    public void Initialize(WeeklyLeaderConfigSO config) { }

    public void ShowWeeklyUnlockTip() { }

    public void ShowedUpTip() { }

    public void ShowedDownTip() { }

    public bool IsShowRedDot() => false;

    public bool IsShowGreenDot() => false;

    public bool IsShowBottomHighLight() => false;

    public void ClickBottomBtn() { }
}
