/*
 * Works out what one cell still adds to the level's goal, as a number that is 0 when the cell has
 * nothing to do with it. The two GetTargetValue overloads choose the rule by goal: simple ones are
 * answered in the switch, while rings and hidden things go to helpers that add up what covers
 * them. One family reads LevelSlotData, the other Slot and its live blocks, so a change to a rule
 * has to be made in both. The value for toys is not worked out here but passed through from the
 * caller.
 */
namespace Purlpaws;

// How many units of the goal a cell holds: hits still to be dealt, or chips to be cleared. Each rule is here twice,
// for the level as it is written and for the live board.
public static partial class M3Helper
{
    public static bool IsTargetBlock(FieldTarget target) => BlockHelper.GetBlockTypeForTarget(target) != BlockType.None;
    public static bool IsTargetGravity(FieldTarget target) => target == FieldTarget.SugarDrop;
    public static bool IsTargetSpawn(FieldTarget target) => target == FieldTarget.Pyramid;

    /// <summary>Pillows and bubbles are safe under an obstacle.</summary>
    public static bool CanTargetHitByBlockCrush(FieldTarget target) =>
        target is not (FieldTarget.Jelly or FieldTarget.Bubbles);

    /// <summary>A chip of that type will come out of it, and not just any.</summary>
    public static bool BlockSpawnsChip(IBlockLogic? block, ChipType type) =>
        block is { randomSpawning: false } && block.BlockSpawnsChip(type);

    /// <param name="hasBlock">Its obstacle counts.</param>
    /// <param name="originalValue">The answer for toys, see <see cref="GetSugarDropTargetValue(LevelSlotData[,],
    /// int, int, Action{int, int})"/>.</param>
    public static int GetTargetValue(FieldTarget target, LevelSlotData slot, bool hasBlock, int originalValue,
        BiColor targetColors, List<LevelSlotData>? bagSlots, LevelSlotData?[,] slots, LevelProfile lp)
    {
        // Without hasBlock the obstacle becomes None, so each goal that goes through LevelOf, and
        // Bag too, gives 0. The pyramid and hidden object helpers get the flag itself, as they
        // count more than the obstacle.
        var block = hasBlock ? slot.GetBlockIdentity(0) : BlockIdentity.None;
        var chip = slot.GetSpawnChipIdentity(0);
        // There is no default arm: a goal without an arm of its own throws at run time, so a new
        // FieldTarget needs one here and in the live overload.
        return target switch
        {
            FieldTarget.Jelly => slot.pillowLevel,
            FieldTarget.Block => LevelOf(BlockType.Block),
            FieldTarget.Color => chip.type != ChipType.None && targetColors.HasColor(chip.color) ? 1 : 0,
            FieldTarget.SugarDrop => originalValue,
            FieldTarget.Thimble => chip.type == ChipType.Thimble ? 1 : 0,
            FieldTarget.Bag =>
                block.blockType == BlockType.Scissors ? GetTapePartCountForScissorsAt(slot.coord, bagSlots) + 1 : 0,
            FieldTarget.Bubbles => slot.bubbleLevel,
            FieldTarget.Eggs => slot.GetBlockSpawnIdentity(0).type == ChipType.Chick ? LevelOf(BlockType.Egg) : 0,
            FieldTarget.Pyramid => GetPyramidTargetValue(slots, slot, hasBlock),
            FieldTarget.HiddenObject => GetHiddenObjectTargetValue(slot, hasBlock, lp.hiddenObjectRootDatas),
            FieldTarget.Pearls =>
                slot.GetLayerSlot(0)?.spawnBlockData.IsTarget() == true ? LevelOf(BlockType.Stone) : 0,
            FieldTarget.PinCushion => LevelOf(BlockType.PinCushion),
            FieldTarget.None => UnsupportedTargetValue(target),
        };

        int LevelOf(BlockType type) => block.blockType == type ? block.level : 0;
    }

