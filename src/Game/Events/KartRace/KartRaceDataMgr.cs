using Gemvault.Foundation;
using Gemvault.Player;

namespace Gemvault.Events;

/// <summary>The kart race: the player starts it, and tries to win fifteen levels before four robots do and before the time is up.</summary>
public sealed partial class KartRaceDataMgr : EventModel<KartRaceRecord>
{
    public const int MaxLevels = 15;
    public const int PaidPlaces = 3;

    private KartRaceEventConfigSO eventConfig = new();
    private int eventUnlockLevel = int.MaxValue;

    public KartRaceDataMgr()
        : base(EventType.KartRace) => UserDataManager.onLevelFirstSuccess += OnLevelFirstSuccess;

    public static KartRaceDataMgr Instance => Stage.Current.Get<KartRaceDataMgr>();

    public EKartRaceActivityState ActivityState { get; private set; }
    public bool IsRunning => ActivityState == EKartRaceActivityState.InGaming;
    public bool CanStart => ActivityState == EKartRaceActivityState.UnStart;
    public int CurWinLevel => eventData.winLevelCount;
    public int LastShowLevel => eventData.lastShowLevelCount;

    /// <summary>Loads the record, and ends a race whose time ran out meanwhile.</summary>
    public void Initialize(KartRaceEventConfigSO config)
    {
        eventConfig = config;
        ActivityState = EKartRaceActivityState.Locked;
        bool hasRecord = LoadEventData();
        eventUnlockLevel = hasRecord ? int.MaxValue : config.unlockLevel;
        bool isFromWrongClock = EventTime.IsFromWrongClock(eventData.startTime);
        // With the clock set back, a running race is hidden and kept until a start with the right time.
        if (!hasRecord || eventData.state == EKartRaceActivityState.InGaming && Now < eventData.startTime && !isFromWrongClock)
            return;
        ActivityState = eventData.state;
        // The robots have driven on while the game was closed.
        TickRefreshData();
        if (IsRunning && (Now > eventData.endTime || isFromWrongClock))
            TimeOut();
        // The game may have been closed, or the track left, before the prize was taken.
        BNeedPopupAutoSettle = ActivityState is EKartRaceActivityState.Complete or EKartRaceActivityState.Finished;
        RefreshIconData();
        if (CanStart && EventTime.IsBeforeToday(eventData.lastLoginTime))
            BNeedShowFirstPopup = true;
        eventData.lastLoginTime = Now;
    }

    public override void SaveEventData()
    {
        if (ActivityState == EKartRaceActivityState.Locked)
            return;
        eventData.state = ActivityState;
        base.SaveEventData();
    }

    /// <summary>Starts a race. Returns false if the last one is not closed yet.</summary>
    public bool StartEvent()
    {
        if (!CanStart)
            return false;
        ActivityState = EKartRaceActivityState.InGaming;
        eventData.startTime = Now;
        eventData.endTime = Now + eventConfig.eventLastTime * TimeSpan.SecondsPerMinute;
        eventData.winLevelCount = 0;
        eventData.lastShowLevelCount = 0;
        eventData.bShowRed = false;
        eventData.openCount++;
        MakeRobotData();
        SaveEventData();
        OnRefreshRank();
        KartRaceAnalytics.RaceStarted(eventData);
        return true;
    }

    public void TickRefreshData()
    {
        if (IsRunning && RefreshRobotData() && !bNeedShowIconJump)
            RefreshSort();
    }

    /// <summary>The time left as a text. Asking for it ends a race whose time is up.</summary>
    public string GetLeftTimeStr()
    {
        if (ActivityState == EKartRaceActivityState.Locked)
            return "";
        if (CanStart)
            return LocalizationUtil.GetTextTableString("OneToOne_Start");
        if (Now < eventData.endTime && ActivityState != EKartRaceActivityState.Finished)
            return EventTime.TextUntil(eventData.endTime);
        if (IsRunning)
            TimeOut();
        return EventTime.FinishedText;
    }

    /// <summary>The player's place, from 1.</summary>
    public int GetPlayerRank() => eventData.GetPlayerRank();

    /// <summary>The robot in a lane, from 0.</summary>
    public KartRaceRobotInfo RobotInfo(int index) => eventData.robotInfos[index];

    public int GetRobotRank(int index) => eventData.GetRobotRank(RobotInfo(index));

    /// <summary>The robot at a position among the robots, from 0.</summary>
    public KartRaceRobotInfo? GetRobotInfoSort(int position) =>
        eventData.robotInfos.OrderBy(eventData.GetRobotRank).ElementAtOrDefault(position);

