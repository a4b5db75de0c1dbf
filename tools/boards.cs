#!/usr/bin/env dotnet
#:project ../tests/Driver/Driver.csproj
#:property PublishAot=false

// Plays boards of chance side by side and tells what goes wrong, with the seed that shows it again.
//   dotnet run -c Release tools/boards.cs -- [--boards 2000] [--moves 30] [--seed 1]
using System.Diagnostics;
using Gemvault.Testing;

int Option(string name, int usual) => Array.IndexOf(args, name) is >= 0 and var i ? int.Parse(args[i + 1]) : usual;
var (boards, moves, first) = (Option("--boards", 2000), Option("--moves", 30), Option("--seed", 1));

var watch = Stopwatch.StartNew();
long played = 0,
    frames = 0;
int failed = 0,
    next = first;
var threads = Enumerable.Range(0, 8).Select(_ => new Thread(Play)).ToArray();
foreach (var thread in threads)
    thread.Start();
foreach (var thread in threads)
    thread.Join();
Console.WriteLine($"{boards} boards, {played} moves, {frames} frames in {watch.Elapsed.TotalSeconds:0.0} s; {failed} went wrong.");
return failed == 0 ? 0 : 1;

void Play()
{
    for (int seed; (seed = Interlocked.Increment(ref next) - 1) < first + boards; )
    {
        var player = new BoardPlayer((ulong)seed);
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
}
