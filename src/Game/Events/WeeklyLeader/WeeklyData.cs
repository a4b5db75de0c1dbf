namespace Gemvault.Events;

/// <summary>Whether a week is running, and how it has ended.</summary>
public enum EWeeklyLeaderState
{
    InProgress,

    /// <summary>The week has ended in a paid place, and the prize is waiting.</summary>
    Reward,

    /// <summary>The week has ended without a prize.</summary>
    Finished,
}

/// <summary>One week of the league, from Monday 00:00 local time to the next. Times are unix seconds, and ranks count from 0.</summary>
public sealed class WeeklyData
{
    public const int RobotCount = 9;
    public const int PaidPlaces = 3;

    public long startTime;
    public long endTime;
    public EWeeklyLeaderState state;
    public int userRank;
    public int creditPoints;

    /// <summary>Sorted by points, highest first.</summary>
    public List<WeeklyLeaderRobotInfo> robotInfos = [];

    /// <summary>The ranks that the player has climbed to today.</summary>
    public List<int> userRedRank = [];

    /// <summary>The last start of the game that loaded this week.</summary>
    public long lastDateTime;

    /// <summary>The player has climbed, and has not seen it on the tab yet.</summary>
    public bool showRankUpRed;

    /// <summary>The rankings were opened while the prize was waiting.</summary>
    public bool clickBottomReward;

    /// <summary>The tab was opened while it showed this week.</summary>
    public bool firstClickWeekly;

    /// <summary>False for a week from a damaged record, or from a clock without a date, which must not be settled.</summary>
    public bool IsComplete => startTime > 0 && endTime <= EventRecord.LatestTime && IsWhole;

    /// <summary>False for a week from a damaged record.</summary>
    internal bool IsWhole => endTime > startTime && robotInfos.Count == RobotCount;

    /// <summary>Creates the week that today lies in. In the first one the player joins late, and the robots have a head start.</summary>
    public static WeeklyData StartThisWeek(bool isFirst)
    {
        var clock = Stage.Current.Clock;
        var monday = clock.LocalNow.Date.AddDays(-EventTime.DaysSinceMonday(clock.LocalNow.DayOfWeek));
        var week = new WeeklyData { startTime = clock.ToUnix(monday), endTime = clock.ToUnix(monday.AddDays(7)) };
        week.MakeRobotData(isFirst);
        week.RefreshRank();
        return week;
    }

    public void RefreshRank() => userRank = Robot.Rank(robotInfos, creditPoints);

    public void Settle()
    {
        RefreshRank();
        state = userRank < PaidPlaces ? EWeeklyLeaderState.Reward : EWeeklyLeaderState.Finished;
    }

    public void Repair()
    {
        robotInfos.RemoveAll(robot => robot is null);
        robotInfos.ForEach(robot => robot.Repair(startTime));
        RefreshRank();
    }

    private void MakeRobotData(bool isFirst)
    {
        int casualCount = Stage.Current.Random.Int(1, 4);
        robotInfos = Robot.Draw<WeeklyLeaderRobotInfo>(RobotCount);
        foreach (var (slot, robot) in robotInfos.Index())
            robot.Enter(slot, WeeklyLeaderStrategy.NumberOfSlot(slot, casualCount), startTime, isFirst);
    }
}
