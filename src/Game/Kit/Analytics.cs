namespace Gemvault.Kit;

/// <summary>An analytics event with its ordered parameters.</summary>
public sealed record AnalyticsEvent(string Name, IReadOnlyList<KeyValuePair<string, object>> Parameters)
{
    /// <summary>The value of a parameter; null where the event has none of that name.</summary>
    public object? this[string parameter] => Parameters.FirstOrDefault(entry => entry.Key == parameter).Value;

    public override string ToString() => $"{Name}({string.Join(", ", Parameters.Select(entry => $"{entry.Key}: {entry.Value}"))})";
}

/// <summary>The most recent analytics events, kept in memory with or without a kit so that tests can read them.</summary>
public sealed class Analytics
{
    private const int Capacity = 500;

    private readonly Queue<AnalyticsEvent> events = new();

    public static Analytics Log => Stage.Current.Get<Analytics>();

    public IReadOnlyCollection<AnalyticsEvent> Events => events;

    /// <summary>The tokens passed to <see cref="AttrSdk.TrackEvent(string)"/>.</summary>
    public List<string> Milestones { get; } = [];

    /// <summary>The most recent event with this name, or null when none is kept.</summary>
    public AnalyticsEvent? Last(string name) => events.LastOrDefault(entry => entry.Name == name);

    internal void Add(AnalyticsEvent entry)
    {
        if (events.Count == Capacity)
            events.Dequeue();
        events.Enqueue(entry);
    }
}
