using System.Runtime.CompilerServices;

namespace Sorrel;

/// <summary>
/// A few values that lie inside the record which holds them: a copy of the record has a list of its own.
/// </summary>
public struct SmallList<T> : IEquatable<SmallList<T>> where T : unmanaged, Enum
{
    /// <summary>The most entries: more than a cake has colours, or a firework specials.</summary>
    public const int Capacity = 8;

    Items items;

    public SmallList(IReadOnlyList<T> values)
    {
        Count = Math.Min(values.Count, Capacity);
        for (int i = 0; i < Count; i++) items[i] = values[i];
    }

    public int Count { get; private set; }

    public readonly T this[int index] => items[index];

    public readonly bool Contains(T value) => IndexOf(value) >= 0;

    public readonly int IndexOf(T value)
    {
        for (int i = 0; i < Count; i++)
            if (EqualityComparer<T>.Default.Equals(items[i], value)) return i;
        return -1;
    }

    /// <summary>Removes a value, whose place the last one takes.</summary>
    public void RemoveAt(int index) => items[index] = items[--Count];

    public readonly bool Equals(SmallList<T> other) => items[..Count].SequenceEqual(other.items[..other.Count]);

    public override readonly bool Equals(object? other) => other is SmallList<T> list && Equals(list);
    public override readonly int GetHashCode() => Count;
    public override readonly string ToString() => $"[{string.Join(", ", items[..Count].ToArray())}]";

    [InlineArray(Capacity)]
    struct Items
    {
        T first;
    }
}
