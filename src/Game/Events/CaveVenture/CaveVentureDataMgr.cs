using Gemvault.Foundation;
using Gemvault.Kit;
using Gemvault.Player;

namespace Gemvault.Events;

/// <summary>The cave challenge: each won level is a jump, one loss ends the run, and those of a hundred who cross share a pot.</summary>
public sealed partial class CaveVentureDataMgr() : EventModel<CaveVentureRecord>(EventType.CaveVenture)
{
    public const int Players = 100;
    public const int Steps = 7;
    public const int Pot = 10000;

    internal const long PauseSeconds = 30 * TimeSpan.SecondsPerMinute;

    /// <summary>Raised when a level of a run is lost.</summary>
    public event Action? onCaveVentureFail;

    /// <summary>Raised when a run starts, advances or is settled.</summary>
    public event Action? onRunChanged;

    public static CaveVentureDataMgr Instance => Stage.Current.Get<CaveVentureDataMgr>();

    public int CurPlayerNum => eventData.robotIcons.Count + 1;
    public int CurLevel => eventData.curLevel;
    public int CurShowLevel => eventData.curShowLevel;
    public int TotalWinCount => eventData.winCount;
    public int OpenCount => eventData.startCount;
    public bool LastWinState => eventData.lastWinState;
    public bool BIsFail => eventData.bIsFailed;

    /// <summary>The coins of each player who is left.</summary>
    public int Share => Pot / CurPlayerNum;

    /// <summary>All levels of the run are won: neither a loss nor the clock can take its pot any more.</summary>
    public bool HasCrossed => HasOpenRun && CurLevel == Steps && !BIsFail;

    /// <summary>The invitation is to open at this arrival.</summary>
    public bool BNeedShowFirstPopup { get; set; }

    /// <summary>The run is over, and the track has yet to show that and settle it.</summary>
    public bool BNeedShowSettle { get; set; }

    public bool IsFirstStart
    {
        get => eventData.bIsFirstStart;
        set
        {
            eventData.bIsFirstStart = value;
            SaveEventData();
        }
    }

    private static CaveVentureEventConfigSO eventConfig => Configs.Get<CaveVentureEventConfigSO>();

    /// <summary>The win that unlocks the cave belongs to no run.</summary>
    private static bool CountsLevels => UserDataManager.NextLevelID > eventConfig.unlockLevel + 1;
    private bool HasOpenRun => eventData.endTime > 0 && !eventData.bIsSettle;
    private bool IsInWindow => eventData.startTime <= Now && Now < eventData.endTime;
    private bool HasWonToday => EventTime.IsToday(eventData.winDateTime);

    /// <summary>Reads the record again, and finds a run that waits for its settlement. Returns whether the cave is unlocked.</summary>
    public bool ActiveCheck()
    {
        bool hasRecord = LoadEventData();
        if (UserDataManager.NextLevelID <= eventConfig.unlockLevel)
            return false;
        if (!hasRecord)
            CreateRecord();
        else if (!IsInWindow && !BIsFail)
            CheckTimeOut();
        BNeedShowSettle |= HasCrossed;
        return true;
    }

    public CaveVentureState GetCaveVentureState()
    {
        if (!HasWonToday)
            eventData.winCountCurDay = 0;
        if (eventData.winCountCurDay > 0 && IsAtDailyLimit())
            return CaveVentureState.Lock;
        if (HasOpenRun && eventData.startTime <= Now && Now <= eventData.endTime)
            return CaveVentureState.InGame;
        return Now > eventData.nextStartTime ? CaveVentureState.ReadyStart : CaveVentureState.Readying;
    }

    /// <summary>The time to the run's end or to the next start. Asking for it notices a run whose time is up.</summary>
    public string GetLeftTimeStr()
    {
        if (BNeedShowSettle)
            return EventTime.FinishedText;
        if (HasOpenRun && IsInWindow)
            return EventTime.TextUntil(eventData.endTime);
        if (HasOpenRun && Now >= eventData.startTime)
        {
            BNeedShowSettle = true;
            return "";
        }
        return Now < eventData.nextStartTime
            ? EventTime.TextUntil(eventData.nextStartTime)
            : LocalizationUtil.GetTextTableString("OneToOne_Start");
    }

    /// <summary>Starts a run. Returns false if none can start now.</summary>
    public bool StartEvent()
    {
        if (GetCaveVentureState() != CaveVentureState.ReadyStart || HasCrossed)
            return false;
        eventData.startTime = Now;
        eventData.endTime = Now + eventConfig.eventLastTime * TimeSpan.SecondsPerMinute;
        eventData.nextStartTime = eventData.endTime;
        eventData.bIsSettle = false;
        eventData.startCount++;
        ResetProgress();
        MakeRobotInfo();
        SaveEventData();
        CaveVentureAnalytics.LogEventRefresh(eventData);
        onRunChanged?.Invoke();
        return true;
    }