    /// <summary>
    /// The chip parameter matters for Color alone; Thimble and Pyramid read the slot's own chip.
    /// </summary>
    public static int GetTargetValue(Slot slot, IBlockLogic? block, Chip? chip, FieldTarget target, bool hasBlock,
        int originalValue, BiColor targetColors)
    {
        // Null when obstacles don't count, which makes the patterns below fall to 0. Pyramid and
        // HiddenObject get the raw block and the flag instead.
        var counted = hasBlock ? block : null;
        return target switch
        {
            FieldTarget.Jelly => slot.jelly?.level ?? 0,
            FieldTarget.Block => counted is { type: BlockType.Block } ? counted.level : 0,
            FieldTarget.Color => slot.hasChip && chip != null && targetColors.HasColor(chip.color) ? 1 : 0,
            FieldTarget.SugarDrop => originalValue,
            FieldTarget.Thimble => slot.chip?.chipType == ChipType.Thimble ? 1 : 0,
            FieldTarget.Bag => counted is Scissors { Controller: { } bag } ? bag.TapePartsCount + 1 : 0,
            FieldTarget.Bubbles => slot.soapBubble?.Level ?? 0,
            FieldTarget.Eggs => IsEggWithChick(counted) ? counted.level : 0,
            FieldTarget.Pyramid => GetPyramidTargetValue(slot, block, hasBlock),
            FieldTarget.HiddenObject => GetHiddenObjectTargetValue(slot, block, hasBlock),
            FieldTarget.Pearls => counted is { type: BlockType.Stone, isTargetPartially: true } ? counted.level : 0,
            FieldTarget.PinCushion => counted is { type: BlockType.PinCushion } ? counted.level : 0,
            FieldTarget.None => UnsupportedTargetValue(target),
        };
    }

    /// <summary>The hits until the ring of a cell is free.</summary>
    public static int GetPyramidTargetValue(LevelSlotData?[,] slots, LevelSlotData slot, bool hasBlock)
    {
        var block = slot.GetBlockIdentity(0);
        // No ring lies here, so only one that the obstacle will release can count, and only if
        // hasBlock is set: inside a block of level 2 it gives 2, otherwise 0.
        if (slot.GetSpawnChipIdentity(0).type != ChipType.PyramidRing)
            return hasBlock && slot.GetBlockSpawnIdentity(0).type == ChipType.PyramidRing ? block.level : 0;
        // From here on a ring lies in the cell and hasBlock no longer matters. A bare ring still
        // counts 1; under a block of level 2 it counts 2, and a vine adds the pieces that go
        // before it.
        if (block.blockType == BlockType.None) return 1;
        return block.level + (block.blockType == BlockType.Vine ? GetVineExtraLevel(slots, slot) : 0);
    }

    public static int GetPyramidTargetValue(Slot slot, IBlockLogic? block, bool hasBlock)
    {
        if (slot.chip?.chipType != ChipType.PyramidRing)
            return hasBlock && block != null && BlockSpawnsChip(block, ChipType.PyramidRing) ? block.level : 0;
        // As for the written level, a ring that lies here counts its cover even when hasBlock is
        // false.
        return block == null ? 1 : block.level + (block is Vine vine ? GetVineExtraLevel(vine) : 0);
    }

    /// <summary>The pieces of a vine that wither before this one.</summary>
    public static int GetVineExtraLevel(LevelSlotData?[,] slots, LevelSlotData vineSlot)
    {
        if (vineSlot.GetLayerSlot(0) is not { } vine) return 0;
        // The piece knows only its root; the order of the pieces is in the root's list. A root
        // that is outside the board or is no VineRoot gives 0.
        if (CellAt(slots, vine.spawnBlockData.rootCoord)?.GetLayerSlot(0)
            is not { blockIdentity.blockType: BlockType.VineRoot, spawnBlockData.coords: var pieces }) return 0;

        // Pieces in the list that aren't enabled yet are left out, as they have nothing to wither.
        int grown = pieces.Count(coord => CellAt(slots, coord)?.GetLayerSlot(0)
            is { blockIdentity.blockType: BlockType.Vine, spawnBlockData.blockFlags: var flags }
            && flags.HasFlag(BlockSlotFlags.VineEnabled));
        // Takes the enabled pieces to be the first in the list. With 3 enabled, the piece at place
        // 0 gets 3 - 0 - 1 = 2 and the one at place 2 gets 0. Max keeps a piece beyond them from
        // going negative, and one not in the list gets 0.
        return pieces.IndexOf(vineSlot.coord) is >= 0 and var place ? Math.Max(grown - place - 1, 0) : 0;
    }

