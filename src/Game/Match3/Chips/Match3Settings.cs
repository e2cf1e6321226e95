namespace Purlpaws;

/// <summary>The rules of the board: what a match makes, what two specials do together, which chips there are.</summary>
public static class Match3Settings
{
    /// <summary>Squares of four match too.</summary>
    public const bool SquareCombination = true;

    /// <summary>The first one that fits a match counts.</summary>
    public static readonly IReadOnlyList<Combinations> Combinations =
    [
        new(ChipType.MultiColorBomb, 5) { horizontal = true },
        new(ChipType.MultiColorBomb, 5) { vertical = true },
        new(ChipType.CrossBomb, 5) { horizontal = true, vertical = true },
        new(ChipType.SimpleBomb, 4) { horizontal = true },
        new(ChipType.SimpleBomb, 4) { vertical = true },
        new(ChipType.Bird, 4) { square = true },
    ];

    public static readonly IReadOnlyList<Mix> Mixes =
    [
        new(ChipType.MultiColorBomb, ChipType.MultiColorBomb, MixFunction.DoubleMix),
        new(ChipType.MultiColorBomb, ChipType.SimpleChip, MixFunction.SimpleMix),
        new(ChipType.MultiColorBomb, ChipType.SimpleBomb, MixFunction.SimpleBombMix),
        new(ChipType.MultiColorBomb, ChipType.CrossBomb, MixFunction.CrossBombMix),
        new(ChipType.MultiColorBomb, ChipType.HorBomb, MixFunction.HorBombMix),
        new(ChipType.MultiColorBomb, ChipType.VertBomb, MixFunction.VertBombMix),
        new(ChipType.MultiColorBomb, ChipType.Bird, MixFunction.BirdMix),
        new(ChipType.MultiColorBomb, ChipType.Duck, MixFunction.MultiDuck),
        new(ChipType.MultiColorBomb, ChipType.Thimble, MixFunction.MultiThimble),
        new(ChipType.MultiColorBomb, ChipType.ExtraMoves, MixFunction.MultiExtraMoves),

        new(ChipType.Bird, ChipType.Bird, MixFunction.DoubleMix),
        new(ChipType.Bird, ChipType.SimpleBomb, MixFunction.SimpleBombMix),
        new(ChipType.Bird, ChipType.CrossBomb, MixFunction.CrossBombMix),
        new(ChipType.Bird, ChipType.HorBomb, MixFunction.HorBombMix),
        new(ChipType.Bird, ChipType.VertBomb, MixFunction.VertBombMix),

        new(ChipType.SimpleBomb, ChipType.SimpleBomb, MixFunction.SimpleMix),

        new(ChipType.CrossBomb, ChipType.CrossBomb, MixFunction.DoubleMix),
        new(ChipType.CrossBomb, ChipType.SimpleBomb, MixFunction.DoubleMix),
        new(ChipType.HorBomb, ChipType.HorBomb, MixFunction.DoubleMix),
        new(ChipType.HorBomb, ChipType.VertBomb, MixFunction.DoubleMix),
        new(ChipType.HorBomb, ChipType.SimpleBomb, MixFunction.DoubleMix),
        new(ChipType.HorBomb, ChipType.CrossBomb, MixFunction.DoubleMix),
        new(ChipType.VertBomb, ChipType.VertBomb, MixFunction.DoubleMix),
        new(ChipType.VertBomb, ChipType.SimpleBomb, MixFunction.DoubleMix),
        new(ChipType.VertBomb, ChipType.CrossBomb, MixFunction.DoubleMix),
    ];

    public static readonly IReadOnlyList<ChipInfo> ChipInfos =
    [
        new(ChipType.SimpleChip, color: true),
        new(ChipType.SimpleBomb, color: true),
        new(ChipType.CrossBomb, color: true),
        new(ChipType.HorBomb, color: true),
        new(ChipType.VertBomb, color: true),
        new(ChipType.Bird, color: true),
        new(ChipType.MultiColorBomb, color: false),
        new(ChipType.Sugar, color: false),
        new(ChipType.Duck, color: false),
        new(ChipType.Thimble, color: false),
        new(ChipType.Chick, color: false),
        new(ChipType.ExtraMoves, color: false),
        new(ChipType.Stone, color: false),
    ];

    public static ChipInfo? FindChipInfo(ChipType type) => ChipInfos.FirstOrDefault(info => info.type == type);
}
