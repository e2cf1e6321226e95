namespace Purlpaws.Logging;

using FieldState = Sorrel.FieldState;

/// <summary>The board at one moment.</summary>
public sealed class FieldLogState
{
    public string name = "";
    public int movesLeft, targetLeft, targetBLeft;
    public float helpFrom, helpTo;
    public int lastPrecisionChoice, currentPrecision;

    /// <summary>Column by column, from the bottom; holes are left out.</summary>
    public SlotLogState[] slotStates = [];

    public int2[] toRemoveCoords = [], blockCrushCoords = [];
    public List<CoordInt> potentialCoords = new();
    public int potential;

    /// <summary>The live board; null if there is none.</summary>
    public static FieldLogState? Create(string name) => Slot.AllCount == 0 ? null : new()
    {
        name = name,
        movesLeft = Core.Get<SessionAssistant>()!.movesCount,
        slotStates = [.. Slot.allIndexed.OfType<Slot>().Select(static slot => new SlotLogState(slot))],
    };

    /// <summary>A simulated one.</summary>
    public static FieldLogState Create(string name, FieldState state) => new()
    {
        name = name,
        movesLeft = Core.GetOrDefault<SessionAssistant>()?.movesCount ?? Game.CurrentLevel!.limit,
        slotStates =
        [
            .. Enumerable.Range(0, state.size).Where(cell => state.slotFixedData[cell].created)
                .Select(cell => new SlotLogState(state, cell)),
        ],
    };

    /// <param name="index">Of the cell, counted with the holes. For a hole, it is an index of
    /// <see cref="slotStates"/>.</param>
    public void HighlightSlot(int index, Color color, int height)
    {
        int entry = Array.FindLastIndex(slotStates, slot => new int2(slot.x, slot.y).ToIndex(height) == index);
        slotStates.ElementAtOrDefault(entry < 0 ? index : entry)?.highlightColor = color;
    }
}
