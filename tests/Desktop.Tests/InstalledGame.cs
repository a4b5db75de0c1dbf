using System.Diagnostics;
using SkiaSharp;

namespace Gemvault.Desktop.Tests;

/// <summary>
/// A copy of the real program in a temporary folder, with a display of its own. It is made from the published folder that the
/// environment variable GEMVAULT_PUBLISHED names, or else from this build.
/// </summary>
public sealed class InstalledGame : IDisposable
{
    private static readonly string? published = Environment.GetEnvironmentVariable("GEMVAULT_PUBLISHED");
    private static readonly TimeSpan timeout = TimeSpan.FromMinutes(5);

    // Small, because the window is rendered in software.
    private static readonly SKSizeI screenSize = new(400, 520);

    private readonly string folder = Directory.CreateTempSubdirectory("gemvault").FullName;
    private Process? process;

    public InstalledGame()
    {
        ShallowCopy(published ?? AppContext.BaseDirectory, Path.Combine(folder, "game"));
        if (published is null)
            Directory.CreateSymbolicLink(Path.Combine(folder, "game", "assets"), Assets.Open().PathOf(""));
        Display = new VirtualDisplay(folder, screenSize);
    }

    public VirtualDisplay Display { get; }

    /// <summary>Where the window lies on the display, once the game has started.</summary>
    public SKRectI Window { get; private set; }

    public string SaveFolder => Path.Combine(folder, "save");
    public string Save => Read(Path.Combine(SaveFolder, "UserData"));
    public string Log => Read(Path.Combine(folder, "log.txt"));

    /// <summary>
    /// Rewrites a file in a folder of the assets. Links are replaced by copies first, or the change would reach the source.
    /// </summary>
    public void ChangeAsset(string subfolder, string name, Func<string, string> change)
    {
        string assets = Path.Combine(folder, "game", "assets");
        ReplaceLink(assets);
        ReplaceLink(Path.Combine(assets, subfolder));
        string file = Path.Combine(assets, subfolder, name);
        File.WriteAllText(file, change(File.ReadAllText(file)));
    }

    public void Start(params string[] options)
    {
        string program = Path.Combine(folder, "game", "Gemvault");
        string[] arguments = ["--data", folder, "--seed", "1", .. options];
        process = published is null ? Display.Start("dotnet", [$"{program}.dll", .. arguments]) : Display.Start(program, arguments);
        WaitUntil("the window is open", () => Display.FindWindow("Gemvault") is not null && File.Exists(Path.Combine(folder, "log.txt")));
        Window = Display.FindWindow("Gemvault")!.Value;
    }

    public void WaitUntil(string what, Func<bool> condition, Action? retry = null)
    {
        var waited = Stopwatch.StartNew();
        while (!condition())
        {
            if (process!.HasExited || waited.Elapsed > timeout)
                Assert.Fail($"Gave up waiting until {what}. The game's log:\n{Log}");
            retry?.Invoke();
            Thread.Sleep(250);
        }
    }

    /// <summary>Ends the game as a system shutdown does, and checks that it has run without an error.</summary>
    public void Stop()
    {
        Process.Start("sh", ["-c", $"kill -TERM {process!.Id}"]).Dispose();
        Assert.True(process.WaitForExit(timeout), "The game ignores SIGTERM.");
        Assert.Equal(0, process.ExitCode);
        Assert.DoesNotContain($" {LogLevel.Error}: ", Log);
    }

    public void Dispose()
    {
        process?.Kill();
        process?.WaitForExit();
        process?.Dispose();
        Display.Dispose();
        Directory.Delete(folder, true);
    }

    private static string Read(string path)
    {
        if (!File.Exists(path))
            return "";
        using var reader = new StreamReader(new FileStream(path, FileMode.Open, FileAccess.Read, FileShare.ReadWrite));
        return reader.ReadToEnd();
    }

    private static void ReplaceLink(string link)
    {
        string source = Directory.ResolveLinkTarget(link, returnFinalTarget: true)!.FullName;
        File.Delete(link);
        ShallowCopy(source, link);
    }

    /// <summary>Copies a folder's files and links its subfolders.</summary>
    private static void ShallowCopy(string source, string target)
    {
        Directory.CreateDirectory(target);
        foreach (string file in Directory.GetFiles(source))
            File.Copy(file, Path.Combine(target, Path.GetFileName(file)));
        foreach (string subfolder in Directory.GetDirectories(source))
            Directory.CreateSymbolicLink(Path.Combine(target, Path.GetFileName(subfolder)), subfolder);
    }
}
