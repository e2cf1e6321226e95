namespace Purlpaws;

/// <summary>Something that comes the more often the heavier it is, and not at all without weight.</summary>
public interface IWeightable
{
    float Weight { get; set; }
    float DefaultWeight { get; }
    bool Enabled { get; }
}

public static partial class Helpers
{
    /// <summary>Any element; the given one when the list is empty.</summary>
    public static T GetRandomElement<T>(this IReadOnlyList<T> list, T def) =>
        list.Count == 0 ? def : list[RandomSource.Shared.Range(0, list.Count)];

    public static T GetRandomElement<T>(this IReadOnlyList<T> list, T def, Random random) =>
        list.Count == 0 ? def : list[random.Range(0, list.Count)];

    public static T GetRandomElement<T>(this RefList<T> list, T def) where T : struct =>
        list.Length == 0 ? def : list[RandomSource.Shared.Range(0, list.Length)];

    /// <summary>Any of the keys that begin with the prefix; the given one when none does.</summary>
    public static string GetRandomKey<T>(this IReadOnlyDictionary<string, T> dic, string prefix, string def) =>
        dic.Keys.Where(key => key.StartsWith(prefix, StringComparison.Ordinal)).ToList().GetRandomElement(def);

    /// <summary>
    /// An element by weight. Without repeats the chosen one loses its weight until the next call, as long as there
    /// is another to choose.
    /// </summary>
    public static T? GetRandomElementWithPropotion<T>(this IReadOnlyList<T> list, bool noRepeats) where T : class, IWeightable
    {
        bool hasOthers = list.Count(element => element.Enabled) >= 2;
        if (noRepeats && !hasOthers) ResetWeights(list, except: null);

        var chosen = ByWeight(list);
        if (noRepeats && hasOthers) ResetWeights(list, except: chosen);
        return chosen;
    }

    static T? ByWeight<T>(IReadOnlyList<T> list) where T : class, IWeightable
    {
        float left = RandomSource.Shared.Next() * list.Sum(element => Math.Max(0, element.Weight));
        T? chosen = null;
        foreach (var element in list)
        {
            if (element.Weight <= 0) continue;
            chosen = element;
            left -= element.Weight;
            if (left < 0) break;
        }
        return chosen ?? list.FirstOrDefault();
    }

    static void ResetWeights<T>(IReadOnlyList<T> list, T? except) where T : class, IWeightable
    {
        foreach (var element in list)
            if (element.Enabled) element.Weight = element == except ? 0 : element.DefaultWeight;
    }

    public static void Shuffle<T>(this IList<T> list)
    {
        for (int last = list.Count - 1; last > 0; last--)
        {
            int other = RandomSource.Shared.Range(0, last + 1);
            (list[last], list[other]) = (list[other], list[last]);
        }
    }

    /// <summary>Shuffles so that the heavier elements tend to come first.</summary>
    public static void ShuffleWeighted<T>(this IList<T> source, Func<T, int> weight, int totalWeight)
    {
        var pool = source.OrderByDescending(weight).ToList();
        for (int i = 0; i < source.Count; i++)
        {
            int left = RandomSource.Shared.Range(0, totalWeight);
            int drawn = pool.FindIndex(element => (left -= weight(element)) < 0);

            // What has no weight comes last.
            if (drawn < 0) drawn = 0;
            source[i] = pool[drawn];
            totalWeight -= weight(pool[drawn]);
            pool.RemoveAt(drawn);
        }
    }
}
