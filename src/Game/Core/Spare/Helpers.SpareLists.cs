namespace Purlpaws;

public interface IWeighted
{
    int Weight { get; }
}

public interface IProbabilityable
{
    /// <summary>The probability, from 0 to 1.</summary>
    float Probability { get; }
}

public interface IDistributionable
{
    /// <summary>The probabilities up to this one, added up.</summary>
    float Distribution { get; }
}

public static partial class Helpers
{
    public static T GetRandomElement<T>(this RefList<T> list, T def) where T : struct =>
        list.Length == 0 ? def : list[RandomSource.Shared.Range(0, list.Length)];

    public static TKey GetRandomKey<TKey, TValue>(this IReadOnlyDictionary<TKey, TValue> dic, TKey def) =>
        dic.Keys.ToList().GetRandomElement(def);

    /// <summary>A random one of the keys that begin with the prefix; the given one when none does.</summary>
    public static string GetRandomKey<T>(this IReadOnlyDictionary<string, T> dic, string prefix, string def) =>
        dic.GetKeysStartingWith(prefix).GetRandomElement(def);

    /// <summary>An element by its probability; the last one takes what the others leave.</summary>
    public static T? GetRandomElementWithProbability<T>(this IReadOnlyList<T> list) where T : IProbabilityable
    {
        float left = RandomSource.Shared.Next();
        return list.FirstOrDefault(element => (left -= element.Probability) < 0, list.LastOrDefault()!);
    }

    public static T? GetRandomElementWithDistribution<T>(this IReadOnlyList<T> list) where T : IDistributionable
    {
        float drawn = RandomSource.Shared.Next();
        return list.FirstOrDefault(element => element.Distribution > drawn, list.LastOrDefault()!);
    }

    /// <summary>
    /// The elements in a random order, in which heavier ones tend to come first. The list stays as it is.
    /// </summary>
    public static List<T> WeightedShuffle<T>(this IEnumerable<T> list) where T : IWeighted
    {
        var shuffled = list.ToList();
        shuffled.ShuffleWeighted(static element => Math.Max(0, element.Weight));
        return shuffled;
    }

    /// <summary>Asks the generator until it has given so many different elements.</summary>
    /// <param name="comp">Whether two elements count as the same.</param>
    public static List<T> RandomListDistinct<T>(int count, Func<T> generator, Func<T, T, bool> comp)
    {
        var list = new List<T>();
        while (list.Count < count) list.AddUnique(generator(), comp);
        return list;
    }

    public static List<T> GenRandomList<T>(Func<T> generator, int length) => RandomList(length, generator);

    public static List<T> GenRandomListDistinct<T>(Func<T> generator, int length, Func<T, T, bool> comp) =>
        RandomListDistinct(length, generator, comp);

    public static bool IsNullOrEmpty<T>([NotNullWhen(false)] this IEnumerable<T>? source) =>
        source is null || !source.Any();

    public static bool IsNotEmpty<T>([NotNullWhen(true)] this IEnumerable<T>? source) => !source.IsNullOrEmpty();

    public static Func<T, bool> And<T>(this Func<T, bool> pred1, Func<T, bool> pred2) =>
        element => pred1(element) && pred2(element);
    public static Func<T, bool> Or<T>(this Func<T, bool> pred1, Func<T, bool> pred2) =>
        element => pred1(element) || pred2(element);
    public static Func<T, bool> Not<T>(this Func<T, bool> pred) => element => !pred(element);

    /// <summary>Applies the function to the object; null gives null.</summary>
    public static TResult? Fmap<T, TResult>(this T? arg, Func<T, TResult> f) where T : class =>
        arg is null ? default : f(arg);

    /// <summary>Folds the list up from its start, and stops once the result is that value.</summary>
    public static TResult Foldl<T, TResult>(
        this IEnumerable<T> list, Func<TResult, T, TResult> op, TResult def, TResult quitOn)
    {
        foreach (var element in list)
        {
            def = op(def, element);
            if (EqualityComparer<TResult>.Default.Equals(def, quitOn)) break;
        }
        return def;
    }

    /// <summary>Folds up the groups of elements with one key, in the order in which the keys first come.</summary>
    public static TResult FoldGrouppedBy<T, TKey, TResult>(
        this IEnumerable<T> list, Func<T, TKey> keySelector, Func<List<T>, TResult, TResult> op, TResult def) =>
        list.GroupBy(keySelector).Aggregate(def, (folded, group) => op([.. group], folded));

    /// <summary>The nulls of a list, and only them.</summary>
    public static List<T?> FilterNull<T>(this IEnumerable<T?> list) where T : class =>
        [.. list.Where(static element => element is null)];

    /// <summary>The elements as another type. Those of other types become null, and keep their place.</summary>
    public static List<TTo?> Cast<T, TTo>(this IEnumerable<T> list) where TTo : class =>
        [.. list.Select(static element => element as TTo)];

    public static List<T?> NewFilled<T>(int count) => NewFilled<T?>(count, default);
    public static List<T> NewFilled<T>(int count, T def) => [.. Enumerable.Repeat(def, count)];

    public static int Product<T>(this IEnumerable<T> list, Func<T, int> f) =>
        list.Aggregate(1, (product, element) => product * f(element));
    public static float Product<T>(this IEnumerable<T> list, Func<T, float> f) =>
        list.Aggregate(1f, (product, element) => product * f(element));

