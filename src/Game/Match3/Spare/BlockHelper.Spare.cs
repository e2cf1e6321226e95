namespace Purlpaws;

public static partial class BlockHelper
{
    public static bool RequireLevel(BlockType type) => Has(type, BlockFlags.RequireLevel);
    public static bool RequireExtraData(BlockType type) => Has(type, BlockFlags.RequireExtraData);
    public static bool RequireBlockFlags(BlockType type) => Has(type, BlockFlags.RequireBlockFlags);
    public static bool RequireTypeFlags(BlockType type) => Has(type, BlockFlags.RequireTypeFlags);
    public static bool RequireRoot(BlockType type) => Has(type, BlockFlags.RequireRoot);
    public static bool RequireChildID(BlockType type) => Has(type, BlockFlags.RequireChildID);
    public static bool RequireColors(BlockType type) => Has(type, BlockFlags.RequireColors);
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

    public static string GetExtraDataDisplayName(BlockType type) =>
        type == BlockType.Basket ? "Spawn Amount" : "Extra Data Value";

    public static string GetBlockLevelLabel(BlockType type) => type switch
    {
        BlockType.BlockerZone => "Chips count",
        BlockType.Firework => "Amount",
        BlockType.ChargedNeedle => "Charge",
        _ => "Block Level",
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

    public static SideBit GetMultiblockerPathSides(BlockType type) => GetMultiblockerPathSides(type, []);

    /// <summary>Where the path of a board piece may go on. Only belts have a path, and it may turn anywhere.</summary>
    public static SideBit GetPathSides(Type type, IReadOnlyList<int2> path) =>
        type == typeof(Conveyor) ? SideBit.Cross : SideBit.None;

    public static BlockFlags GetFlags(BlockType type) => GetBlockFlags(type);

    /// <summary>Only some obstacles of the kind count for this goal.</summary>
    public static bool IsPartialTargetNow(BlockType type, FieldTarget target) =>
        type == GetBlockTypeForTarget(target) && Has(type, BlockFlags.CanBePartialTarget);

    public static bool IsIndestructable(BlockType type) => Has(type, BlockFlags.Indestructable);
    public static bool IsMovable(BlockType type) => Has(type, BlockFlags.Movable);
}
