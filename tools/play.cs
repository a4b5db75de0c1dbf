#!/usr/bin/env dotnet
#:project ../tests/Driver/Driver.csproj
#:property PublishAot=false
#:property TieredCompilation=false
#:property ConcurrentGarbageCollection=false

// Builds levels from their drawings, plays them, and prints the rules that they break. tools/levels/README.md has the options.
//   dotnet run -c Release tools/play.cs -- [--check | --tune [--aim 80]] [--games 200] [--rows]
//                                          [--table FILE.md] [--threads 2] [7 30-45 ...]
using System.Diagnostics;
using Gemvault.Engine;
using Gemvault.LevelDrawing;
using Gemvault.Testing;

var folder = new LevelFolder(Assets.Open());
bool onlyChecks = false;
bool tunes = false;
bool printsRows = false;
// Null means the middle of each level's own band.
int? aim = null;
string? table = null;
int games = LevelMeasurement.UsualGames;
int threads = Environment.ProcessorCount;
List<int> wanted = [];
// Options with a value advance i themselves to consume it. Anything unrecognised is read as a
// level number or range, such as 30-45.
for (int i = 0; i < args.Length; i++)
{
    if (args[i] == "--check")
        onlyChecks = true;
    else if (args[i] == "--tune")
        tunes = true;
    else if (args[i] == "--aim")
        aim = int.Parse(args[++i]);
    else if (args[i] == "--games")
        games = int.Parse(args[++i]);
    else if (args[i] == "--rows")
        printsRows = true;
    else if (args[i] == "--table")
        table = args[++i];
    else if (args[i] == "--threads")
        threads = int.Parse(args[++i]);
    else
        wanted.AddRange(folder.NumbersIn(args[i]));
}

var watch = Stopwatch.StartNew();
var batches = new GameBatches(threads);
var rules = new LevelRules(folder);
int[] numbers = wanted.Count > 0 ? [.. wanted] : folder.Numbers;
int problems = 0;
if (printsRows)
    Console.WriteLine(DifficultyTable.Header);
foreach (int number in numbers)
{
    // A level that can't be built counts as one problem and is neither checked nor played.
    if (folder.Build(number) is not { } level)
    {
        problems++;
        continue;
    }
    Report($"{number}", rules.ProblemsOf(number));
    // Rules are checked in every mode before this choice; --tune takes precedence if --check is
    // given too.
    if (tunes)
        Tune(number);
    else if (!onlyChecks)
        Measure(number, level.steps);
}
// Runs only when no levels were named, after the loop has built them all.
if (wanted.Count == 0)
    Report("all", rules.ProblemsOfKinds());
Console.WriteLine($"{numbers.Length} levels, {problems} problems; {batches.Count} games in {watch.Elapsed.TotalSeconds:0} s");
return problems == 0 ? 0 : 1;

void Tune(int number)
{
    // Levels without a band in the plan are skipped without a message or a problem.
    if (folder.Plan.BandOf(number) is not { } band)
        return;
    // Keeps the target off the band's edges: for a band of 70 to 90, an aim of 95 becomes 88 and
    // an aim of 60 becomes 75. Clamp throws if the band spans less than 7.
    var tuner = new MoveTuner(batches, number, band, Math.Clamp(aim ?? band.Middle, band.Low + 5, band.High - 2));
    if (tuner.Tune() is { } problem)
    {
        Report($"{number}", [problem]);
        return;
    }
    // Reached only when tuning succeeded; after a problem the level's moves stay as they were.
    folder.SetMoves(number, tuner.Moves);
    Console.WriteLine($"{number}: {tuner.Moves} moves, about {tuner.Rate} % of {tuner.Rate.Total} games, band {band}");
}

// Plays the level with its current moves. One measurement feeds the printed row, the table file
// and the problems, so the three agree.
void Measure(int number, int moves)
{
    var measurement = new LevelMeasurement(batches, folder.Plan, number, moves, games);
    if (printsRows)
        Console.WriteLine(DifficultyTable.RowOf(measurement));
    if (table is not null)
        DifficultyTable.Update(table, measurement, folder.Plan);
    Report($"{number}", measurement.Problems());
}

// Printing and counting belong together here, because the count decides the exit code.
void Report(string place, IEnumerable<string> found)
{
    foreach (string problem in found)
    {
        Console.WriteLine($"{place}: {problem}");
        problems++;
    }
}
