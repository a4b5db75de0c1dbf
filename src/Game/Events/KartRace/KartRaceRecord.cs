namespace Gemvault.Events;

/// <summary>Where the player stands in a race.</summary>
public enum EKartRaceActivityState
{
    Locked,

    /// <summary>The player may start a race.</summary>
    UnStart,
    InGaming,

    /// <summary>The player has crossed the line, and the place is waiting to be claimed.</summary>
    Complete,

    /// <summary>The time ran out first.</summary>
    Finished,

    /// <summary>Never assigned; a saved one is read as <see cref="UnStart"/>.</summary>
    Over,
}

/// <summary>The saved state of the kart race, and the places (from 1) that follow from it. Times are unix seconds.</summary>
public sealed class KartRaceRecord : EventRecord
{
    public const int RobotCount = 4;

    public long startTime;
    public long endTime;
    public int winLevelCount;

    /// <summary>The player's wins as last shown on the track.</summary>
    public int lastShowLevelCount;
    public EKartRaceActivityState state;

    /// <summary>Reserved; always false.</summary>
    public bool bShowRed;

    /// <summary>The first places claimed, and the minutes that they took from the start to the claim.</summary>
    public int totalWinCount;
    public int totalWinTimeCount;

    /// <summary>The races in which the time ran out, and the player's wins in them.</summary>
    public int totalFailCount;
    public int totalFailLevelCount;

    /// <summary>Above 0, first places in a row; below 0, other results in a row.</summary>
    public int winStreak;

    /// <summary>In the order of their lanes.</summary>
    public List<KartRaceRobotInfo> robotInfos = [];

    /// <summary>When the player last dealt with the race; the button's dot appears on the next day.</summary>
    public long newEventUnlockTime;

    /// <summary>The races started.</summary>
    public int openCount;

    /// <summary>The last start of the game or popup of the race; the invitation opens by itself on the next day.</summary>
    public long lastLoginTime;

    /// <summary>From the first win on the player goes before an equal robot, but never before one that has finished.</summary>
    public int GetPlayerRank() => 1 + robotInfos.Count(robot => robot.finishRank > 0 || !IsPlayerAhead(robot));

    public int GetRobotRank(KartRaceRobotInfo robot)
    {
        if (robot.finishRank > 0)
            return robot.finishRank;
        int rank = IsPlayerAhead(robot) ? 2 : 1;
        foreach (var other in robotInfos)
            if (other != robot && other.IsAheadOf(robot))
                rank++;
        return rank;
    }

    public override void Repair()
    {
        robotInfos.RemoveAll(robot => robot is null);
        winLevelCount = Math.Clamp(winLevelCount, 0, KartRaceDataMgr.MaxLevels);
        bool hasRace = state is EKartRaceActivityState.InGaming or EKartRaceActivityState.Complete or EKartRaceActivityState.Finished;
        if (!hasRace || robotInfos.Count != RobotCount)
            state = EKartRaceActivityState.UnStart;
        if (state == EKartRaceActivityState.Complete)
            winLevelCount = KartRaceDataMgr.MaxLevels;
        // At the finish line, the track would offer a prize that can't be claimed.
        else if (state != EKartRaceActivityState.UnStart)
            winLevelCount = Math.Min(winLevelCount, KartRaceDataMgr.MaxLevels - 1);
        lastShowLevelCount = Math.Clamp(lastShowLevelCount, 0, winLevelCount);
    }

    private bool IsPlayerAhead(KartRaceRobotInfo robot) => winLevelCount > 0 && winLevelCount >= robot.curWinLevelCount;
}
