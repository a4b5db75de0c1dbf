using System.Runtime.InteropServices;
using Gemvault.Desktop;

return CommandLine.Run(args, Play);

static int Play(LaunchOptions options)
{
    string folder = options.DataFolder;
    try
    {
        using var instanceLock = SingleInstanceLock.Enter(folder);
        if (instanceLock is null)
            return ErrorDialog.Show("Gemvault is already running.");
        using var window = new Window(options);
        // A termination signal, as on system shutdown, closes the window normally so that the game is saved.
        using var ended = PosixSignalRegistration.Create(PosixSignal.SIGTERM, RequestExit);
        using var interrupted = PosixSignalRegistration.Create(PosixSignal.SIGINT, RequestExit);
        window.Run();

        void RequestExit(PosixSignalContext signal)
        {
            signal.Cancel = true;
            window.RequestExit();
        }

        return window.HasFailed
            ? ErrorDialog.Show(
                $"Gemvault had to stop, because something in it is broken. Your progress is saved.\n\nDetails are in {folder}."
            )
            : 0;
    }
    catch (Exception error)
    {
        return ErrorDialog.Show(error, folder);
    }
}
