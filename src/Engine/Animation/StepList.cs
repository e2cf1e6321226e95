namespace Purlpaws.Engine;

/// <summary>Something that moves by itself for a while.</summary>
interface IStepped
{
    /// <summary>Plays one frame; false when nothing is left to do and the thing needs no further steps.</summary>
    bool Step();
}

/// <summary>
/// What moves at the moment, in the order in which it began. Things enter when they have something to do and drop out
/// by themselves, so that idle ones cost nothing.
/// </summary>
sealed class StepList<T> where T : class, IStepped
{
    readonly List<T> items = new();
    readonly HashSet<T> members = new(ReferenceEqualityComparer.Instance);

    public void Add(T item)
    {
        if (members.Add(item)) items.Add(item);
    }

    public void Step()
    {
        int count = items.Count, kept = 0;
        for (int i = 0; i < count; i++)
        {
            var item = items[i];
            if (Goes(item)) items[kept++] = item;
            else members.Remove(item);
        }
        // Whatever was added meanwhile stands behind the old ones and begins with the next frame.
        items.RemoveRange(kept, count - kept);
    }

    /// <summary>Steps one item. If it throws, that is logged and the item is dropped; the others go on.</summary>
    static bool Goes(T item)
    {
        try
        {
            return item.Step();
        }
        catch (Exception error)
        {
            EngineLog.Exception(error, item);
            return false;
        }
    }

    public void Clear()
    {
        items.Clear();
        members.Clear();
    }
}
