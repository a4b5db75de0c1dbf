using System.Diagnostics;
using Gemvault.Desktop;
using Gemvault.Gallery;
using Gemvault.Home;

namespace Gemvault.Benchmarks;

/// <summary>Measures the game's thread from the start of a new process until home is laid out and drawn.</summary>
public static class Start
{
    public const string Option = "--start";

    private const int Rounds = 3;

    public static void MeasureAll()
    {
        foreach (int daysAway in new[] { 0, 30 })
        {
            double time = Enumerable.Range(0, Rounds).Select(_ => InNewProcess(daysAway)).Median();
            Console.WriteLine($"From the start to home, {daysAway, 2} days away: {time:0} ms of the game's thread (at most 1500)");
        }
    }

    /// <summary>What the new process does. The frames of the splash screen count too.</summary>
    public static void Run(int daysAway)
    {
        using var warmUp = new JitWarmUp(Studio.Assets);
        using var studio = new Studio();
        var game = new LateGame(studio, daysAway);
        while (game.Driver.Stage.Scenes.Loaded.Any(scene => scene.Name != HomeScene.SceneName) || !HomeSceneUIManager.Exist)
            game.Frame();
        Console.WriteLine(Cost.ThreadTime);
    }

    private static double InNewProcess(int daysAway)
    {
        var start = new ProcessStartInfo(Environment.ProcessPath!, [Option, $"{daysAway}"]) { RedirectStandardOutput = true };
        using var process = Process.Start(start)!;
        return double.Parse(process.StandardOutput.ReadToEnd());
    }
}
