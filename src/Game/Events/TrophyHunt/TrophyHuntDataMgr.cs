/*
 * Runs the cup event as a chain of runs: it starts one, adds cups for won levels, keeps the robots
 * and the ranking current and settles the run when its time is up. No timer does the settling; it
 * happens in Initialize or when GetLeftTimeStr is asked. A run goes from InGaming to Reward or
 * Finished, and claiming or closing it starts the next, while one without cups is replaced at
 * once. Initialize has to come first, as it brings the configuration and the saved record.
 */
using Gemvault.Player;

namespace Gemvault.Events;

/// <summary>The cup event: won levels earn cups, which rank the player among 49 robots. Each run is followed by the next at once.</summary>
public sealed partial class TrophyHuntDataMgr : EventModel<TrophyHuntRecord>
{
    private TrophyHuntEventConfigSO eventConfig = new();
    /// <summary>
    /// Stays at the highest int until Initialize sets it, so that no win can unlock the event
    /// before.
    /// </summary>
    private int eventUnlockLevel = int.MaxValue;

    public TrophyHuntDataMgr()
        : base(EventType.TrophyHunt) => UserDataManager.onLevelFirstSuccess += OnLevelFirstSuccess;

    public event Action? onActivityStateRefresh;
    public event Action? onUserRankRefresh;

    public static TrophyHuntDataMgr Instance => Stage.Current.Get<TrophyHuntDataMgr>();

    public ETrophyHuntState ActivityState { get; private set; }
    public bool IsAvailable => ActivityState is not (ETrophyHuntState.Locked or ETrophyHuntState.TimeError);
    public bool IsRunning => ActivityState == ETrophyHuntState.InGaming;

    /// <summary>The player's place, from 0.</summary>
    public int UserRank => eventData.userRank;
    public int PlayerCupCount => eventData.cupCount;
    public bool BFirstDetailRewardShowed => eventData.firstShowDetailReward;

    /// <summary>The event's popup is to open at the next arrival.</summary>
    public bool BNeedShowFirstPopup { get; private set; }

    /// <summary>The <see cref="LastAddCup"/> cups of the last won level have yet to fly to the home button.</summary>
    public bool bNeedShowIconJump { get; private set; }
    public int LastAddCup { get; private set; }

    /// <summary>Loads the record, and settles a run that has ended meanwhile.</summary>
    public void Initialize(TrophyHuntEventConfigSO config)
    {
        eventConfig = config;
        eventUnlockLevel = config.unlockLevel;
        ActivityState = ETrophyHuntState.Locked;
        if (!LoadEventData())
            return;
        // A clock that stands before the last noted start has been set back, unless the noted time
        // itself came from a wrong clock. In TimeError nothing is saved, so the record stays
        // untouched.
        if (Now < eventData.lastStartTime && !EventTime.IsFromWrongClock(eventData.lastStartTime))
        {
            ActivityState = ETrophyHuntState.TimeError;
            return;
        }
        // A run that would begin in the future is not resumed. The state stays Locked, and the
        // next first win beyond the unlock level starts a new run.
        if (eventData.state == ETrophyHuntState.InGaming && Now < eventData.startTime)
            return;
        ActivityState = eventData.state;
        // Must precede the settling below, which ranks the player among these robots.
        if (eventData.robotInfos.Count != TrophyHuntRecord.RobotCount)
            MakeRobotData();
        if (!IsRunning)
            BNeedShowFirstPopup = true;
        else if (eventData.endTime < Now)
            GameOverSettleRank();
        else
            ResumeRun();
    }

    public override void SaveEventData()
    {
        if (!IsAvailable)
            return;
        eventData.state = ActivityState;
        base.SaveEventData();
    }

    /// <summary>The time left as a text. Asking for it settles a run whose time is up.</summary>
    public string GetLeftTimeStr()
    {
        if (!IsAvailable)
            return "";
        if (Now < eventData.endTime && ActivityState != ETrophyHuntState.Finished)
            return EventTime.TextUntil(eventData.endTime);
        // Settling leaves InGaming if there are cups, so asking every second settles just once.
        // Without cups the next run starts at once, but this call still returns the finished text;
        // the next one gives the new time.
        if (IsRunning)
            GameOverSettleRank();
        return EventTime.FinishedText;
    }

    public void TickRefreshData()
    {
        if (!IsRunning)
            return;
        RefreshRobotData();
        // Not every second, because the button then writes its texts anew.
        if (Robot.Rank(eventData.robotInfos, PlayerCupCount) != UserRank)
            RefreshRank();
    }

    public void OpenMainPopup()
    {
        BNeedShowFirstPopup = false;
        RefreshRank();
        SaveEventData();
    }

    public void FirstShowDetailReward()
    {
        eventData.firstShowDetailReward = true;
        SaveEventData();
    }