    public void OnLevelFinished(bool isWin)
    {
        if (!CountsLevels || GetCaveVentureState() != CaveVentureState.InGame || HasCrossed)
            return;
        if (isWin)
            CountWin();
        else
            CountLoss();
        eventData.needPopupStart = true;
        SaveEventData();
    }

    /// <summary>Ends the run, and grants the <see cref="Share"/> of a won one. Returns false if there is no such run.</summary>
    public bool SettleEvent(bool success)
    {
        if (success)
            return Claim(HasCrossed, [new(RewardType.coin, Share)], LogEventRewardItemGetSource.lava_reward, SettleWon);
        UserDataManager.Instance.eventGameData?.caveVentureActive = false;
        if (HasCrossed || !HasOpenRun && !BNeedShowSettle)
            return false;
        CaveVentureAnalytics.RunLost(eventData, "fail");
        CloseRun(success: false);
        SaveEventData();
        return true;
    }

    /// <summary>Asks for the invitation if a new run can start and the player is playing.</summary>
    public void CheckInvitation() =>
        BNeedShowFirstPopup |=
            GetCaveVentureState() == CaveVentureState.ReadyStart
            && eventData.needPopupStart
            && UserDataManager.Instance.curSessionWinTimes > 0;

    /// <summary>Notes that the invitation was shown.</summary>
    public void PopupStart()
    {
        if (GetCaveVentureState() == CaveVentureState.Readying || !eventData.needPopupStart)
            return;
        eventData.needPopupStart = false;
        SaveEventData();
    }

    public bool LevelOverNeedSettle() => GetCaveVentureState() == CaveVentureState.InGame;

    public void InitCheckNoSafeFinish()
    {
        if (!UserDataManager.SafeFinishFlag)
            Stage.Current.Log.Info("杀进程失败！！！！");
    }

    /// <summary>Brings the count of today's won runs up to date.</summary>
    public Flow OnSceneStart(CancellationToken cancellation)
    {
        if (CountsLevels)
            GetCaveVentureState();
        return Flow.Done;
    }

    private bool IsAtDailyLimit()
    {
        int limit = DeviceBridge.GetOrDefault(() => FirebaseSdk.GetIntRemoteConfig("CV_LimitTimes_Daily"));
        return limit > 0 && eventData.winCountCurDay >= limit;
    }

    private void CreateRecord()
    {
        BNeedShowFirstPopup = true;
        eventData.bIsFirstStart = true;
        eventData.nextStartTime = Now;
        // This arrival may end before the invitation's turn.
        eventData.needPopupStart = true;
        SaveEventData();
    }

    private void CheckTimeOut()
    {
        bool hasRunOut = HasOpenRun && Now >= eventData.endTime;
        bool isClockSetBack = Now < eventData.endTime && Now < eventData.nextStartTime;
        if (!hasRunOut && !isClockSetBack)
            return;
        BNeedShowSettle = true;
        eventData.nextStartTime = Now;
        if (!HasCrossed)
            CaveVentureAnalytics.RunLost(eventData, "timeout");
    }

    /// <summary>A further win does not count until the track has shown this one.</summary>
    private void CountWin()
    {
        if (eventData.bIsLevelSettle)
            return;
        eventData.bIsLevelSettle = true;
        eventData.curLevel++;
        CaveVentureAnalytics.StepWon(eventData);
        onRunChanged?.Invoke();
    }

    private void CountLoss()
    {
        eventData.bIsFailed = true;
        if (eventData.nextStartTime > eventData.endTime)
            eventData.nextStartTime = Now + PauseSeconds;
        eventData.endTime = Now;
        onCaveVentureFail?.Invoke();
    }

    private void SettleWon()
    {
        eventData.winCountCurDay = HasWonToday ? eventData.winCountCurDay + 1 : 1;
        eventData.winCount++;
        eventData.winDateTime = Now;
        CaveVentureAnalytics.RunWon(eventData, CurPlayerNum);
        CloseRun(success: true);
    }

    private void CloseRun(bool success)
    {
        BNeedShowSettle = false;
        eventData.lastWinState = success;
        eventData.bLastIsSuccess = success;
        eventData.bIsSettle = true;
        if (eventData.nextStartTime > Now)
            eventData.nextStartTime = Now + PauseSeconds;
        eventData.endTime = Now;
        ResetProgress();
        onRunChanged?.Invoke();
    }

    private void ResetProgress()
    {
        eventData.curLevel = 0;
        eventData.curShowLevel = 0;
        eventData.bIsFailed = false;
        eventData.bIsLevelSettle = false;
    }
}
