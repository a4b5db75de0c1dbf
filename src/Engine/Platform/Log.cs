namespace Gemvault.Engine;

public enum LogLevel
{
    Info,
    Warning,
    Error,
}

public readonly record struct LogLine(long Frame, LogLevel Level, string Text);

/// <summary>What the game says about itself; checks read it, the window keeps it in a file.</summary>
public sealed class Log(Clock clock)
{
    private const int Kept = 2000;
    private readonly Queue<LogLine> lines = new();
    private readonly HashSet<string> said = [];

    public event Action<LogLine>? Written;

    public IReadOnlyCollection<LogLine> Lines => lines;
    public int Errors { get; private set; }

    public void Info(string text) => Write(LogLevel.Info, text);

    public void Warning(string text) => Write(LogLevel.Warning, text);

    public void Error(string text) => Write(LogLevel.Error, text);

    public void Error(Exception error) => Write(LogLevel.Error, error.ToString());

    /// <summary>Says a thing the first time only.</summary>
    public void WarnOnce(string text)
    {
        if (said.Add(text))
            Warning(text);
    }

    private void Write(LogLevel level, string text)
    {
        if (level == LogLevel.Error)
            Errors++;
        var line = new LogLine(clock.Frame, level, text);
        if (lines.Count == Kept)
            lines.Dequeue();
        lines.Enqueue(line);
        Written?.Invoke(line);
    }
}
