/*
 * Passes Play to CommandLine.Run, whose result is the exit code. Play holds the data folder's lock
 * while a Window runs, and shows an error dialog for what stops it. SIGTERM and SIGINT reach that
 * window through RequestExit, which shares the window variable.
 */
using System.Runtime.InteropServices;
using Gemvault.Desktop;

return CommandLine.Run(args, Play);

static int Play(LaunchOptions options)
{
    NativeHeap.LimitReserves();
    string folder = options.DataFolder;
    Window? window = null;
    using var ended = PosixSignalRegistration.Create(PosixSignal.SIGTERM, RequestExit);
    using var interrupted = PosixSignalRegistration.Create(PosixSignal.SIGINT, RequestExit);
    try
    {
        using var instanceLock = SingleInstanceLock.Enter(folder);
        if (instanceLock is null)
            return ErrorDialog.Show("Gemvault is already running.");
        window = new Window(options);
        using (window)
        {
            // HasDisplay takes a missing driver name for no display, and SDL has no name to give
            // until its video is started.
            if (!WindowFrame.HasDisplay())
                return ErrorDialog.Show(
                    "Gemvault can't start: there is no display to show it on.\n"
                        + "To play without one on Linux: apt install xvfb xauth, then put xvfb-run -a before the command."
                );
            window.Run();
        }
        return window.Failure is { } failure ? ErrorDialog.Show(failure, Path.Combine(folder, "log.txt")) : 0;
    }
    catch (Exception error)
    {
        return ErrorDialog.Show(error, folder);
    }

    // A termination signal, as on system shutdown, closes the window normally so that the game is saved.
    void RequestExit(PosixSignalContext signal)
    {
        window?.RequestExit();
        // Before there is a window, Cancel stays false and the signal ends the process as usual.
        signal.Cancel = ErrorDialog.Dismiss() && window is not null;
    }
}
