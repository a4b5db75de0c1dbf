namespace Gemvault.Events;

/// <summary>What an event saves: its public fields. Tables are arrays of arrays, because JSON has no rectangular ones.</summary>
public abstract class EventRecord
{
    /// <summary>A unix time in the year 5138.</summary>
    public const long LatestTime = 100_000_000_000;

    /// <summary>Called after loading. Mends what a damaged file can hold: unknown states, wrong lengths, null entries.</summary>
    public virtual void Repair() { }

    /// <summary>Sets to 0 each of its <c>long</c> fields, which are unix times, that is too large for date arithmetic.</summary>
    internal void ClearImpossibleTimes()
    {
        foreach (var field in GetType().GetFields())
            if (!field.IsLiteral && field.GetValue(this) is long time && time is < -LatestTime or > LatestTime)
                field.SetValue(this, 0L);
    }

    /// <summary>Cuts or extends an array to a length, and creates the entries that are missing or null.</summary>
    protected static T[] WithLength<T>(T[]? items, int length, Func<T> create) =>
        [.. Enumerable.Range(0, length).Select(i => i < items?.Length && items[i] is { } item ? item : create())];
}
