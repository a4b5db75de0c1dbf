using Gemvault.Foundation;
using Gemvault.Player;

namespace Gemvault.Events;

/// <summary>
/// The collect event: the pieces of one kind that won levels have cleared lead along a trail of boxes. Each run is followed at once by
/// the next, which counts the other kind.
/// </summary>
public sealed partial class CollectDataMgr : EventModel<CollectRecord>
{
    private const int BoostedPieces = 2000;

    public CollectDataMgr()
        : base(EventType.Collect) => UserDataManager.onLevelFirstSuccess += OnLevelFirstSuccess;

    /// <summary>Another run has started, with this target index.</summary>
    public event Action<int>? onCollectEventChange;

    public static CollectDataMgr Instance => Stage.Current.Get<CollectDataMgr>();
    public static CollectEventConfigSO EventConfigSO => Configs.Get<CollectEventConfigSO>();

    /// <summary>Which of <see cref="CollectEventConfigSO.collectTargetId"/> this run counts.</summary>
    public static int CurTargetIdIndex => Instance.eventData.curTargetIdIndex;

    public long EndTime => eventData.endTime;
    public int Progress => eventData.progress;

    /// <summary>The pieces that the last won level has brought at this arrival.</summary>
    public int WinPropNum { get; private set; }

    /// <summary>A run has started during this stay at home, and has yet to be introduced.</summary>
    public bool BNeedShowFirstPopup { get; set; }

    /// <summary>Forgets what belongs to the last home scene.</summary>
    public void EnterHome()
    {
        WinPropNum = 0;
        BNeedShowFirstPopup = false;
        NextRewardIndex = 0;
    }

    /// <summary>Whether the event is unlocked. Asking starts the first run, and replaces one that is over.</summary>
    public bool ActiveCheck()
    {
        bool hasRecord = LoadEventData();
        if (UserDataManager.NextLevelID <= EventConfigSO.unlockLevel)
            return false;
        if (!hasRecord)
        {
            StartRun(target: 0);
        }
        else if (IsComplete)
        {
            CompleteRun();
        }
        else if (Now < eventData.startTime || Now > EndTime)
        {
            CreditWinOfEndedRun();
            CollectAnalytics.RunEnded(eventData, NextRewardIndex);
            PayOwedBoxes();
            StartNewEvent();
        }
        return true;
    }

    /// <summary>Starts the next run if the last box has been paid.</summary>
    public void CompleteRun()
    {
        if (!IsComplete)
            return;
        CollectAnalytics.RunCompleted(eventData);
        StartNewEvent();
    }

    public void StartNewEvent() => StartRun((eventData.curTargetIdIndex + 1) % 2);

    /// <summary>Adds the pieces of the last won level, once.</summary>
    public void CreditWin()
    {
        if (eventData.winMultiplier <= 0 || !UserDataManager.LastLevelWinFlag)
            return;
        WinPropNum = PiecesWon();
        eventData.winMultiplier = 0;
        eventData.progress += WinPropNum;
        SaveEventData();
    }

    public string GetLeftTimeStr() => EventTime.TextUntil(EndTime);

    /// <summary>The run may have ended between its last win and the arrival at home. The pieces no longer fly then.</summary>
    private void CreditWinOfEndedRun()
    {
        if (UserDataManager.LastLevelFinishTime < eventData.startTime || UserDataManager.LastLevelFinishTime > EndTime)
            return;
        CreditWin();
        WinPropNum = 0;
    }

    private int PiecesWon()
    {
        int target = EventConfigSO.collectTargetId[eventData.curTargetIdIndex];
        bool isUnlockingWin = UserDataManager.NextLevelID <= EventConfigSO.unlockLevel + 1;
        if (isUnlockingWin || !UserDataManager.ClearedPieceDict.TryGetValue(target, out int cleared))
            return 0;
        if (AreTokensBoosted)
            return BoostedPieces;
        return cleared * eventData.winMultiplier;
    }

    /// <summary>Only notes the win: the payout that follows it clears more pieces.</summary>
    private void OnLevelFirstSuccess()
    {
        if (!LoadEventData())
            return;
        eventData.winMultiplier = TokenMultiplier;
        SaveEventData();
    }

    private void StartRun(int target)
    {
        eventData = new()
        {
            startTime = Now,
            endTime = Now + EventConfigSO.eventLastTime * TimeSpan.SecondsPerHour,
            curTargetIdIndex = target,
            openCount = eventData.openCount + 1,
            completeLevels = UserDataManager.FirstTryWinNum,
            winMultiplier = eventData.winMultiplier,
        };
        NextRewardIndex = 0;
        SaveEventData();
        BNeedShowFirstPopup = true;
        onCollectEventChange?.Invoke(target);
        CollectAnalytics.RunStarted(eventData);
    }
}
