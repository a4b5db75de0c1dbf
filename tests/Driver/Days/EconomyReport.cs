/*
 * Averages the daily standings of the runs whose player buys nothing, and formats them as tables.
 * Lines picks these runs, takes one row of means for each listed day that has been reached, and
 * adds a second table of coins for each won level once at least one of them has won the last
 * level. Nothing in the runs is changed.
 */
using static Gemvault.Testing.Days.Tables;

namespace Gemvault.Testing.Days;

/// <summary>The tables of assets/config/README.md: means of the players who buy nothing.</summary>
public static class EconomyReport
{
    private static readonly int[] Days = [1, 3, 7, 10, 14, 18, 25, 30, 60, 100];

    /// <summary>
    /// Title and value stand in one entry, so the headings and the cells of Means keep the same
    /// order.
    /// </summary>
    private static readonly (string Title, Func<Standing, double> Of)[] Columns =
    [
        ("day", at => at.Day),
        ("next level", at => at.NextLevel),
        ("tries", at => at.Tries),
        ("wins", at => at.Wins),
        ("coins held", at => at.Coins),
        ("earned so far", at => at.Earned),
        ("boosters", at => at.Boosters),
        ("props", at => at.Props),
        ("area stages", at => at.AreaStages),
        ("chapter stages", at => at.ChapterStages),
        ("pass tier", at => at.PassTier),
        ("cards", at => at.Cards),
        ("revives bought", at => at.Revives),
    ];

    public static IEnumerable<string> Lines(DaysRun[] runs)
    {
        var thrifty = Array.FindAll(runs, run => !run.Habits.Buys);
        // Without this, the first element and the averages below would throw. Seeds that are all
        // even end here, since Habits.Of makes those players buy.
        if (thrifty.Length == 0)
            return [];
        // PlayDay adds one standing a day, even for days away, so day 7 is at index 6. The first
        // run sets the limit, and the others must have played at least as long: after 40 days the
        // rows stop at day 30.
        var rows = Days.Where(day => day <= thrifty[0].Day).Select(day => Means([.. thrifty.Select(run => run.Standings[day - 1])]));
        // Runs that have not got past the last level hold null here, and OfType drops them.
        Standing[] atLastLevel = [.. thrifty.Select(run => run.AtLastLevel).OfType<Standing>()];
        return
        [
            .. Table($"The economy: mean of {thrifty.Length} players who buy nothing", Columns.Select(column => column.Title), rows),
            .. atLastLevel.Length > 0 ? CoinsALevel(atLastLevel) : [],
        ];
    }

    private static object[] Means(Standing[] standings) => [.. Columns.Select(column => $"{standings.Average(column.Of):0}")];

    private static IEnumerable<string> CoinsALevel(Standing[] standings)
    {
        // A source that only some players have used still counts as 0 for the others, which lowers
        // its mean and its least.
        var sources = standings.SelectMany(at => at.CoinsBySource.Keys).Distinct();
        return Table(
            $"Coins for each won level, up to the last ({standings.Length} players)",
            ["source", "mean", "least", "most"],
            sources
                .OrderByDescending(source => standings.Sum(at => at.CoinsBySource.GetValueOrDefault(source)))
                .Select(source => Row(source, at => at.CoinsBySource.GetValueOrDefault(source)))
                .Append(Row("all that was earned", at => at.Earned))
                .Append(Row("held at the end", at => at.Coins))
        );

        object[] Row(string title, Func<Standing, int> coins)
        {
            // The cast keeps the fraction: 7 coins in 2 wins are 3.5. Dividing before averaging
            // gives each player the same weight, however many wins they have.
            double[] shares = [.. standings.Select(at => (double)coins(at) / at.Wins)];
            return [title, $"{shares.Average():0.0}", $"{shares.Min():0.0}", $"{shares.Max():0.0}"];
        }
    }
}
