namespace Purlpaws;

public sealed partial class Slot
{
    /// <summary>The player selects this cell, or leaves it.</summary>
    public event Action? OnSlotActivation, OnSlotDeactivation;

    public static Slot? activeSlot { get; private set; }
    public static Slot? lastActiveSlot { get; private set; }

    /// <summary>A tap: selects the cell, or swaps with the neighbour that is selected.</summary>
    public void Activate()
    {
        OnSlotActivation?.Invoke();
        throw new NotImplementedException();
    }

    public void Deactivate()
    {
        OnSlotDeactivation?.Invoke();
        throw new NotImplementedException();
    }

    /// <summary>Pulses once for a hint.</summary>
    public void Glow(float halfDuration) => throw new NotImplementedException();

    /// <summary>Draws the cell's share of the line around a group of cells.</summary>
    public void DrawOutline(IReadOnlyList<Slot> surroundingSlots) => throw new NotImplementedException();

    public void DisableOutline() => throw new NotImplementedException();

    /// <summary>Shows a hint until the board changes.</summary>
    public void Flashing(int eventCount) => throw new NotImplementedException();

    public void StopFlashing() => throw new NotImplementedException();
}
