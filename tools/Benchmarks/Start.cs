using System.Diagnostics;

namespace Gemvault.Benchmarks;

/// <summary>Measures the time from process start to the first frame and to the start of the game.</summary>
public static class Start
{
    private static readonly TimeSpan timeout = TimeSpan.FromSeconds(30);

    public static void Measure()
    {
        string folder = Directory.CreateTempSubdirectory("gemvault").FullName;
        string log = Path.Combine(folder, "log.txt");
        var start = new ProcessStartInfo("dotnet", [typeof(Desktop.Window).Assembly.Location, "--data", folder])
        {
            RedirectStandardError = true,
        };
        if (OperatingSystem.IsLinux() && Environment.GetEnvironmentVariable("DISPLAY") is null)
            start.Environment["SDL_VIDEODRIVER"] = "offscreen";
        using var game = Process.Start(start)!;
        game.BeginErrorReadLine();
        SpinWait.SpinUntil(() => File.Exists(log) && new FileInfo(log).Length > 0, timeout);
        game.Kill();
        game.WaitForExit();
        Console.WriteLine(File.ReadLines(log).First());
        Directory.Delete(folder, true);
    }
}
