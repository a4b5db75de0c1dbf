namespace Gemvault.Kit;

/// <summary>One event of the game's statistics, with its parameters in their order.</summary>
public sealed record AnalyticsEvent(string Name, IReadOnlyList<KeyValuePair<string, object>> Parameters)
{
    /// <summary>The value of a parameter; null where the event has none of that name.</summary>
    public object? this[string parameter] => Parameters.FirstOrDefault(entry => entry.Key == parameter).Value;

    public override string ToString() => $"{Name}({string.Join(", ", Parameters.Select(entry => $"{entry.Key}: {entry.Value}"))})";
}

/// <summary>The last events of the game's statistics. They stay on this machine: checks read them here, developers in the log.</summary>
public sealed class Analytics
{
    private const int Kept = 500;

    private readonly Queue<AnalyticsEvent> events = new();

    public static Analytics Log => Stage.Current.Get<Analytics>();

    public IReadOnlyCollection<AnalyticsEvent> Events => events;

    /// <summary>The milestones that were reported to the attribution service.</summary>
    public List<string> Milestones { get; } = [];

    /// <summary>The last event of a name, if it is among the kept ones.</summary>
    public AnalyticsEvent? Last(string name) => events.LastOrDefault(entry => entry.Name == name);

    internal void Add(AnalyticsEvent entry)
    {
        if (events.Count == Kept)
            events.Dequeue();
        events.Enqueue(entry);
        Stage.Current.Log.Info($"{entry}");
    }
}
