// Stub: the weekly league never unlocks; only the members that other features call exist.

namespace Gemvault.Events;

public enum EActivityState
{
    Locked,
    Unlock,
}

/// <summary>The state of the weekly league.</summary>
public sealed class WeeklyLeaderDataMgr
{
    private Action? refreshRedDot;
    private Action? activityStateChange;

    public static WeeklyLeaderDataMgr Instance => Stage.Current.Get<WeeklyLeaderDataMgr>();

    /// <summary>Raised when the notification dot on the rankings tab may have changed.</summary>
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
