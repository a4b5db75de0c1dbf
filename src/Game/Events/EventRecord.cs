namespace Gemvault.Events;

/// <summary>What an event saves: its public fields. Tables are arrays of arrays, because JSON has no rectangular ones.</summary>
public abstract class EventRecord
{
    /// <summary>Called after loading. Mends what a damaged file can hold: unknown states, wrong lengths, null entries.</summary>
    public virtual void Repair() { }

    /// <summary>Cuts or extends an array to a length, and creates the entries that are missing or null.</summary>
    protected static T[] WithLength<T>(T[]? items, int length, Func<T> create) =>
        [.. Enumerable.Range(0, length).Select(i => i < items?.Length && items[i] is { } item ? item : create())];
}
