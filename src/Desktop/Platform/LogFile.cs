using System.Globalization;
using Gemvault.Engine;

namespace Gemvault.Desktop;

/// <summary>Keeps what the game says about itself in a file, that of the last run beside it.</summary>
public sealed class LogFile : IDisposable
{
    private const int MostLines = 20000;

    private readonly StreamWriter? file;
    private int lines;

    public LogFile(string folder)
    {
        string path = Path.Combine(folder, "log.txt");
        try
        {
            Directory.CreateDirectory(folder);
            if (File.Exists(path))
                File.Move(path, Path.Combine(folder, "log.old.txt"), overwrite: true);
            file = new StreamWriter(path) { AutoFlush = true };
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            Console.Error.WriteLine($"There is no log: {error.Message}");
        }
    }

    public void Follow(Log log) => log.Written += line => Write($"{line.Frame} {line.Level}: {line.Text}");

    public void Write(string text)
    {
        if (++lines > MostLines)
            return;
        try
        {
            file?.WriteLine($"{DateTime.Now.ToString("HH:mm:ss", CultureInfo.InvariantCulture)} {text}");
        }
        catch (IOException)
        {
            // A full disk takes no log either.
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
