/*
 * Turns the first entry of a spawn list into a chip, an obstacle or both. Spawn removes the entry,
 * then calls SpawnChip before SpawnBlock, because an obstacle of the chip-block kind is attached
 * to the chip already on the cell. SpawnBlock gets the object from MakeBlock and fills it in
 * before starting it.
 */
namespace Purlpaws;

public sealed partial class FieldAssistant
{
    /// <summary>Lets the next thing out of a cell's list: an obstacle gets the rest of the list as what it holds.
    /// The list is changed; false if nothing came.</summary>
    /// <param name="notify">Tell the level of a new chip.</param>
    public bool Spawn(int2 coord, List<LevelSpawnIdentity> spawnList, bool notify)
    {
        if (spawnList.Count == 0 || Slot.GetSlot(coord) is not { } slot) return false;
        var entry = spawnList[0];
        // Removed before the obstacle is made, which then holds this same list, not a copy: from
        // [A, B, C], the obstacle of A holds [B, C]. The entry is used up even if nothing comes of
        // it.
        spawnList.RemoveAt(0);

        var chip = entry.spawnChip || entry.isChipBlock ? SpawnChip(slot, entry) : null;
        var block = entry.blockIdentity.blockType == BlockType.None ? null : SpawnBlock(slot, entry, spawnList);

        // GetNewChip is told not to notify, so the event goes out here, once the obstacle is in
        // place too.
        if (notify && chip != null) Core.Map<SessionEventBus>(bus => bus.CreateChip(chip.chipType, chip.color, coord));
        return chip != null || block != null;
    }

    Chip? SpawnChip(Slot slot, LevelSpawnIdentity entry)
    {
        var (type, color) = entry.isChipBlock ? entry.blockIdentity.ToChipBlockIdentity() : entry.spawnChipIdentity;
        // A colour planned for this cell replaces only a random one, and only for simple chips and
        // powerups; a fixed colour from the level stays.
        if (color == ChipColor.Random && (type == ChipType.SimpleChip || Chip.IsPowerup(type))
            && slot.choiceData?.TryGetBlockSpawnIdentity(slot.index, out var planned) == true)
        {
            color = planned.identity.color;
        }
        color = LevelInPlay.Profile!.GetSpawnColor(type, color);

        var chip = GetNewChip(slot.coord, type, slot.Node.Position, color, notify: false);
        if (entry.spawnChipData.extraData is { type: ExtraDataType.ExtraMovesAmount, value: var amount })
            (chip?.logic as ExtraMoves)?.SetExtraMovesAmount(amount);
        if (entry.spawnChipData.extraData is { type: ExtraDataType.PyramidRingIndex, value: var piece })
            (chip?.logic as PyramidRing)?.SetIndex(piece);
        return chip;
    }

    static IBlockLogic? SpawnBlock(Slot slot, LevelSpawnIdentity entry, List<LevelSpawnIdentity> rest)
    {
        var identity = entry.blockIdentity;
        // Read now, because MakeBlock may overwrite slot.block.
        var previous = slot.block;
        if (MakeBlock(slot, identity.blockType) is not { } block) return null;

        block.slot = slot;
        block.type = identity.blockType;
        block.level = identity.level;
        block.color = identity.color;
        block.destroyType = M3Helper.GetDestroyType(identity.blockType);
        block.isTargetPartially = entry.spawnBlockData.IsTarget();
        block.spawns = rest;
        // Only the next entry counts: if it carries 5 extra moves the value is 5, and moves
        // further down the list are ignored.
        block.spawnExtraMovesAmount =
            rest is [{ spawnChipData.extraData: { type: ExtraDataType.ExtraMovesAmount } moves }, ..] ? moves.value : 0;
        block.OnSpawn(entry.spawnBlockData);
        block.Initialize();
        // Applies only when a new obstacle took the soap's place in slot.block; a chip block
        // leaves that field alone.
        if (previous is Soap soap && slot.block != soap) soap.LockSlot();
        return block;
    }

    static IBlockLogic? MakeBlock(Slot slot, BlockType type)
    {
        if (BlockHelper.IsChipBlockType(type))
        {
            // Needs a chip to carry it; on an empty cell nothing is made.
            if (slot.chip is not { } carrier || M3Helper.MakeChipBlock(type) is not { } carried) return null;
            carried.chip = carrier;
            return carrier.chipBlock = carried;
        }
        slot.block = PoolManager.GetBlock(type, slot.Node);
        slot.block?.Node.Name = $"{Types.BlockTypeToName(type)}_{slot.coord.x}x{slot.coord.y}";
        return slot.block;
    }
}
