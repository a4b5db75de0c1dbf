using Gemvault.Player;

namespace Gemvault.Events;

/// <summary>The daily bonus: one gift for each local calendar day, in a cycle of seven. A missed day loses nothing.</summary>
public sealed class DailyBonusDataMgr : EventModel<DailyBonusRecord>
{
    public const int Days = 7;

    private DailyBonusConfigSO eventConfig = new() { unlockLevel = int.MaxValue };
    private bool isLocked = true;

    public DailyBonusDataMgr()
        : base(EventType.DailyBonus) => UserDataManager.onLevelFirstSuccess += OnLevelFirstSuccess;

    public static DailyBonusDataMgr Instance => Stage.Current.Get<DailyBonusDataMgr>();

    /// <summary>The day that the next claim takes, from 1.</summary>
    public int CurDayIndex => eventData.signTimes + 1;

    /// <summary>The page is to open at the next arrival. This is decided only when the game starts, and at the unlock.</summary>
    public bool BNeedShowFirstPopup { get; private set; }

    private bool IsDue => !isLocked && EventTime.IsBeforeToday(eventData.lastSignTime);

    public void Initialize(DailyBonusConfigSO config)
    {
        eventConfig = config;
        isLocked = !LoadEventData();
        BNeedShowFirstPopup = IsDue;
    }

    public override void SaveEventData()
    {
        if (!isLocked)
            base.SaveEventData();
    }

    public CommonReward[] GetDayRewards(int dayIndex) => eventConfig.dailyRewards.GetValueOrDefault(dayIndex) ?? [];

    public void OpenPopup() => BNeedShowFirstPopup = false;

    /// <summary>Grants the current day's rewards. Returns false if today's were claimed already.</summary>
    public bool SignInDay()
    {
        int day = CurDayIndex;
        bool isFirstCycle = eventData.openCount == 0;
        if (!Claim(IsDue, GetDayRewards(day), LogEventRewardItemGetSource.dailybouns, CountDay))
            return false;
        if (isFirstCycle)
            DailyBonusAnalytics.FirstWeekDayClaimed(day);
        return true;
    }

    private void CountDay()
    {
        eventData.lastSignTime = Now;
        eventData.signTimes++;
        if (eventData.signTimes < Days)
            return;
        eventData.signTimes = 0;
        eventData.openCount++;
    }

    private void OnLevelFirstSuccess()
    {
        if (!isLocked || UserDataManager.NextLevelID < eventConfig.unlockLevel)
            return;
        isLocked = false;
        BNeedShowFirstPopup = true;
        SaveEventData();
    }
}
