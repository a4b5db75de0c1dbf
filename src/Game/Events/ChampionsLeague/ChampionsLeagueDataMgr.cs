using Gemvault.Foundation;
using Gemvault.Kit;
using Gemvault.Player;
using static Gemvault.Events.EChampionsLeagueState;

namespace Gemvault.Events;

/// <summary>
/// The league that follows the main levels: in each season the player replays levels as rounds, whose crowns rank them among 19 robots.
/// </summary>
public sealed partial class ChampionsLeagueDataMgr : EventModel<ChampionsLeagueRecord>
{
    /// <summary>The name of the crowns in the player's leaderboard record.</summary>
    public const string ChampTag = "cup";

    private ChampionsLeagueConfigSO eventConfig = Configs.Get<ChampionsLeagueConfigSO>();

    /// <summary>The won rounds that the screens know of. It lags behind the record while the success popup is open.</summary>
    private int showRoundIndex;

    public ChampionsLeagueDataMgr()
        : base(EventType.ChampionsLeague)
    {
        UserDataManager.onLevelFirstSuccess += OnLevelFirstSuccess;
        UserDataManager.onCloseSuccessPopup += OnCloseSuccessPopup;
        GameSDKCallbackListener.OnGetEventStatusSuccessEvent += OnGetRemoteEventData;
    }

    /// <summary>Raised when the player enters a season.</summary>
    public event Action? onChampStart;

    /// <summary>Raised when a season is announced to a qualified player, entered, settled, closed or missed.</summary>
    public event Action? onChampStateChange;

    public event Action? onChampRankRefresh;

    public static ChampionsLeagueDataMgr Instance => Stage.Current.Get<ChampionsLeagueDataMgr>();

    public EChampionsLeagueState activityState { get; set; }
    public EChampionsLeagueState ActivityState => activityState;
    public bool IsRunning => activityState == InActivity;

    /// <summary>The season has ended, and waits to be claimed or closed.</summary>
    public bool IsSettled => activityState is Reward or Finished;

    /// <summary>The level that was last loaded for a round.</summary>
    public int NextLevelId { get; set; }

    /// <summary>The round to be played, counted from 1.</summary>
    public int RoundIndex => showRoundIndex + 1;
    public int ChampsId => eventData.champId;
    public long EndTime => eventData.champsEndTime;

    /// <summary>The last main level of the running season; 0 for none.</summary>
    public int ChampsRequestLevel => eventData.requestLevelId;
    public int GetChampionRequestLvId => ChampsRequestLevel;

    /// <summary>The player's place, from 0.</summary>
    public int UserRank => eventData.userRank;
    public int WinPropCount => eventData.champPropCount;
    public List<ChampionsRobotInfo> AllRobotInfo => eventData.robotInfos;

    /// <summary>A round has been won since the game started, which earned <see cref="LastAddChampProp"/> crowns.</summary>
    public bool bNeedShowIconJump { get; private set; }
    public int LastAddChampProp { get; private set; }

    /// <summary>A clock that lies before the season's start is wrong, and must not end it.</summary>
    private bool HasSeasonEnded => Now >= EndTime;

    /// <summary>Loads the record, settles or drops a season that has ended meanwhile, and asks for the current seasons.</summary>
    public void Initialize(ChampionsLeagueConfigSO config)
    {
        eventConfig = config;
        if (LoadEventData() && UserDataManager.DebugMode)
            Stage.Current.Log.Info(
                $"Champions: {eventData.state}, season {ChampsId} after level {ChampsRequestLevel}, "
                    + $"next {eventData.nextChampId} after level {NextChampsRequestLevel}"
            );
        activityState = eventData.state == UnLock && (NextEndTime < Now || !IsQualified) ? Normal : eventData.state;
        showRoundIndex = eventData.roundCount;
        if (BIsInChampionState() && AllRobotInfo.Count != ChampionsLeagueRecord.RobotCount)
            eventData.robotInfos = ChampionsRobotInfo.MakeRobotData(WinPropCount);
        if (IsRunning && HasSeasonEnded)
            RefreshRobotData();
        else if (IsRunning)
            SortChampionRank();
        RequestSeasons();
    }

