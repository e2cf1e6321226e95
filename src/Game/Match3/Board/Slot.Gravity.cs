using static Sorrel.Utils.Utils;

namespace Purlpaws;

public sealed partial class Slot
{
    /// <summary>Where a chip goes from here next, if nothing is in its way.</summary>
    public Slot? nextGravitySlot { get; private set; }

    /// <summary>Chips that fall from here go to a distant cell, through tubes or through a portal.</summary>
    public bool isFarEnter { get; private set; }

    /// <summary>Tubes or a portal end here.</summary>
    public bool isFarExit { get; private set; }

    /// <summary>Chips that fall from here go through tubes.</summary>
    public bool isTubeEnter { get; private set; }

    /// <summary>The tubes that chips pass on their way from here, in order.</summary>
    public int2[] tubeCoords { get; private set; } = [];

    /// <summary>The cell from which tubes or a portal lead here, or through here.</summary>
    public Slot? farEnterSlot { get; private set; }

    /// <summary>The cell to which tubes or a portal lead from here.</summary>
    public Slot? farExitSlot { get; private set; }

    /// <summary>The cells beside the exit of tubes, left and right as <see cref="SlotGravity"/> sees them.</summary>
    public Slot? farExitLeft { get; private set; }
    public Slot? farExitRght { get; private set; }

    /// <summary>Works out all ways on the board; once, when its walls stand.</summary>
    public static void CacheGravity()
    {
        foreach (var slot in allIndexed) slot?.CacheGravitySlot();
    }

    /// <summary>A chip passes through the tube here.</summary>
    public void AnimTube() => tube?.Move();

    void CacheGravitySlot()
    {
        var gravity = slotGravity.gravityDirection;
        if (gravity == Side.Null) return;

        bool entersPortal = portal is { isEnter: true };
        var below = entersPortal ? FindPortal(-portal!.id) : this[gravity];
        slotGravity.CacheGravityData(below);
        if (this[gravity] is { } fed) fed.slotGravity.fallingDirection = gravity.MirrorSide();

        nextGravitySlot = slotGravity.GetNextGravitySlot();
        if (entersPortal) EnterPortal(below);
        else if (nextGravitySlot is { isTube: true }) FollowTubes(gravity);
    }

    void EnterPortal(Slot? exit)
    {
        isFarEnter = true;
        if (exit == null) return;
        nextGravitySlot = exit;
        FillFarSlots(exit);
    }

    /// <summary>Down the tubes to the first cell where a chip can stay;
    /// a run that leads nowhere ends in its last tube.</summary>
    void FollowTubes(Side gravity)
    {
        // Round a corner, chips don't get into a tube.
        bool isEntrance = !isTube && slotGravity.canGravDown;
        var passed = new List<int2>();
        var end = nextGravitySlot!;
        for (var next = end; next != null; next = next.isTube ? next[gravity] : null)
        {
            end = next;
            if (!next.isTube || !isEntrance) continue;
            passed.Add(next.coord);
            next.farEnterSlot = this;
        }
        nextGravitySlot = end;
        if (!isEntrance) return;

        tubeCoords = passed.ToArray();
        isFarEnter = isTubeEnter = true;
        FillFarSlots(end);
    }

    void FillFarSlots(Slot exit)
    {
        var gravity = slotGravity.gravityDirection;
        farExitSlot = exit;
        exit.isFarExit = true;
        // Below tubes as well as at portals: chips that come out there go before those that slide in.
        exit.farEnterSlot = this;
        if (hasPortal) return;
        farExitLeft = exit[gravity.RotateSide(2)];
        farExitRght = exit[gravity.RotateSide(-2)];
    }

    void ForgetWays()
    {
        nextGravitySlot = farEnterSlot = farExitSlot = farExitLeft = farExitRght = null;
        isFarEnter = isFarExit = isTubeEnter = false;
        tubeCoords = [];
    }

    static Slot? FindPortal(int id) => Array.FindLast(allIndexed, slot => slot?.portal?.id == id);
}
