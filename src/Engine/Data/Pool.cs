namespace Gemvault.Engine;

/// <summary>Things that are used again instead of being made anew.</summary>
/// <param name="create">Makes one when none is free.</param>
/// <param name="taken">Makes one ready for use.</param>
/// <param name="returned">Puts one to rest.</param>
/// <param name="discarded">Gets rid of one that finds no room any more.</param>
/// <param name="capacity">How many rest here at most.</param>
public sealed class Pool<T>(
    Func<T> create,
    Action<T>? taken = null,
    Action<T>? returned = null,
    Action<T>? discarded = null,
    int capacity = int.MaxValue
)
    where T : class
{
    private readonly Stack<T> free = new();
    private readonly HashSet<T> resting = new(ReferenceEqualityComparer.Instance);

    /// <summary>How many rest here now.</summary>
    public int Free => free.Count;

    public T Take()
    {
        if (free.TryPop(out var item))
            resting.Remove(item);
        else
            item = create();
        taken?.Invoke(item);
        return item;
    }

    /// <summary>Gives one back. Giving back the same one twice is a fault of the caller.</summary>
    public void Return(T item)
    {
        if (resting.Contains(item))
            throw new InvalidOperationException($"{item} has already been returned.");
        returned?.Invoke(item);
        if (free.Count >= capacity)
        {
            discarded?.Invoke(item);
            return;
        }
        free.Push(item);
        resting.Add(item);
    }

    /// <summary>Discards all that rest here.</summary>
    public void Clear()
    {
        resting.Clear();
        while (free.TryPop(out var item))
            discarded?.Invoke(item);
    }
}
