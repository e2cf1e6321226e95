using System.Runtime.InteropServices;

namespace Purlpaws;

// What the base library's queries lack.
public static partial class Helpers
{
    public static bool None<T>(this IEnumerable<T> source, Func<T, bool> predicate) => !source.Any(predicate);

    public static List<string> GetKeysStartingWith<T>(this IReadOnlyDictionary<string, T> dic, string prefix) =>
        dic.Keys.Where(key => key.StartsWith(prefix, StringComparison.Ordinal)).ToList();

    public static void AddToList<TKey, TValue>(this Dictionary<TKey, List<TValue>> map, TKey key, TValue val)
        where TKey : notnull =>
        map.ListOf(key).Add(val);

    static List<TValue> ListOf<TKey, TValue>(this Dictionary<TKey, List<TValue>> map, TKey key) where TKey : notnull =>
        CollectionsMarshal.GetValueRefOrAddDefault(map, key, out _) ??= new List<TValue>();
}
