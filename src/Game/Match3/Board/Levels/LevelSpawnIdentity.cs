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
    /// <summary>Counts for the goal, though not all of its kind do.</summary>
    IsTarget = 32,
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

    /// <summary>The obstacle lives in a chip of its own.</summary>
    public bool isChipBlock => spawnBlock && BlockHelper.IsChipBlockType(spawnBlockData.blockIdentity.blockType);

    public ChipIdentity spawnChipIdentity => spawnChip ? spawnChipData.chipIdentity : ChipIdentity.None;
    public BlockIdentity blockIdentity => spawnBlock ? spawnBlockData.blockIdentity : BlockIdentity.None;

    public LevelSpawnIdentity GetClone()
    {
        var clone = (LevelSpawnIdentity)MemberwiseClone();
        clone.spawnBlockData = spawnBlockData.GetClone();
        return clone;
    }
}

public readonly record struct SpawnChipData(ChipIdentity chipIdentity, SpawnExtraData extraData = default);

/// <summary>An obstacle as the level describes it; which fields count depends on its kind.</summary>
public sealed class LevelSpawnBlockData
{
    public BlockIdentity blockIdentity = BlockIdentity.None;
    public SpawnExtraData extraData;

    /// <summary>The chips that it wants or makes.</summary>
    public ChipTypeFlags typeFlags;
    public BlockSlotFlags blockFlags;

    /// <summary>For one of several parts: the cell of the main one, and its own number.</summary>
    public int2 rootCoord;
    public int childId;

    public List<ChipColor> colors = new();

    /// <summary>For the main part: the cells of the others, in order.</summary>
    public List<int2> coords = new();

    public bool IsTarget() => blockFlags.HasFlag(BlockSlotFlags.IsTarget);

    public LevelSpawnBlockData GetClone()
    {
        var clone = (LevelSpawnBlockData)MemberwiseClone();
        clone.colors = new List<ChipColor>(colors);
        clone.coords = new List<int2>(coords);
        return clone;
    }
}
