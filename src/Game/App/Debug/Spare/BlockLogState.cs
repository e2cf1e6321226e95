/*
 * Copies what one obstacle is at a moment into plain fields, so that a log can keep it while the
 * board goes on. One constructor reads a live obstacle and picks the extra fields by its class;
 * the other reads a simulated one and picks them by its block type. ChipBlockLogState adds two
 * flags for obstacles inside chips.
 */
namespace Purlpaws.Logging;

/// <summary>An obstacle; only kinds that have them fill the last fields.</summary>
public class BlockLogState
{
    public BlockType blockType;
    public int level;

    /// <summary>A chip comes out of it, and it can be any.</summary>
    public bool spawning, randomSpawning;

    public bool isTakenTarget;
    public ChipType bombType = ChipType.None;
    public ChipColor color = ChipColor.None;
    public List<ChipColor>? colors;
    public List<ChipType>? types;
    public int basketSpawnAmount, spawnExtraMovesAmount, blockerZoneChipsCount;
    public ChipColor zoneColor;
    public bool isMultiblockRoot;
    /// <summary>
    /// Filled from the slot index of a firework, the part index of a cake or the index of a needle,
    /// so it means something only together with blockType.
    /// </summary>
    public int multiblockIndex;

    public BlockLogState(IBlockLogic block)
    {
        (blockType, level, isTakenTarget, color) = (block.type, block.level, block.isTakenTarget, block.color);
        (spawning, randomSpawning, bombType) = (block.spawning, block.randomSpawning, block.bombType);
        // Stays null for a live obstacle without colours, while the simulated constructor makes an
        // empty list: readers have to expect both.
        if (block.colors.Count > 0) colors = [.. block.colors];
        spawnExtraMovesAmount = block.spawnExtraMovesAmount;
        switch (block)
        {
            case Firework firework: (types, multiblockIndex) = ([.. firework.types], firework.slotIndex); break;
            case Basket basket: basketSpawnAmount = basket.spawnAmount; break;
            case Cake { type: BlockType.CakePart } part: multiblockIndex = part.cakePartIndex; break;
            case BlockerZone { isRoot: true } carpet:
                (blockerZoneChipsCount, zoneColor, isMultiblockRoot) = (carpet.chipsCount, carpet.zoneColor, true);
                break;
            case Pyramid pyramid: zoneColor = pyramid.selfColor; break;
            case ChargedNeedle needle:
                (isMultiblockRoot, multiblockIndex) = (needle.isRoot, needle.multiblockIndex);
                break;
        }
    }

    public BlockLogState(BlockData block, SlotGravityData slot)
    {
        (blockType, level, color) = (block.blockType, block.level, block.blockColor);
        // The two spawning flags below follow from the spawn type: None gives neither, Random
        // gives both, and any other type gives spawning alone.
        isTakenTarget = block.isTakenTarget;
        (bombType, spawnExtraMovesAmount) = (block.spawnType, block.extraMovesSpawnAmount);
        (spawning, randomSpawning) = (bombType != ChipType.None, bombType == ChipType.Random);
        colors = [.. Enumerable.Range(0, slot.colors.Count).Select(i => slot.colors[i])];
        // The slot has one extraAmount, and its meaning depends on the block type: an index for
        // fireworks and cake parts, an amount for baskets, a count of chips for zones.
        // isMultiblockRoot stays false in a simulated state.
        switch (blockType)
        {
            case BlockType.Firework:
                types = [.. Enumerable.Range(0, slot.types.Count).Select(i => slot.types[i])];
                multiblockIndex = slot.extraAmount;
                break;
            case BlockType.Basket: basketSpawnAmount = slot.extraAmount; break;
            case BlockType.CakePart: multiblockIndex = slot.extraAmount; break;
            case BlockType.BlockerZone:
                (zoneColor, blockerZoneChipsCount) = (slot.extraColor, slot.extraAmount);
                break;
            case BlockType.Pyramid: zoneColor = slot.extraColor; break;
        }
    }
}

/// <summary>An obstacle that lives in a chip.</summary>
public sealed class ChipBlockLogState : BlockLogState
{
    public bool isSwappable, isHeavy;

    public ChipBlockLogState(ChipBlockBase block) : base(block) =>
        (isSwappable, isHeavy) = (block.isSwappable, block.isHeavy);

    /// <summary>
    /// isSwappable stays false here, and isHeavy is left for the caller to set.
    /// </summary>
    public ChipBlockLogState(BlockData block, SlotGravityData slot) : base(block, slot) { }
}
