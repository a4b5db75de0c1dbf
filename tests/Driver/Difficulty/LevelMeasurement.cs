using Gemvault.LevelDrawing;

namespace Gemvault.Testing;

/// <summary>How a greedy player and one who follows the hints fare in a level, and which of the rules for difficulty that breaks.</summary>
public sealed class LevelMeasurement
{
    public const int UsualGames = 200;

    private const int FirstSeed = 1;
    private const int NearMissPoints = 5;
    private const int NearMissGames = 1000;
    private const int HintBatch = 20;
    private const int RewardGames = 20;
    private const int FirstSkillLevel = 20;
    private const int MaxShuffledPercent = 20;

    /// <summary>Fewer losses say nothing about how close they are.</summary>
    private const int MinLosses = 10;

    private readonly List<PlayedGame> greedy = [];
    private readonly List<PlayedGame> hints = [];
    private readonly bool needsSkill;

    /// <param name="games">With fewer than <see cref="UsualGames"/>, a near miss is not measured again.</param>
    public LevelMeasurement(GameBatches batches, LevelPlan plan, int level, int moves, int games)
    {
        Level = level;
        Moves = moves;
        Band = plan.BandOf(level);
        needsSkill = level >= FirstSkillLevel && Band is not null && !plan.IsGreeting(level);
        greedy.AddRange(batches.Play(level, moves, FirstSeed, Band is null ? RewardGames : games, revives: Band is not null));
        if (games is >= UsualGames and < NearMissGames && Band?.Miss(Greedy.Percent) is > 0 and < NearMissPoints)
            greedy.AddRange(batches.Play(level, moves, FirstSeed + games, NearMissGames - games));
        // The hint player stops as soon as it is clear on which side of its limit it is.
        do hints.AddRange(batches.Play(level, moves, FirstSeed + hints.Count, HintBatch, isGreedy: false, revives: false));
        while (needsSkill && hints.Count < games && Math.Abs(Hints.Percent - Greedy.Percent / 2) < 1.5 * Hints.Error);
    }

    public int Level { get; }
    public int Moves { get; }
    public Band? Band { get; }
    public Share Greedy => Share.Of(greedy, game => game.IsWon);
    public Share Hints => Share.Of(hints, game => game.IsWon);

    /// <summary>The greedy player's losses that five more moves won.</summary>
    public Share CloseLosses => Share.Of(greedy.Where(game => !game.IsWon), game => game.Needed is not null);
    public Share Shuffled => Share.Of(greedy, game => game.WasShuffled);

    public IEnumerable<string> Problems()
    {
        string[] failures = [.. greedy.Concat(hints).Select(game => game.Failure).OfType<string>()];
        if (failures.Length > 0)
            yield return $"{failures.Length} games got stuck or logged an error, first {failures[0]}";
        if (Band?.Miss(Greedy.Percent) > 0)
            yield return $"the greedy player wins {Greedy.Percent:0.#} % of {Greedy.Total} games with {Moves} moves, outside {Band}";
        if (needsSkill && Hints.Percent > Greedy.Percent / 2)
            yield return $"the hint player wins {Hints} %, more than half of the greedy player's {Greedy} %";
        if (Band is not null && CloseLosses is { Total: >= MinLosses, Percent: <= 50 })
            yield return $"five more moves win only {CloseLosses} % of {CloseLosses.Total} lost games";
        if (Shuffled.Percent > MaxShuffledPercent)
            yield return $"{Shuffled} % of the games need a shuffle";
        if (Band is not null && greedy.Concat(hints).Any(game => game.Needed == 0))
            yield return "a game was won before the first move";
    }
}
