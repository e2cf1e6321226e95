namespace Purlpaws;

public static partial class M3Helper
{
    static readonly (GeneratorFlags Flag, ChipType Type)[] bonusSpawnTypes =
    [
        (GeneratorFlags.Ducks, ChipType.Duck), (GeneratorFlags.Bird, ChipType.Bird),
        (GeneratorFlags.Flower, ChipType.SimpleBomb), (GeneratorFlags.Button, ChipType.CrossBomb),
        (GeneratorFlags.Multicolor, ChipType.MultiColorBomb),
        (GeneratorFlags.HorLine, ChipType.HorBomb), (GeneratorFlags.VertLine, ChipType.VertBomb),
    ];

    static readonly ChipType[] typesByName = Enum.GetValues<ChipType>()
        .Where(static type => type != ChipType.None).OrderBy(Types.ChipTypeToName, StringComparer.Ordinal).ToArray();

    public static bool IsMatchable(ChipType type) =>
        type is ChipType.SimpleChip or ChipType.SimpleBomb or ChipType.CrossBomb
        or ChipType.Bird or ChipType.Duck or ChipType.HorBomb or ChipType.VertBomb;

    public static bool IsSwappable(ChipType type) => type != ChipType.Stone;

    /// <summary>The chip carries an obstacle, and therefore sinks through lighter chips.</summary>
    public static bool IsChipBlockType(ChipType type) => type == ChipType.Stone;
    public static bool IsBlockHeavy(ChipType type) => type == ChipType.Stone;

    /// <summary>Types that carry no colour.</summary>
    public static bool IsNoneColorType(ChipType type) => type is ChipType.Sugar or ChipType.Duck or ChipType.Thimble
        or ChipType.Chick or ChipType.ExtraMoves or ChipType.Stone;

    /// <summary>The special chips, which birds leave for last.</summary>
    public static bool IsBirdLowPriorityType(ChipType type) => Chip.IsPowerupOrMulti(type);

    /// <summary>Blasts along a line end at chips of that type.</summary>
    public static bool BlocksExplosionWave(ChipType type) => type == ChipType.Thimble;

    public static bool IsValidChipTypeForPowerup(ChipType type) =>
        type is not (ChipType.MultiColorBomb or ChipType.Sugar or ChipType.Crystal or ChipType.Duck);

    public static IBlock.DestroyType GetDestroyType(ChipType type) =>
        type is ChipType.Thimble or ChipType.ExtraMoves or ChipType.Stone
            ? IBlock.DestroyType.UserOnly : IBlock.DestroyType.All;

    public static IBlock.DestroyType GetDestroyType(BlockType type)
    {
        if (type == BlockType.None || !Enum.IsDefined(type))
            EngineLog.Error($"BlockType {Types.BlockTypeToName(type)} is not supported yet.");
        return BlockHelper.KindOf(type).Hits;
    }

    /// <summary>The chip that carries an obstacle of this kind.</summary>
    public static ChipType BlockTypeToChipBlockType(BlockType type) =>
        type == BlockType.Stone ? ChipType.Stone : ChipType.None;

    /// <summary>The special that a generator makes now and then; the first one counts.</summary>
    public static ChipType GetBonusSpawnType(GeneratorFlags genFlags)
    {
        foreach (var (flag, type) in bonusSpawnTypes)
            if (genFlags.HasFlag(flag)) return type;
        return ChipType.None;
    }

    public static PowerupType ChipTypeToPowerupType(ChipType type) => type switch
    {
        ChipType.SimpleBomb => PowerupType.SimpleBomb,
        ChipType.CrossBomb => PowerupType.CrossBomb,
        ChipType.Bird => PowerupType.Bird,
        ChipType.MultiColorBomb => PowerupType.Multicolor,
        ChipType.HorBomb => PowerupType.HorBomb,
        ChipType.VertBomb => PowerupType.VertBomb,
        _ => PowerupType.None,
    };

    /// <summary>The flag of a colour; no flag for None, Universal and Uncolored.</summary>
    public static ChipColorFlags ToColorFlags(ChipColor color) => color switch
    {
        < 0 or ChipColor.Universal or ChipColor.Uncolored => ChipColorFlags.None,
        ChipColor.Candy => ChipColorFlags.Fish,
        _ => (ChipColorFlags)(1 << (int)color),
    };

    public static ChipTypeFlags ChipTypeToFlag(ChipType type) => type switch
    {
        ChipType.None => ChipTypeFlags.None,
        ChipType.Stone => ChipTypeFlags.Stone,
        _ => (ChipTypeFlags)(1 << (int)type),
    };

    /// <summary>The types of a set, sorted by name.</summary>
    public static ChipType[] ToArray(ChipTypeFlags flags) =>
        typesByName.Where(type => (flags & ChipTypeToFlag(type)) != 0).ToArray();

    /// <summary>The object template of an obstacle.</summary>
    public static string GetPrefabName(BlockType type) =>
        BlockHelper.KindOf(type).Template ?? Types.BlockTypeToName(type);

    /// <summary>The obstacle with that object template; None if there is none.</summary>
    public static BlockType GetBlockTypeValue(string prefabName) =>
        Array.Find(Enum.GetValues<BlockType>(), type => type != BlockType.None && GetPrefabName(type) == prefabName);

    public static string GetPrefabName(WallType type) => type switch
    {
        WallType.BambooWall => "WallBamboo",
        WallType.BeadsWall => "Wall_c",
        _ => type.ToString(),
    };

    /// <summary>A colour in the names of bursts: "dark-green".</summary>
    public static string GetSimpleChipDestroyFxColorName(ChipColor color) => ColorName(color, '-');

    /// <summary>An obstacle that is going to live in a chip; null for kinds that stand on cells.</summary>
    public static ChipBlockBase? MakeChipBlock(BlockType type)
    {
        if (type == BlockType.Stone) return new Stone();
        GameLogger.Match3.Error("{0} as ChipBlockBase is not supported yet", Types.BlockTypeToName(type));
        return null;
    }

    /// <summary>The planner looks at the colours or the other parts of such an obstacle, too.</summary>
    /// <param name="isRoot">It is the main one of several parts.</param>
    public static bool HasExtraBlockData(BlockType type, bool isRoot) =>
        BlockHelper.KindOf(type).HasExtraData && (isRoot || type != BlockType.BlockerZone);

    public static bool HasExtraBlockData(IBlockLogic block) =>
        HasExtraBlockData(block.type, block is BlockerZone { isRoot: true });

    public static bool HasExtraBlockData(LevelSlotData slotData) =>
        HasExtraBlockData(slotData.GetBlockIdentity(0).blockType,
        isRoot: slotData.spawnSettings.Count > 0
            && slotData.spawnSettings[0].spawnBlockData.rootCoord == slotData.coord);

    static string ColorName(ChipColor color, char divider) => color switch
    {
        ChipColor.DarkBlue => $"dark{divider}blue",
        ChipColor.DarkGreen => $"dark{divider}green",
        _ => Types.ChipColorToName(color).ToLowerInvariant(),
    };
}
