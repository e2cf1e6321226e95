/*
 * Records one cell of the board with its chip and obstacle, from the live board or from a
 * simulated one. SlotLogState builds a ChipLogState if there is a chip and a BlockLogState if the
 * cell itself is blocked, and ChipLogState in turn builds the state of an obstacle inside the
 * chip. Fields that a source does not fill keep their defaults.
 */
namespace Purlpaws.Logging;

using FieldState = Sorrel.FieldState;

/// <summary>A cell and all that lies in it.</summary>
public sealed class SlotLogState
{
    /// <summary>
    /// FieldLogState.HighlightSlot finds the entry by these, since its list leaves out the holes
    /// and positions there can differ from cell indices.
    /// </summary>
    public int x, y;
    public int jellyLevel, soapLevel;
    public bool sugarDropSlot, slotGenerator;

    /// <summary>Where chips fall from here. Only the live board knows it.</summary>
    public Side gravity;

    public bool tube;
    public ChipLogState? chipState;
    public BlockLogState? blockState;
    public int rightWallLevel, topWallLevel;

    /// <summary>Nothing sets or reads these three.</summary>
    public int extraMovesAmount, tapeLevel;
    public Side tapeSide;

    public bool shadow;
    public Color highlightColor;

    /// <summary>The value by which chips match. Only simulated boards know it.</summary>
    public int matchValue;

    public SlotLogState(Slot slot)
    {
        (x, y) = (slot.coord.x, slot.coord.y);
        (jellyLevel, soapLevel) = (slot.jelly?.level ?? 0, slot.soapBubble?.Level ?? 0);
        (sugarDropSlot, slotGenerator, tube) = (slot.sugarDropSlot, slot.generator, slot.isTube);
        (gravity, shadow) = (slot.slotGravity.gravityDirection, slot.slotGravity.shadow);
        (topWallLevel, rightWallLevel) = (slot.GetWallLevel(Side.Top), slot.GetWallLevel(Side.Right));
        if (slot.chip is { } chip) chipState = new ChipLogState(chip);
        if (slot.block is { } block) blockState = new BlockLogState(block);
    }

    public SlotLogState(FieldState state, int cell)
    {
        var (fixedData, data, chip) = (state.slotFixedData[cell], state.slotData[cell], state.chipData[cell]);
        (x, y) = int2.FromIndex(cell, state.height);
        (jellyLevel, soapLevel, shadow) = (data.jellyLevel, data.bubbleLevel, data.shadow);
        (sugarDropSlot, slotGenerator, tube) = (fixedData.sugarDropSlot, fixedData.generator, fixedData.isTube);
        (topWallLevel, rightWallLevel) = (data.topWallData.level, data.rightWallData.level);
        // chipData is indexed for the cell whether or not a chip is there, so this flag decides if
        // that entry counts. A cell without a chip takes its match value from the cache instead.
        bool hasChip = state.slotDynamicData[cell].hasChip;
        if (hasChip) chipState = new ChipLogState(state, cell);
        if (data.hasBlock) blockState = new BlockLogState(state.staticBlockers[cell], data);
        matchValue = hasChip ? chip.matchValue : state.cachedChipMatchValues[cell];
    }
}

public sealed class ChipLogState
{
    public ChipIdentity identity;

    /// <summary>An obstacle that lives in the chip.</summary>
    public ChipBlockLogState? chipBlockState;

    /// <summary>
    /// Set only from a live chip; a simulated one leaves it false.
    /// </summary>
    public bool willDestroy;

    /// <summary>The place among the chips that a simulation has made, from 1.</summary>
    public int genIndex;

    public int movementId;

    public ChipLogState(Chip chip)
    {
        identity = new ChipIdentity(chip.chipType, chip.color);
        (willDestroy, movementId) = (chip.willDestroy, chip.movementID);
        if (chip.chipBlock is { } block) chipBlockState = new ChipBlockLogState(block);
    }

    public ChipLogState(FieldState state, int cell)
    {
        var chip = state.chipData[cell];
        identity = new ChipIdentity(chip.chipType, chip.chipColor);
        (genIndex, movementId) = (chip.genIndex, state.slotDynamicData[cell].movementId);
        // isBlock is a number, not a flag: zero means no obstacle and leaves chipBlockState null,
        // HeavyBlock marks a heavy one, and another value marks an obstacle that is not heavy.
        if (chip.isBlock == 0) return;
        chipBlockState = new ChipBlockLogState(state.dynamicBlockers[cell], state.slotData[cell])
        {
            isHeavy = chip.isBlock == ChipGravityData.HeavyBlock,
        };
    }
}
