#!/usr/bin/env dotnet
#:project ../tests/Driver/Driver.csproj
#:property PublishAot=false

// People play the whole game for a hundred days; prints every fault, and then what they have met. See docs/hundred-days.md.
//   dotnet run -c Release tools/days.cs -- [--players 16] [--days 100] [--seed 1] [--threads 4] [--saves FOLDER] [--report FOLDER]
using System.Collections.Concurrent;
using Gemvault.Interface;
using Gemvault.Testing.Days;

string? Text(string name) => Array.IndexOf(args, name) is >= 0 and var i ? args[i + 1] : null;
int Number(string name, int fallback) => Text(name) is { } text ? int.Parse(text) : fallback;

var runs = Enumerable.Range(Number("--seed", 1), Number("--players", 16)).Select(seed => new DaysRun((ulong)seed)).ToArray();
var oneAtATime = Partitioner.Create(runs, EnumerablePartitionerOptions.NoBuffering);
Parallel.ForEach(oneAtATime, new ParallelOptions { MaxDegreeOfParallelism = Number("--threads", 4) }, Play);

runs[0].Game.Stage.MakeCurrent();
var coverage = new CoverageReport(runs);
string[] faults = [.. runs.SelectMany(run => run.Faults)];
string[] report =
[
    .. coverage.Lines(PopupPages.Instance.Ids),
    .. EconomyReport.Lines(runs),
    $"{faults.Length} faults; {Environment.CpuUsage.TotalTime.TotalSeconds / runs.Sum(run => run.Day):0.0} s of CPU time a day.",
];
Console.WriteLine(string.Join('\n', report));

string folder = Directory.CreateDirectory(Text("--report") ?? "artifacts/days").FullName;
File.WriteAllLines(Path.Combine(folder, "report.md"), [.. report, .. faults]);
WriteCounts("popups.tsv", coverage.Popups);
WriteCounts("analytics.tsv", coverage.AnalyticsEvents);
WriteCounts("clicks.tsv", coverage.Counts);
return faults.Length == 0 ? 0 : 1;

void Play(DaysRun run)
{
    while (run.Day < Number("--days", 100))
    {
        int known = run.Faults.Count;
        run.PlayDay();
        run.Faults[known..].ForEach(Console.WriteLine);
        if (Text("--saves") is { } saves && DaysRun.SavedDays.Contains(run.Day))
            SavedDay.Write(run, Path.Combine(saves, $"seed{run.Seed}", $"day{run.Day}"));
    }
    Console.WriteLine($"Seed {run.Seed} has ended with {run.Faults.Count} faults.");
}

void WriteCounts(string name, IDictionary<string, int> counts) =>
    File.WriteAllLines(Path.Combine(folder, name), counts.Select(count => $"{count.Key}\t{count.Value}"));
