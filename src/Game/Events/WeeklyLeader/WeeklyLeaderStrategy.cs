namespace Gemvault.Events;

/// <summary>How a group of the weekly league's robots plays. Each range includes its start and excludes its end.</summary>
/// <param name="RestDays">The days of a week on which it does not play.</param>
/// <param name="Rounds">The rounds that it wins on any other day.</param>
/// <param name="RoundSeconds">The time that one round takes.</param>
/// <param name="FirstDelay">The seconds between the league's unlock and its first round.</param>
/// <param name="LastPause">The seconds at the end of a week in which it wins nothing.</param>
/// <param name="HeadStart">Its points when the league unlocks on a Monday, a Tuesday, and so on.</param>
public sealed record WeeklyLeaderStrategy(
    (int From, int To) RestDays,
    (int From, int To) Rounds,
    (int From, int To) RoundSeconds,
    (int From, int To) FirstDelay,
    (int From, int To) LastPause,
    IReadOnlyList<(int From, int To)> HeadStart
)
{
    private static readonly WeeklyLeaderStrategy Keen = new(
        RestDays: (1, 2),
        Rounds: (15, 21),
        RoundSeconds: (120, 300),
        FirstDelay: (0, 600),
        LastPause: (300, 900),
        HeadStart: [(0, 1), (5, 21), (10, 21), (15, 21), (15, 26), (20, 31), (25, 41)]
    );
    private static readonly WeeklyLeaderStrategy Steady = new(
        RestDays: (2, 3),
        Rounds: (10, 16),
        RoundSeconds: (180, 420),
        FirstDelay: (0, 1200),
        LastPause: (600, 1200),
        HeadStart: [(0, 1), (0, 16), (5, 21), (10, 21), (15, 21), (15, 26), (15, 31)]
    );
    private static readonly WeeklyLeaderStrategy Casual = new(
        RestDays: (3, 4),
        Rounds: (5, 11),
        RoundSeconds: (240, 480),
        FirstDelay: (0, 1800),
        LastPause: (900, 1800),
        HeadStart: [(0, 1), (0, 11), (5, 11), (5, 16), (5, 21), (5, 21), (10, 21)]
    );
    private static readonly WeeklyLeaderStrategy Rare = new(
        RestDays: (4, 8),
        Rounds: (1, 6),
        RoundSeconds: (120, 300),
        FirstDelay: (1800, 2700),
        LastPause: (900, 1800),
        HeadStart: [(0, 1), (0, 6), (0, 7), (0, 8), (0, 9), (0, 10), (0, 11)]
    );

    /// <summary>The strategy with a number from 1, the keenest, to 4.</summary>
    public static WeeklyLeaderStrategy Of(int number) =>
        number switch
        {
            1 => Keen,
            2 => Steady,
            3 => Casual,
            _ => Rare,
        };

    /// <summary>A week has one keen robot, one steady one, a drawn number of casual ones, and the rest play rarely.</summary>
    public static int NumberOfSlot(int slot, int casualCount) =>
        slot switch
        {
            0 => 1,
            1 => 2,
            _ => slot < 2 + casualCount ? 3 : 4,
        };
}
