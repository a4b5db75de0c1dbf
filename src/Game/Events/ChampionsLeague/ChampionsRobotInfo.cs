namespace Gemvault.Events;

/// <summary>An opponent in the champions league, whose rounds earn a drawn number of crowns.</summary>
public sealed class ChampionsRobotInfo : DailyRobot
{
    /// <summary>The strategies up to this one play more while the player leads, and less while the player trails.</summary>
    private const int LastAdaptiveStrategy = 3;

    /// <summary>The strategies 1 to 5, from the keenest to the laziest.</summary>
    private static readonly Strategy[] Strategies =
    [
        new(Rounds: (35, 41), Speed: (120, 240), FirstChange: (0, 600), LastChange: (300, 900), MostPerRound: 3f),
        new(Rounds: (20, 26), Speed: (120, 300), FirstChange: (0, 1200), LastChange: (600, 1200), MostPerRound: 2.6f),
        new(Rounds: (15, 21), Speed: (180, 300), FirstChange: (0, 1800), LastChange: (900, 1800), MostPerRound: 2.4f),
        new(Rounds: (5, 11), Speed: (240, 360), FirstChange: (1800, 2700), LastChange: (900, 1800), MostPerRound: 2.2f),
        new(Rounds: (1, 6), Speed: (240, 420), FirstChange: (2700, 3600), LastChange: (900, 1800), MostPerRound: 2f),
    ];

    public int winPropCount;

    public override int Score => winPropCount;

    /// <summary>Null if a damaged record names an unknown one.</summary>
    private Strategy? OwnStrategy => Strategies.ElementAtOrDefault(strategyIndex - 1);

    /// <summary>Creates a season's robots: one each of strategies 1 and 2, a drawn number of 3 and 4, and the rest of 5.</summary>
    public static List<ChampionsRobotInfo> MakeRobotData(int playerScore)
    {
        var robots = Draw<ChampionsRobotInfo>(ChampionsLeagueRecord.RobotCount);
        int[] strategies = [1, 2, .. Enumerable.Repeat(3, Draw((1, 4))), .. Enumerable.Repeat(4, Draw((4, 11)))];
        foreach (var (slot, robot) in robots.Index())
            robot.Enter(slot, slot < strategies.Length ? strategies[slot] : 5, playerScore);
        return robots;
    }

    protected override void AddRounds(int rounds) => winPropCount += GetWinCountEveryLevel(rounds);

    protected override void SetRobotTargetRoundsAndSpeed(DayOfWeek day, int playerLead)
    {
        if (OwnStrategy is not { } strategy)
            return;
        targetRounds = Draw(strategy.Rounds);
        speed = Draw(strategy.Speed);
        if (strategyIndex <= LastAdaptiveStrategy)
            targetRounds = targetRounds * EffortPercent(playerLead) / 100;
    }

    protected override (int From, int To) GetStartPassDayHourPoint() =>
        targetRounds switch
        {
            <= 15 => (8, 21),
            <= 30 => (8, 17),
            <= 40 => (12, 19),
            _ => (8, 13),
        };

    private static int EffortPercent(int playerLead) =>
        playerLead switch
        {
            > 300 => 150,
            > 200 => 125,
            >= 0 => 100,
            >= -200 => 75,
            >= -300 => 50,
            _ => 25,
        };

    private void Enter(int slot, int strategy, int playerScore)
    {
        index = slot;
        strategyIndex = strategy;
        firstChangeOffsetTime = Draw(OwnStrategy!.FirstChange);
        lastChangeOffsetTime = Draw(OwnStrategy.LastChange);
        Begin(Stage.Current.Clock.Now + firstChangeOffsetTime, playerScore);
    }

    private int GetWinCountEveryLevel(int rounds) =>
        (int)MathF.Ceiling(Stage.Current.Random.Float(1, OwnStrategy?.MostPerRound ?? 1) * rounds);

    /// <summary>The ranges of a robot's rounds a day, its seconds a round and its two offsets, and the most crowns of a round.</summary>
    private sealed record Strategy((int, int) Rounds, (int, int) Speed, (int, int) FirstChange, (int, int) LastChange, float MostPerRound);
}
