/*
 * Gives typed access to maps that store plain objects, casting each value back as it is read.
 * DictionaryObjectView wraps a DictionaryView keyed by object, so its calls pass through to that
 * view, and keys are cast back only during enumeration.
 */
using System.Collections;

namespace Purlpaws;

/// <summary>A typed face of a map whose values are kept as plain objects.</summary>
public class DictionaryView<TKey, TValue> : IEnumerable<KeyValuePair<TKey, TValue>> where TKey : notnull
{
    /// <summary>
    /// Derived classes can write here past the typed members; a value of a wrong type then fails at
    /// the cast on reading, not on storing.
    /// </summary>
    protected readonly Dictionary<TKey, object?> Context = new();

    public int Count => Context.Count;
    public Dictionary<TKey, object?>.KeyCollection Keys => Context.Keys;

    /// <summary>
    /// Reading a missing key throws; setting adds or overwrites, whereas Add throws on a duplicate.
    /// </summary>
    public TValue this[TKey key]
    {
        get => Typed(Context[key]);
        set => Context[key] = value;
    }

    public void Add(TKey key, TValue value) => Context.Add(key, value);
    public bool Remove(TKey key) => Context.Remove(key);
    public void Clear() => Context.Clear();
    public bool ContainsKey(TKey key) => Context.ContainsKey(key);

    public bool TryGetValue(TKey key, [MaybeNullWhen(false)] out TValue value)
    {
        bool isKnown = Context.TryGetValue(key, out object? stored);
        // A missing key leaves null here, which becomes the default; only the returned flag tells
        // it from a stored null.
        value = Typed(stored);
        return isKnown;
    }

    public IEnumerator<KeyValuePair<TKey, TValue>> GetEnumerator()
    {
        foreach (var (key, value) in Context) yield return new KeyValuePair<TKey, TValue>(key, Typed(value));
    }

    /// <summary>Walks the entries as they are kept.</summary>
    public Dictionary<TKey, object?>.Enumerator GetContextEnumerator() => Context.GetEnumerator();

    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();

    /// <summary>
    /// Null is handled first because unboxing it to a value type would throw; with TValue int it
    /// reads as 0.
    /// </summary>
    static TValue Typed(object? value) => value == null ? default! : (TValue)value;
}

/// <summary>
/// A typed face of a map whose keys and values are both kept as plain objects. Keys are compared by value.
/// </summary>
public class DictionaryObjectView<TKey, TValue> : IEnumerable<KeyValuePair<TKey, TValue>> where TKey : notnull
{
    readonly DictionaryView<object, TValue> context = new();

    public int Count => context.Count;

    public TValue this[TKey key]
    {
        get => context[key];
        set => context[key] = value;
    }

    public void Add(TKey key, TValue value) => context.Add(key, value);
    public bool Remove(TKey key) => context.Remove(key);
    public void Clear() => context.Clear();
    public bool ContainsKey(TKey key) => context.ContainsKey(key);
    public bool TryGetValue(TKey key, [MaybeNullWhen(false)] out TValue value) => context.TryGetValue(key, out value);

    public IEnumerator<KeyValuePair<TKey, TValue>> GetEnumerator()
    {
        foreach (var (key, value) in context) yield return new KeyValuePair<TKey, TValue>((TKey)key, value);
    }

    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();
}
