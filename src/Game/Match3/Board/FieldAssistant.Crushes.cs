namespace Purlpaws;

public sealed partial class FieldAssistant
{
    /// <summary>Hits a chip and all around it; true if the chip is destroyed.</summary>
    public bool ChipCrush(Chip chip, object? sender = null, ChipColor extraColor = ChipColor.None) =>
        throw new NotImplementedException();

    /// <summary>The same for many at once; how many are destroyed.</summary>
    public int ChipsCrush(IReadOnlyList<Chip> chips) => throw new NotImplementedException();

    /// <summary>Hits the obstacle on a cell, and those beside it if asked.</summary>
    /// <param name="byUser">The player has caused it.</param>
    public void BlockCrush(int2 coord, bool beside, bool force = false, bool byUser = false, ChipColor color = ChipColor.None,
        bool autoMatched = false, ChipColor extraColor = ChipColor.None) => throw new NotImplementedException();

    /// <summary>Hits what lies beside a matched group, under it and over it.</summary>
    public void SolutionBlockCrush(IReadOnlyList<Slot> slots, bool byUser, ChipColor color, bool autoMatched) =>
        throw new NotImplementedException();

    public void JellyCrush(int2 coord) => Slot.GetSlot(coord)?.jelly?.JellyCrush();
    public void BubbleCrush(int2 coord) => Slot.GetSlot(coord)?.soapBubble?.BubbleCrush();

    /// <summary>Hits everything on a cell; true if a chip is destroyed.</summary>
    public bool SlotCrush(int2 coord, bool colorCrush, bool force = false) => throw new NotImplementedException();

    /// <summary>The same for the whole board; how many chips are destroyed.</summary>
    public int AllSlotsCrush(bool colorCrush) => throw new NotImplementedException();

    /// <summary>Lets cells light up one after another.</summary>
    public void HighlightCoords(IReadOnlyList<int2> coords, SlotHighlightData highlight) => throw new NotImplementedException();
}
