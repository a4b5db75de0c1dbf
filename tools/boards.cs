#!/usr/bin/env dotnet
#:project ../tests/Driver/Driver.csproj
#:property PublishAot=false
#:property TieredCompilation=false
#:property ConcurrentGarbageCollection=false

// Plays random boards in parallel, and in every other game a level with hats, nests or drop items. Prints each failure with the seed that
// reproduces it.
//   dotnet run -c Release tools/boards.cs -- [--boards 2000] [--moves 30] [--seed 1]
using System.Diagnostics;
using Gemvault.Board;
using Gemvault.Engine;
using Gemvault.LevelDrawing;
using Gemvault.Obstacles;
using Gemvault.Testing;

int Option(string name, int fallback) => Array.IndexOf(args, name) is >= 0 and var i ? int.Parse(args[i + 1]) : fallback;
var boards = Option("--boards", 2000);
var moves = Option("--moves", 30);
var first = Option("--seed", 1);

var folder = new LevelFolder(Assets.Open());
string[] visitors = [nameof(MagicHat), nameof(BirdNest), nameof(Bird), nameof(Helicopter)];
int[] levels = [.. folder.Numbers.Where(number => HasVisitors(folder.Read(number)))];

var watch = Stopwatch.StartNew();
long played = 0;
long frames = 0;
int failed = 0;
Parallel.For(first, first + boards, new ParallelOptions { MaxDegreeOfParallelism = Environment.ProcessorCount }, Play);
Console.WriteLine($"{boards} boards, {played} moves, {frames} frames in {watch.Elapsed.TotalSeconds:0.0} s; {failed} went wrong.");
return failed == 0 ? 0 : 1;

void Play(int seed)
{
    var player = new BoardPlayer((ulong)seed, seed % 2 == 0 ? folder.Read(levels[seed / 2 % levels.Length]) : null);
    try
    {
        player.Play(moves);
    }
    catch (PlayException problem)
    {
        Interlocked.Increment(ref failed);
        lock (watch)
            Console.WriteLine($"{problem.Message}\n");
    }
    Interlocked.Add(ref played, player.Moves);
    Interlocked.Add(ref frames, player.Fixture.Stage.Clock.Frame);
}

// Pieces that fly in from elsewhere, or leave at the bottom.
bool HasVisitors(GameLevel level) =>
    level
        .pieceInfo!.Select(row => row[2])
        .Concat(level.spawnerRuleInfo!.SelectMany(rule => rule.rule.Where((_, i) => i % 2 == 0)))
        .Any(id => folder.Pieces.allRegisteredPieces.TryGetValue(id, out var kind) && visitors.Contains(kind.piecePrefab));
