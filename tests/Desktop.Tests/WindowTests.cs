using System.Diagnostics;
using System.Text.Json.Nodes;
using Gemvault.App;
using Gemvault.Board;
using Gemvault.Level;
using SkiaSharp;

namespace Gemvault.Desktop.Tests;

/// <summary>Runs the real program and drives it from outside. It waits only for what it can observe: log, pixels and save file.</summary>
[Trait("Speed", "Slow"), Collection(nameof(StudioThread))]
public sealed class WindowTests(StudioThread thread) : IDisposable
{
    /// <summary>Leaves room for the tutorial's moving hand and the other animations.</summary>
    private const double MaxPixelDifference = 4;

    private static readonly TimeSpan timeout = TimeSpan.FromMinutes(5);

    // Small, because the window is rendered in software.
    private static readonly SKSizeI screenSize = new(400, 520);

    private readonly string folder = Directory.CreateTempSubdirectory("gemvault").FullName;
    private Process? game;

    private string Log => ReadData("log.txt");

    public void Dispose()
    {
        game?.Kill();
        game?.WaitForExit();
        game?.Dispose();
        Directory.Delete(folder, true);
    }

    /// <summary>The goal of level 1 is cut down to its tutorial's move, so that the win depends on neither timing nor random numbers.</summary>
    [LinuxFact]
    public void A_level_is_won_in_a_real_window()
    {
        var headless = new Driver();
        Boot.Start(headless.Stage);
        headless.Until(() => headless.Stage.Find<GameManager>() is not null && GuideManagerInGame.IsGuiding);
        var board = GameBoardManager.instance;
        var move = GuideManagerInGame.Instance.curGuideData!.guideMoves[0];
        string program = InstallGame(goalPieceId: board.slotGrid[move.fromPos].nextPiece!.id);

        using var display = new VirtualDisplay(folder, screenSize);
        game = display.Start("dotnet", program, "--data", folder, "--seed", "1");
        WaitUntil("the game has started", () => Log.Length > 0);
        var window = display.FindWindow("Gemvault");
        headless.Stage.Screen.Resize(window.Width, window.Height);
        headless.Seconds(2);
        var from = ScreenPixelOf(move.fromPos);
        var to = ScreenPixelOf(move.toPos);
        using var tutorial = thread.Run(studio => studio.Draw(headless.Stage));
        WaitUntil("the window shows the tutorial", () => IsOnScreen(tutorial));

        // A drag may come before the board takes input, so it is repeated.
        WaitUntil("the win is saved", IsWinSaved, retry: () => display.Drag(from, to));

        Process.Start("sh", ["-c", $"kill -TERM {game.Id}"]).Dispose();
        Assert.True(game.WaitForExit(timeout), "The game ignores SIGTERM.");
        Assert.Equal(0, game.ExitCode);
        Assert.True(IsWinSaved());
        Assert.DoesNotContain($" {LogLevel.Error}: ", Log);

        SKPointI ScreenPixelOf(GridPosition cell)
        {
            var offset = board.GetGridPositionWorldPosition(cell) * headless.Stage.Screen.PixelsPerUnit;
            return new SKPointI(window.MidX + (int)offset.X, window.MidY - (int)offset.Y);
        }

        bool IsOnScreen(SKBitmap expected)
        {
            using var screenshot = display.Capture(window);
            return MeanDifference(expected, screenshot) < MaxPixelDifference;
        }
    }

    private bool IsWinSaved() => ReadData("save/UserData").Contains("\"nextLevel\":2");

    private string ReadData(string name)
    {
        string path = Path.Combine(folder, name);
        if (!File.Exists(path))
            return "";
        using var reader = new StreamReader(new FileStream(path, FileMode.Open, FileAccess.Read, FileShare.ReadWrite));
        return reader.ReadToEnd();
    }

    private void WaitUntil(string what, Func<bool> condition, Action? retry = null)
    {
        var waited = Stopwatch.StartNew();
        while (!condition())
        {
            if (game!.HasExited || waited.Elapsed > timeout)
                Assert.Fail($"Gave up waiting until {what}. The game's log:\n{Log}");
            retry?.Invoke();
            Thread.Sleep(250);
        }
    }

    /// <summary>Installs a copy of the game whose level 1 asks for three pieces of one kind, and returns the program's path.</summary>
    private string InstallGame(int goalPieceId)
    {
        var assets = Assets.Open();
        string target = Path.Combine(folder, "game");
        string levels = Path.Combine(target, "assets", "levels");
        ShallowCopy(AppContext.BaseDirectory, target);
        ShallowCopy(assets.PathOf(""), Path.Combine(target, "assets"));
        // The link is replaced by a real copy, or the change would reach the source tree.
        File.Delete(levels);
        ShallowCopy(assets.PathOf("levels"), levels);

        string levelFile = Path.Combine(levels, "u_level1.json");
        var level = JsonNode.Parse(File.ReadAllText(levelFile))!;
        level["targetInfo"] = JsonNode.Parse($"[[{goalPieceId},3],[0,0],[0,0],[0,0]]");
        File.WriteAllText(levelFile, level.ToJsonString());
        return Path.Combine(target, Path.GetFileName(typeof(Window).Assembly.Location));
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

    /// <summary>The mean difference per colour channel, from 0 to 255.</summary>
    private static double MeanDifference(SKBitmap one, SKBitmap other) =>
        one.Pixels.Zip(other.Pixels, (a, b) => Math.Abs(a.Red - b.Red) + Math.Abs(a.Green - b.Green) + Math.Abs(a.Blue - b.Blue)).Average()
        / 3;
}
