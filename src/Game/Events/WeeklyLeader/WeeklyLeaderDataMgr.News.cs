namespace Gemvault.Events;

// What the player has yet to see: the tips at home, the dots on the tab bar, and the climb on the tab.
public sealed partial class WeeklyLeaderDataMgr
{
    /// <summary>Raised when the dots on the tab bar may have changed.</summary>
    public event Action? onRefreshRedDotEvent;

    public bool BNeedShowUnlockTip { get; private set; }
    public bool BNeedShowUpTip { get; private set; }
    public bool BNeedShowDownTip { get; private set; }
    public bool BNeedShowUpRed => curShowWeeklyData.showRankUpRed;
    public bool BHasEnterWeekly => curShowWeeklyData.firstClickWeekly;

    /// <summary>The player's rank as last seen on the tab.</summary>
    public int LastShowRank { get; private set; } = WeeklyData.RobotCount;

    public void ShowWeeklyUnlockTip() => BNeedShowUnlockTip = false;

    public void ShowedUpTip() => BNeedShowUpTip = false;

    /// <summary>Saves the lost place with it, so that a restart does not tell of it again.</summary>
    public void ShowedDownTip()
    {
        BNeedShowDownTip = false;
        SaveEventData();
    }

    public bool IsShowRedDot() => ShowsRunningWeek && BNeedShowUpRed || LeaderState == EWeeklyLeaderState.Finished;

    public bool IsShowGreenDot() => LeaderState == EWeeklyLeaderState.Reward && curShowWeeklyData.clickBottomReward;

    public bool IsShowBottomHighLight() => LeaderState == EWeeklyLeaderState.Reward && !curShowWeeklyData.clickBottomReward;

    /// <summary>The rankings were opened from the tab bar.</summary>
    public void ClickBottomBtn()
    {
        if (!IsShowBottomHighLight())
            return;
        curShowWeeklyData.clickBottomReward = true;
        SaveEventData();
    }

    public void FirstClickEnterWeekly()
    {
        curShowWeeklyData.firstClickWeekly = true;
        SaveEventData();
        WeeklyLeaderAnalytics.Standing(eventData, curShowWeeklyData);
    }

    /// <summary>The tab has shown the player's climb.</summary>
    public void RefreshRedDotState()
    {
        if (ShowsRunningWeek)
        {
            RunningWeek.showRankUpRed = false;
            LastShowRank = UserRank;
            SaveEventData();
        }
        onRefreshRedDotEvent?.Invoke();
    }

    /// <summary>Each rank is news only once a day, but any climb outdates a fall.</summary>
    private void MarkClimb()
    {
        BNeedShowDownTip = false;
        if (RunningWeek.userRedRank.Contains(UserRank))
            return;
        RunningWeek.userRedRank.Add(UserRank);
        if (UserRank < LastShowRank)
            RunningWeek.showRankUpRed = true;
        if (UserRank < WeeklyData.PaidPlaces)
            BNeedShowUpTip = true;
    }

    private void MarkFall()
    {
        BNeedShowUpTip = false;
        BNeedShowDownTip = true;
        RunningWeek.showRankUpRed = false;
        onRefreshRedDotEvent?.Invoke();
    }

    /// <summary>Climbs and falls are no news once their week is over.</summary>
    private void DropTips()
    {
        BNeedShowUpTip = false;
        BNeedShowDownTip = false;
    }

    private void ResetDailyMarks()
    {
        var week = curShowWeeklyData;
        if (!EventTime.IsToday(week.lastDateTime))
        {
            week.userRedRank.Clear();
            week.showRankUpRed = false;
        }
        week.lastDateTime = Now;
        LastShowRank = UserRank;
    }
}
