namespace Sorrel;

/// <summary>
/// A list of values that hands out references into itself, so that they are changed in place. For the board's
/// busiest paths: made once, refilled often.
/// </summary>
public sealed class RefList<T> where T : struct
{
    const int DEFAULT_ARRAY_SIZE = 8;

    readonly IEqualityComparer<T> comparer;
    T[] array;

    public RefList(int size = DEFAULT_ARRAY_SIZE) : this(new T[size], 0) { }
    public RefList(IEqualityComparer<T> comparer) : this(new T[DEFAULT_ARRAY_SIZE], 0, comparer) { }

    /// <summary>Works on the given array, not on a copy.</summary>
    public RefList(T[] array) : this(array, array.Length) { }

    public RefList(T[] array, int length, IEqualityComparer<T>? comparer = null)
    {
        this.array = array;
        this.comparer = comparer ?? EqualityComparer<T>.Default;
        Length = length;
    }

    public int Length { get; set; }

    public T[] RawArray => array;

    public ref T this[int i] => ref array[i];

    /// <summary>The elements in use; good until the next one is added.</summary>
    public Span<T> Span => array.AsSpan(0, Length);

    public Span<T>.Enumerator GetEnumerator() => Span.GetEnumerator();

    public void SetLength(int newLength)
    {
        ArgumentOutOfRangeException.ThrowIfNegative(newLength);
        ArgumentOutOfRangeException.ThrowIfGreaterThan(newLength, array.Length);
        Length = newLength;
    }

    /// <summary>Like <see cref="SetLength"/>, but grows when needed.</summary>
    public void Resize(int newLength)
    {
        if (newLength < 0) throw new ArgumentOutOfRangeException(nameof(newLength), "New length has negative value");
        if (newLength >= array.Length) Array.Resize(ref array, Math.Max(array.Length * 2, newLength));
        SetLength(newLength);
    }

    public void Add(in T element)
    {
        if (Length == array.Length)
        {
            // The element may live in the array that is replaced.
            var copy = element;
            Array.Resize(ref array, Math.Max(1, Length * 2));
            array[Length++] = copy;
            return;
        }
        array[Length++] = element;
    }

    public void AddAll(IEnumerable<T> elements)
    {
        if (elements is IReadOnlyList<T> list)
        {
            for (int i = 0; i < list.Count; i++) Add(list[i]);
        }
        else
        {
            foreach (var element in elements) Add(element);
        }
    }

    /// <summary>Quick: the last element takes the place of the removed one.</summary>
    public bool RemoveAt(int index)
    {
        if (index >= Length) return false;
        array[index] = array[--Length];
        return true;
    }

    /// <summary>Keeps the order of the others.</summary>
    public bool RemoveAtOrdered(int index)
    {
        if (index >= Length) return false;
        Array.Copy(array, index + 1, array, index, Length - index - 1);
        Length--;
        return true;
    }

    public void RemoveLast(int count = 1) => Length = Math.Max(0, Length - count);

    public bool Contains(in T element) => IndexOf(element) >= 0;

    /// <summary>Removes the first equal element and keeps the order of the others.</summary>
    public bool Remove(in T element) => IndexOf(element) is >= 0 and var index && RemoveAtOrdered(index);

    /// <summary>Removes the first equal element; the last one takes its place.</summary>
    public bool RemoveNotOrdered(in T element) => IndexOf(element) is >= 0 and var index && RemoveAt(index);

    public void Clear() => Length = 0;

    int IndexOf(in T element)
    {
        for (int i = 0; i < Length; i++)
            if (comparer.Equals(array[i], element)) return i;
        return -1;
    }
}
