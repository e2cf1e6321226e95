namespace Sorrel;

/// <summary>What a special does when it is swapped with another chip.</summary>
public enum MixFunction
{
    SimpleMix,
    SimpleBombMix,
    CrossBombMix,
    HorBombMix,
    VertBombMix,
    BirdMix,
    DoubleMix,
    MultiDuck,
    MultiThimble,
    MultiExtraMoves,
}

/// <summary>Two kinds of chips that react when they are swapped; the first one of the pair acts, and sees to both.</summary>
public sealed record Mix(Pair pair, MixFunction function)
{
    public Mix(ChipType acting, ChipType other, MixFunction function) : this(new Pair(acting, other), function) { }

    public bool Compare(ChipType a, ChipType b) => pair == new Pair(a, b);

    public static Mix? FindMix(ChipType a, ChipType b) => Match3Settings.Mixes.FirstOrDefault(mix => mix.Compare(a, b));

    public static bool ContainsThisMix(ChipType a, ChipType b) => FindMix(a, b) != null;

    /// <summary>Chips of that type mix with some others.</summary>
    public static bool ContainsType(ChipType type) =>
        Match3Settings.Mixes.Any(mix => mix.pair.a == type || mix.pair.b == type);

    /// <summary>Adds all that chips of a type mix with.</summary>
    public static void GetMixPairsForType(HashSet<ChipType> partners, ChipType chipType)
    {
        foreach (var (a, b) in Match3Settings.Mixes.Select(static mix => (mix.pair.a, mix.pair.b)))
        {
            if (a == chipType) partners.Add(b);
            if (b == chipType) partners.Add(a);
        }
    }
}

/// <summary>A shape of a match and the special that it makes.</summary>
public sealed record Combinations(ChipType chip, int minCount)
{
    public bool horizontal { get; init; }
    public bool vertical { get; init; }
    public bool square { get; init; }
}

/// <summary>How a type of chip is made: its object template is called <see cref="contentName"/>, with the colour's name
/// behind it if the type comes in colours.</summary>
public sealed record ChipInfo(ChipType type, bool color)
{
    public string contentName { get; } = Types.ChipTypeToName(type);

    public string TemplateFor(ChipColor chipColor) =>
        color ? contentName + Types.ChipColorToName(chipColor) : contentName;
}
