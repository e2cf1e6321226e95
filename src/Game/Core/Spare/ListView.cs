/*
 * Keeps a list's elements as plain objects in one untyped store, so that counting, removing and
 * reordering need no element type. The generic class puts a typed face on that store: the compiler
 * checks what goes in, and reading or walking casts it back to T. Searches and sorts run on the
 * same store.
 */
using System.Collections;

namespace Purlpaws;

/// <summary>What can be done with a list without knowing what it holds.</summary>
public abstract class ListViewBase
{
    /// <summary>
    /// Structs are boxed here, so changing one that was read out leaves the stored one alone until
    /// it is written back.
    /// </summary>
    protected readonly List<object?> Context = new();

    public int Count => Context.Count;

    public void Clear() => Context.Clear();
    public void RemoveAt(int index) => Context.RemoveAt(index);
    public void RemoveRange(int index, int count) => Context.RemoveRange(index, count);
    public void Reverse() => Context.Reverse();
    /// <summary>
    /// Goes by the elements' own IComparable; comparing two different objects that both lack it
    /// throws InvalidOperationException.
    /// </summary>
    public void Sort() => Context.Sort();
}

/// <summary>A typed face of such a list.</summary>
public class ListView<T> : ListViewBase, IEnumerable<T>
{
    public ListView() { }
    public ListView(int capacity) => Context.Capacity = capacity;
    public ListView(IEnumerable<T> collection) => AddRange(collection);

    public T this[int index]
    {
        get => (T)Context[index]!;
        set => Context[index] = value;
    }

    public void Add(T item) => Context.Add(item);

    public void AddRange(IEnumerable<T>? collection)
    {
        foreach (var item in collection ?? []) Add(item);
    }

    public void Insert(int index, T item) => Context.Insert(index, item);
    public bool Remove(T item) => Context.Remove(item);
    public bool Contains(T item) => Context.Contains(item);
    public int IndexOf(T item) => Context.IndexOf(item);
    public int LastIndexOf(T item) => Context.LastIndexOf(item);

    /// <summary>The index of an item in a sorted list, or the complement of the index where it belongs.</summary>
    public int BinarySearch(T item, IComparer<T> comparer) => Context.BinarySearch(item, Untyped(comparer.Compare));

    public void Sort(IComparer<T> comparer) => Sort(comparer.Compare);
    public void Sort(Comparison<T> comparison) => Context.Sort(Untyped(comparison));

    public IEnumerator<T> GetEnumerator() => Context.Cast<T>().GetEnumerator();
    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();

    /// <summary>
    /// The store compares objects, so both are cast back before the typed comparison sees them.
    /// </summary>
    static Comparer<object?> Untyped(Comparison<T> comparison) =>
        Comparer<object?>.Create((a, b) => comparison((T)a!, (T)b!));
}

public class ListLinqView<T> : ListView<T>
{
    public T[] ToArray() => [.. this];
}
