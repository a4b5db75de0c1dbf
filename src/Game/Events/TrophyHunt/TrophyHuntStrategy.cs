namespace Gemvault.Events;

/// <summary>How a group of the cup event's robots plays. Each range includes its start and excludes its end.</summary>
/// <param name="Number">From 1, the keenest, to 4.</param>
/// <param name="FirstDelay">The seconds between the start of a run and a robot's first cups.</param>
/// <param name="LastPause">The seconds at the end of a run in which it wins nothing.</param>
/// <param name="CupsPerStep">The cups that it wins at a time.</param>
/// <param name="Hours">The local hours in which it plays, from the run's second day on.</param>
public sealed record TrophyHuntStrategy(
    int Number,
    (int From, int To) FirstDelay,
    (int From, int To) LastPause,
    (int From, int To) CupsPerStep,
    (int From, int To) Hours
)
{
    /// <summary>From so many first places on, the targets follow the player's own results.</summary>
    private const int ExperiencedWins = 4;

    private static readonly TrophyHuntStrategy Keen = new(1, (300, 1800), (0, 1200), (1, 6), (6, 24));
    private static readonly TrophyHuntStrategy Steady = new(2, (600, 3600), (600, 1800), (1, 4), (10, 22));
    private static readonly TrophyHuntStrategy Casual = new(3, (1800, 5400), (0, 0), (1, 3), (15, 22));
    private static readonly TrophyHuntStrategy Rare = new(4, (5400, 7200), (0, 0), (1, 3), (17, 20));

    public static TrophyHuntStrategy OfSlot(int index) =>
        index switch
        {
            <= 2 => Keen,
            <= 9 => Steady,
            <= 24 => Casual,
            _ => Rare,
        };

    /// <summary>Draws the cups that a robot is to win in one day.</summary>
    public int GetTodayTargetCup(TrophyHuntRecord history)
    {
        bool isExperienced = history.totalWinCount >= ExperiencedWins;
        return Number switch
        {
            1 => isExperienced ? FollowPlayer(history, 0.85f, 1.15f, 12, 40) : ForBeginner(history, 12, 20),
            2 => isExperienced ? FollowPlayer(history, 0.75f, 1, 8, 23) : ForBeginner(history, 8, 12),
            3 => Robot.Draw(isExperienced ? (6, 10) : (4, 8)),
            _ => Robot.Draw(isExperienced ? (1, 7) : (1, 4)),
        };
    }

    private static int ForBeginner(TrophyHuntRecord history, int min, int max) =>
        Math.Clamp(Robot.Draw((min, max)) + 2 * Math.Min(history.winStreak, 0), min, max);

    /// <summary>A share of the player's daily cups in a winning run, less after three or more other results in a row.</summary>
    private static int FollowPlayer(TrophyHuntRecord history, float minShare, float maxShare, int min, int max)
    {
        float daily = MathF.Ceiling((float)history.totalWinCupCount / history.totalWinCount) * 0.25f;
        int target = (int)MathF.Ceiling(Stage.Current.Random.Float(minShare * daily, maxShare * daily));
        int relief = history.winStreak <= -3 ? 2 * history.winStreak : 0;
        return Math.Clamp(target + relief, min, max);
    }
}
