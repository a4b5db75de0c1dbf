#!/usr/bin/env dotnet
#:project ../tests/Driver/Driver.csproj
#:property PublishAot=false

// Random players press buttons at home and in levels; prints each failure with the seed that reproduces it.
//   dotnet run -c Release tools/presses.cs -- [--players 8] [--presses 100000] [--seed 1] [--threads 4]
using System.Diagnostics;
using Gemvault.Testing;

int Option(string name, int fallback) => Array.IndexOf(args, name) is >= 0 and var i ? int.Parse(args[i + 1]) : fallback;
var players = Option("--players", 8);
var presses = Option("--presses", 100_000);
var first = Option("--seed", 1);

var watch = Stopwatch.StartNew();
int failed = 0;
Parallel.For(first, first + players, new ParallelOptions { MaxDegreeOfParallelism = Option("--threads", 4) }, Play);
Console.WriteLine($"{players} players, {presses} presses each in {watch.Elapsed.TotalSeconds:0} s; {failed} were stopped.");
return failed == 0 ? 0 : 1;

void Play(int seed)
{
    // Neighbouring seeds start far apart, so that a few players cover early and late levels.
    int level = 1 + (int)((seed - 1L) * 37 % HomePresser.LevelCount);
    var player = new HomePresser((ulong)seed, level);
    string end = "";
    try
    {
        player.Press(presses);
    }
    catch (Exception problem)
    {
        Interlocked.Increment(ref failed);
        end = $"\n{problem.Message}\n";
    }
    lock (watch)
        Console.WriteLine(
            $"Player {seed}, from level {level}: {player.Game.Stage.Clock.Frame / 3600} minutes, {player.HomeVisits} times home, {player.LevelsWon} levels won{end}"
        );
}
