using static Sorrel.Utils.Utils;

namespace Purlpaws;

/// <summary>
/// Moves the chip of one cell a step further, by the ways that were worked out when the board was built. Left and right
/// are those of someone who looks at the board with gravity pulling down.
/// </summary>
public sealed partial class SlotGravity(Slot slot)
{
    public Slot slot { get; } = slot;

    /// <summary>The direction in which chips fall from here; Null if they stay.</summary>
    public Side gravityDirection { get; set; }

    /// <summary>The side from which chips come.</summary>
    public Side fallingDirection { get; set; }

    /// <summary>Nothing comes from straight above, so chips may slide in from beside.</summary>
    public bool shadow { get; set; }

    /// <summary>No obstacle holds the chip in its cell.</summary>
    public bool CanMove => slot.block is not { } cover || !BlockHelper.BlocksGravity(cover.type);

    /// <summary>The next cell straight on; the other end if there is a portal.</summary>
    public Slot? btmGravSlot { get; private set; }

    /// <summary>The cells that a chip slides to.</summary>
    public Slot? leftGravSlot { get; private set; }
    public Slot? rghtGravSlot { get; private set; }

    /// <summary>There is a cell below, and no wall is in the way.</summary>
    public bool canGravDown { get; private set; }
    public bool canGravLeft { get; private set; }
    public bool canGravRght { get; private set; }

    /// <summary>The neighbour on the side opposite to gravity.</summary>
    public Slot? opposGravSlot { get; private set; }

    /// <summary>Works out anew which cells lie in shadow. Whoever adds,
    /// moves or removes an obstacle calls it.</summary>
    public static void Reshading()
    {
        foreach (var slot in Slot.allIndexed)
            if (slot != null) slot.slotGravity.shadow = false;
        foreach (var slot in Slot.allIndexed) slot?.slotGravity.CastShadow();
    }

    /// <summary>Resets the cell's ways for a new board.</summary>
    public void Init()
    {
        gravityDirection = fallingDirection = Side.Null;
        btmGravSlot = opposGravSlot = leftGravSlot = rghtGravSlot = null;
        canGravDown = canGravLeft = canGravRght = shadow = false;
    }

    /// <summary>Finds the cells around, and which ways to them the walls leave open.</summary>
    internal void CacheGravityData(Slot? below)
    {
        btmGravSlot = below;
        opposGravSlot = slot[gravityDirection.MirrorSide()];
        canGravDown = below != null && !below.BlocksGravity(gravityDirection.MirrorSide());

        // Left is clockwise from down.
        leftGravSlot = slot[gravityDirection.RotateSide(1)];
        rghtGravSlot = slot[gravityDirection.RotateSide(-1)];
        canGravLeft = IsSlideOpen(leftGravSlot, gravityDirection.RotateSide(2));
        canGravRght = IsSlideOpen(rghtGravSlot, gravityDirection.RotateSide(-2));
    }

    internal Slot? GetNextGravitySlot() =>
        canGravDown ? btmGravSlot : canGravLeft ? leftGravSlot : canGravRght ? rghtGravSlot : null;

    /// <summary>A chip can slide round the corner unless walls close both ways round it.</summary>
    /// <param name="beside">The neighbour on the <paramref name="outward"/> side, above the target.</param>
    internal static bool IsSlideOpen(IWalledCell cell, IWalledCell? beside, IWalledCell? below, IWalledCell? target,
        Side gravity, Side outward)
    {
        if (target == null) return false;
        var (up, inward) = (gravity.MirrorSide(), outward.MirrorSide());

        if (below?.BlocksGravity(up) != false && target.BlocksGravity(up)) return false;
        bool isCornerClosed = cell.BlocksGravity(outward) || beside?.BlocksGravity(gravity) == true;
        if (isCornerClosed && target.BlocksGravity(inward)) return false;
        return !(beside?.BlocksGravity(inward) == true && below?.BlocksGravity(up) == true);
    }

    bool IsSlideOpen(Slot? target, Side outward) =>
        IsSlideOpen(slot, slot[outward], btmGravSlot, target, gravityDirection, outward);

    void CastShadow()
    {
        if (slot.HasSolidBlock && canGravDown && (slot.isFarEnter ? slot.nextGravitySlot : btmGravSlot) is { } below)
            below.slotGravity.shadow = true;
        if (!slot.generator && opposGravSlot == null) shadow = true;
    }
}
