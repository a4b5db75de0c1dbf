/*
 * Adds up what several runs have seen and writes it out as lines of text. The three sums are taken
 * once, when the report is constructed, while the season pass results and the rows of players read
 * the runs again at each call. Construct it therefore after the last day has been played, or the
 * two halves describe different moments. Lines puts together a row for each player, the won and
 * lost counts of the events, and the popups that no run has opened.
 */
using static Gemvault.Testing.Days.Tables;

namespace Gemvault.Testing.Days;

/// <summary>What the players of some runs have reached and met between them.</summary>
public sealed class CoverageReport(DaysRun[] runs)
{
    public SortedDictionary<string, int> Popups { get; } = Sum(runs, sights => sights.Popups);
    public SortedDictionary<string, int> AnalyticsEvents { get; } = Sum(runs, sights => sights.AnalyticsEvents);
    public SortedDictionary<string, int> Counts { get; } = Sum(runs, sights => sights.Counts);

    /// <summary>How often each event has ended with its prize, and without.</summary>
    public (string Event, int Won, int Lost)[] Results =>
        [
            ("duel", Logged("event_pveevent_reward_get"), Logged("event_pveevent_end") - Logged("event_pveevent_reward_get")),
            ("cave", Logged("event_lavaevent_finish"), Logged("event_lavaevent_end")),
            ("race", Claims("KartRaceMainPopup"), Continues("KartRaceMainPopup") + Counts.GetValueOrDefault("KartRace_GameOver")),
            ("cup", Claims("TrophyHuntMainPopup"), Continues("TrophyHuntMainPopup")),
            ("weekly league", Claims("Home"), Continues("Home")),
            ("champions league", Logged("JC_reward_get"), Continues("ChampionsLeagueMainPopup")),
            ("collect event", Logged("event_collectevent_complete"), Logged("event_collectevent_end")),
            ("season pass", PassSeasons.Count(end => end.HasAllTiers), PassSeasons.Count(end => !end.HasAllTiers)),
            ("album", Logged("collection_complete"), Counts.GetValueOrDefault(Sights.AlbumLost)),
            ("super rainbow", Logged("SR_effective"), Logged("SR_ineffective")),
        ];

    /// <summary>The last day of each season of the pass that has ended.</summary>
    private IEnumerable<Standing> PassSeasons =>
        runs.SelectMany(run => run.Standings.Zip(run.Standings.Skip(1)))
            .Where(days => days.Second.PassTier < days.First.PassTier)
            .Select(days => days.First);

    /// <summary>
    /// The headings and the cells of Row are matched by position alone, so a column has to be added
    /// or moved in both. Registered names must equal the keys of Popups exactly, including case, to
    /// count as opened; Except also drops duplicates, so a name registered twice is listed once.
    /// </summary>
    public IEnumerable<string> Lines(IEnumerable<string> registeredPopups) =>
        [
            .. Table(
                "Players",
                [
                    "seed",
                    "skill",
                    "next level",
                    "areas",
                    "chapters",
                    "champions rounds",
                    "tries",
                    "wins",
                    "days away",
                    "closed abruptly",
                    "purchases",
                    "books compared",
                    "faults",
                ],
                runs.Select(Row)
            ),
            .. Table("Events", ["event", "won", "lost"], Results.Select(result => (object[])[result.Event, result.Won, result.Lost])),
            $"{Popups.Count} popups and {AnalyticsEvents.Count} analytics events were seen.",
            $"Registered popups that never opened: {string.Join(", ", registeredPopups.Except(Popups.Keys).Order())}",
            "",
        ];

    /// <summary>
    /// Puts the pairs of all runs in one sequence and adds the values by key: 2 in one run and 3 in
    /// another give 5. A name that no run has counted gets no key at all, which is why readers ask
    /// with a default of 0. It is static because the property initializers call it.
    /// </summary>
    private static SortedDictionary<string, int> Sum(DaysRun[] runs, Func<Sights, Dictionary<string, int>> counts) =>
        new(
            runs.SelectMany(run => counts(run.Sights)).AggregateBy(count => count.Key, 0, (sum, count) => sum + count.Value).ToDictionary()
        );

    private static object[] Row(DaysRun run)
    {
        // The last standing holds the totals so far, so a run needs at least one finished day;
        // with none, the index throws.
        var (counts, logged, end) = (run.Sights.Counts, run.Sights.AnalyticsEvents, run.Standings[^1]);
        return
        [
            run.Seed,
            run.Habits.Skill,
            end.NextLevel,
            end.AreaStages / Standing.StagesOfArea,
            logged.GetValueOrDefault("SAVE_story_finish"),
            logged.GetValueOrDefault("JC_round_end_success"),
            end.Tries,
            end.Wins,
            counts.GetValueOrDefault(Sights.DaysAway),
            counts.GetValueOrDefault(Sights.Closings),
            counts.GetValueOrDefault(Sights.Purchase),
            run.Ledger.Checks,
            run.Faults.Count,
        ];
    }

    /// <summary>
    /// A name that was never logged gives 0, and so does a misspelled one, without any error.
    /// </summary>
    private int Logged(string name) => AnalyticsEvents.GetValueOrDefault(name);

    /// <summary>
    /// The key joins page and button with a colon and a space, as in "Home: Common_Claim_Button",
    /// and has to match the counted key to the letter.
    /// </summary>
    private int Claims(string page) => Counts.GetValueOrDefault($"{page}: Common_Claim_Button");

    private int Continues(string page) => Counts.GetValueOrDefault($"{page}: Continue_Button");
}
