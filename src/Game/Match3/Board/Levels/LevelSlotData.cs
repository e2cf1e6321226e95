namespace Purlpaws;

/// <summary>One cell of a level.</summary>
public sealed class LevelSlotData(int2 coord)
{
    public int2 coord = coord;

    /// <summary>The direction in which chips fall from here.</summary>
    public Side gravity;

    public GeneratorFlags generatorFlags;

    /// <summary>The colours that the cell's generator makes; None stands for all colours of the level.</summary>
    public ChipColorFlags generatorColors;

    /// <summary>What the generator begins with, see <see cref="M3Helper.ParseGeneratorSpawnList"/>.</summary>
    public string generatorQueueConfig = "";

    /// <summary>The most specials that the generator makes in one fall, and the moves between two such falls.</summary>
    public int bonusGenerateCount, bonusFrequencyStep;

    public SlotFlags slotFlags;
    public int pillowLevel;
    public int bubbleLevel;

    /// <summary>The number of a portal: positive at its entrance, negative at its exit.</summary>
    public int portalId;

    /// <summary>What lies here, from the top down: an obstacle comes before what is in it.</summary>
    public List<LevelSpawnIdentity> spawnSettings = new();

    public LevelSpawnIdentity? GetLayerSlot(int layer) => layer < spawnSettings.Count ? spawnSettings[layer] : null;

    public ChipIdentity GetSpawnChipIdentity(int layer) => GetLayerSlot(layer)?.spawnChipIdentity ?? ChipIdentity.None;

    public BlockIdentity GetBlockIdentity(int layer) => GetLayerSlot(layer)?.blockIdentity ?? BlockIdentity.None;

    /// <summary>The chip in the obstacle of a layer.</summary>
    public ChipIdentity GetBlockSpawnIdentity(int layer) =>
        GetBlockIdentity(layer).blockType == BlockType.None ? ChipIdentity.None : GetSpawnChipIdentity(layer + 1);

    /// <summary>The chip with which the cell starts: its own, or the one that carries its obstacle.</summary>
    public ChipIdentity GetFirstChip() =>
        GetLayerSlot(0) is { isChipBlock: true } top
            ? top.blockIdentity.ToChipBlockIdentity()
            : GetSpawnChipIdentity(0);

    /// <summary>The data of the bag that stands here; null if there is none.</summary>
    public LevelSpawnBlockData? GetBag() =>
        GetLayerSlot(0) is { blockIdentity.blockType: BlockType.Bag } top ? top.spawnBlockData : null;

    /// <summary>A bare cell again, in the same place and with the same gravity.</summary>
    public void Clear()
    {
        (generatorFlags, generatorColors, slotFlags) = (GeneratorFlags.None, ChipColorFlags.None, SlotFlags.None);
        generatorQueueConfig = "";
        pillowLevel = bubbleLevel = bonusGenerateCount = bonusFrequencyStep = portalId = 0;
        spawnSettings = [new LevelSpawnIdentity()];
    }

    /// <summary>A copy to play with.</summary>
    public LevelSlotData GetClone()
    {
        var clone = (LevelSlotData)MemberwiseClone();
        clone.spawnSettings = spawnSettings.ConvertAll(static entry => entry.GetClone());
        return clone;
    }
}
