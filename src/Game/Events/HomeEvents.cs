namespace Gemvault.Events;

/// <summary>The registry of the events and offers that appear on the home screen. Each registers itself beside its popups.</summary>
public sealed class HomeEvents
{
    private readonly Dictionary<EventType, Func<EventBase>> factories = [];

    public static HomeEvents Instance => Stage.Current.Get<HomeEvents>();

    public void Register(EventType type, Func<EventBase> create) => factories[type] = create;

    /// <summary>Creates an event's home object; null if it has none.</summary>
    public EventBase? Make(EventType type)
    {
        var created = factories.GetValueOrDefault(type)?.Invoke();
        created?.EventID = type;
        return created;
    }
}
