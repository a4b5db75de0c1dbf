using Gemvault.Kit;
using Gemvault.Player;
using static Gemvault.Events.EChampionsLeagueState;

namespace Gemvault.Events;

// The seasons that the kit announces, and unlocking them.
public sealed partial class ChampionsLeagueDataMgr
{
    /// <summary>The last seconds of a season, in which it can't be entered.</summary>
    public const int EndOffsetTime = 3600;

    private const int SeasonEventType = 1;

    private long lastRequestTime;

    public int NextChampsRequestLevel => eventData.nextRequestLevelId;
    public int MaxRequestLevelId => eventData.maxRequestLevelId;

    /// <summary>When the announced season ends.</summary>
    public long NextEndTime => eventData.nextChampEndTime;
    public bool IsTooLateToEnter => NextEndTime - EndOffsetTime < Now;

    /// <summary>A season is announced, and the player has passed the level that it requires.</summary>
    private bool IsQualified => eventData.nextChampId > 0 && NextChampsRequestLevel < UserDataManager.NextLevelID;

    private string[] FinishedSeasons => (eventData.finishedChamps ?? "").Split('|', StringSplitOptions.RemoveEmptyEntries);

    /// <summary>Reads the status list's seasons in order, up to the first whose id or level is not an integer.</summary>
    public void OnGetRemoteEventData(string json)
    {
        if (UserDataManager.DebugMode)
            Stage.Current.Log.Info($"Champions seasons: {json}");
        try
        {
            foreach (var entry in ChampionsRemoteData.ReadList(json).Where(entry => entry.eventType == SeasonEventType))
                ReadSeason(entry);
        }
        catch (Exception error) when (error is FormatException or OverflowException)
        {
            Stage.Current.Log.Warning($"A champions season can't be read: {error.Message}");
        }
        // The home screen may have been laid out before the answer came, and this player has no level left to come back from.
        if (IsQualified && !BIsInChampionState())
            onChampStateChange?.Invoke();
    }

    /// <summary>Opens the announced season to a qualified player. The caller makes sure that no season is being played.</summary>
    public void CheckNeedUnlockChamp()
    {
        if (IsQualified && !IsTooLateToEnter)
            Unlock();
    }

    /// <summary>Drops an unlocked season that the player was too late for.</summary>
    public void TimeOverFinishInUnlockState()
    {
        if (activityState != UnLock)
            return;
        activityState = Normal;
        SaveEventData();
        onChampStateChange?.Invoke();
        RequestSeasons();
    }

    private void RequestSeasons()
    {
        lastRequestTime = Now;
        DeviceBridge.Try(() => RemoteDataSdk.GetEventStatus(null, null));
    }

    /// <summary>Asks once for the season that follows, when the last known one has ended while the game was running.</summary>
    private void RequestSeasonsIfOutdated()
    {
        long knownUntil = Math.Max(EndTime, NextEndTime);
        if (lastRequestTime < knownUntil && knownUntil <= Now)
            RequestSeasons();
    }

    private void ReadSeason(ChampionsRemoteData entry)
    {
        UserDataManager.HasGetChampsRemoteData = true;
        var season = new Season(Number("RaceId"), Number("RequestLvId"), entry.effectiveStartTime / 1000, entry.effectiveEndTime / 1000);
        eventData.maxRequestLevelId = Math.Max(MaxRequestLevelId, season.Level);
        bool runsNow = entry.isEnable && season.Start <= Now && Now < season.End;
        // One that follows the player's last season can have been finished only while the clock was ahead.
        bool isFinished = CheckIsFinishedChampionId(season.Id) && !(runsNow && ChampsId > 0 && season.Id > ChampsId);
        if (season.Id < 1 || season.Level < 1 || isFinished && UserDataManager.NextLevelID >= season.Level)
            return;
        if (runsNow && IsRunning && EventTime.IsSurelyFromWrongClock(eventData.champsStartTime))
            MoveTo(season);
        if (season.Id == ChampsId)
            UpdateEnteredSeason(season, entry.isEnable);
        else if (IsBeforeEnteredSeason(season) || !entry.isEnable || Now >= season.End)
            SetFinishedChampionshipIdAndRequestLv(season.Id, season.Level);
        else if (ChampsId < 1 || !isFinished)
            Announce(season);

        int Number(string key) => int.Parse(entry.Value(key) ?? "0");
    }

    /// <summary>The id alone does not decide, or one that is damaged could shut the player out of all seasons to come.</summary>
    private bool IsBeforeEnteredSeason(Season season) =>
        season.Id < ChampsId && season.Start <= eventData.playerEnterTime && !EventTime.IsFromWrongClock(eventData.playerEnterTime);

    /// <summary>The player entered a later season while the clock was ahead, and goes on in the true one.</summary>
    private void MoveTo(Season season)
    {
        eventData.champId = season.Id;
        eventData.playerEnterTime = Now;
        eventData.robotInfos = ChampionsRobotInfo.MakeRobotData(WinPropCount);
        SortChampionRank();
    }

    /// <summary>A disabled season loses its window, so that the next refresh settles it.</summary>
    private void UpdateEnteredSeason(Season season, bool isEnabled)
    {
        if (!IsRunning)
            return;
        eventData.requestLevelId = season.Level;
        eventData.champsStartTime = isEnabled ? season.Start : 0;
        eventData.champsEndTime = isEnabled ? season.End : 0;
        SaveEventData();
    }

    private void Announce(Season season)
    {
        SetNextSeason(season);
        if (activityState == UnLock && !IsQualified)
        {
            // An update has brought more main levels, which come first.
            activityState = Normal;
            onChampStateChange?.Invoke();
        }
        if (ChampsId < 1 && IsInLastArea && IsQualified)
            Unlock();
        SaveEventData();
    }

    private void SetNextSeason(Season season)
    {
        eventData.nextChampId = season.Id;
        eventData.nextRequestLevelId = season.Level;
        eventData.nextChampStartTime = season.Start;
        eventData.nextChampEndTime = season.End;
    }

    private void Unlock()
    {
        activityState = UnLock;
        SaveEventData();
        ChampionsLeagueAnalytics.Unlocked(this);
    }

    private bool CheckIsFinishedChampionId(int id) => eventData.IsFinished(id);

    private void SetFinishedChampionshipIdAndRequestLv(int id, int level)
    {
        string item = $"{id},{level}";
        if (FinishedSeasons.Contains(item))
            return;
        eventData.finishedChamps = string.Join('|', FinishedSeasons.Append(item));
        SaveEventData();
    }

    /// <summary>A season's id, the main level that it requires, and its window.</summary>
    private readonly record struct Season(int Id, int Level, long Start, long End);
}
