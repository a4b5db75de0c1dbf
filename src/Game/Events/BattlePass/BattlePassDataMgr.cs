using Gemvault.Player;
using static Gemvault.Events.EBattlePassActivityState;

namespace Gemvault.Events;

/// <summary>
/// The season pass: during a calendar month won levels earn keys, which pass the tiers of a free and a paid track and then fill a
/// bank of coins.
/// </summary>
public sealed partial class BattlePassDataMgr : EventModel<BattlePassRecord>
{
    private const int BoostedKeys = 100;

    private BattlePassConfigSO eventConfig = new();
    private int eventUnlockLevel = int.MaxValue;

    public BattlePassDataMgr()
        : base(EventType.BattlePass)
    {
        UserDataManager.onLevelFirstSuccess += OnLevelFirstSuccess;
        UserDataManager.onLevelFailed += OnLevelFailed;
    }

    public event Action? onActivityStateRefresh;

    public static BattlePassDataMgr Instance => Stage.Current.Get<BattlePassDataMgr>();

    public EBattlePassActivityState activityState { get; set; }

    /// <summary>The paid track is bought. It lasts until the next season starts.</summary>
    public bool IsAdvanced
    {
        get => eventData.isAdvanced;
        set => eventData.isAdvanced = value;
    }

    public int TierCount => eventConfig.rewards.Length;
    public int TotalKeyCount => eventData.totalKeyCount;
    public int LastDisplayKeyCount => eventData.lastDisplayKeyCount;

    /// <summary>Where the earned keys stand.</summary>
    public StageInfo CurrentStage => GetStageInfoByTotalKey(TotalKeyCount);

    /// <summary>Where the keys stood when the track last showed them.</summary>
    public StageInfo DisplayedStage => GetStageInfoByTotalKey(LastDisplayKeyCount);

    /// <summary>The keys of the last won level.</summary>
    public int LastWinPropNum { get; private set; }

    /// <summary>Those keys have yet to fly to the home button.</summary>
    public bool bNeedShowIconJump { get; set; }

    /// <summary>True until the settlement is through, so that one that was broken off is taken up again.</summary>
    public bool BNeedShowSettlePopup => activityState == Settle;
    public bool BNeedShowActivePopup { get; private set; }
    public bool BNeedShowFirstGuide { get; private set; }

    /// <summary>Nothing raises it at present.</summary>
    public bool IsFirstOpenBattlePass { get; private set; }

    /// <summary>The paid track was bought during a level, and its gifts have yet to be shown at home.</summary>
    public bool bNeedShowBuySuccess { get; set; }

    /// <summary>The locks of the paid track have yet to open on the screen.</summary>
    public bool IsNeedShowAdvanceUnlock { get; set; }

    /// <summary>A clock that lies before the season's start must not end it, unless the season was begun over a month too early.</summary>
    private bool IsInsideWindow => Now < eventData.endTime && !EventTime.IsSurelyFromWrongClock(eventData.startTime, days: 31);

    /// <summary>A season that begins while the clock is behind would be over at the next right start, and a purchase with it.</summary>
    private static bool CanStartSeason => !UserDataManager.IsClockBehind;

    public void Initialize(BattlePassConfigSO battlePassConfig)
    {
        eventConfig = battlePassConfig;
        eventUnlockLevel = eventConfig.unlockLevel;
        if (!LoadEventData())
        {
            activityState = Locked;
            return;
        }
        if (eventData.isLastSeasonPaid && EventTime.IsFromWrongClock(eventData.startTime))
            MovePurchase();
        activityState = CheckCurrMonthFisished() ? TimeError : eventData.state;
        if (activityState == InActivity && !IsInsideWindow)
            activityState = Settle;
        else if (activityState == PreStart && CanStartSeason)
            StartNewEvent();
    }

    /// <summary>True while a season runs or waits for its settlement.</summary>
    public bool ActiveCheck() => activityState is InActivity or Settle or Over;

    public override void SaveEventData()
    {
        if (activityState is Locked or TimeError)
            return;
        eventData.state = activityState;
        base.SaveEventData();
    }

    public StageInfo GetStageInfoByTotalKey(int totalKey) => StageInfo.Of(totalKey, eventConfig);

    /// <summary>A tier; an empty one for an index outside the track.</summary>
    public BattlePassReward GetBattlePassRewardByIndex(int index) => eventConfig.rewards.ElementAtOrDefault(index);

    public BattlePassBonusReward GetBattlePassBonusBankConfig() => eventConfig.bonusBankRewardCfg;

