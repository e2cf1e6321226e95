namespace Purlpaws;

/// <summary>
/// Listeners, each at most once. One that is added or removed during a call counts from the next call on.
/// </summary>
sealed class ListenerSet<T>
{
    readonly HashSet<T> listeners = new();
    T[]? snapshot;

    public T[] Snapshot => snapshot ??= listeners.ToArray();

    public bool Add(T listener) => Changed(listeners.Add(listener));
    public bool Remove(T listener) => Changed(listeners.Remove(listener));

    public void Clear()
    {
        listeners.Clear();
        snapshot = null;
    }

    bool Changed(bool changed)
    {
        if (changed) snapshot = null;
        return changed;
    }
}
