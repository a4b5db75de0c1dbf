namespace Gemvault.Events;

/// <summary>Where the player stands in a season of the champions league.</summary>
public enum EChampionsLeagueState
{
    /// <summary>No season is open to the player.</summary>
    Normal,

    /// <summary>The announced season can be entered.</summary>
    UnLock,
    InActivity,

    /// <summary>The season has ended in a paid place, and the prize is waiting.</summary>
    Reward,

    /// <summary>The season has ended without a prize.</summary>
    Finished,
}

/// <summary>The saved state of the champions league. Times are unix seconds.</summary>
public sealed class ChampionsLeagueRecord : EventRecord
{
    public const int RobotCount = 19;

    /// <summary>The entered season's window; both are 0 if it was disabled.</summary>
    public long champsStartTime;
    public long champsEndTime;
    public long playerEnterTime;

    /// <summary>The season that was entered last; 0 before the first.</summary>
    public int champId;

    /// <summary>The main level that the entered season requires; 0 once it is settled.</summary>
    public int requestLevelId;

    /// <summary>Reserved; always null.</summary>
    public string? champTag;
    public EChampionsLeagueState state;

    /// <summary>The rounds won in this season, and their crowns.</summary>
    public int roundCount;
    public int champPropCount;

    /// <summary>1 if less than a week of the season was left at entry, which halves the prizes; otherwise 0.</summary>
    public int startType;

    /// <summary>Reserved; always false.</summary>
    public bool isEnable;

    /// <summary>Sorted by crowns, highest first.</summary>
    public List<ChampionsRobotInfo> robotInfos = [];

    /// <summary>The announced season; all 0 if there is none.</summary>
    public int nextChampId;
    public int nextRequestLevelId;
    public long nextChampStartTime;
    public long nextChampEndTime;

    /// <summary>Reserved; always null.</summary>
    public string? nextChampTag;

    /// <summary>The player's place, from 0.</summary>
    public int userRank;

    /// <summary>The seasons that ended in first place.</summary>
    public int winCount;

    /// <summary>The seasons that are over, as "id,required level", joined by "|".</summary>
    public string? finishedChamps;

    /// <summary>The highest level that any season has required.</summary>
    public int maxRequestLevelId;

    /// <summary>The most crowns of one season, and those of all closed seasons.</summary>
    public int highestWinCount;
    public int totalStar;
    public bool isHasJoinedChamps;

    /// <summary>Whether a season is among the <see cref="finishedChamps"/>.</summary>
    public bool IsFinished(int id) => (finishedChamps ?? "").Split('|').Any(item => item.Split(',')[0] == $"{id}");

    public override void Repair()
    {
        int season = state == EChampionsLeagueState.UnLock ? nextChampId : champId;
        if (!Enum.IsDefined(state) || season < 1)
            state = EChampionsLeagueState.Normal;
        if (champId >= 1 && !IsFinished(champId))
            KeepSeasonRunning(Stage.Current.Clock.Now);
        roundCount = Math.Max(0, roundCount);
        startType = Math.Clamp(startType, 0, 1);
        userRank = Math.Clamp(userRank, 0, RobotCount);
        robotInfos.RemoveAll(robot => robot is null);
        foreach (var robot in robotInfos)
            robot.Repair(Math.Max(champsStartTime, playerEnterTime));
    }

    /// <summary>Damage must not end a season early: until the next one, the player would have no level to play.</summary>
    private void KeepSeasonRunning(long now)
    {
        // After a clock that was ahead, the next season can be entered before its start, but none after its end.
        bool hasEndedBeforeEntry = now >= champsEndTime && playerEnterTime >= champsEndTime;
        // Such a window is wrong. The kit's next answer brings the true one.
        if (hasEndedBeforeEntry || champsStartTime >= champsEndTime)
            (champsStartTime, champsEndTime) = (now, now + TimeSpan.SecondsPerMinute);
        if (now < champsEndTime)
            state = EChampionsLeagueState.InActivity;
    }
}
