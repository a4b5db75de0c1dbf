#!/usr/bin/env dotnet
#:project ../tests/Driver/Driver.csproj
#:property PublishAot=false
#:property ConcurrentGarbageCollection=false

// Random players press buttons at home and in levels; prints each failure with the seed that reproduces it.
//   dotnet run -c Release tools/presses.cs -- [--players 5000] [--presses 50] [--seed 1] [--threads 4] [--saves FOLDER [--damage]]
// They start just before a tutorial, an unlock or a new popup, from the first level to the champions league. They also hammer a button,
// hold one down, and close and reopen the game. Afterwards a person must still reach the next level with the mouse alone.
// --saves: the players take turns to start from the saves in this folder, as tools/days.cs writes them.
// --damage: each save has its events' records damaged first, and must still let a person play a level.
using System.Collections.Concurrent;
using Gemvault.Testing;
using Gemvault.Testing.Days;

string? Text(string name) => Array.IndexOf(args, name) is >= 0 and var i ? args[i + 1] : null;
int Number(string name, int fallback) => Text(name) is { } text ? int.Parse(text) : fallback;
int players = Number("--players", 5000);
int presses = Number("--presses", 50);
string[] saves = Text("--saves") is { } folder ? [.. Directory.GetDirectories(folder).Order()] : [];
List<FirstTime> firstTimes = saves.Length > 0 ? [] : FirstTime.FindAll();

bool isDamaged = args.Contains("--damage");
int failed = 0;
int homeVisits = 0;
int levelsWon = 0;
var seeds = Partitioner.Create(Enumerable.Range(Number("--seed", 1), players), EnumerablePartitionerOptions.NoBuffering);
Parallel.ForEach(seeds, new ParallelOptions { MaxDegreeOfParallelism = Number("--threads", 4) }, Play);
Console.WriteLine(
    $"{players} players, {presses} presses each in {Environment.CpuUsage.TotalTime.TotalSeconds:0} s of CPU time: {homeVisits} times home, {levelsWon} levels won; {failed} were stopped."
);
return failed == 0 ? 0 : 1;

void Play(int seed)
{
    string? save = saves.Length > 0 ? saves[seed % saves.Length] : null;
    var firstTime = save is null ? FirstTime.Pick(firstTimes, (ulong)seed) : null;
    var damage = new RecordDamage((ulong)seed);
    try
    {
        var game = save is null ? firstTime!.Start((ulong)seed) : StartSave((ulong)seed, save, damage);
        var player = new HomePresser(game, (ulong)seed);
        player.Press(presses);
        if (!isDamaged)
            player.LetPersonGoOn();
        Interlocked.Add(ref homeVisits, player.HomeVisits);
        Interlocked.Add(ref levelsWon, player.LevelsWon);
    }
    catch (Exception problem)
    {
        Interlocked.Increment(ref failed);
        string start = Path.GetFileName(save) ?? $"level {firstTime!.Level} ({firstTime.News})";
        Console.WriteLine($"Player {seed}, from {start}, was stopped: {problem}\n{string.Join("; ", damage.Done)}\n");
    }
}

Driver StartSave(ulong seed, string save, RecordDamage damage)
{
    var (disk, clock) = SavedDay.Read(save);
    if (isDamaged)
        damage.Apply(disk);
    var game = SavedDay.Start(seed, disk, clock);
    if (isDamaged)
        SingleTry.Play(game, seed);
    return game;
}
