namespace Purlpaws;

/// <summary>Moves the chip of one cell a step further, by the ways that were worked out when the board was built.</summary>
public sealed class SlotGravity : Component
{
    public Slot slot { get; private set; } = null!;

    /// <summary>Where chips fall from here; Null: they stay.</summary>
    public Side gravityDirection { get; set; }

    /// <summary>Where chips come from.</summary>
    public Side fallingDirection { get; set; }

    /// <summary>Nothing comes from straight above, so chips may slide in from beside.</summary>
    public bool shadow { get; set; }

    /// <summary>What holds a chip in its cell clears this, and sets it again when it goes.</summary>
    public bool CanMove { get; set; } = true;

    /// <summary>The next cell straight on; the other end if there is a portal.</summary>
    public Slot? btmGravSlot { get; private set; }

    /// <summary>The cell that feeds this one.</summary>
    public Slot? opposGravSlot { get; private set; }

    /// <summary>Works out anew which cells lie in shadow. Whoever adds, moves or removes an obstacle calls it.</summary>
    public static void Reshading() => throw new NotImplementedException();

    /// <summary>Moves the chip one step if it can.</summary>
    /// <param name="isHeavy">It may change places with the chip below.</param>
    public bool GravityReaction(bool isHeavy) => throw new NotImplementedException();

    /// <summary>For a new board.</summary>
    public void Init() => throw new NotImplementedException();
}
