namespace Purlpaws.Pooling;

/// <summary>Things that are used again: the one that has been idle longest goes first,
/// and an empty pool makes new ones.</summary>
/// <param name="capacity">How many are made at once when the first is asked for.</param>
public sealed class Pool<T>(Func<T?> spawnFunc, int capacity = 0) where T : class
{
    readonly Queue<T> idle = new();
    readonly HashSet<T> known = new(ReferenceEqualityComparer.Instance);

    public bool inited { get; private set; }

    /// <summary>How many objects wait in the pool.</summary>
    public int IdleCount => idle.Count;

    public void Init()
    {
        if (inited) return;
        inited = true;
        for (int i = 0; i < capacity; i++)
            if (spawnFunc() is { } item) ReleaseItem(item);
    }

    /// <summary>Takes an object from the pool, or makes one; null only if that fails.</summary>
    public T? GetItem()
    {
        Init();
        while (idle.TryDequeue(out var item))
        {
            known.Remove(item);
            if (item.IsAlive()) return item;
        }
        return spawnFunc();
    }

    /// <summary>Returns an object to the pool. False, and nothing happens, if it is there already.</summary>
    public bool ReleaseItem(T item)
    {
        if (!known.Add(item)) return false;
        idle.Enqueue(item);
        return true;
    }
}
