using System.Collections.Concurrent;

namespace Gemvault.Testing;

/// <summary>Plays batches of games on several threads. A seed always plays the same game, whatever the threads.</summary>
public sealed class GameBatches(int threads)
{
    /// <summary>The number of games played so far.</summary>
    public int Count { get; private set; }

    public PlayedGame[] Play(int level, int moves, int firstSeed, int count, bool isGreedy = true, bool revives = true)
    {
        var games = new PlayedGame[count];
        Parallel.ForEach(
            Partitioner.Create(Enumerable.Range(0, count), EnumerablePartitionerOptions.NoBuffering),
            new ParallelOptions { MaxDegreeOfParallelism = threads },
            index => games[index] = PlayedGame.Play(level, moves, firstSeed + index, isGreedy, revives)
        );
        Count += count;
        return games;
    }
}
