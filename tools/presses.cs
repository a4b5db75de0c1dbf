#!/usr/bin/env dotnet
#:project ../tests/Driver/Driver.csproj
#:property PublishAot=false
#:property ConcurrentGarbageCollection=false

// Random players press buttons at home and in levels; prints each failure with the seed that reproduces it.
//   dotnet run -c Release tools/presses.cs -- [--players 8] [--presses 100000] [--seed 1] [--threads 4] [--saves FOLDER [--damage]]
// --saves: the players take turns to start from the saves in this folder, as tools/days.cs writes them.
// --damage: each save has its events' records damaged first, and must still let a person play a level.
using System.Collections.Concurrent;
using Gemvault.Testing;
using Gemvault.Testing.Days;

string? Text(string name) => Array.IndexOf(args, name) is >= 0 and var i ? args[i + 1] : null;
int Number(string name, int fallback) => Text(name) is { } text ? int.Parse(text) : fallback;
int players = Number("--players", 8);
int presses = Number("--presses", 100_000);
string[] saves = Text("--saves") is { } folder ? [.. Directory.GetDirectories(folder).Order()] : [];

int failed = 0;
var seeds = Partitioner.Create(Enumerable.Range(Number("--seed", 1), players), EnumerablePartitionerOptions.NoBuffering);
Parallel.ForEach(seeds, new ParallelOptions { MaxDegreeOfParallelism = Number("--threads", 4) }, Play);
Console.WriteLine(
    $"{players} players, {presses} presses each in {Environment.CpuUsage.TotalTime.TotalSeconds:0} s of CPU time; {failed} were stopped."
);
return failed == 0 ? 0 : 1;

void Play(int seed)
{
    // Neighbouring seeds start far apart, so that a few players cover early and late levels.
    int level = 1 + (int)((seed - 1L) * 37 % HomePresser.LevelCount);
    string? save = saves.Length > 0 ? saves[seed % saves.Length] : null;
    string name = $"Player {seed}, from {Path.GetFileName(save) ?? $"level {level}"}";
    var damage = new RecordDamage((ulong)seed);
    try
    {
        var player = save is null ? new HomePresser((ulong)seed, level) : FromSave((ulong)seed, save, damage);
        player.Press(presses);
        Console.WriteLine(
            $"{name}: {player.Game.Stage.Clock.Frame / 3600} minutes, {player.HomeVisits} times home, {player.LevelsWon} levels won"
        );
    }
    catch (Exception problem)
    {
        Interlocked.Increment(ref failed);
        Console.WriteLine($"{name} was stopped: {problem}\n{string.Join("; ", damage.Done)}\n");
    }
}

HomePresser FromSave(ulong seed, string save, RecordDamage damage)
{
    bool isDamaged = args.Contains("--damage");
    var (disk, clock) = SavedDay.Read(save);
    if (isDamaged)
        damage.Apply(disk);
    var game = SavedDay.Start(seed, disk, clock);
    if (isDamaged)
        SingleTry.Play(game, seed);
    return new HomePresser(game, seed);
}
