namespace Sorrel;

public sealed partial class FieldState
{
    /// <summary>
    /// Reads which cells there are and where chips go from each: from a level, else from the live board.
    /// </summary>
    public void HandleFixedData(LevelProfile? levelProfile)
    {
        for (int i = 0; i < size; i++)
        {
            nearestBottom[i] = i - i % height;
            nearestTop[i] = nearestBottom[i] + height;
        }

        Array.Clear(slotFixedData);
        if (levelProfile != null)
        {
            foreach (var cell in SlotGravityHelperData.Link(levelProfile))
                slotFixedData[cell.coord.ToIndex(height)] = new SlotFixedData(cell, height);
            return;
        }
        foreach (var slot in Slot.allIndexed)
            if (slot != null) slotFixedData[slot.coord.ToIndex(height)] = new SlotFixedData(slot, height);
    }

    /// <summary>Fills the cells as a level has them before play; without one, as the live board has them.</summary>
    public void CacheDynamicData(LevelProfile? level)
    {
        if (level == null)
        {
            CacheDynamicData();
            return;
        }
        ClearCells();
        foreach (var cell in level.data) ReadCell(cell, level);
    }

    /// <summary>Fills the cells as the live board has them now. The owner sets <see cref="match3GameData"/>.</summary>
    public void CacheDynamicData()
    {
        ClearCells();
        foreach (var slot in Slot.allIndexed)
            if (slot != null) ReadCell(slot);
    }

    void ReadCell(LevelSlotData cell, LevelProfile level)
    {
        int i = cell.coord.ToIndex(level.height);
        slotData[i] = new SlotGravityData(cell, level);
        slotDynamicData[i] = new FieldDynamicData(cell, level.data);
        if (slotDynamicData[i].hasChip) chipData[i] = new ChipGravityData(cell.GetFirstChip());

        var blockers = cell.GetLayerSlot(0) is { isChipBlock: true } ? dynamicBlockers : staticBlockers;
        blockers[i] = new BlockData(cell, level.height);
        if (slotData[i].hasBlock) staticBlockers[i].hasExtraData = M3Helper.HasExtraBlockData(cell);
    }

    void ReadCell(Slot slot)
    {
        int i = slot.coord.ToIndex(height);
        slotData[i] = new SlotGravityData(slot);
        slotDynamicData[i] = new FieldDynamicData(slot);
        if (slot.block is { } block)
            staticBlockers[i] = new BlockData(block) { hasExtraData = M3Helper.HasExtraBlockData(block) };
        if (slot.chip is not { } chip) return;

        chipData[i] = new ChipGravityData(chip);
        dynamicBlockers[i] = new BlockData(chip.chipBlock);
    }

    /// <summary>
    /// Empties all cells. They can't simply be zero: such a chip would match ducks and chips that have no colour yet.
    /// </summary>
    void ClearCells()
    {
        Array.Clear(slotData);
        Array.Clear(slotDynamicData);
        Array.Fill(chipData, ChipGravityData.None);
        Array.Fill(staticBlockers, BlockData.Null);
        Array.Fill(dynamicBlockers, BlockData.Null);
    }
}
