namespace Purlpaws;

// What a level, or a tool that writes levels, has to know of the kinds.
public static partial class BlockHelper
{
    public static bool RequireColor(BlockType type) => Has(type, BlockFlags.RequireColor);
    public static bool RequireLevel(BlockType type) => Has(type, BlockFlags.RequireLevel);
    public static bool RequireExtraData(BlockType type) => Has(type, BlockFlags.RequireExtraData);
    public static bool RequireBlockFlags(BlockType type) => Has(type, BlockFlags.RequireBlockFlags);
    public static bool RequireTypeFlags(BlockType type) => Has(type, BlockFlags.RequireTypeFlags);
    public static bool RequireRoot(BlockType type) => Has(type, BlockFlags.RequireRoot);
    public static bool RequireChildID(BlockType type) => Has(type, BlockFlags.RequireChildID);
    public static bool RequireColors(BlockType type) => Has(type, BlockFlags.RequireColors);
    public static bool RequireCoords(BlockType type) => Has(type, BlockFlags.RequireCoords);
    public static bool CanMultiselectSpawn(BlockType type) => Has(type, BlockFlags.CanMultiselectSpawn);
    public static bool CanSpawn(BlockType type) => Has(type, BlockFlags.CanSpawn);
    public static bool CanBeSpawnedFromBlocker(BlockType type) => Has(type, BlockFlags.CanBeSpawnedFromBlocker);
    public static bool CanBeSpawnedByUser(BlockType type) => Has(type, BlockFlags.CanBeSpawnedByUser);

    /// <summary>A designer can't set the level: it follows from the obstacle's other data.</summary>
    public static bool IsBlockLevelReadOnly(BlockType type) => Has(type, BlockFlags.BlockLevelReadOnly);

    /// <summary>
    /// A designer can't set the level in this cell. In a carpet only the root has one: the count for all of it.
    /// </summary>
    public static bool IsBlockLevelReadOnly(BlockType type, int2 coord, LevelSpawnIdentity spawn) =>
        type == BlockType.BlockerZone ? coord != spawn.spawnBlockData.rootCoord : IsBlockLevelReadOnly(type);

    /// <summary>The level of a new obstacle unless the designer says otherwise.</summary>
    public static int GetSpawnLevel(BlockType type) => type is BlockType.ChargedNeedle or BlockType.VineRoot ? 2 : 1;

    public static string GetExtraDataDisplayName(BlockType type) =>
        type == BlockType.Basket ? "Spawn Amount" : "Extra Data Value";

    public static string GetBlockLevelLabel(BlockType type) => type switch
    {
        BlockType.BlockerZone => "Chips count",
        BlockType.Firework => "Amount",
        BlockType.ChargedNeedle => "Charge",
        _ => "Block Level",
    };

    /// <summary>The fewest and the most colours that an obstacle can ask for.</summary>
    public static (int Min, int Max) GetMinMaxColors(BlockType type) => type switch
    {
        BlockType.CakeSmall => (3, 3),
        BlockType.Cake => (3, 5),
        _ => (0, 0),
    };

    /// <summary>The main part of an obstacle of two by two cells may take the place of this kind.</summary>
    public static bool Can2x2ReplaceBlockerInRoot(BlockType type) => type is BlockType.Block or BlockType.Branch
        or BlockType.Cake or BlockType.Bag or BlockType.Net or BlockType.Basket or BlockType.VineRoot or BlockType.Soap
        or BlockType.Egg or BlockType.Stone or BlockType.Firework or BlockType.Clock or BlockType.Pyramid;

    /// <summary>Fills the list with the types of a set: the pearl first, the others by their numbers.</summary>
    public static void ToChipTypeList(ChipTypeFlags typeFlags, List<ChipType> list)
    {
        list.Clear();
        if (typeFlags.HasFlag(ChipTypeFlags.Stone)) list.Add(ChipType.Stone);
        for (int bit = 0; bit <= Types.CHIPTYPE_MAX_VALUE; bit++)
            if (((int)typeFlags & 1 << bit) != 0) list.Add((ChipType)bit);
    }

    public static BlockSlotFlags SwitchFlag(BlockSlotFlags flags, BlockSlotFlags newFlag, bool isOn) =>
        isOn ? flags | newFlag : flags & ~newFlag;

    /// <summary>The first two cells of a path; Null twice if it is shorter.</summary>
    public static (int2 First, int2 Second) GetStartingCoords(IReadOnlyList<int2> path) =>
        path.Count > 1 ? (path[0], path[1]) : (int2.Null, int2.Null);

    /// <summary>Where an obstacle's path may go on, after a step from one cell to another.</summary>
    public static SideBit GetMultiblockerPathSides(BlockType type, int2 prev, int2 cur)
    {
        if (type is BlockType.Bag or BlockType.VineRoot or BlockType.Soap or BlockType.BlockerZone)
            return SideBit.Cross;
        if (type != BlockType.ChargedNeedle) return SideBit.None;
        if (prev != int2.Null && cur != int2.Null) return prev.x == cur.x ? SideBit.Vertical : SideBit.Horizontal;
        GameLogger.Match3.Error("You must provide prev and cur coords for {0} path. Returning {1}", type, SideBit.None);
        return SideBit.None;
    }

    public static SideBit GetMultiblockerPathSides(BlockType type, IReadOnlyList<int2> path)
    {
        var (first, second) = GetStartingCoords(path);
        return GetMultiblockerPathSides(type, first, second);
    }

    public static SideBit GetMultiblockerPathSides(BlockType type) => GetMultiblockerPathSides(type, []);

    /// <summary>Where the path of a board piece may go on. Only belts have a path, and it may turn anywhere.</summary>
    public static SideBit GetPathSides(Type type, IReadOnlyList<int2> path) =>
        type == typeof(Conveyor) ? SideBit.Cross : SideBit.None;
}
