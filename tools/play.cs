#!/usr/bin/env dotnet
#:project ../tests/Driver/Driver.csproj
#:property PublishAot=false

// Plays levels many times and prints the win rates of a greedy and a random player.
//   dotnet run -c Release tools/play.cs -- [--games 200] [--player greedy|random] [--moves 99] [LEVEL ...]
// With --moves 99 nobody loses, and the last column shows the moves the greedy player needs in 95, 90, ... 60 % of games.
using System.Diagnostics;
using Gemvault.Level;
using Gemvault.Player;
using Gemvault.Testing;

int games = 200;
int moves = 0;
string? only = null;
var levels = new List<int>();
for (int i = 0; i < args.Length; i++)
{
    if (args[i] == "--games")
        games = int.Parse(args[++i]);
    else if (args[i] == "--moves")
        moves = int.Parse(args[++i]);
    else if (args[i] == "--player")
        only = args[++i];
    else
        levels.Add(int.Parse(args[i]));
}
if (levels.Count == 0)
    levels.AddRange(Enumerable.Range(1, 24));

var watch = Stopwatch.StartNew();
int stuck = 0;
Console.WriteLine("level  moves   greedy  left  missing   random   stuck   needed");
foreach (int level in levels)
{
    var greedy = only == "random" ? new Result() : Play(level, true);
    var random = only == "greedy" ? new Result() : Play(level, false);
    stuck += greedy.Stuck + random.Stuck;
    string needed = string.Join(
        ' ',
        new[] { 95, 90, 85, 80, 75, 70, 65, 60 }.Select(percent => greedy.Needed.ElementAtOrDefault(greedy.Needed.Count * percent / 100))
    );
    Console.WriteLine(
        $"{level, 5}  {Math.Max(greedy.Moves, random.Moves), 5}   {greedy.Won(games), 5:0} %  {greedy.Left, 4:0.0}  {greedy.Missing, 7:0.0}   {random.Won(games), 5:0} %   {greedy.Stuck + random.Stuck, 5}   {needed}"
    );
}
Console.WriteLine($"{watch.Elapsed.TotalSeconds:0} s");
return stuck == 0 ? 0 : 1;

Result Play(int level, bool isGreedy)
{
    var result = new Result();
    Parallel.For(1, games + 1, new ParallelOptions { MaxDegreeOfParallelism = 8 }, TryPlay);
    result.Needed.Sort();
    return result;

    void TryPlay(int seed)
    {
        try
        {
            PlayOnce(level, (ulong)seed, isGreedy, result);
        }
        catch (Exception problem)
        {
            int failures = Interlocked.Increment(ref result.Stuck);
            if (failures == 1)
                Console.WriteLine($"Level {level}, {(isGreedy ? "greedy" : "random")}, seed {seed}: {problem.Message.Split('\n')[0]}");
        }
    }
}

void PlayOnce(int level, ulong seed, bool isGreedy, Result result)
{
    var driver = new Driver(seed);
    LevelPlayer.Enter(driver, level, record => record.steps = moves > 0 ? moves : record.steps);
    UserDataManager.Instance.SaveGuideStep(GuideModelKey.PowerupClickGuide, 1);
    UserDataManager.Instance.SaveGuideStep(GuideModelKey.PowerupSwapGuide, 1);
    int all = GameManager.Moves;
    bool isWon = new LevelPlayer(driver, seed) { IsGreedy = isGreedy }.PlayToEnd();
    if (driver.Errors.FirstOrDefault() is { } error)
        throw new InvalidOperationException(error);
    lock (result)
    {
        result.Moves = all;
        if (isWon)
            result.Needed.Add(all - GameManager.Moves);
        else
            result.MissingPieces.Add(GameManager.LevelTarget.TargetDic.Values.Sum());
    }
}

/// <summary>The results of all games of one player in one level.</summary>
sealed class Result
{
    public int Moves;
    public int Stuck;

    /// <summary>Moves made in each game that was won.</summary>
    public readonly List<int> Needed = [];

    /// <summary>Goal pieces left in each lost game.</summary>
    public readonly List<int> MissingPieces = [];

    public float Won(int games) => 100f * Needed.Count / games;

    public double Left => Needed.Count == 0 ? 0 : Moves - Needed.Average();
    public double Missing => MissingPieces.Count == 0 ? 0 : MissingPieces.Average();
}
