using Gemvault.Player;

namespace Gemvault.Events;

/// <summary>The weekly league: each won level is a point against nine robots, and each week is followed by the next at once.</summary>
public sealed partial class WeeklyLeaderDataMgr : EventModel<WeeklyLeaderRecord>
{
    private WeeklyLeaderConfigSO eventConfig = new();
    private int eventUnlockLevel = int.MaxValue;

    public WeeklyLeaderDataMgr()
        : base(EventType.WeeklyLeader) => UserDataManager.onLevelFirstSuccess += OnLevelFirstSuccess;

    /// <summary>Raised when a week is settled, and when it is closed.</summary>
    public event Action? onActicityStateChange;

    public static WeeklyLeaderDataMgr Instance => Stage.Current.Get<WeeklyLeaderDataMgr>();

    public EActivityState ActivityState { get; private set; }
    public EWeeklyLeaderState LeaderState => curShowWeeklyData.state;

    /// <summary>The player's place, from 0.</summary>
    public int UserRank => curShowWeeklyData.userRank;
    public int CreditPoints => curShowWeeklyData.creditPoints;

    /// <summary>The week that the screens show: a settled one while it waits, otherwise the running one.</summary>
    private WeeklyData curShowWeeklyData => eventData.lastWeeklyData ?? RunningWeek;
    private WeeklyData RunningWeek => eventData.curWeeklyData;
    private bool ShowsRunningWeek => LeaderState == EWeeklyLeaderState.InProgress;

    /// <summary>Loads the record, and settles a week that has ended meanwhile.</summary>
    public void Initialize(WeeklyLeaderConfigSO config)
    {
        eventConfig = config;
        eventUnlockLevel = config.unlockLevel;
        if (!LoadEventData())
        {
            ActivityState = EActivityState.Locked;
            return;
        }
        ActivityState = EActivityState.Unlock;
        bool hasEnded = RunningWeek.endTime < Now;
        // Only one settled week can wait, so one that ends behind it is dropped.
        if (!RunningWeek.IsComplete || EventTime.IsFromWrongClock(RunningWeek.startTime, days: 7) || hasEnded && !ShowsRunningWeek)
            StartNewWeeklyLeader(isFirst: false);
        else if (hasEnded)
            GameOverSettleRank();
        ResetDailyMarks();
    }

    public override void SaveEventData()
    {
        if (ActivityState == EActivityState.Locked)
            return;
        eventData.lockState = ActivityState;
        base.SaveEventData();
    }

    /// <summary>The shown week's time left as a text. Asking for it settles a week that has ended.</summary>
    public string GetLeftTimeStr()
    {
        if (ShowsRunningWeek && RunningWeek.endTime > Now)
            return EventTime.TextUntil(RunningWeek.endTime);
        if (ShowsRunningWeek && ActivityState == EActivityState.Unlock)
            GameOverSettleRank();
        return EventTime.FinishedText;
    }

    /// <summary>Lets the robots play. Nothing is saved: after a restart they catch up from the saved times.</summary>
    public void TickRefreshData()
    {
        int rankBefore = RunningWeek.userRank;
        foreach (var robot in RunningWeek.robotInfos)
            robot.RefreshRobotInfoByStrategy(eventData.playerEnterTime, RunningWeek.endTime, RunningWeek.creditPoints);
        RunningWeek.RefreshRank();
        if (Now <= RunningWeek.endTime && ShowsRunningWeek && UserRank > rankBefore)
            MarkFall();
    }

    public WeeklyLeaderRobotInfo? GetRobotInfoByIndex(int index) => curShowWeeklyData.robotInfos.ElementAtOrDefault(index);

    /// <summary>The shown week's ten places, with the player at a rank that is by default the true one.</summary>
    public RankEntry[] GetRanking(int? playerRank = null) => RankEntry.Table(GetRobotInfoByIndex, playerRank ?? UserRank, CreditPoints);

    /// <summary>The prize of a place from 1; null for an unpaid one.</summary>
    public CommonReward[]? GetRewardByIndex(int place) =>
        place switch
        {
            1 => eventConfig.rewardsFirst,
            2 => eventConfig.rewardsSecond,
            3 => eventConfig.rewardsThird,
            _ => null,
        };

    /// <summary>Grants the settled week's prize and closes it. Returns false if no prize is waiting.</summary>
    public bool ClaimReward()
    {
        var week = curShowWeeklyData;
        bool isDue = week.state == EWeeklyLeaderState.Reward;
        if (!Claim(isDue, GetRewardByIndex(UserRank + 1), LogEventRewardItemGetSource.WQ_reward, () => eventData.lastWeeklyData = null))
            return false;
        SettleAndChangeNext(week);
        return true;
    }

    /// <summary>Closes a week that ended without a prize. Returns false if there is no such week.</summary>
    public bool FailSettle()
    {
        if (LeaderState != EWeeklyLeaderState.Finished)
            return false;
        SettleAndChangeNext(curShowWeeklyData);
        return true;
    }

    private void OnLevelFirstSuccess()
    {
        if (ActivityState == EActivityState.Unlock)
        {
            AddPoint();
        }
        else if (eventUnlockLevel < UserDataManager.NextLevelID)
        {
            StartNewWeeklyLeader(isFirst: true);
            BNeedShowUnlockTip = true;
        }
    }

    private void AddPoint()
    {
        int lastRank = UserRank;
        RunningWeek.creditPoints++;
        RunningWeek.RefreshRank();
        if (UserRank < lastRank)
            MarkClimb();
        SaveEventData();
    }

    private void StartNewWeeklyLeader(bool isFirst)
    {
        ActivityState = EActivityState.Unlock;
        eventData.curWeeklyData = WeeklyData.StartThisWeek(isFirst);
        eventData.playerEnterTime = Now;
        eventData.openCount++;
        SaveEventData();
        WeeklyLeaderAnalytics.WeekStarted(eventData);
    }

    private void GameOverSettleRank()
    {
        TickRefreshData();
        DropTips();
        RunningWeek.Settle();
        eventData.lastWeeklyData = RunningWeek;
        StartNewWeeklyLeader(isFirst: false);
        onActicityStateChange?.Invoke();
    }

    private void SettleAndChangeNext(WeeklyData settled)
    {
        WeeklyLeaderAnalytics.Standing(eventData, settled);
        eventData.lastWeeklyData = null;
        SaveEventData();
        onActicityStateChange?.Invoke();
    }
}
