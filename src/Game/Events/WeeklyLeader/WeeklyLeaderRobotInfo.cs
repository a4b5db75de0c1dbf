namespace Gemvault.Events;

/// <summary>An opponent in the weekly league. A round is a point; it rests on some days, and plays more when the player leads.</summary>
public sealed class WeeklyLeaderRobotInfo : DailyRobot
{
    public int creditPoints;

    /// <summary>Its rest days in this week.</summary>
    public List<DayOfWeek> dayOfWeeks = [];

    public override int Score => creditPoints;

    private WeeklyLeaderStrategy Strategy => WeeklyLeaderStrategy.Of(strategyIndex);

    /// <summary>Joins a new week: the league's first from now on, and any other from its start, even if that is days ago.</summary>
    public void Enter(int slot, int strategy, long weekStartTime, bool isFirst)
    {
        index = slot;
        strategyIndex = strategy;
        firstChangeOffsetTime = isFirst ? Draw(Strategy.FirstDelay) : 0;
        lastChangeOffsetTime = Draw(Strategy.LastPause);
        SetRobotInitialPoints(isFirst);
        Begin(isFirst ? Stage.Current.Clock.Now + firstChangeOffsetTime : weekStartTime, playerScore: 0);
    }

    protected override void AddRounds(int rounds) => creditPoints += rounds;

    protected override void SetRobotTargetRoundsAndSpeed(DayOfWeek day, int playerLead)
    {
        int percent = playerLead switch
        {
            > 200 => 200,
            > 100 => 150,
            > 0 => 125,
            _ => 100,
        };
        bool isResting = dayOfWeeks.Contains(day);
        targetRounds = isResting ? 0 : Draw(Strategy.Rounds) * percent / 100;
        speed = isResting ? 0 : Draw(Strategy.RoundSeconds);
    }

    protected override (int From, int To) GetStartPassDayHourPoint() =>
        targetRounds switch
        {
            <= 10 => (6, 18),
            <= 30 => (8, 16),
            _ => (6, 12),
        };

    private void SetRobotInitialPoints(bool isFirst)
    {
        var days = Enum.GetValues<DayOfWeek>();
        Stage.Current.Random.Shuffle(days);
        dayOfWeeks = [.. days.Take(Draw(Strategy.RestDays))];
        int daysPast = EventTime.DaysSinceMonday(Stage.Current.Clock.LocalNow.DayOfWeek);
        creditPoints = isFirst ? Draw(Strategy.HeadStart[daysPast]) : 0;
    }
}
