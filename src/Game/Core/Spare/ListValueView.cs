using System.Runtime.InteropServices;

namespace Purlpaws;

/// <summary>A list whose elements can be replaced while it is walked;
/// after adding or removing, the walk still throws.</summary>
public class ListValueView<T> : List<T>
{
    public ListValueView() { }
    public ListValueView(int capacity) : base(capacity) { }

    public new T this[int index]
    {
        get => base[index];
        set => CollectionsMarshal.AsSpan(this)[index] = value;
    }
}

/// <summary>Shows a list without letting anybody change it, or allocating anything.</summary>
public readonly struct ReadonlyContext<T>(List<T> InReference)
{
    public int Count => InReference.Count;

    public List<T>.Enumerator GetEnumerator() => InReference.GetEnumerator();
}
