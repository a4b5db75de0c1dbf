namespace Gemvault.Engine;

/// <summary>How serious a line of the log is.</summary>
public enum LogLevel
{
    Info,
    Warning,
    Error,
}

/// <summary>One line of the log, with the frame in which it was written.</summary>
public readonly record struct LogLine(long Frame, LogLevel Level, string Text);

/// <summary>The game's log. Tests read it, and the window writes it to a file.</summary>
public sealed class Log(Clock clock)
{
    private const int MaxLines = 2000;
    private readonly Queue<LogLine> lines = new();
    private readonly HashSet<string> warned = [];

    public event Action<LogLine>? Written;

    /// <summary>Raised after an exception has been logged.</summary>
    public event Action<Exception>? ExceptionLogged;

    public IReadOnlyCollection<LogLine> Lines => lines;
    public int Errors { get; private set; }

    public void Info(string text) => Write(LogLevel.Info, text);

    public void Warning(string text) => Write(LogLevel.Warning, text);

    public void Error(string text) => Write(LogLevel.Error, text);

    public void Error(Exception error, string? label = null)
    {
        Write(LogLevel.Error, label is null ? $"{error}" : $"{label}: {error}");
        ExceptionLogged?.Invoke(error);
    }

    /// <summary>Logs a warning unless the same text has been logged by this method before.</summary>
    public void WarnOnce(string text)
    {
        if (warned.Add(text))
            Warning(text);
    }

    private void Write(LogLevel level, string text)
    {
        if (level == LogLevel.Error)
            Errors++;
        var line = new LogLine(clock.Frame, level, text);
        if (lines.Count == MaxLines)
            lines.Dequeue();
        lines.Enqueue(line);
        Written?.Invoke(line);
    }
}