    public override void SaveEventData()
    {
        eventData.state = activityState;
        base.SaveEventData();
    }

    /// <summary>True from entering a season until it is claimed or closed.</summary>
    public bool BIsInChampionState() => activityState > UnLock;

    /// <summary>Enters the announced season, if it is open to the player.</summary>
    public void StartNewChampionsLeague()
    {
        if (activityState != UnLock || eventData.nextChampId < 1)
            return;
        activityState = InActivity;
        showRoundIndex = 0;
        eventData.roundCount = 0;
        eventData.champPropCount = 0;
        eventData.isHasJoinedChamps = true;
        eventData.champId = eventData.nextChampId;
        eventData.requestLevelId = eventData.nextRequestLevelId;
        eventData.champsStartTime = eventData.nextChampStartTime;
        eventData.champsEndTime = eventData.nextChampEndTime;
        SetNextSeason(default);
        eventData.playerEnterTime = Now;
        eventData.startType = EndTime - Now < 7 * TimeSpan.SecondsPerDay ? 1 : 0;
        eventData.robotInfos = ChampionsRobotInfo.MakeRobotData(WinPropCount);
        SortChampionRank();
        UserDataManager.ShuffleChampionsLeagueLevel();
        SaveEventData();
        UserDataManager.LoadNextLevel();
        onChampStateChange?.Invoke();
        onChampStart?.Invoke();
        ChampionsLeagueAnalytics.Entered(this);
    }

    /// <summary>The time left as a text. Asking for it settles a season whose time is up.</summary>
    public string GetLeftTimeStr()
    {
        if (!BIsInChampionState())
            return "";
        if (IsRunning && Now < EndTime)
            return EventTime.TextUntil(EndTime);
        RefreshRobotData();
        return EventTime.FinishedText;
    }

    public void TickRefreshData()
    {
        RefreshRobotData();
        RequestSeasonsIfOutdated();
    }

    /// <summary>Lets the robots of a running season play up to now, and settles it if it is over.</summary>
    public void RefreshRobotData()
    {
        if (!IsRunning || ChampsId < 1)
            return;
        bool bNeedSave = false;
        foreach (var robot in AllRobotInfo)
        {
            int score = robot.Score;
            // A robot that plays notes the time every second, which alone is not worth a save.
            bNeedSave |= robot.RefreshRobotInfoByStrategy(eventData.playerEnterTime, EndTime, WinPropCount) && robot.Score != score;
        }
        if (HasSeasonEnded)
            GameOverSettleRank();
        else if (bNeedSave)
            RefreshSortRank();
    }

    public void RefreshSortRank()
    {
        SortChampionRank();
        onChampRankRefresh?.Invoke();
        SaveEventData();
    }

    public void SortChampionRank() => eventData.userRank = Robot.Rank(AllRobotInfo, WinPropCount);

    public ChampionsRobotInfo? GetRobotInfoByIndex(int index) => AllRobotInfo.ElementAtOrDefault(index);

    public RankEntry[] GetRanking() => RankEntry.Table(GetRobotInfoByIndex, UserRank, WinPropCount);

    private void OnLevelFirstSuccess()
    {
        if (IsRunning)
            AddCrowns();
        else if (activityState == Normal)
            CheckNeedUnlockChamp();
    }

    private void OnCloseSuccessPopup()
    {
        if (IsRunning)
            showRoundIndex = eventData.roundCount;
    }

    private void AddCrowns()
    {
        bNeedShowIconJump = true;
        LastAddChampProp = TokenMultiplier;
        eventData.champPropCount += LastAddChampProp;
        eventData.roundCount++;
        SortChampionRank();
        SaveEventData();
    }

    private void GameOverSettleRank()
    {
        SortChampionRank();
        activityState = UserRank < PaidPlaces ? Reward : Finished;
        UserDataManager.ClearChampionsLeagueLevelData();
        SetFinishedChampionshipIdAndRequestLv(ChampsId, ChampsRequestLevel);
        eventData.requestLevelId = 0;
        SaveEventData();
        onChampStateChange?.Invoke();
    }
}
