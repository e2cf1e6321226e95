/*
 * Tests and extends the bit sets that record which chips, colours and blocks a level has. Chip
 * types and goals are mapped case by case, while colours and blocks get their bit from their enum
 * number in FlagOf, which tests and additions share so that they agree. A value without a bit
 * becomes None, which adds nothing and is never found.
 */
namespace Purlpaws.Levels;

/// <summary>Asks and fills the sets of a level's entry.</summary>
public static class AssetInfoExtentions
{
    public static bool HasType(this ChipTypeFlag types, ChipType type)
    {
        var flag = type switch
        {
            ChipType.SimpleChip => ChipTypeFlag.SimpleChip,
            ChipType.SimpleBomb => ChipTypeFlag.SimpleBomb,
            ChipType.CrossBomb => ChipTypeFlag.CrossBomb,
            ChipType.MultiColorBomb => ChipTypeFlag.MultiColorBomb,
            ChipType.Sugar => ChipTypeFlag.Sugar,
            ChipType.Bird => ChipTypeFlag.Bird,
            ChipType.Duck => ChipTypeFlag.Duck,
            ChipType.Thimble => ChipTypeFlag.Thimble,
            ChipType.Chick => ChipTypeFlag.Chick,
            ChipType.ExtraMoves => ChipTypeFlag.ExtraMoves,
            ChipType.PyramidRing => ChipTypeFlag.PyramidRing,
            ChipType.Stone => ChipTypeFlag.Stone,
            _ => ChipTypeFlag.None,
        };
        // A type without a case above is logged and then reported as absent, whatever the set
        // holds.
        if (flag == ChipTypeFlag.None) EngineLog.Error($"ChipType {Types.ChipTypeToName(type)} is not supported yet.");
        return (types & flag) != 0;
    }

    public static bool HasColor(this ChipColorFlag colors, ChipColor color) => (colors & FlagOf(color)) != 0;

    public static bool HasBlock(this BlockTypeFlag blocks, BlockType type) => (blocks & FlagOf(type)) != 0;

    /// <summary>Adds the chips that a goal brings with it.</summary>
    public static void AddFlag(this ref ChipTypeFlag types, FieldTarget target) => types |= target switch
    {
        FieldTarget.SugarDrop => ChipTypeFlag.Sugar,
        FieldTarget.Thimble => ChipTypeFlag.Thimble,
        FieldTarget.Eggs => ChipTypeFlag.Chick,
        FieldTarget.Pyramid => ChipTypeFlag.PyramidRing,
        _ => ChipTypeFlag.None,
    };

    public static void AddFlag(this ref ChipColorFlag colors, ChipColor color) => colors |= FlagOf(color);
    public static void AddFlag(this ref BlockTypeFlag blocks, BlockType type) => blocks |= FlagOf(type);

    /// <summary>
    /// The number less one is the bit's position, so a colour numbered 3 gives 1 &lt;&lt; 2, which
    /// is 4. Colours outside Red to Candy get no bit.
    /// </summary>
    static ChipColorFlag FlagOf(ChipColor color) =>
        color is >= ChipColor.Red and <= ChipColor.Candy ? (ChipColorFlag)(1 << ((int)color - 1)) : ChipColorFlag.None;

    /// <summary>
    /// An int shift uses its count modulo 32, so block numbers must not exceed 32: 33 would share
    /// the bit of 1.
    /// </summary>
    static BlockTypeFlag FlagOf(BlockType type) =>
        type > BlockType.None ? (BlockTypeFlag)(1 << ((int)type - 1)) : BlockTypeFlag.None;
}
