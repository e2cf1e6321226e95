/*
 * Takes a snapshot of a cell and writes it back later. Constructing a SlotState reads the cell at
 * once, and has ChipState and BlockState do the same for its chip and obstacle; RestoreState then
 * puts all of it back. The chip, its logic, the obstacle and the jelly are kept by reference, so
 * the same objects return, with their changeable values copied beside them. Restoring only reads
 * the snapshot, so it can be repeated.
 */
namespace Purlpaws;

/// <summary>One cell as a <see cref="FieldState"/> remembers it.</summary>
public readonly struct SlotState(Slot slot)
{
    readonly int2 _coord = slot.coord;
    readonly bool _sugarDropSlot = slot.sugarDropSlot;
    readonly ChipState _chipState = new(slot.chip);
    readonly BlockState _blockState = new(slot.block);
    readonly SoapBubble? _soapBubble = slot.soapBubble;
    readonly Jelly? _jelly = slot.jelly;
    /// <summary>
    /// Kept apart from the jelly, which is shared with the live cell: one remembered at 2 and since
    /// worn down to 1 gets 2 again.
    /// </summary>
    readonly int _jellyLevel = slot.jelly?.level ?? 0;
    /// <summary>
    /// ReadyToSpawnBonus counts from this move: restored to 6 with a step of 3, the generator waits
    /// for move 9 again.
    /// </summary>
    readonly int _generatorLastBonusSpawnEvent = slot.slotGenerator?.lastBonusSpawnEvent ?? 0;
    readonly int _generatorBonusFrameSpawnCount = slot.slotGenerator?.bonusFrameSpawnCount ?? 0;
    readonly WallData[] _wallDatas = [.. slot.wallDatas];

    public Slot slot { get; } = slot;

    public void RestoreState()
    {
        (slot.coord, slot.sugarDropSlot) = (_coord, _sugarDropSlot);
        (slot.jelly, slot.soapBubble) = (_jelly, _soapBubble);
        _jelly?.level = _jellyLevel;
        _chipState.RestoreState(slot);
        _blockState.RestoreState(slot);
        slot.slotGenerator?.lastBonusSpawnEvent = _generatorLastBonusSpawnEvent;
        slot.slotGenerator?.bonusFrameSpawnCount = _generatorBonusFrameSpawnCount;
        // Writes into the cell's existing array, which must be at least as long as the copy.
        _wallDatas.CopyTo(slot.wallDatas);
    }
}

/// <summary>The chip of a remembered cell, or that it had none.</summary>
public readonly struct ChipState
{
    readonly ChipColor _color;
    readonly IChipLogic? _logic;
    readonly ChipBlockBase? _blockLogic;
    readonly int _blockLevel, _movementID;
    readonly bool _blockTakenTarget, _isTubeMoving, _willDestroy, _canSlide, _movedByPlayer, _thimbleImmuned;

    public ChipState(Chip? chip)
    {
        this.chip = chip;
        if (chip == null) return;
        (_color, _logic, _blockLogic, _movementID) = (chip.color, chip.logic, chip.chipBlock, chip.movementID);
        (_isTubeMoving, _willDestroy, _canSlide) = (chip.isTubeMoving, chip.willDestroy, chip.canSlide);
        (_movedByPlayer, _thimbleImmuned) = (chip.movedByPlayer, chip.thimbleImmuned);
        if (_blockLogic != null) (_blockLevel, _blockTakenTarget) = (_blockLogic.level, _blockLogic.isTakenTarget);
    }

    public Chip? chip { get; }

    public void RestoreState(Slot slot)
    {
        if (slot.chip != chip) slot.chip = chip;
        if (chip == null) return;

        // Comes before the values below, so that the remembered ones stand whatever the change of
        // logic does to them.
        if (chip.logic != _logic) chip.SetLogic(_logic);
        (chip.color, chip.chipBlock, chip.movementID) = (_color, _blockLogic, _movementID);
        (chip.isTubeMoving, chip.willDestroy, chip.canSlide) = (_isTubeMoving, _willDestroy, _canSlide);
        (chip.movedByPlayer, chip.thimbleImmuned) = (_movedByPlayer, _thimbleImmuned);
        if (_blockLogic != null) (_blockLogic.level, _blockLogic.isTakenTarget) = (_blockLevel, _blockTakenTarget);
    }
}

/// <summary>The obstacle on a remembered cell, or that it had none.</summary>
public readonly struct BlockState(IBlock? block)
{
    readonly int _level = block?.level ?? 0;
    /// <summary>
    /// A copy, because RestoreState clears the obstacle's own list before it refills it.
    /// </summary>
    readonly ChipColor[] _colors = block is { colors.Count: > 0 } ? [.. block.colors] : [];
    readonly bool _isTakenTarget = block?.isTakenTarget ?? false;

    /// <summary>The cell on which the obstacle stood.</summary>
    public Slot? slot { get; } = block?.slot;

    /// <summary>Puts the obstacle back on the cell, and marks the cell dirty.</summary>
    public void RestoreState(Slot target)
    {
        target.block = block;
        if (block == null) return;

        (block.slot, block.level, block.isTakenTarget) = (target, _level, _isTakenTarget);
        block.colors.Clear();
        block.colors.AddRange(_colors);
    }
}
