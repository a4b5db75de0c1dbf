#!/usr/bin/env dotnet
#:project ../tests/Driver/Driver.csproj
#:property PublishAot=false

// Players without a plan press whatever there is, from home through levels and back, and tell what goes wrong, with the seed that shows it again.
//   dotnet run -c Release tools/presses.cs -- [--players 8] [--presses 100000] [--seed 1] [--threads 4]
using System.Diagnostics;
using Gemvault.Testing;

int Option(string name, int usual) => Array.IndexOf(args, name) is >= 0 and var i ? int.Parse(args[i + 1]) : usual;
var (players, presses, first) = (Option("--players", 8), Option("--presses", 100_000), Option("--seed", 1));

var watch = Stopwatch.StartNew();
int failed = 0,
    next = first;
var threads = Enumerable.Range(0, Math.Min(players, Option("--threads", 4))).Select(_ => new Thread(Play)).ToArray();
foreach (var thread in threads)
    thread.Start();
foreach (var thread in threads)
    thread.Join();
Console.WriteLine($"{players} players, {presses} presses each in {watch.Elapsed.TotalSeconds:0} s; {failed} were stopped.");
return failed == 0 ? 0 : 1;

void Play()
{
    for (int seed; (seed = Interlocked.Increment(ref next) - 1) < first + players; )
    {
        var player = new HomePresser((ulong)seed, 1 + seed % 24);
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
                $"Player {seed}: {player.Game.Stage.Clock.Frame / 3600} minutes, {player.Homecomings} times home, {player.LevelsWon} levels won{end}"
            );
    }
}
