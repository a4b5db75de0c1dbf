namespace Gemvault.Events;

/// <summary>Where the player stands in a run of the cup event.</summary>
public enum ETrophyHuntState
{
    Locked,
    InGaming,

    /// <summary>The run has ended in a paid place, and the prize is waiting.</summary>
    Reward,

    /// <summary>The run has ended without a prize.</summary>
    Finished,

    /// <summary>The clock was set back; the event is hidden until it is right again.</summary>
    TimeError,
}

/// <summary>The saved state of the cup event. Times are unix seconds.</summary>
public sealed class TrophyHuntRecord : EventRecord
{
    public const int RobotCount = 49;

    public long startTime;
    public long endTime;
    public ETrophyHuntState state;
    public int cupCount;

    /// <summary>The player's place, from 0.</summary>
    public int userRank;

    /// <summary>The runs that ended in first place, and their cups.</summary>
    public int totalWinCount;
    public int totalWinCupCount;
    public int totalFailCount;

    /// <summary>Above 0, first places in a row; below 0, other results in a row.</summary>
    public int winStreak;

    /// <summary>The levels won in this run.</summary>
    public int levelCount;
    public List<TrophyHuntRobotInfo> robotInfos = [];

    /// <summary>When the last run was closed.</summary>
    public long newEventUnlockTime;

    /// <summary>The runs started.</summary>
    public int refreshCount;

    /// <summary>The runs in which the player won a cup.</summary>
    public int openCount;
    public long lastLoginTime;

    /// <summary>When the player last won the first cup of a run.</summary>
    public long lastStartTime;

    /// <summary>The first prize has been pointed out in this run.</summary>
    public bool firstShowDetailReward;

    /// <summary>The gift for the first cup has yet to be handed over.</summary>
    public bool bNeedShowFirstGetLife;

    public override void Repair()
    {
        if (state is not (ETrophyHuntState.Reward or ETrophyHuntState.Finished))
            state = ETrophyHuntState.InGaming;
        userRank = Math.Clamp(userRank, 0, state == ETrophyHuntState.Reward ? TrophyHuntDataMgr.PaidPlaces - 1 : RobotCount);
        robotInfos.RemoveAll(robot => robot is null);
        // Catching up starts at a robot's last change, which must not lie ages before its run.
        foreach (var robot in robotInfos)
            robot.lastChangeTime = Math.Max(robot.lastChangeTime, startTime);
    }
}
