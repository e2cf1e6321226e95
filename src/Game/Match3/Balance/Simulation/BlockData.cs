namespace Sorrel;

/// <summary>An obstacle of a <see cref="FieldState"/>, on a cell or in a chip.</summary>
public record struct BlockData
{
    public static readonly BlockData Null = new() { spawnType = ChipType.None, blockColor = ChipColor.None };

    /// <summary>See <see cref="coords"/>. The array is never changed, so copies may share it.</summary>
    readonly int[]? ownCoords;

    public BlockType blockType;

    /// <summary>The chip that comes out of it, and the moves that this adds if it is an extra-moves chip.</summary>
    public ChipType spawnType;
    public ChipColor spawnColor;
    public int extraMovesSpawnAmount;

    public ChipColor blockColor;
    public IBlock.DestroyType destroyType;
    public bool isTakenTarget;

    /// <summary>See <see cref="IBlockLogic.level"/>.</summary>
    public int level;

    /// <summary>
    /// For a part of a cake, carpet, needle or vine the cell of the main part, for scissors that of their bag; else its
    /// own.
    /// </summary>
    public int linkedBlockIndex;

    /// <summary>See <see cref="M3Helper.HasExtraBlockData(BlockType, bool)"/>.</summary>
    public bool hasExtraData;

    public BlockData(LevelSlotData? slot, int height)
    {
        this = Null;
        if (slot?.GetLayerSlot(0) is not { blockIdentity.blockType: not BlockType.None, spawnBlockData: var block })
            return;

        (blockType, blockColor, level) = block.blockIdentity;
        destroyType = M3Helper.GetDestroyType(blockType);
        ReadSpawn(slot.GetLayerSlot(1));
        bool isPart = blockType is BlockType.Scissors or BlockType.Vine or BlockType.CakePart or BlockType.BlockerZone
            or BlockType.ChargedNeedle;
        linkedBlockIndex = (isPart ? block.rootCoord : slot.coord).ToIndex(height);
        if (blockType == BlockType.VineRoot) ownCoords = ToIndexes(block.coords, height);
    }

    public BlockData(IBlockLogic? block)
    {
        this = Null;
        if (block == null) return;

        (blockType, destroyType, level) = (block.type, block.destroyType, block.level);
        isTakenTarget = block.isTakenTarget;
        // One that is hit by colour keeps its own, whatever comes out of it.
        blockColor = block.randomSpawning && !BlockHelper.RequireColor(blockType) ? ChipColor.Random : block.color;
        if (block.spawning) ReadSpawn(block.spawns[0]);
        linkedBlockIndex = LinkedCell(block).ToIndex(Slot.AllHeight);
        if (block is VineRoot root) ownCoords = ToIndexes(root.allVineCoords, Slot.AllHeight);
    }

    /// <summary>For a root of vines, the cells that they can grow into; empty for all other obstacles.</summary>
    public readonly ReadOnlySpan<int> coords => ownCoords;

    void ReadSpawn(LevelSpawnIdentity? next)
    {
        if (next is not { spawnChip: true, spawnChipData: var chip }) return;
        (spawnType, spawnColor) = chip.chipIdentity;
        if (chip.extraData.type.HasFlag(ExtraDataType.ExtraMovesAmount)) extraMovesSpawnAmount = chip.extraData.value;
    }

    static int2 LinkedCell(IBlockLogic block) => block switch
    {
        Scissors { Controller: { } bag } => bag.slot.coord,
        Vine { section.root: var root } => root.coord,
        Cake { mainCake: { } main } => main.slot.coord,
        BlockerZone carpet => carpet.rootCoord,
        ChargedNeedle needle => needle.rootCoord,
        ChipBlockBase { chip.slot: { } carrier } => carrier.coord,
        _ => block.slot.coord,
    };

    static int[] ToIndexes(IEnumerable<int2> cells, int height) => [.. cells.Select(cell => cell.ToIndex(height))];
}
