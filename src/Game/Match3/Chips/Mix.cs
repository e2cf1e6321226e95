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

/// <summary>Two kinds of chips, in any order.</summary>
public sealed record Pair(ChipType a, ChipType b) : Pair<ChipType>(a, b);

/// <summary>Two kinds of chips that react when they are swapped; the first one of the pair acts.</summary>
public sealed record Mix(Pair pair, MixFunction function)
{
    /// <summary>The other chip is destroyed at once, and both cells are hit.</summary>
    public bool destroySecondary { get; init; }

    /// <summary>Both chips stay for the function, which moves and ends them. Else the other one is hidden.</summary>
    public bool manualControl { get; init; }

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
public sealed record Combinations
{
    /// <summary>The lowest is tried first.</summary>
    public int priority { get; init; }

    public ChipType chip { get; init; }

    // What the match has to have.
    public bool horizontal { get; init; } = true;
    public bool vertical { get; init; } = true;
    public bool square { get; init; }
    public int minCount { get; init; } = 4;
}

/// <summary>How a type of chip is made.</summary>
public sealed class ChipInfo
{
    ChipType? type;

    /// <summary>The name of the <see cref="ChipType"/>.</summary>
    public string name { get; init; } = "";

    /// <summary>The name of its object template, or how those of its colours begin.</summary>
    public string contentName { get; init; } = "";

    /// <summary>The chip comes in colours.</summary>
    public bool color { get; init; } = true;

    /// <summary>Each colour has a template of its own; else there is one, which is coloured on the board.</summary>
    public bool separate { get; init; } = true;

    public bool hasFoodVariant { get; init; } = true;
    public string shirtName { get; init; } = "";

    public ChipType getType() => type ??= Types.ChipNameToType(name);

    public string TemplateFor(ChipColor chipColor) =>
        color && separate ? contentName + Types.ChipColorToName(chipColor) : contentName;
}

/// <summary>How a type of obstacle is made.</summary>
public sealed record BlockInfo
{
    /// <summary>The name of the <see cref="BlockType"/>.</summary>
    public string name { get; init; } = "";

    /// <summary>The name of its object template.</summary>
    public string contentName { get; init; } = "";

    public string shirtName { get; init; } = "";

    /// <summary>How many stages an obstacle of this type has.</summary>
    public int levelCount { get; init; }

    /// <summary>The obstacle sits in a chip.</summary>
    public bool chip { get; init; }

    /// <summary>All kinds as <see cref="BlockHelper"/> has them, so that no file has to list them again.</summary>
    internal static List<BlockInfo> OfAllKinds() =>
    [
        .. from type in Enum.GetValues<BlockType>()
           where BlockHelper.GetLevels(type) > 0
           select new BlockInfo
           {
               name = Types.BlockTypeToName(type),
               contentName = M3Helper.GetPrefabName(type),
               levelCount = BlockHelper.GetLevels(type),
               chip = BlockHelper.IsChipBlockType(type),
           },
    ];
}
