namespace Sorrel;

/// <summary>
/// What never changes about a cell of a <see cref="FieldState"/>: its ways and its generator. All zeroes for a hole;
/// the place of a way that isn't there is 0. Left and right are as seen with gravity pulling down.
/// </summary>
public readonly record struct SlotFixedData
{
    /// <summary>The cell exists. False for a hole in the board.</summary>
    public readonly bool created;

    /// <summary>A chip may fall straight on, or slide; and the cells where it gets to.</summary>
    public readonly bool canGravDown, canGravLeft, canGravRght;
    public readonly int downX, downY, downIndex, leftX, leftY, leftIndex, rghtX, rghtY, rghtIndex;

    public readonly bool sugarDropSlot;
    public readonly float heightPotentialKoef;
    public readonly bool isTube;

    /// <summary>Tubes begin here, or a portal; and where chips come out, straight on or beside that.</summary>
    public readonly bool isTubeEnter, canTubeExitDown, canTubeExitLeft, canTubeExitRght;
    public readonly int tubeExitX, tubeExitY, tubeExitIndex;
    public readonly int tubeExitLeftX, tubeExitLeftY, tubeExitLeftIndex;
    public readonly int tubeExitRghtX, tubeExitRghtY, tubeExitRghtIndex;

    /// <summary>Tubes end here, or a portal; and where they begin.</summary>
    public readonly bool isTubeExit;
    public readonly int tubeEnterIndex;

    /// <summary>Where a chip goes next if nothing is in its way, and where chips come from.</summary>
    public readonly bool hasNextGravitySlot, hasOpposGravSlot;
    public readonly int nextGravityCoordIndex, opposIndex;

    /// <summary>The settings of the cell's generator, as in <see cref="SlotGenerator"/>.</summary>
    public readonly bool generator, canSpawnChips, canSpawnThimbles, canSpawnToys;
    public readonly int bonusGenerateCount, bonusFrequencyStep;
    public readonly ChipType bonusSpawnType;
    public readonly ChipColorFlags colorFlags;

    public SlotFixedData(SlotGravityHelperData cell, int height) : this(height,
        down: cell.canGravDown ? cell.btmGravSlot?.coord : null,
        left: cell.canGravLeft ? cell.leftGravSlot?.coord : null,
        right: cell.canGravRght ? cell.rghtGravSlot?.coord : null,
        exit: cell.farExitSlot?.coord,
        exitLeft: cell.farExitSlot?.opposGravSlot is { canGravLeft: true } ? cell.farExitLeft?.coord : null,
        exitRight: cell.farExitSlot?.opposGravSlot is { canGravRght: true } ? cell.farExitRght?.coord : null,
        enter: cell.isFarExit ? cell.farEnterSlot?.coord : null,
        cell.nextGravitySlot?.coord, cell.opposGravSlot?.coord)
    {
        (isTube, isTubeEnter, sugarDropSlot) = (cell.isTube, cell.isFarEnter, cell.sugarDropSlot);
        heightPotentialKoef = cell.heightPotentialKoef;
        if (!cell.generator) return;

        (generator, bonusSpawnType, colorFlags) = (true, cell.bonusSpawnType, cell.colorFlags);
        (bonusGenerateCount, bonusFrequencyStep) = (cell.bonusGenerateCount, cell.bonusFrequencyStep);
        (canSpawnChips, canSpawnThimbles, canSpawnToys) =
            (cell.canSpawnChips, cell.canSpawnThimbles, cell.canSpawnToys);
    }

    public SlotFixedData(Slot slot, int height) : this(height,
        down: slot.slotGravity.canGravDown ? slot.slotGravity.btmGravSlot?.coord : null,
        left: slot.slotGravity.canGravLeft ? slot.slotGravity.leftGravSlot?.coord : null,
        right: slot.slotGravity.canGravRght ? slot.slotGravity.rghtGravSlot?.coord : null,
        slot.farExitSlot?.coord, slot.farExitLeft?.coord, slot.farExitRght?.coord,
        enter: slot.isFarExit ? slot.farEnterSlot?.coord : null,
        slot.nextGravitySlot?.coord, slot.slotGravity.opposGravSlot?.coord)
    {
        (isTube, isTubeEnter, sugarDropSlot) = (slot.isTube, slot.isFarEnter, slot.sugarDropSlot);
        heightPotentialKoef = slot.heightPotentialKoef;
        if (slot.slotGenerator is not { } made) return;

        (generator, bonusSpawnType, colorFlags) = (true, made.bonusSpawnType, made.colorFlags);
        (bonusGenerateCount, bonusFrequencyStep) = (made.bonusGenerateCount, made.bonusFrequencyStep);
        (canSpawnChips, canSpawnThimbles, canSpawnToys) =
            (made.canSpawnChips, made.canSpawnThimbles, made.canSpawnToys);
    }

    SlotFixedData(int height, int2? down, int2? left, int2? right, int2? exit, int2? exitLeft, int2? exitRight,
        int2? enter, int2? next, int2? opposite)
    {
        (created, bonusSpawnType) = (true, ChipType.None);
        (canGravDown, downX, downY, downIndex) = WayTo(down);
        (canGravLeft, leftX, leftY, leftIndex) = WayTo(left);
        (canGravRght, rghtX, rghtY, rghtIndex) = WayTo(right);
        (canTubeExitDown, tubeExitX, tubeExitY, tubeExitIndex) = WayTo(exit);
        (canTubeExitLeft, tubeExitLeftX, tubeExitLeftY, tubeExitLeftIndex) = WayTo(exitLeft);
        (canTubeExitRght, tubeExitRghtX, tubeExitRghtY, tubeExitRghtIndex) = WayTo(exitRight);
        (isTubeExit, _, _, tubeEnterIndex) = WayTo(enter);
        (hasNextGravitySlot, _, _, nextGravityCoordIndex) = WayTo(next);
        (hasOpposGravSlot, _, _, opposIndex) = WayTo(opposite);

        (bool Exists, int X, int Y, int Index) WayTo(int2? cell) =>
            cell is { } to ? (true, to.x, to.y, to.ToIndex(height)) : default;
    }
}
