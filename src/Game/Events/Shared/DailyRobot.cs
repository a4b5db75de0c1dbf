namespace Gemvault.Events;

/// <summary>
/// A league's opponent. Each day it draws a number of rounds, and from its start time on it wins one every <see cref="speed"/> seconds.
/// Times are unix seconds; a range includes its start and excludes its end.
/// </summary>
public abstract class DailyRobot : Robot
{
    /// <summary>Robots sleep until this hour, except on the day on which the player entered.</summary>
    private const int WakingHour = 6;

    /// <summary>The slot in which it was created, which decides its strategy.</summary>
    public int index;
    public int strategyIndex;

    /// <summary>The seconds that a round takes today.</summary>
    public int speed;

    /// <summary>When today's rounds begin.</summary>
    public long startPassTime;
    public int finishedRounds;
    public int targetRounds;

    /// <summary>Reserved; always 0.</summary>
    public long lastPassTime;

    /// <summary>The seconds between the player's entry and its first round.</summary>
    public int firstChangeOffsetTime;

    /// <summary>The seconds before the end in which it wins nothing.</summary>
    public int lastChangeOffsetTime;
    public long lastChangeTime;
    public long nextChangeTime;

    private static Clock Clock => Stage.Current.Clock;

    /// <summary>Plays up to now, missed days included. Returns whether anything in it was updated.</summary>
    public bool RefreshRobotInfoByStrategy(long playerEnterTime, long endTime, int playerScore)
    {
        long now = Clock.Now;
        if (now < playerEnterTime + firstChangeOffsetTime)
        {
            nextChangeTime = playerEnterTime + firstChangeOffsetTime;
            return true;
        }
        if (now < nextChangeTime)
            return false;
        bool hasCaughtUp = CatchUpWinCounts(endTime, playerScore);
        if (now > endTime - lastChangeOffsetTime)
        {
            nextChangeTime = endTime + 10;
            return true;
        }
        if (IsAsleep(playerEnterTime) || finishedRounds >= targetRounds)
            return hasCaughtUp;
        int rounds = (int)Math.Clamp((now - startPassTime) / Math.Max(1, speed), finishedRounds, targetRounds);
        AddRounds(rounds - finishedRounds);
        finishedRounds = rounds;
        lastChangeTime = now;
        return true;
    }

    /// <summary>For a loaded record: catching up starts at its last change, which must not lie ages before the contest.</summary>
    public void Repair(long startTime) => lastChangeTime = Math.Max(lastChangeTime, startTime);

    /// <summary>Draws its first day, whose rounds begin at a given time.</summary>
    protected void Begin(long startTime, int playerScore)
    {
        StartDay(Clock.LocalNow.DayOfWeek, playerScore);
        startPassTime = startTime;
        lastChangeTime = startTime;
        nextChangeTime = startTime;
    }

    /// <summary>Adds the score for won rounds, which may be 0.</summary>
    protected abstract void AddRounds(int rounds);

    /// <summary>Draws <see cref="targetRounds"/> and <see cref="speed"/> for a day. The lead is the player's score less its own.</summary>
    protected abstract void SetRobotTargetRoundsAndSpeed(DayOfWeek day, int playerLead);

    /// <summary>The local hours between which it begins a day with <see cref="targetRounds"/> rounds.</summary>
    protected abstract (int From, int To) GetStartPassDayHourPoint();

    private static bool IsAsleep(long playerEnterTime) => Clock.LocalNow.Hour < WakingHour && EventTime.IsBeforeToday(playerEnterTime);

    /// <summary>Credits the rest of the last day played and the whole of each missed day, and starts today afresh.</summary>
    private bool CatchUpWinCounts(long endTime, int playerScore)
    {
        var today = Clock.LocalNow.Date;
        var day = Clock.ToLocal(lastChangeTime);
        if (day.Date >= today)
            return false;
        while (day.Date < today && Clock.ToUnix(day) < endTime)
        {
            AddRounds(targetRounds - finishedRounds);
            day = day.AddDays(1);
            StartDay(day.DayOfWeek, playerScore);
        }
        lastChangeTime = Clock.Now;
        nextChangeTime = Clock.Now;
        return true;
    }

    private void StartDay(DayOfWeek day, int playerScore)
    {
        SetRobotTargetRoundsAndSpeed(day, playerScore - Score);
        finishedRounds = 0;
        var (from, to) = GetStartPassDayHourPoint();
        startPassTime = Clock.ToUnix(Clock.LocalNow.Date) + Draw((from * 3600, to * 3600));
    }
}