    /// <summary>The place of the best element; -1 in an empty list.</summary>
    /// <param name="pred">Whether the second of two elements beats the first.</param>
    public static int FindIndex<T>(this IReadOnlyList<T> list, Func<T, T, bool> pred)
    {
        int best = list.Count == 0 ? -1 : 0;
        for (int i = 1; i < list.Count; i++)
            if (pred(list[best], list[i])) best = i;
        return best;
    }

    /// <summary>Moves the elements for which the predicate holds into a list of their own.</summary>
    public static List<T> RemoveFromListToList<T>(this List<T> list, Predicate<T> predicate)
    {
        var moved = new List<T>();
        list.RemoveAll(element =>
        {
            bool moves = predicate(element);
            if (moves) moved.Add(element);
            return moves;
        });
        return moved;
    }

    /// <summary>A map of the elements by their keys. Of several with one key the last stays.</summary>
    public static Dictionary<TKey, T> ToMap<TKey, T>(this IEnumerable<T> list, Func<T, TKey> toKey)
        where TKey : notnull =>
        list.ToMap(toKey, static element => element);

    public static Dictionary<TKey, TValue> ToMap<TKey, T, TValue>(
        this IEnumerable<T> list, Func<T, TKey> toKey, Func<T, TValue> toValue) where TKey : notnull
    {
        var map = new Dictionary<TKey, TValue>();
        foreach (var element in list) map[toKey(element)] = toValue(element);
        return map;
    }

    /// <summary>A map of the elements by their keys, with all elements of one key in a list.</summary>
    public static Dictionary<TKey, List<T>> ToListMap<TKey, T>(this IEnumerable<T> list, Func<T, TKey> toKey)
        where TKey : notnull =>
        list.ToListMap(toKey, static element => element);

    public static Dictionary<TKey, List<TValue>> ToListMap<TKey, T, TValue>(
        this IEnumerable<T> list, Func<T, TKey> toKey, Func<T, TValue> toValue) where TKey : notnull
    {
        var map = new Dictionary<TKey, List<TValue>>();
        foreach (var element in list) map.AddToList(toKey(element), toValue(element));
        return map;
    }

    /// <param name="comp">Whether two elements count as the same: then the first one stays alone.</param>
    public static void AddToListUnique<TKey, TValue>(
        this Dictionary<TKey, List<TValue>> map, TKey key, TValue val, Func<TValue, TValue, bool> comp)
        where TKey : notnull =>
        map.ListOf(key).AddUnique(val, comp);

    static void AddUnique<T>(this List<T> list, T element, Func<T, T, bool>? comparator)
    {
        if (comparator == null || list.None(known => comparator(known, element))) list.Add(element);
    }

    /// <summary>The elements of all lists without those that are there already.</summary>
    /// <param name="comparator">Whether two elements count as the same.</param>
    public static List<T> Concat<T>(this IEnumerable<IEnumerable<T>> lists, Func<T, T, bool>? comparator)
    {
        var all = new List<T>();
        foreach (var list in lists)
            foreach (var element in list) all.AddUnique(element, comparator);
        return all;
    }

    /// <summary>All of the first list, and of the second what isn't there already.</summary>
    public static List<T> Merge<T>(IEnumerable<T> list1, IEnumerable<T> list2, Func<T, T, bool>? comparator = null)
    {
        var merged = list1.ToList();
        foreach (var element in list2) merged.AddUnique(element, comparator);
        return merged;
    }

    /// <summary>
    /// A queue with the elements of both, the first queue's before the second's. The second one is empty afterwards.
    /// </summary>
    public static Queue<T> Merge<T>(Queue<T> q1, Queue<T> q2)
    {
        var merged = new Queue<T>([.. q1, .. q2]);
        q2.Clear();
        return merged;
    }

    /// <summary>Every choice of so many elements, each in the order of the source: ab, ac, bc.</summary>
    public static IEnumerable<IEnumerable<T>> Combinations<T>(this IEnumerable<T> elements, int k) => k switch
    {
        < 0 => [],
        0 => [[]],
        _ => elements.SelectMany((first, place) =>
            elements.Skip(place + 1).Combinations(k - 1).Select(others => others.Prepend(first))),
    };

    /// <summary>Removes an element from an array; the last one takes its place.</summary>
    public static bool Remove<T>(ref T[] array, T element, IEqualityComparer<T>? comparer = null)
    {
        int place = array.IndexOf(element, comparer);
        if (place < 0) return false;
        array[place] = array[^1];
        Array.Resize(ref array, array.Length - 1);
        return true;
    }

    /// <summary>Removes each of the values once; the last elements take their places.</summary>
    public static void RemoveNotOrdered<T>(this RefList<T> list, ReadOnlySpan<T> slice) where T : struct
    {
        foreach (var value in slice) list.RemoveNotOrdered(value);
    }

    /// <summary>The array if it has just that size, else a new one that begins like it.</summary>
    public static T[] EnsureArraySize<T>(T[]? arr, int size)
    {
        Array.Resize(ref arr, size);
        return arr;
    }

    /// <summary>Copies all elements into the array if it has just the right size, or else into a new one.</summary>
    public static T[] CopyValues<T>(T[]? to, IReadOnlyCollection<T> from)
    {
        if (to?.Length != from.Count) return [.. from];
        int place = 0;
        foreach (var element in from) to[place++] = element;
        return to;
    }

    public static RefList<T> ToRefList<T>(this IEnumerable<T> list) where T : struct => new([.. list]);
}