    /// <summary>
    /// Both go together, since the number has a meaning only while a flight is due.
    /// </summary>
    public void ResetIconJump()
    {
        bNeedShowIconJump = false;
        LastAddCup = 0;
    }

    public TrophyHuntRobotInfo? GetRobotInfoByIndex(int index) => eventData.robotInfos.ElementAtOrDefault(index);

    public RankEntry[] GetRanking() => RankEntry.Table(GetRobotInfoByIndex, UserRank, PlayerCupCount);

    /// <summary>Until the first cup, the invitation is shown once a day.</summary>
    private void ResumeRun()
    {
        RefreshRobotData();
        RefreshRank();
        // Has to read lastLoginTime before it is overwritten below, or the last login would always
        // be now.
        if (PlayerCupCount == 0 && EventTime.IsBeforeToday(eventData.lastLoginTime))
            BNeedShowFirstPopup = true;
        eventData.lastLoginTime = Now;
    }

    private void OnLevelFirstSuccess()
    {
        // While a prize waits or a lost run is still open, neither branch applies and a win earns
        // nothing.
        if (IsRunning)
        {
            AddCups();
        }
        else if (ActivityState == ETrophyHuntState.Locked && eventUnlockLevel < UserDataManager.NextLevelID)
        {
            StartEvent();
            BNeedShowFirstPopup = true;
        }
    }

    private void AddCups()
    {
        // Tested before the cups are added, because a count of 0 is what marks the run's first
        // cups.
        if (PlayerCupCount == 0)
        {
            eventData.bNeedShowFirstGetLife = true;
            eventData.openCount++;
            eventData.lastStartTime = Now;
            BNeedShowFirstPopup = true;
            TrophyHuntAnalytics.FirstCup(eventData);
        }
        bNeedShowIconJump = true;
        // Replaces the number and doesn't add to it: after wins of 3 and 5 cups without a flight
        // between, LastAddCup is 5 while cupCount has grown by 8.
        LastAddCup = TokenMultiplier;
        eventData.cupCount += LastAddCup;
        eventData.levelCount++;
        RefreshRank();
        SaveEventData();
    }

    private void StartEvent()
    {
        // Set first, because RefreshRank ranks only a running run and SaveEventData skips a locked
        // one.
        ActivityState = ETrophyHuntState.InGaming;
        eventData.startTime = Now;
        // The configured length is in hours: 24 gives 86,400 seconds.
        eventData.endTime = Now + eventConfig.eventLastTime * TimeSpan.SecondsPerHour;
        eventData.cupCount = 0;
        eventData.levelCount = 0;
        eventData.refreshCount++;
        eventData.firstShowDetailReward = false;
        // Each robot is handed the record as it enters, so the new run's times must be in it by
        // now.
        MakeRobotData();
        RefreshRank();
        SaveEventData();
        onActivityStateRefresh?.Invoke();
        TrophyHuntAnalytics.RunStarted(eventData);
    }

    private void GameOverSettleRank()
    {
        // Robots and rank are brought up to date while the state is still InGaming; after the
        // change below, the rank is no longer computed.
        RefreshRobotData();
        RefreshRank();
        TrophyHuntAnalytics.RunEnded(eventData);
        // A run without cups gets no place and no popup. Its end is logged above, before
        // StartEvent resets the record.
        if (PlayerCupCount == 0)
        {
            StartEvent();
            return;
        }
        BNeedShowFirstPopup = true;
        // UserRank counts from 0: 9, the tenth place, is still paid, and 10 is not.
        ActivityState = UserRank < PaidPlaces ? ETrophyHuntState.Reward : ETrophyHuntState.Finished;
        // Settled again after a restart, the place would count what the robots have won since.
        SaveEventData();
        onActivityStateRefresh?.Invoke();
    }

    private void MakeRobotData()
    {
        eventData.robotInfos = Robot.Draw<TrophyHuntRobotInfo>(TrophyHuntRecord.RobotCount);
        foreach (var (slot, robot) in eventData.robotInfos.Index())
            robot.Enter(eventData, slot);
    }

    private void RefreshRobotData()
    {
        bool hasCaughtUp = false;
        // The |= calls the method on every robot, even after one has returned true; a
        // short-circuiting || would leave the rest behind.
        foreach (var robot in eventData.robotInfos)
            hasCaughtUp |= robot.RefreshRobotInfoByStrategy(eventData);
        if (hasCaughtUp)
            SaveEventData();
    }

    /// <summary>A settled place is final.</summary>
    private void RefreshRank()
    {
        if (IsRunning)
            eventData.userRank = Robot.Rank(eventData.robotInfos, PlayerCupCount);
        // Raised even if the rank is unchanged or already final, so that listeners also hear of
        // new cups.
        onUserRankRefresh?.Invoke();
    }
}
