using Gemvault.Foundation;
using Gemvault.Player;

namespace Gemvault.Events;

/// <summary>The daily duel: once a day the player may start to gather more lightning than a robot before the time is up.</summary>
public sealed partial class OneToOneDataMgr : EventModel<OneToOneRecord>
{
    private const int LastOfferHour = 23;
    private const int LightningWithoutRecord = 5;

    private bool bNeedShowNormalLoading;

    public OneToOneDataMgr()
        : base(EventType.OneToOne) => UserDataManager.onLevelFirstSuccess += OnLevelFirstSuccess;

    public event Action? onStarted;
    public event Action? onSettled;

    public static OneToOneDataMgr Instance => Stage.Current.Get<OneToOneDataMgr>();

    /// <summary>True while the next loading screen must show the normal tip before the duel's players.</summary>
    public static bool IsFirstShowLoad
    {
        get => Instance.bNeedShowNormalLoading;
        set => Instance.bNeedShowNormalLoading = value;
    }

    /// <summary>When today's duel ends; 0 before it starts.</summary>
    public static long EndTime => Instance.eventData.endTime;

    /// <summary>The duels won.</summary>
    public static int WinStreakReal => Instance.eventData.eventWinNum;
    public static CommonReward[] Rewards => eventConfig.rewards;
    public static CommonReward StartReward => eventConfig.startReward;

    public int LightNum => eventData.lightningNum;
    public bool HasStarted => eventData.endTime > 0;

    /// <summary>The duel has ended and waits for its settlement.</summary>
    public bool IsOver => HasStarted && Now >= eventData.endTime && !eventData.bIsSettleFlag;

    /// <summary>A tie is the player's.</summary>
    public bool IsAhead => LightNum >= RedLightNum;

    /// <summary>The lightning of the level that was won before this arrival.</summary>
    public int WinPropNum { get; private set; }

    /// <summary><see cref="WinPropNum"/> has yet to fly to the home button.</summary>
    public bool IconJump { get; set; }

    /// <summary><see cref="WinPropNum"/> has yet to move the popup's bar.</summary>
    public bool SliderChange { get; set; }

    /// <summary>The popup has yet to play the opening of a duel that has just started.</summary>
    public bool IsStartNewEvent { get; set; }

    /// <summary>Today's duel was offered at this arrival.</summary>
    public bool IsNewOffer { get; private set; }

    /// <summary>The rules have opened by themselves once.</summary>
    public bool IsFirstStart
    {
        get => eventData.bIsFirstStart;
        set
        {
            eventData.bIsFirstStart = value;
            SaveEventData();
        }
    }

    private static OneToOneEventConfigSO eventConfig => Configs.Get<OneToOneEventConfigSO>();
    private static Clock Clock => Stage.Current.Clock;
    private static bool IsUnlocked => UserDataManager.NextLevelID > eventConfig.unlockLevel;
    private bool IsRunning => HasStarted && eventData.startTime <= Now && Now < eventData.endTime && !eventData.bIsSettleFlag;
    private bool HasStartedToday => !EventTime.IsBeforeToday(eventData.lastStartDataTime);
    private bool IsNewDay => Clock.LocalNow.Year != eventData.lastTimeYear || Clock.LocalNow.DayOfYear != eventData.lastDayTime;

    /// <summary>When the duel ends, or before its start the offer. A first offer late in the evening lasts until midnight.</summary>
    private long Deadline => HasStarted ? eventData.endTime : TodayAt(UserDataManager.Instance.oneToOneFirstEnd24Flag ? 24 : LastOfferHour);

    /// <summary>Begins an arrival: reads the record again, and offers the duel of a new day. Returns whether there is a duel.</summary>
    public bool ActiveCheck()
    {
        ForgetLastArrival();
        bool hasRecord = LoadEventData();
        if (!IsUnlocked)
            return false;
        if (!hasRecord && Now > TodayAt(LastOfferHour - 1))
            UserDataManager.Instance.oneToOneFirstEnd24Flag = true;
        if (IsRunning || IsOver || HasStartedToday || !IsNewDay)
            return IsInGame();
        eventData.Refresh(Clock.LocalNow);
        IsNewOffer = true;
        OneToOneAnalytics.Offered(eventData, LeftTimeDouble());
        SaveEventData();
        return true;
    }

