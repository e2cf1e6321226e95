namespace Sorrel;

/// <summary>The chip in a cell of a <see cref="FieldState"/>.</summary>
public record struct ChipGravityData
{
    /// <summary>The <see cref="matchValue"/> of a chip that matches nothing.</summary>
    public const int NoMatch = -2;

    /// <summary>The values of <see cref="isBlock"/> for a chip with an obstacle in it.</summary>
    public const int LightBlock = 1, HeavyBlock = 2;

    public static readonly ChipGravityData None = new(ChipIdentity.None);

    public ChipType chipType;

    /// <summary>The chip's colour; None for types without one.</summary>
    public ChipColor chipColor;

    /// <summary>0, <see cref="LightBlock"/> or <see cref="HeavyBlock"/>.</summary>
    public int isBlock;
    public bool canSlide, isSwappable, thimbleImmuned;

    /// <summary>The player has moved the chip, or it is part of a match.</summary>
    public bool byUser;

    /// <summary>
    /// For a chip that came from a generator in the simulation, or in a random colour from an obstacle: the cell
    /// where it appeared, and its place among all such chips, from 1.
    /// </summary>
    public int generationId, genIndex;

    /// <summary>Chips of equal values match, unless these are negative.</summary>
    public int matchValue;

    public ChipGravityData(ChipType type, ChipColor color, int generationId, int genIndex)
    {
        (chipType, chipColor) = (type, M3Helper.IsNoneColorType(type) ? ChipColor.None : color);
        isBlock = !M3Helper.IsChipBlockType(type) ? 0 : M3Helper.IsBlockHeavy(type) ? HeavyBlock : LightBlock;
        (canSlide, isSwappable) = (true, M3Helper.IsSwappable(type));
        (this.generationId, this.genIndex) = (generationId, genIndex);
        matchValue = M3Helper.IsMatchable(type) ? Math.Max((int)chipColor, 0) : NoMatch;
    }

    public ChipGravityData(ChipIdentity identity) : this(identity.type, identity.color, 0, 0) { }

    public ChipGravityData(Chip chip) : this(chip.chipType, chip.color, 0, 0) =>
        (canSlide, thimbleImmuned, byUser) = (chip.canSlide, chip.thimbleImmuned, chip.movedByPlayer || chip.autoMatch);
}

/// <summary>The marks of the chip in a cell of a <see cref="FieldState"/>; all zeroes once the chip has left.</summary>
public record struct FieldDynamicData
{
    public bool hasChip, busy, destroying, willDestroy;

    /// <summary>The chip's colour if chips of its type can be matched, else 0.</summary>
    public int matchValue;

    /// <summary>
    /// The moves that the chip pays; for a pearl 1 if it is wanted; for a bag its tape and one more, for scissors the
    /// tape before them.
    /// </summary>
    public int extraValue;
    public int movementId;

    public FieldDynamicData(LevelSlotData slot, List<LevelSlotData> allSlots)
    {
        if (slot.GetLayerSlot(0) is not { } layer) return;
        var chip = slot.GetFirstChip();
        hasChip = layer.spawnChip || layer.isChipBlock;
        if (M3Helper.IsMatchable(chip.type)) matchValue = (int)chip.color;

        var block = layer.spawnBlockData;
        extraValue = layer.blockIdentity.blockType switch
        {
            BlockType.Bag => block.coords.Count + 1,
            BlockType.Stone => block.IsTarget() ? 1 : 0,
            BlockType.Scissors when allSlots.Find(cell => cell.coord == block.rootCoord)?.GetBag() is { } bag =>
                bag.coords.Count,
            _ => chip.type == ChipType.ExtraMoves ? layer.spawnChipData.extraData.value : 0,
        };
    }

    public FieldDynamicData(Slot slot)
    {
        if (slot.chip is { } chip)
        {
            (hasChip, busy, destroying, willDestroy) = (true, chip.busy, chip.destroying, chip.willDestroy);
            movementId = chip.movementID;
            if (M3Helper.IsMatchable(chip.chipType)) matchValue = (int)chip.color;
        }
        extraValue = slot switch
        {
            { block: BagController bag } => bag.TapePartsCount + 1,
            { block: Scissors { Controller: { } bag } } => bag.PlaceOnTape(slot.coord),
            { chip.chipBlock: Stone pearl } => pearl.isTargetPartially ? 1 : 0,
            { chip.logic: ExtraMoves moves } => moves.extraMovesAmount,
            _ => 0,
        };
    }
}
