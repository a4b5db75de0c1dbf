using Gemvault.LevelDrawing;

namespace Gemvault.Testing;

/// <summary>
/// Finds the moves with which the greedy player wins a level as often as wanted. A game that was won after 20 moves tells the result
/// for every limit, so one batch serves them all. Other gems fall in the last five moves, so the later batches play near the limit.
/// </summary>
/// <param name="aim">The wanted win rate in percent, inside the band.</param>
public sealed class MoveTuner(GameBatches batches, int level, Band band, double aim)
{
    /// <summary>Far above the seeds of a <see cref="LevelMeasurement"/>.</summary>
    private const int FirstSeed = 1_000_000;
    private const int FirstBatch = 16;
    private const int FirstLimit = LevelPlan.MaxMoves + 5;
    private const int Batch = 32;
    private const int MaxGames = 240;

    /// <summary>A game counts for a limit that differs from its own by no more than this.</summary>
    private const int NearMoves = 3;

    /// <summary>Tuning ends once the rate is this many standard errors away from both ends of the band.</summary>
    private const double SafeErrors = 2.5;

    private readonly List<PlayedGame> games = [];

    public int Moves { get; private set; }

    /// <summary>The estimated win rate with <see cref="Moves"/>.</summary>
    public Share Rate { get; private set; }

    /// <summary>Sets <see cref="Moves"/>, and returns why no allowed number of moves fits; null when one does.</summary>
    public string? Tune()
    {
        games.AddRange(batches.Play(level, FirstLimit, FirstSeed, FirstBatch, revives: false));
        Choose(Enumerable.Range(LevelPlan.MinMoves, LevelPlan.MaxMoves - LevelPlan.MinMoves + 1), _ => games);
        while (games.Count < MaxGames && Failure is null && !IsHopeless && (games.Count == FirstBatch || !IsSafelyInBand))
        {
            games.AddRange(batches.Play(level, Moves, FirstSeed + games.Count, Batch));
            var nearby = Enumerable.Range(Moves - NearMoves, 2 * NearMoves + 1);
            Choose(
                nearby.Where(moves => moves is >= LevelPlan.MinMoves and <= LevelPlan.MaxMoves),
                moves => games.Skip(FirstBatch).Where(game => Math.Abs(game.Moves - moves) <= NearMoves)
            );
        }
        return Failure ?? (band.Miss(Rate.Percent) == 0 ? null : DescribeMiss());
    }

    private string? Failure => games.Select(game => game.Failure).FirstOrDefault(failure => failure is not null);

    private bool IsSafelyInBand =>
        band.Miss(Rate.Percent - SafeErrors * Rate.Error) == 0 && band.Miss(Math.Min(100, Rate.Percent + SafeErrors * Rate.Error)) == 0;

    private bool IsHopeless =>
        Moves == LevelPlan.MinMoves && Rate.Percent - Rate.Error > band.High
        || Moves == LevelPlan.MaxMoves && Rate.Percent + 1.5 * Rate.Error < band.Low;

    private void Choose(IEnumerable<int> limits, Func<int, IEnumerable<PlayedGame>> gamesFor)
    {
        // Of limits with the same rate, the one on the side of the aim is taken.
        (Moves, Rate) = limits
            .Select(moves => (Moves: moves, Rate: Share.Of(gamesFor(moves), game => game.Needed <= moves)))
            .MinBy(limit => (Math.Abs(limit.Rate.Percent - aim), limit.Rate.Percent < aim ? -limit.Moves : limit.Moves));
    }

    private string DescribeMiss()
    {
        int? median = games
            .Take(FirstBatch)
            .Select(game => game.Needed)
            .OrderBy(needed => needed ?? int.MaxValue)
            .ElementAt(FirstBatch / 2);
        string verdict = Rate.Percent > band.High ? "TOO EASY" : "TOO HARD";
        return $"{verdict}: {Rate} % with {Moves} moves, band {band}; "
            + $"half the games need {median?.ToString() ?? $"over {FirstLimit}"} moves";
    }
}
