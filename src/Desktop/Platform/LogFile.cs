/*
 * Writes time-stamped lines to a file that is opened once, in the constructor. Follow connects a
 * Log to Write, which counts lines against a limit. If the file can't be opened, the field stays
 * null and later calls write nothing, so the game can run without a log.
 */
using System.Globalization;
using Gemvault.Engine;

namespace Gemvault.Desktop;

/// <summary>Writes the game's log to log.txt and keeps the previous run's as log.old.txt.</summary>
public sealed class LogFile : IDisposable
{
    private const int MaxLines = 20000;

    private readonly StreamWriter? file;
    private int lines;

    public LogFile(string folder)
    {
        string path = Path.Combine(folder, "log.txt");
        try
        {
            Directory.CreateDirectory(folder);
            // The old log must be moved before the writer opens, because opening empties a file
            // that is already there.
            if (File.Exists(path))
                File.Move(path, Path.Combine(folder, "log.old.txt"), overwrite: true);
            // Flushing after each line keeps the last lines before a crash.
            file = new StreamWriter(path) { AutoFlush = true };
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            Console.Error.WriteLine($"The log file can't be opened: {error.Message}");
        }
    }

    public void Follow(Log log) => log.Written += line => Write($"{line.Frame} {line.Level}: {line.Text}");

    public void Write(string text)
    {
        lines++;
        if (lines > MaxLines)
            return;
        try
        {
            file?.WriteLine($"{DateTime.Now.ToString("HH:mm:ss", CultureInfo.InvariantCulture)} {text}");
        }
        catch (IOException)
        {
            // There is nowhere left to log this.
        }
    }

    public void Dispose()
    {
        try
        {
            file?.Dispose();
        }
        catch (IOException) { }
    }
}
