namespace Sorrel;

// One step of one chip. Which cells are asked in which order, and what generators make, is up to the owner.
public sealed partial class FieldState
{
    /// <summary>Works out anew which cells lie in shadow, as <see cref="SlotGravity.Reshading"/> does.</summary>
    public void Reshade()
    {
        foreach (ref var cell in slotData.AsSpan()) cell.shadow = false;
        for (int i = 0; i < size; i++) Reshade(i);
    }

    /// <summary>Heavy chips sink until all of them rest; true if any moved.</summary>
    public bool HeavyGravity()
    {
        // Portals can lead round in a circle; no other way is longer than the board.
        int passes = 0;
        while (passes < size && SinkByOne()) passes++;
        return passes > 0;
    }

    /// <summary>Moves the chip of a cell one step if it can.</summary>
    /// <param name="isHeavy">It may change places with the chip below.</param>
    /// <param name="newCoord">Where it is now; (0, 0) if it stays.</param>
    public bool GravityReaction(int index, bool isHeavy, out Coord newCoord)
    {
        newCoord = default;
        if (!slotData[index].canMove || !slotDynamicData[index].hasChip) return false;

        ref readonly var cell = ref slotFixedData[index];
        if (!cell.canGravDown) return Slide(index, out newCoord);
        if (CanMoveToSlot(cell.downIndex, checkShadow: false, isHeavy))
            return MoveChip(index, cell.downIndex, isHeavy, out newCoord);
        return MoveInTube(index, isHeavy, out newCoord) || Slide(index, out newCoord);
    }

    /// <summary>
    /// A chip may enter the cell; a heavy one also by changing places with one that has no obstacle in it.
    /// </summary>
    /// <param name="checkShadow">An empty cell counts only if it lies in shadow.</param>
    public bool CanMoveToSlot(int index, bool checkShadow, bool isHeavy)
    {
        ref readonly var cell = ref slotData[index];
        if (slotFixedData[index].isTube || cell.HasSolidBlock) return false;
        if (!slotDynamicData[index].hasChip) return !checkShadow || cell.shadow;
        return isHeavy && chipData[index].isBlock == 0 && !cell.locked && !SlotIsSugarAndNothingElseBelow(index);
    }

    /// <summary>Out at the other end of a tube or a portal, or into a cell beside it if that is taken.</summary>
    public bool MoveInTube(int index, bool isHeavy, out Coord newCoord)
    {
        newCoord = default;
        ref readonly var cell = ref slotFixedData[index];
        if (!cell.isTubeEnter) return false;

        if (cell.canTubeExitDown && CanLeaveTubeAt(cell.tubeExitIndex, isHeavy))
            return MoveChip(index, cell.tubeExitIndex, isHeavy, out newCoord);
        if (!chipData[index].canSlide) return false;
        if (cell.canTubeExitLeft && CanSlideOutOfTube(cell.tubeExitLeftIndex))
            return MoveChip(index, cell.tubeExitLeftIndex, isHeavy: false, out newCoord);
        return cell.canTubeExitRght && CanSlideOutOfTube(cell.tubeExitRghtIndex)
            && MoveChip(index, cell.tubeExitRghtIndex, isHeavy: false, out newCoord);
    }

    /// <summary>Round the corner, to the left first.</summary>
    public bool Slide(int index, out Coord newCoord)
    {
        newCoord = default;
        return slotData[index].canMove && chipData[index].canSlide
            && (CheckLeftSlot(index, out newCoord) || CheckRightSlot(index, out newCoord));
    }

    public bool CheckLeftSlot(int index, out Coord newCoord) =>
        SlideTo(index, slotFixedData[index].canGravLeft, slotFixedData[index].leftIndex, out newCoord);

    public bool CheckRightSlot(int index, out Coord newCoord) =>
        SlideTo(index, slotFixedData[index].canGravRght, slotFixedData[index].rghtIndex, out newCoord);

    /// <summary>The cell and all cells to which a chip would fall from it hold toys.</summary>
    public bool SlotIsSugarAndNothingElseBelow(int index)
    {
        // Portals can lead round in a circle.
        for (int steps = 0; steps < size; steps++, index = slotFixedData[index].nextGravityCoordIndex)
        {
            if (!HoldsChip(index, ChipType.Sugar)) return false;
            if (!slotFixedData[index].hasNextGravitySlot) break;
        }
        return true;
    }

    /// <summary>Shades the cell if nothing feeds it, and the one that its obstacle keeps chips from.</summary>
    void Reshade(int i)
    {
        ref readonly var cell = ref slotFixedData[i];
        if (!cell.created) return;
        if (!cell.generator && !cell.hasOpposGravSlot) slotData[i].shadow = true;
        if (slotData[i].HasSolidBlock && cell.canGravDown)
            slotData[cell.isTubeEnter ? cell.nextGravityCoordIndex : cell.downIndex].shadow = true;
    }

    bool SinkByOne()
    {
        bool hasMoved = false;
        for (int i = 0; i < size; i++)
            if (chipData[i].isBlock >= ChipGravityData.HeavyBlock) hasMoved |= GravityReaction(i, isHeavy: true, out _);
        return hasMoved;
    }

    bool SlideTo(int index, bool isOpen, int target, out Coord newCoord)
    {
        newCoord = default;
        if (!isOpen || !CanSlideInto(target)) return false;
        // A toy that is where it can leave stays.
        if (slotFixedData[index].sugarDropSlot && HoldsChip(index, ChipType.Sugar)) return false;
        return MoveChip(index, target, isHeavy: false, out newCoord);
    }

    bool CanLeaveTubeAt(int exit, bool isHeavy) =>
        !slotData[exit].HasSolidBlock && (!slotDynamicData[exit].hasChip || isHeavy && chipData[exit].isBlock == 0);

    bool CanSlideOutOfTube(int target) => !slotFixedData[target].generator && CanSlideInto(target);

    /// <summary>
    /// A chip may slide into the cell. One that waits to come out of a tube or a portal there goes first, as on the
    /// live board.
    /// </summary>
    bool CanSlideInto(int target)
    {
        if (!CanMoveToSlot(target, checkShadow: true, isHeavy: false)) return false;
        int entrance = slotFixedData[target].tubeEnterIndex;
        return !slotFixedData[target].isTubeExit || !slotDynamicData[entrance].hasChip
            || slotData[entrance].HasSolidBlock;
    }

    bool MoveChip(int from, int to, bool isHeavy, out Coord newCoord)
    {
        SwapChips(from, to, isHeavy);
        newCoord = Coord.FromIndex(to, height);
        return true;
    }
}
