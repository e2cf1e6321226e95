using SyncFlags = Sorrel.LevelSpawnBlockDataSyncFlags;

namespace Sorrel;

/// <summary>What an entry of a cell brings.</summary>
[Flags]
public enum SpawnParams
{
    None = 0,
    Chip = 1,
    Block = 2,
    RecolorPattern = 4,
}

/// <summary>What the extra number of an entry means.</summary>
public enum ExtraDataType
{
    None = 0,
    ExtraMovesAmount = 1,
    PyramidRingIndex = 2,
    SpawnAmount = 3,
}

[Flags]
public enum BlockSlotFlags
{
    None = 0,
    VineEnabled = 1,
    IsLeftSide = 2,
    IsTopSide = 4,
    IsRightSide = 8,
    IsBottomSide = 16,
    /// <summary>The obstacle counts for the goal, though not all of its kind do.</summary>
    IsTarget = 32,
}

/// <summary>What the parts of an obstacle take over from its main one.</summary>
[Flags]
public enum LevelSpawnBlockDataSyncFlags
{
    None = 0,
    BlockType = 1,
    BlockColor = 2,
    BlockLevel = 4,
    ExtraDataType = 8,
    ExtraDataValue = 16,
    ChipTypeFlags = 32,
    BlockSlotFlags = 64,
    RootCoord = 128,
    ChildId = 256,
    Colors = 512,
    Coords = 1024,
    BlockerZone = BlockColor | BlockLevel | RootCoord,
    ChargedNeedle = BlockerZone,
}

public readonly record struct SpawnExtraData(ExtraDataType type, int value);

/// <summary>One layer of what lies on a cell: a chip, an obstacle, or an obstacle over a chip.</summary>
public sealed class LevelSpawnIdentity
{
    public int id;
    public SpawnParams spawnParams;
    public SpawnChipData spawnChipData;
    public LevelSpawnBlockData spawnBlockData = new();

    public LevelSpawnIdentity() { }

    public LevelSpawnIdentity(ChipType type, ChipColor color)
    {
        spawnParams = SpawnParams.Chip;
        spawnChipData = new SpawnChipData(new ChipIdentity(type, color));
    }

    public bool spawnChip => spawnParams.HasFlag(SpawnParams.Chip);
    public bool spawnBlock => spawnParams.HasFlag(SpawnParams.Block);
    public bool recolorPattern => spawnParams.HasFlag(SpawnParams.RecolorPattern);

    /// <summary>The obstacle lives in a chip of its own.</summary>
    public bool isChipBlock => spawnBlock && BlockHelper.IsChipBlockType(spawnBlockData.blockIdentity.blockType);

    public ChipIdentity spawnChipIdentity => spawnChip ? spawnChipData.chipIdentity : ChipIdentity.None;
    public BlockIdentity blockIdentity => spawnBlock ? spawnBlockData.blockIdentity : BlockIdentity.None;

    public void AddRandomChipSpawn()
    {
        spawnParams |= SpawnParams.Chip;
        spawnChipData = new SpawnChipData(ChipIdentity.RandomSimpleChip);
    }

    public void RemoveChipSpawn()
    {
        spawnParams &= ~SpawnParams.Chip;
        spawnChipData = new SpawnChipData(ChipType.Random, ChipColor.Random);
    }

    public void AddBlockSpawn() => spawnParams |= SpawnParams.Block;

    /// <param name="nullCoord">See <see cref="LevelSpawnBlockData.Clear"/>.</param>
    public void RemoveBlockSpawn(bool nullCoord)
    {
        spawnParams &= ~SpawnParams.Block;
        spawnBlockData.Clear(nullCoord);
    }

    public LevelSpawnIdentity GetClone()
    {
        var clone = (LevelSpawnIdentity)MemberwiseClone();
        clone.spawnBlockData = spawnBlockData.GetClone();
        return clone;
    }
}

public record struct SpawnChipData(ChipIdentity chipIdentity, SpawnExtraData extraData = default)
{
    public SpawnChipData(ChipType type, ChipColor color) : this(new ChipIdentity(type, color)) { }

    public void Clear() => this = new SpawnChipData(ChipIdentity.None);
}

/// <summary>An obstacle as the level describes it; which fields count depends on its kind.</summary>
public sealed class LevelSpawnBlockData
{
    public BlockIdentity blockIdentity = BlockIdentity.None;
    public SpawnExtraData extraData;

    /// <summary>The specials that a firework wants.</summary>
    public ChipTypeFlags typeFlags;
    public BlockSlotFlags blockFlags;

    /// <summary>For an obstacle of several parts: the cell of the main one, and the number of this one. A bag and its
    /// scissors have each other's cell.</summary>
    public int2 rootCoord;
    public int childId;

    public List<ChipColor> colors = new();

    /// <summary>Only for the main part: the cells of a carpet, needle, vine, tape or soap's path, in order.</summary>
    public List<int2> coords = new();

    public bool IsTarget() => blockFlags.HasFlag(BlockSlotFlags.IsTarget);

    public void SetIsTarget(bool isTarget) =>
        blockFlags = isTarget ? blockFlags | BlockSlotFlags.IsTarget : blockFlags & ~BlockSlotFlags.IsTarget;

    /// <param name="nullCoord">The root is no cell at all, rather than the first one.</param>
    public void Clear(bool nullCoord)
    {
        (blockIdentity, extraData, childId) = (BlockIdentity.None, default, 0);
        (typeFlags, blockFlags) = (ChipTypeFlags.None, BlockSlotFlags.None);
        rootCoord = nullCoord ? int2.Null : int2.zero;
        colors.Clear();
        coords.Clear();
    }

    /// <summary>Keeps a part in step with the main one.</summary>
    public void Sync(LevelSpawnBlockData root, SyncFlags syncFlags)
    {
        blockIdentity = new BlockIdentity(From(SyncFlags.BlockType).blockIdentity.blockType,
            From(SyncFlags.BlockColor).blockIdentity.color, From(SyncFlags.BlockLevel).blockIdentity.level);
        extraData = new SpawnExtraData(From(SyncFlags.ExtraDataType).extraData.type,
            From(SyncFlags.ExtraDataValue).extraData.value);
        typeFlags = From(SyncFlags.ChipTypeFlags).typeFlags;
        blockFlags = From(SyncFlags.BlockSlotFlags).blockFlags;
        rootCoord = From(SyncFlags.RootCoord).rootCoord;
        childId = From(SyncFlags.ChildId).childId;
        colors = [.. From(SyncFlags.Colors).colors];
        coords = [.. From(SyncFlags.Coords).coords];

        LevelSpawnBlockData From(SyncFlags field) => syncFlags.HasFlag(field) ? root : this;
    }

    public LevelSpawnBlockData GetClone()
    {
        var clone = (LevelSpawnBlockData)MemberwiseClone();
        clone.colors = new List<ChipColor>(colors);
        clone.coords = new List<int2>(coords);
        return clone;
    }
}
