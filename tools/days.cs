#!/usr/bin/env dotnet
#:project ../tests/Driver/Driver.csproj
#:property PublishAot=false

// People play the whole game for a hundred days, and others look in now and then for a year; prints every fault, and then what the
// players have met. See docs/hundred-days.md.
//   dotnet run -c Release tools/days.cs -- [--players 16] [--days 100] [--visitors 16] [--visits 300] [--seed 1] [--threads 4]
//     [--saves FOLDER] [--report FOLDER]
using System.Collections.Concurrent;
using Gemvault.Interface;
using Gemvault.Testing.Days;

string? Text(string name) => Array.IndexOf(args, name) is >= 0 and var i ? args[i + 1] : null;
// The fallback applies only when the option is absent; text that isn't a whole number throws.
int Number(string name, int fallback) => Text(name) is { } text ? int.Parse(text) : fallback;

var runs = Seeds("--players").Select(seed => new DaysRun(seed)).ToArray();
InParallel(runs, Play);
// Must be read before the visitors start: it is the CPU time of the whole process, and theirs
// would otherwise count towards the players' days.
double secondsADay = Environment.CpuUsage.TotalTime.TotalSeconds / runs.Sum(run => run.Day);
var visitors = Seeds("--visitors").Select(seed => new VisitorRun(seed)).ToArray();
InParallel(visitors, LookIn);

// The runs were played on worker threads, so the first run's stage is made current here before
// PopupPages.Instance is read below. This needs at least one player.
runs[0].Game.Stage.MakeCurrent();
var coverage = new CoverageReport(runs);
string[] faults = [.. runs.SelectMany(run => run.Faults), .. visitors.SelectMany(visitor => visitor.Faults)];
string[] report =
[
    .. coverage.Lines(PopupPages.Instance.Ids),
    .. EconomyReport.Lines(runs),
    $"{visitors.Length} visitors came {visitors.Sum(visitor => visitor.Visits)} times.",
    $"{faults.Length} faults; {secondsADay:0.0} s of CPU time a day.",
];
Console.WriteLine(string.Join('\n', report));

string folder = Directory.CreateDirectory(Text("--report") ?? "artifacts/days").FullName;
// The faults go only into the file at this point, since the console has already shown them during
// the runs.
File.WriteAllLines(Path.Combine(folder, "report.md"), [.. report, .. faults]);
WriteCounts("popups.tsv", coverage.Popups);
WriteCounts("analytics.tsv", coverage.AnalyticsEvents);
WriteCounts("clicks.tsv", coverage.Counts);
return faults.Length == 0 ? 0 : 1;

// Seeds are consecutive: --seed 5 --players 3 gives 5, 6 and 7. Players and visitors start from
// the same first seed.
IEnumerable<ulong> Seeds(string count) => Enumerable.Range(Number("--seed", 1), Number(count, 16)).Select(seed => (ulong)seed);

// NoBuffering hands out one person at a time, so a thread that finishes early takes the next one
// instead of leaving it queued behind a long run.
void InParallel<T>(T[] people, Action<T> live) =>
    Parallel.ForEach(
        Partitioner.Create(people, EnumerablePartitionerOptions.NoBuffering),
        new ParallelOptions { MaxDegreeOfParallelism = Number("--threads", 4) },
        live
    );

void Play(DaysRun run)
{
    while (run.Day < Number("--days", 100))
    {
        // The number of faults before the day, so that only the new ones are printed after it.
        int known = run.Faults.Count;
        run.PlayDay();
        run.Faults[known..].ForEach(Console.WriteLine);
        // Tested after PlayDay, so a save holds the state at the end of that day.
        if (Text("--saves") is { } saves && DaysRun.SavedDays.Contains(run.Day))
            SavedDay.Write(run, Path.Combine(saves, $"seed{run.Seed}", $"day{run.Day}"));
    }
    Console.WriteLine($"Seed {run.Seed} has ended with {run.Faults.Count} faults.");
}

void LookIn(VisitorRun visitor)
{
    while (visitor.Visits < Number("--visits", 300))
        visitor.Visit();
    visitor.Faults.ForEach(Console.WriteLine);
    Console.WriteLine($"Visitor {visitor.Seed} has ended with {visitor.Faults.Count} faults.");
}

// Writes one line per entry, the key and its count with a tab between, into the report folder.
void WriteCounts(string name, IDictionary<string, int> counts) =>
    File.WriteAllLines(Path.Combine(folder, name), counts.Select(count => $"{count.Key}\t{count.Value}"));
