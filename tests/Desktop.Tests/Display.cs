/*
 * Provides a display for tests with real windows and runs the game on it as a child process. The
 * constructor starts a virtual X server only on Linux without a DISPLAY, and Dispose ends it.
 * Otherwise Name stays null and the game inherits the environment as it is.
 */
using System.Diagnostics;

namespace Gemvault.Desktop.Tests;

/// <summary>A screen for real windows: that of the machine, or one that nobody sees.</summary>
public sealed class Display : IDisposable
{
    private readonly Process? server;

    public Display()
    {
        if (!OperatingSystem.IsLinux() || Environment.GetEnvironmentVariable("DISPLAY") is { Length: > 0 })
            return;
        server = Process.Start(
            new ProcessStartInfo("Xvfb", "-displayfd 1 -screen 0 1280x1024x24 -nolisten tcp")
            {
                RedirectStandardOutput = true,
                RedirectStandardError = true,
            }
        )!;
        // With "-displayfd 1" the server picks a free number and prints it once it is ready, so
        // this read also waits for the start. A printed 99 becomes ":99".
        Name = $":{server.StandardOutput.ReadLine()}";
    }

    public string? Name { get; }

    /// <summary>Runs the game in a window and gives its exit code.</summary>
    public int Play(TimeSpan longest, params string[] arguments)
    {
        var start = new ProcessStartInfo("dotnet", [typeof(Window).Assembly.Location, .. arguments]) { RedirectStandardError = true };
        if (Name is not null)
            start.Environment["DISPLAY"] = Name;
        using var game = Process.Start(start)!;
        // The error output is read and dropped, because a full pipe would block the game.
        game.ErrorDataReceived += (_, _) => { };
        game.BeginErrorReadLine();
        if (game.WaitForExit(longest))
            return game.ExitCode;
        game.Kill();
        throw new TimeoutException($"The game did not end within {longest}.");
    }

    public void Dispose()
    {
        server?.Kill();
        server?.WaitForExit();
        server?.Dispose();
    }
}