    public RankEntry[] GetRanking() => RankEntry.Table(GetRobotInfoSort, GetPlayerRank() - 1, CurWinLevel);

    /// <summary>The prize of a place from 1; null for an unpaid one.</summary>
    public CommonReward[]? GetCanClaimReward(int rank) =>
        rank switch
        {
            1 => eventConfig.rewardsFirst,
            2 => eventConfig.rewardsSecond,
            3 => eventConfig.rewardsThird,
            _ => null,
        };

    /// <summary>The chest of a place from 1; null for an unpaid one.</summary>
    public string? GetBoxAssetByRank(int rank) => eventConfig.boxDataAssets.ElementAtOrDefault(rank - 1);

    /// <summary>Closes a completed race and grants its place's prize, if it has one. Returns false if there is no such race.</summary>
    public bool ClaimReward()
    {
        int rank = GetPlayerRank();
        bool isDue = ActivityState == EKartRaceActivityState.Complete;
        if (!Claim(isDue, GetCanClaimReward(rank), LogEventRewardItemGetSource.race_reward, () => CloseRace(isWon: rank == 1)))
            return false;
        KartRaceAnalytics.PrizeClaimed(eventData);
        return true;
    }

    /// <summary>Closes a race whose time ran out. Returns false if there is no such race.</summary>
    public bool FailSettle()
    {
        if (ActivityState != EKartRaceActivityState.Finished)
            return false;
        eventData.totalFailCount++;
        eventData.totalFailLevelCount += CurWinLevel;
        CloseRace(isWon: false);
        SaveEventData();
        return true;
    }

    private void OnLevelFirstSuccess()
    {
        if (IsRunning)
            AddWin();
        else if (ActivityState == EKartRaceActivityState.Locked && eventUnlockLevel < UserDataManager.NextLevelID)
            Unlock();
    }

    private void Unlock()
    {
        ActivityState = EKartRaceActivityState.UnStart;
        eventData.newEventUnlockTime = Now;
        BNeedShowFirstPopup = true;
        SaveEventData();
        RefreshIconData();
    }

    private void AddWin()
    {
        // The button keeps the place from before this win until the token has landed on it.
        RefreshIconData();
        eventData.winLevelCount++;
        bNeedShowIconJump = true;
        if (CurWinLevel >= MaxLevels)
            EndRace(EKartRaceActivityState.Complete);
        SaveEventData();
    }

    /// <summary>The robots stand still during a level, so they first drive up to the race's end.</summary>
    private void TimeOut()
    {
        RefreshRobotData();
        EndRace(EKartRaceActivityState.Finished);
        SaveEventData();
        OnRefreshRank();
    }

    private void EndRace(EKartRaceActivityState outcome)
    {
        ActivityState = outcome;
        BNeedPopupAutoSettle = true;
        KartRaceAnalytics.RaceEnded(eventData);
    }

    private void CloseRace(bool isWon)
    {
        if (isWon)
        {
            eventData.totalWinCount++;
            eventData.totalWinTimeCount += (int)Math.Max(0, (Now - eventData.startTime) / TimeSpan.SecondsPerMinute);
        }
        eventData.winStreak = NextStreak(eventData.winStreak, isWon);
        eventData.endTime = Now;
        eventData.newEventUnlockTime = Now;
        ActivityState = EKartRaceActivityState.UnStart;
        BNeedPopupAutoSettle = false;
        IsInvitationDue = true;
        OnRefreshRank();
    }

    private void MakeRobotData()
    {
        int[] strategies = [1, 2, 3, 4];
        Stage.Current.Random.Shuffle(strategies);
        eventData.robotInfos = Robot.Draw<KartRaceRobotInfo>(KartRaceRecord.RobotCount);
        foreach (var (lane, robot) in eventData.robotInfos.Index())
            robot.Enter(eventData, lane, strategies[lane]);
    }

    /// <summary>Returns whether a robot has won. It raises no event: a listener that asks for the time could end the race.</summary>
    private bool RefreshRobotData()
    {
        bool hasChanged = false;
        foreach (var robot in eventData.robotInfos)
            hasChanged |= robot.RefreshRobotStrategy(eventData);
        // Several can have crossed the line while the player was away, so none gets a place before all have driven.
        foreach (var robot in eventData.robotInfos)
            if (robot.HasFinished)
                robot.finishRank = eventData.GetRobotRank(robot);
        if (hasChanged)
            SaveEventData();
        return hasChanged;
    }
}
