namespace Gemvault.Engine;

/// <summary>An object pool: reuses instances instead of allocating new ones.</summary>
/// <param name="create">Creates an instance when the pool is empty.</param>
/// <param name="taken">Called for each instance that is taken.</param>
/// <param name="returned">Called for each instance that is returned.</param>
/// <param name="discarded">Called for an instance that the pool does not keep.</param>
/// <param name="capacity">The maximum number of idle instances.</param>
/// <param name="initialCapacity">The number of idle instances that it has room for from the start.</param>
public sealed class Pool<T>(
    Func<T> create,
    Action<T>? taken = null,
    Action<T>? returned = null,
    Action<T>? discarded = null,
    int capacity = int.MaxValue,
    int initialCapacity = 0
)
    where T : class
{
    private readonly Stack<T> free = new(initialCapacity);
    private readonly HashSet<T> freeSet = new(initialCapacity, ReferenceEqualityComparer.Instance);

    public T Take()
    {
        if (free.TryPop(out var item))
            freeSet.Remove(item);
        else
            item = create();
        taken?.Invoke(item);
        return item;
    }

    /// <summary>Returns an instance to the pool; throws if it is already there.</summary>
    public void Return(T item)
    {
        if (freeSet.Contains(item))
            throw new InvalidOperationException($"{item} has already been returned.");
        returned?.Invoke(item);
        if (free.Count >= capacity)
        {
            discarded?.Invoke(item);
            return;
        }
        free.Push(item);
        freeSet.Add(item);
    }

    /// <summary>Discards all idle instances.</summary>
    public void Clear()
    {
        freeSet.Clear();
        while (free.TryPop(out var item))
            discarded?.Invoke(item);
    }
}
