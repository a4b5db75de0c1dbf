using System.Collections;
using System.Reflection;

namespace Gemvault.Events;

/// <summary>What an event saves: its public fields. Tables are arrays of arrays, because JSON has no rectangular ones.</summary>
public abstract class EventRecord
{
    /// <summary>A unix time in the year 5138.</summary>
    public const long LatestTime = 100_000_000_000;

    private const int LargestCount = 1_000_000_000;

    /// <summary>Called after loading. Mends what a damaged file can hold: unknown states, wrong lengths, null entries.</summary>
    public virtual void Repair() { }

    /// <summary>False if the record has lost what <see cref="Repair"/> can't bring back. The save then counts as damaged.</summary>
    internal virtual bool IsWhole => true;

    /// <summary>
    /// Sets to 0 each number that is too large for arithmetic, in a record and in all that it holds. A <c>long</c> is a unix time.
    /// </summary>
    internal static void ClearImpossibleNumbers(object? holder)
    {
        if (holder is IList list)
        {
            for (int i = 0; i < list.Count; i++)
                list[i] = Cleared(list[i]);
        }
        else if (holder is not (null or string or ValueType))
        {
            foreach (var field in holder.GetType().GetFields(BindingFlags.Public | BindingFlags.Instance))
                field.SetValue(holder, Cleared(field.GetValue(holder)));
        }
    }

    /// <summary>Cuts or extends an array to a length, and creates the entries that are missing or null.</summary>
    protected static T[] WithLength<T>(T[]? items, int length, Func<T> create) =>
        [.. Enumerable.Range(0, length).Select(i => i < items?.Length && items[i] is { } item ? item : create())];

    private static object? Cleared(object? value)
    {
        ClearImpossibleNumbers(value);
        return value switch
        {
            int and (< -LargestCount or > LargestCount) => (object)0,
            long and (< -LatestTime or > LatestTime) => 0L,
            _ => value,
        };
    }
}