    /// <summary>True when a duel is offered, running or to be settled. Asking gives an ended duel's rival its final score.</summary>
    public bool IsInGame()
    {
        if (!IsUnlocked || eventData.openCount == 0)
            return false;
        if (IsOver)
            SettleRobotaData();
        if (IsRunning || IsOver)
            return true;
        return !HasStartedToday && (IsNewDay || !eventData.bIsSettleFlag && Now <= TodayAt(LastOfferHour));
    }

    public bool IsEventOnGoing() => IsInGame() && IsRunning;

    /// <summary>The hours until the duel ends, or before its start until the offer does.</summary>
    public double LeftTimeDouble() => TimeSpan.FromSeconds(Deadline - Now).TotalHours;

    public string GetLeftTimeStr() => EventTime.TextUntil(Deadline);

    /// <summary>Starts today's duel against the rival that was drawn. Returns false if it has started already.</summary>
    public bool StartEvent()
    {
        if (HasStarted)
            return false;
        eventData.startCount++;
        eventData.startTime = Now;
        eventData.endTime = Now + eventConfig.eventLastTime * TimeSpan.SecondsPerMinute;
        eventData.lastStartDataTime = Now;
        eventData.completeLevels = UserDataManager.FirstTryWinNum;
        eventData.lastCreditedWinTime = UserDataManager.LastLevelFinishTime;
        eventData.bIsStartRewardDue = true;
        IsStartNewEvent = true;
        bNeedShowNormalLoading = true;
        MakeRobotData();
        SaveEventData();
        OneToOneAnalytics.Started(eventData, LeftTimeDouble());
        onStarted?.Invoke();
        return true;
    }

    /// <summary>Notes that the gift for the start was handed over.</summary>
    public void StartRewardGranted()
    {
        eventData.bIsStartRewardDue = false;
        SaveEventData();
    }

    /// <summary>Credits the lightning of the last level once, if it was won and began during the duel.</summary>
    public void CreditLastWin()
    {
        bool isDuelLevel = IsRunning || IsOver && eventData.winMultiplier > 0;
        bool isNewWin = UserDataManager.LastLevelWinFlag && UserDataManager.LastLevelFinishTime != eventData.lastCreditedWinTime;
        if (!isDuelLevel || !isNewWin || UserDataManager.NextLevelID <= eventConfig.unlockLevel + 1)
            return;
        int gathered = UserDataManager.ClearedPieceDict.GetValueOrDefault(Constants.PieceLightningId);
        // A win with the last move has recorded 0.
        if (gathered == 0)
            gathered = LightningWithoutRecord;
        // An older save does not know the multiplier.
        WinPropNum = gathered * Math.Max(1, eventData.winMultiplier);
        IconJump = true;
        SliderChange = true;
        eventData.lightningNum += WinPropNum;
        eventData.totalWinLightningNum += WinPropNum;
        eventData.lastCreditedWinTime = UserDataManager.LastLevelFinishTime;
        eventData.winMultiplier = 0;
        SaveEventData();
    }

    /// <summary>Settles the ended duel, and grants the <see cref="Rewards"/> of a won one. Returns false if none is waiting.</summary>
    public bool Settlement() => Claim(IsInGame() && IsOver, IsAhead ? Rewards : null, LogEventRewardItemGetSource.pve_reward, CloseDuel);

    public string GetLogEventResult() => IsAhead ? "win" : "lose";

    private static long TodayAt(int hour) => Clock.ToUnix(Clock.LocalNow.Date.AddHours(hour));

    /// <summary>Only notes the win: the payout that follows it gathers more lightning.</summary>
    private void OnLevelFirstSuccess()
    {
        if (UserDataManager.Instance.eventGameData is not { oneToOneActive: true })
            return;
        eventData.winMultiplier = TokenMultiplier;
        SaveEventData();
    }

    private void ForgetLastArrival()
    {
        WinPropNum = 0;
        IconJump = false;
        SliderChange = false;
        IsStartNewEvent = false;
        IsNewOffer = false;
        bNeedShowNormalLoading = false;
    }

    private void CloseDuel()
    {
        eventData.bIsSettleFlag = true;
        eventData.recentWinOrFail = NextStreak(eventData.recentWinOrFail, IsAhead);
        if (IsAhead)
        {
            eventData.eventWinNum++;
            OneToOneAnalytics.LogEventClaimReward(eventData);
        }
        OneToOneAnalytics.Settled(eventData, GetLogEventResult());
        onSettled?.Invoke();
    }
}
