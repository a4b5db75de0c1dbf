namespace Gemvault.Events;

/// <summary>An opponent in the cup event. It wins a few cups every few minutes until it has reached its target for the day.</summary>
public sealed class TrophyHuntRobotInfo : Robot
{
    private static readonly (int From, int To) StepSeconds = (120, 180);

    /// <summary>The slot in which it was created, which decides its strategy.</summary>
    public int index;
    public int strategyIndex;
    public int winCupCount;
    public long createTime;
    public long lastChangeTime;
    public long nextChangeTime;
    public int todayTargetCup;
    public int todayTotalCup;
    public int firstChangeOffsetTime;
    public int lastChangeOffsetTime;

    public override int Score => winCupCount;

    private static Clock Clock => Stage.Current.Clock;
    private TrophyHuntStrategy Strategy => TrophyHuntStrategy.OfSlot(index);

    public void Enter(TrophyHuntRecord run, int slot)
    {
        index = slot;
        strategyIndex = Strategy.Number;
        todayTargetCup = Strategy.GetTodayTargetCup(run);
        firstChangeOffsetTime = Draw(Strategy.FirstDelay);
        lastChangeOffsetTime = Draw(Strategy.LastPause);
        createTime = Clock.Now;
        lastChangeTime = Clock.Now;
        nextChangeTime = Clock.Now;
    }

    /// <summary>Plays up to now. Returns true if it caught up on missed days, which must be saved.</summary>
    public bool RefreshRobotInfoByStrategy(TrophyHuntRecord run)
    {
        long now = Clock.Now;
        if (now < run.startTime + firstChangeOffsetTime)
            nextChangeTime = run.startTime + firstChangeOffsetTime;
        if (now < nextChangeTime)
            return false;
        bool hasCaughtUp = CatchUpWinCounts(run);
        if (now > run.endTime - lastChangeOffsetTime)
            nextChangeTime = run.endTime + 10;
        else if (IsPlayingHour(run))
            TakeDueSteps();
        return hasCaughtUp;
    }

    /// <summary>Credits the full target of every missed day, and starts today afresh.</summary>
    private bool CatchUpWinCounts(TrophyHuntRecord run)
    {
        var today = Clock.LocalNow.Date;
        var day = Clock.ToLocal(lastChangeTime);
        if (day.Date >= today)
            return false;
        for (; day.Date < today && PlaysOn(day, run.endTime); day = day.AddDays(1))
        {
            winCupCount += todayTargetCup - todayTotalCup;
            todayTargetCup = Strategy.GetTodayTargetCup(run);
            todayTotalCup = 0;
        }
        lastChangeTime = Clock.Now;
        nextChangeTime = Clock.Now;
        return true;
    }

    /// <summary>Whether its hours on a missed day began before the run's end.</summary>
    private bool PlaysOn(DateTime day, long endTime) =>
        Clock.ToUnix(day) < endTime && Clock.ToUnix(day.Date.AddHours(Strategy.Hours.From)) < endTime;

    private bool IsPlayingHour(TrophyHuntRecord run)
    {
        int hour = Clock.LocalNow.Hour;
        return !EventTime.IsBeforeToday(run.startTime) || hour >= Strategy.Hours.From && hour < Strategy.Hours.To;
    }

    private void TakeDueSteps()
    {
        while (todayTotalCup < todayTargetCup)
        {
            TakeStep();
            if (nextChangeTime >= Clock.Now)
                return;
        }
    }

    private void TakeStep()
    {
        int cups = Math.Min(Draw(Strategy.CupsPerStep), todayTargetCup - todayTotalCup);
        todayTotalCup += cups;
        winCupCount += cups;
        if (todayTotalCup < todayTargetCup)
        {
            lastChangeTime = nextChangeTime;
            nextChangeTime += Draw(StepSeconds);
        }
        else
        {
            lastChangeTime = Clock.Now;
            nextChangeTime = Clock.ToUnix(Clock.LocalNow.Date.AddDays(1).AddHours(Strategy.Hours.From));
        }
    }
}