    public string GetLeftTimeStr() => IsAllClaimed ? EventTime.FinishedText : EventTime.TextUntil(eventData.endTime);

    /// <summary>Counts all keys as shown.</summary>
    public void TweenCompleteAll()
    {
        eventData.lastDisplayKeyCount = TotalKeyCount;
        SaveEventData();
    }

    public void FirstOpenPopup() => IsFirstOpenBattlePass = false;

    public void OpenActivePopup() => BNeedShowActivePopup = false;

    public void ShowIconGuide() => BNeedShowFirstGuide = false;

    /// <summary>Opens the paid track and saves it, even while the pass is frozen. The store may confirm a purchase at any time.</summary>
    public void BuySuccess()
    {
        // Between two seasons the purchase would be wiped by the next start.
        if (activityState is Locked or PreStart)
            StartNewEvent();
        if (IsAdvanced || activityState == TimeError && eventData.state == PreStart)
            eventData.isNextSeasonPaid = true;
        else if (eventData.hasClaimAll)
            ReopenPaidTiers();
        IsAdvanced = true;
        IsNeedShowAdvanceUnlock = true;
        BattlePassAnalytics.Purchased();
        SaveEventData();
        if (activityState == TimeError)
            base.SaveEventData();
    }

    private static string GetNowYearMonthStr() => $"{Stage.Current.Clock.Today.Year}{Stage.Current.Clock.Today.Month}";

    private bool CheckCurrMonthFisished() => eventData.finishedBattlePass?.Split('-').Contains(GetNowYearMonthStr()) == true;

    private void OnLevelFirstSuccess()
    {
        if (activityState == InActivity && IsInsideWindow)
            AddKeys();
        else
            AdvanceSeason();
    }

    private void OnLevelFailed() => AdvanceSeason();

    /// <summary>Any level result unlocks the pass, starts the next season or ends the one whose month is over.</summary>
    private void AdvanceSeason()
    {
        switch (activityState)
        {
            case Locked when eventUnlockLevel < UserDataManager.NextLevelID && CanStartSeason:
                BNeedShowFirstGuide = true;
                StartNewEvent();
                // The first season opens with the tutorial instead.
                BNeedShowActivePopup = false;
                break;
            case PreStart when CanStartSeason:
                StartNewEvent();
                break;
            case InActivity or Over when !IsInsideWindow:
                activityState = Settle;
                break;
        }
    }

    private void AddKeys()
    {
        LastWinPropNum = AreTokensBoosted ? BoostedKeys : TokenMultiplier;
        eventData.totalKeyCount += LastWinPropNum;
        bNeedShowIconJump = true;
        SaveEventData();
    }

    private void StartNewEvent()
    {
        var old = eventData;
        // A clock that was ahead has settled it too early. Its month is not over, and what was bought stays.
        bool isCut = Now < old.endTime;
        activityState = InActivity;
        eventData = new()
        {
            isActive = true,
            isAdvanced = old.isNextSeasonPaid || isCut && old.isAdvanced,
            isNextSeasonPaid = old.isNextSeasonPaid && isCut && old.isAdvanced,
            isLastSeasonPaid = old.isAdvanced,
            currYearMonth = GetNowYearMonthStr(),
            finishedBattlePass = isCut ? old.finishedBattlePass : old.AllFinished,
            openCount = old.openCount + 1,
            completeLevels = UserDataManager.FirstTryWinNum,
        };
        LastWinPropNum = 0;
        bNeedShowIconJump = false;
        bNeedShowBuySuccess = false;
        IsNeedShowAdvanceUnlock = false;
        BNeedShowActivePopup = true;
        SetStartAndEndDayTime();
        SaveEventData();
        UserDataManager.ResetBattlePassAvatarFrame();
        UserDataManager.RefreshAvatarInfo();
        BattlePassAnalytics.LogEventSeasonStart();
        onActivityStateRefresh?.Invoke();
    }

    /// <summary>The season that was paid for has given way to this one while the clock was ahead.</summary>
    private void MovePurchase()
    {
        eventData.isLastSeasonPaid = false;
        eventData.isNextSeasonPaid |= IsAdvanced;
        IsAdvanced = true;
        base.SaveEventData();
    }

    private void SetStartAndEndDayTime()
    {
        var clock = Stage.Current.Clock;
        var firstDay = new DateTime(clock.Today.Year, clock.Today.Month, 1);
        eventData.startTime = clock.ToUnix(firstDay);
        eventData.endTime = clock.ToUnix(firstDay.AddMonths(1).AddSeconds(-1));
    }
}
