namespace Sorrel;

/// <summary>
/// A <see cref="LevelSpawnIdentity"/> for simulated boards: it never changes, and names cells by their index.
/// </summary>
public readonly record struct SpawnIdentity(int id, SpawnParams spawnParams, SpawnChipData spawnChipData,
    SpawnBlockData spawnBlockData)
{
    public SpawnIdentity(LevelSpawnIdentity levelData, int height) : this(levelData.id, levelData.spawnParams,
        levelData.spawnChipData, new SpawnBlockData(levelData.spawnBlockData, height))
    { }
}

/// <summary>
/// A <see cref="LevelSpawnBlockData"/> for simulated boards: it never changes, and names cells by their index.
/// </summary>
public readonly struct SpawnBlockData
{
    public static readonly SpawnBlockData None;

    readonly ChipColor[]? ownColors;
    readonly int[]? ownCoords;

    public SpawnBlockData(LevelSpawnBlockData? data, int height)
    {
        if (data == null) return;
        (blockIdentity, extraData, childId) = (data.blockIdentity, data.extraData, data.childId);
        (typeFlags, blockFlags) = (data.typeFlags, data.blockFlags);
        rootIndex = data.rootCoord.ToIndex(height);
        ownColors = [.. data.colors];
        ownCoords = [.. data.coords.Select(coord => coord.ToIndex(height))];
    }

    public BlockIdentity blockIdentity { get; }
    public SpawnExtraData extraData { get; }
    public ChipTypeFlags typeFlags { get; }
    public BlockSlotFlags blockFlags { get; }
    public int rootIndex { get; }
    public int childId { get; }
    public ReadOnlySpan<ChipColor> colors => ownColors;
    public ReadOnlySpan<int> coords => ownCoords;
}
