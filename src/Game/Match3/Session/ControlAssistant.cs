namespace Purlpaws;

/// <summary>Turns taps and drags on the board into selections and swaps.</summary>
public sealed class ControlAssistant : SingleCoreController
{
    /// <summary>The cell under the pointer.</summary>
    public Slot? GetSlotFromTouch() => throw new NotImplementedException();
}
