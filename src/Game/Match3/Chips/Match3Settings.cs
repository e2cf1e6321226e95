namespace Purlpaws;

/// <summary>The rules of the board: what a match makes, what two specials do together, which chips there are.</summary>
public sealed class Match3Settings : ScriptableSettings<Match3Settings>
{
    /// <summary>The fewest chips that match.</summary>
    public const int MIN_VERT_COUNT = 3, MIN_HOR_COUNT = 3, MIN_SQUARE_COUNT = 4;

    /// <summary>Squares of four match too.</summary>
    public static bool SquareCombination => GetInstance()._squareCombination;
    bool _squareCombination = true;

    /// <summary>The shapes of matches that make specials, by priority: the first one that fits counts.</summary>
    public static IReadOnlyList<Combinations> Combinations => GetInstance().ByPriority;
    List<Combinations> _combinations = [];

    public static IReadOnlyList<Mix> Mixes => GetInstance()._mixes;
    List<Mix> _mixes = [];

    public static IReadOnlyList<ChipInfo> ChipInfos => GetInstance()._chipInfos;
    List<ChipInfo> _chipInfos = [];

    public static IReadOnlyList<BlockInfo> BlockInfos => GetInstance()._blockInfos;
    List<BlockInfo> _blockInfos = BlockInfo.OfAllKinds();

    Combinations[] ByPriority => field ??= [.. _combinations.OrderBy(static shape => shape.priority)];

    public static ChipInfo? FindChipInfo(ChipType type)
    {
        foreach (var info in GetInstance()._chipInfos)
            if (info.getType() == type) return info;
        return null;
    }
}
