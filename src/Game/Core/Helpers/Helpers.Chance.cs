namespace Purlpaws;

/// <summary>
/// Something with a weight for random choices: twice the weight is chosen twice as often, and weight 0 only if nothing
/// has more.
/// </summary>
public interface IWeightable
{
    float Weight { get; set; }
    float DefaultWeight { get; }
    bool Enabled { get; }

    void Enable();
    void Disable();
}

public static partial class Helpers
{
    /// <summary>A random element; the given one when the list is empty.</summary>
    public static T GetRandomElement<T>(this IReadOnlyList<T> list, T def) =>
        list.Count == 0 ? def : list[RandomSource.Shared.Range(0, list.Count)];

    public static T GetRandomElement<T>(this IReadOnlyList<T> list, T def, Random random) =>
        list.Count == 0 ? def : list[random.Range(0, list.Count)];

    /// <summary>
    /// An element by weight. Without repeats the chosen one loses its weight until the next call, as long as there
    /// is another to choose.
    /// </summary>
    public static T? GetRandomElementWithPropotion<T>(this IReadOnlyList<T> list, bool noRepeats)
        where T : class, IWeightable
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

    /// <summary>A place in the list by weight; any place if there is no weight at all, -1 in an empty list.</summary>
    /// <param name="startIndex">Leaves out the elements before it.</param>
    public static int GetRandomIndex<T>(this IList<T> source, Func<T, int> weight, int startIndex = 0)
    {
        int left = 0;
        for (int i = startIndex; i < source.Count; i++) left += weight(source[i]);
        if (left == 0) return startIndex < source.Count ? RandomSource.Shared.Range(startIndex, source.Count) : -1;

        left = RandomSource.Shared.Range(0, left);
        int drawn = startIndex;
        while ((left -= weight(source[drawn])) >= 0) drawn++;
        return drawn;
    }

    public static void Shuffle<T>(this IList<T> list)
    {
        for (int last = list.Count - 1; last > 0; last--)
        {
            int other = RandomSource.Shared.Range(0, last + 1);
            (list[last], list[other]) = (list[other], list[last]);
        }
    }

    /// <summary>Shuffles so that the heavier elements tend to come first. What has no weight comes last.</summary>
    public static void ShuffleWeighted<T>(this IList<T> source, Func<T, int> weight)
    {
        for (int i = 0; i < source.Count - 1; i++)
        {
            int drawn = source.GetRandomIndex(weight, startIndex: i);
            (source[i], source[drawn]) = (source[drawn], source[i]);
        }
    }

    public static List<T> RandomList<T>(int count, Func<T> generator) =>
        Enumerable.Range(0, Math.Max(0, count)).Select(_ => generator()).ToList();
}
