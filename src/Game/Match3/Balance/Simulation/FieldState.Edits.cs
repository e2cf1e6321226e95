namespace Sorrel;

// Chips come and go, walls are hit; and what a simulated hit has to know first.
public sealed partial class FieldState
{
    /// <summary>Moves a chip with its marks and its obstacle.</summary>
    /// <param name="heavy">What was in the other cell comes here; else it is lost.</param>
    public void SwapChips(int from, int to, bool heavy)
    {
        (chipData[from], chipData[to]) = (chipData[to], chipData[from]);
        (slotDynamicData[from], slotDynamicData[to]) = (slotDynamicData[to], slotDynamicData[from]);
        if (chipData[from].isBlock + chipData[to].isBlock > 0)
            (dynamicBlockers[from], dynamicBlockers[to]) = (dynamicBlockers[to], dynamicBlockers[from]);
        if (!heavy) RemoveChip(from);
    }

    public void RemoveChip(int index)
    {
        if (trackFlags.HasFlag(TrackFlags.ChipsDestroy))
            onChipDestroy?.Invoke(chipData[index].chipType, chipData[index].chipColor, index);
        if (chipData[index].isBlock > 0) dynamicBlockers[index] = BlockData.Null;
        chipData[index] = ChipGravityData.None;
        slotDynamicData[index] = default;
    }

    /// <param name="generationId">See <see cref="ChipGravityData.generationId"/>; 0 for all other chips.</param>
    /// <param name="genIndex">See <see cref="ChipGravityData.genIndex"/>; 0 for all other chips.</param>
    public void SpawnChip(int index, ChipType type, ChipColor color, int generationId, int genIndex)
    {
        chipData[index] = new ChipGravityData(type, color, generationId, genIndex);
        slotDynamicData[index].hasChip = true;
        if (trackFlags.HasFlag(TrackFlags.ChipsSpawn)) onChipSpawn?.Invoke(type, color, index);
    }

    /// <summary>A generator should make a toy: some are owed, or it is time for another.</summary>
    public bool ReadyToSpawnSugar()
    {
        ref readonly var game = ref match3GameData;
        int active = game.sugarActiveCount;
        if (active < Math.Min(active + game.creatingSugarDropCount, levelData.sugarMaxCount)) return true;
        return levelData.sugarFreqStep >= 1 && game.swapEventDelayed != game.sugarLastSwapEvent
            && game.swapEventDelayed % levelData.sugarFreqStep == 0;
    }

    /// <summary>Toys that are down leave the board, and count for the goal.</summary>
    public void RemoveSugarsFromCollectSlot()
    {
        if (match3GameData.sugarActiveCount < 1) return;
        for (int i = 0; i < size; i++)
        {
            if (!slotFixedData[i].sugarDropSlot || !HoldsChip(i, ChipType.Sugar) || slotData[i].HasSolidBlock) continue;
            RemoveChip(i);
            match3GameData.sugarActiveCount--;
            match3GameData.currentSugarDropsCount++;
        }
    }

    /// <param name="crushValue">1 hits the right wall, 2 the top one, anything higher both.</param>
    public void WallCrush(int index, int crushValue)
    {
        if (crushValue < 1) return;
        if (crushValue != 2) RightWallCrush(index);
        if (crushValue != 1) TopWallCrush(index);
    }

    public void RightWallCrush(int index)
    {
        ref var wall = ref slotData[index].rightWallData;
        if (wall.Has(WallAbility.Indestructable)) return;
        wall = wall.AfterHit();
        if (HasRight(index)) slotData[index + RIGHT].leftWallData = wall;
    }

    public void TopWallCrush(int index)
    {
        ref var wall = ref slotData[index].topWallData;
        if (wall.Has(WallAbility.Indestructable)) return;
        wall = wall.AfterHit();
        if (HasAbove(index)) slotData[index + UP].bottomWallData = wall;
    }

    /// <summary>Blasts along a line end at the thimble in this cell.</summary>
    public bool IsCrossExplosionBlocker(int index) =>
        HoldsChip(index, ChipType.Thimble) && !slotData[index].locked && !slotData[index].HasSolidBlock;

    /// <summary>The obstacle of a cell would take a hit of that colour, and nothing aims at it yet.</summary>
    public bool ValidateBlock(in BlockData block, ChipColor color, int index)
    {
        if (block.isTakenTarget || block.destroyType == IBlock.DestroyType.None) return false;
        return block.blockType switch
        {
            BlockType.Cake or BlockType.CakePart => slotData[block.linkedBlockIndex].HasColor(color),
            BlockType.CakeSmall => slotData[index].HasColor(color),
            BlockType.PinCushion => color == staticBlockers[index].blockColor,
            BlockType.Vine => !HasUntakenVineBeyond(index, block.linkedBlockIndex),
            BlockType.VineRoot => block.level == 1 || !HasUntakenVine(index),
            _ => true,
        };
    }

    bool HasUntakenVine(int root)
    {
        for (int i = 0; i < size; i++)
            if (IsUntakenVine(i, root)) return true;
        return false;
    }

    /// <summary>Nearer to the tip of the same section.</summary>
    bool HasUntakenVineBeyond(int index, int root)
    {
        var (section, place) = (slotData[index].blockSectionId, slotData[index].blockId);
        for (int i = 0; i < size; i++)
            if (IsUntakenVine(i, root) && slotData[i].blockSectionId == section && slotData[i].blockId > place)
                return true;
        return false;
    }

    bool IsUntakenVine(int i, int root) =>
        staticBlockers[i] is { blockType: BlockType.Vine, isTakenTarget: false }
            && staticBlockers[i].linkedBlockIndex == root;
}