    public static int GetVineExtraLevel(Vine vine)
    {
        int sum = 0;
        // Adds the level of the current piece for each active piece that follows, and stops at the
        // first that is missing or inactive. With two active followers and levels of 1 the sum is
        // 2.
        for (; vine.nextVine is { active: true } next; vine = next) sum += vine.level;
        return sum;
    }

    /// <summary>The hits until the part of a hidden thing in a cell is bare.</summary>
    public static int GetHiddenObjectTargetValue(LevelSlotData slot, bool hasBlock,
        List<HiddenObjectRootData>? hiddenObjects)
    {
        // Without a pillow there is nothing left to bare. A null list compares unequal to true and
        // so gives 0 as well.
        if (slot.pillowLevel < 1 || hiddenObjects?.Exists(hidden => hidden.Contains(slot.coord)) != true) return 0;
        // A pillow of level 2 under block layers of levels 1 and 3 gives 6, or 2 if hasBlock is
        // false.
        return slot.pillowLevel + (hasBlock ? SumOfBlockLevels(slot.spawnSettings) : 0);
    }

    public static int GetHiddenObjectTargetValue(Slot slot, IBlockLogic? block, bool hasBlock)
    {
        if (!HidesObject(slot) || slot.jelly is not { level: > 0 } pillow) return 0;
        // The live block holds its own level, and the layers still to come are in its spawns, so
        // both are added.
        return pillow.level + (hasBlock && block != null ? block.level + SumOfBlockLevels(block.spawns) : 0);
    }

    /// <summary>The length of the tape that leads to these scissors; 0 if none of the bags has such a one.</summary>
    public static int GetTapePartCountForScissorsAt(int2 scissorsCoord, List<LevelSlotData>? bagCoords) =>
        bagCoords?.Find(cell => cell.GetBag()?.rootCoord == scissorsCoord)?.GetBag()?.coords.Count ?? 0;

    /// <summary>
    /// The attribute lets callers read the block's level after a true answer without a null check
    /// of their own.
    /// </summary>
    static bool IsEggWithChick([NotNullWhen(true)] IBlockLogic? block) =>
        block is { type: BlockType.Egg, bombType: ChipType.Chick };

    static bool HidesObject(Slot slot) =>
        slot.jelly != null && slot.hiddenObject.hiddenObjectType != HiddenObjectType.None;

    static int SumOfBlockLevels(List<LevelSpawnIdentity> layers)
    {
        int sum = 0;
        // A layer can be there without a block, for a chip alone; its level is not counted.
        foreach (var layer in layers)
            if (layer.blockIdentity.blockType != BlockType.None) sum += layer.blockIdentity.level;
        return sum;
    }

    /// <summary>
    /// Logs and answers 0 instead of throwing, so the caller's sum goes on.
    /// </summary>
    internal static int UnsupportedTargetValue(FieldTarget target)
    {
        EngineLog.Error($"Field Target {target} is not supported yet");
        return 0;
    }

    /// <summary>
    /// Null stands both for a place outside the array and for a gap in it, so callers need only one
    /// check.
    /// </summary>
    static LevelSlotData? CellAt(LevelSlotData?[,] slots, int2 coord) =>
        coord.IsItHit(0, 0, slots.GetLength(0) - 1, slots.GetLength(1) - 1) ? slots[coord.x, coord.y] : null;
}
