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
        var window = new Window(options);
        using (window)
        {
            if (!WindowFrame.HasDisplay())
                return ErrorDialog.Show("Gemvault can't start: there is no display to show it on.");
            using var ended = PosixSignalRegistration.Create(PosixSignal.SIGTERM, RequestExit);
            using var interrupted = PosixSignalRegistration.Create(PosixSignal.SIGINT, RequestExit);
            window.Run();
        }
        return window.Failure is { } failure ? ErrorDialog.Show($"{failure}\n\nDetails are in {folder}.") : 0;

        // A termination signal, as on system shutdown, closes the window normally so that the game is saved.
        void RequestExit(PosixSignalContext signal)
        {
            // An open message box blocks the window, so the signal must end the program by itself.
            signal.Cancel = !ErrorDialog.IsOpen;
            ErrorDialog.IsMuted = true;
            window.RequestExit();
        }
    }
    catch (Exception error)
    {
        return ErrorDialog.Show(error, folder);
    }
}
