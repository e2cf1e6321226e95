namespace Sorrel.Utils;

public static partial class Utils
{
    /// <summary>A random element; the default of its type if there is none.</summary>
    public static T? GetRandom<T>(this IEnumerable<T>? collection) => InList(collection).GetRandomElement(default);

    public static T? GetRandom<T>(this IEnumerable<T>? collection, Purlpaws.Random rnd) =>
        InList(collection).GetRandomElement(default, rnd);

    static IReadOnlyList<T?> InList<T>(IEnumerable<T>? collection) =>
        collection as IReadOnlyList<T> ?? collection?.ToArray() ?? [];
}
