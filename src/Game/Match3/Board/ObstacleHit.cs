namespace Purlpaws;

/// <summary>A hit at what lies in some cells and beside them. A cake beside several of them is struck once.</summary>
sealed class ObstacleHit(bool byUser, bool autoMatched, bool force, BlockCrushParams colors)
{
    /// <summary>Those that it has struck from beside already, through another of their cells.</summary>
    List<Cake>? cakes;

    public void Strike(IBlockLogic block)
    {
        if (Reaches(block.destroyType)) block.BlockCrush(force, colors);
    }

    /// <summary>
    /// Strikes what lies in a neighbouring cell; true if there is an obstacle that such hits are meant for.
    /// </summary>
    /// <param name="isImmune">Thimbles and extra moves are spared.</param>
    public bool StrikeFromBeside(Slot slot, bool isImmune = false)
    {
        if (slot.GetBlockLogic() is { } block && block.CanBeCrushedByNearSlot())
        {
            if (block is Cake { mainCake: { } cake })
            {
                if (cakes?.Contains(cake) == true) return true;
                (cakes ??= []).Add(cake);
                block = cake;
            }
            Strike(block);
            (slot.chip?.logic as ICounterResetter)?.ResetCounter();
            return true;
        }
        if (!isImmune && slot.chip is { chipType: ChipType.Thimble or ChipType.ExtraMoves } chip
            && Reaches(M3Helper.GetDestroyType(chip.chipType)))
        {
            chip.DestroyChip();
        }
        else if (slot.chip?.chipBlock is { } carried && Reaches(carried.destroyType))
        {
            // A pearl that shares its cell with a moth.
            carried.BlockCrush(force: false, BlockCrushParams.None);
        }
        return false;
    }

    bool Reaches(IBlock.DestroyType type) =>
        type == IBlock.DestroyType.All || type == IBlock.DestroyType.UserOnly && (byUser || autoMatched);
}
