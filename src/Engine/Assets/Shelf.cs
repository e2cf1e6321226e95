namespace Purlpaws.Engine;

/// <summary>Things by name, each loaded once and kept. After <see cref="LetGo"/> only those stay
/// that somebody uses or asks for again.</summary>
sealed class Shelf<T>(Func<string, T> load) where T : class
{
    readonly Dictionary<string, T> kept = new();
    readonly Dictionary<string, WeakReference<T>> loose = new();

    public IReadOnlyCollection<T> Kept => kept.Values;

    public T Get(string name) => Get(name, load);

    /// <summary>The thing with that name, made by this function if it isn't loaded yet.</summary>
    public T Get(string name, Func<string, T> make)
    {
        if (kept.TryGetValue(name, out var thing)) return thing;
        if (!loose.Remove(name, out var reference) || !reference.TryGetTarget(out thing)) thing = make(name);
        return kept[name] = thing;
    }

    public void LetGo(Predicate<T>? which = null)
    {
        foreach (var (name, reference) in loose)
            if (!reference.TryGetTarget(out _)) loose.Remove(name);
        foreach (var (name, thing) in kept)
        {
            if (which?.Invoke(thing) == false) continue;
            kept.Remove(name);
            loose[name] = new WeakReference<T>(thing);
        }
    }

    public void Clear()
    {
        kept.Clear();
        loose.Clear();
    }
}
