using System.Runtime.InteropServices;

namespace Purlpaws;

// Where equal keys end up decides which cell gets a special and which move is tried first, so no other sort will do.
public static partial class M3Helper
{
    /// <summary>The chip moved last comes first.</summary>
    public static void SortByMovementID(List<Chip> chips) =>
        QuickSort(CollectionsMarshal.AsSpan(chips), static chip => chip.movementID);

    /// <summary>Largest first, unless asked otherwise.</summary>
    public static void QuickSort<T>(Span<T> items, Func<T, int> keyOf, bool ascending = false) => Sort(items, [], keyOf,
        ascending ? static (key, pivot) => key < pivot : static (key, pivot) => key >= pivot);

    /// <summary>A quicksort with the last item as pivot.</summary>
    /// <param name="riders">Empty, or a number for each item that moves with it.</param>
    static void Sort<T>(Span<T> items, Span<int> riders, Func<T, int> keyOf, Func<int, int, bool> goesBefore)
    {
        while (items.Length > 1)
        {
            int last = items.Length - 1, pivot = keyOf(items[last]), front = 0;
            for (int i = 0; i < last; i++)
                if (goesBefore(keyOf(items[i]), pivot)) Swap(items, riders, front++, i);
            Swap(items, riders, front, last);

            Sort(items[..front], riders, keyOf, goesBefore);
            items = items[(front + 1)..];
            if (!riders.IsEmpty) riders = riders[(front + 1)..];
        }
    }

    static void Swap<T>(Span<T> items, Span<int> riders, int left, int right)
    {
        (items[left], items[right]) = (items[right], items[left]);
        if (!riders.IsEmpty) (riders[left], riders[right]) = (riders[right], riders[left]);
    }
}
