using Purlpaws.Match3;

namespace Purlpaws;

/// <summary>
/// A cell of the board and all that is in it. See <c>Slot.Grid</c> for the board as a whole, <c>Slot.Gravity</c> for the
/// ways out of a cell, <c>Slot.Selection</c> for taps and glows.
/// </summary>
public sealed partial class Slot : Component, IPoolObject
{
    public int2 coord { get; set; }

    /// <summary>Its place in the list of all cells, column by column.</summary>
    public int index => coord.ToIndex(AllHeight);

    /// <summary>The chip that belongs here; it may still be on its way. Giving a cell a chip takes it from its old cell
    /// and makes it a child of this one, and where it is seen stays the same.</summary>
    public Chip? chip
    {
        get => throw new NotImplementedException();
        set => throw new NotImplementedException();
    }

    public bool hasChip => chip != null;

    public IBlock? block { get; set; }
    public bool hasBlock => block != null;

    public Jelly? jelly { get; set; }
    public SoapBubble? soapBubble { get; set; }

    /// <summary>The part of a hidden thing that lies here.</summary>
    public HiddenObjectData hiddenObject { get; set; }

    public Tube? tube { get; set; }
    public bool isTube => tube != null;
    public Portal? portal { get; set; }
    public bool hasPortal => portal != null;

    /// <summary>The belt that begins here.</summary>
    public Conveyor? conveyor { get; set; }

    public SlotGenerator? slotGenerator { get; set; }
    public bool generator => slotGenerator != null;

    public SlotGravity slotGravity { get; private set; } = null!;

    /// <summary>Toys leave the board here.</summary>
    public bool sugarDropSlot { get; set; }

    /// <summary>Held by soap or by a vine: the chip can be neither matched nor destroyed.</summary>
    public bool soapLocked { get; set; }
    public bool vineLocked { get; set; }

    public SlotCacheData cacheData => throw new NotImplementedException();

    /// <summary>Choices that the planner has made for the things in this cell.</summary>
    public ChoiceData? choiceData { get; set; }

    /// <summary>Cells further down are worth more to the balancers.</summary>
    public float heightPotentialKoef { get; private set; }

    /// <summary>The neighbour on a side; null for a hole and beyond the board.</summary>
    public Slot? this[Side side] => throw new NotImplementedException();

    /// <summary>The wall on a straight side.</summary>
    public WallData GetWall(Side side) => throw new NotImplementedException();

    /// <summary>Tells this cell of a wall; its neighbour has to be told too.</summary>
    public void SetWall(Side side, WallData wall) => throw new NotImplementedException();

    public bool IsBlockingMatch(Side side) => GetWall(side).Has(WallAbility.MatchPrevention);
    public bool PreventsBlockHit(Side side) => GetWall(side).Has(WallAbility.BlockHitPrevention);
    public bool BlocksGravity(Side side) => GetWall(side).Has(WallAbility.BlocksGravity);

    /// <summary>An obstacle on the cell or in its chip.</summary>
    public bool HasAnyBlock() => GetBlockLogic() != null;

    public IBlockLogic? GetBlockLogic() => block ?? (IBlockLogic?)chip?.chipBlock;

    /// <summary>Stops chips from falling in, and protects the chip that is in.</summary>
    public bool HasSolidBlock => block != null && block.type != BlockType.Branch;

    public ChipIdentity GetChipIdentity() => chip == null ? ChipIdentity.None : new ChipIdentity(chip.chipType, chip.color);

    /// <summary>Holds something that the goal counts.</summary>
    public bool HasTarget() => throw new NotImplementedException();

    /// <summary>What the balancers know of this cell is no longer true.</summary>
    public void SetDirty() => cacheData.SetDirty();

    public void ResetTakenTarget()
    {
        if (GetBlockLogic() is { } logic) logic.isTakenTarget = false;
    }

    /// <summary>Makes points here, or at another place, and shows them.</summary>
    public void SetScore(float score) => SetScore(score, Node.Position);

    public static void SetScore(float score, Vector2 position)
    {
        int points = (int)MathF.Round(score);
        Core.Map<SessionAssistant>(session => session.score += points);
        ScoreBubble.Bubbling(points, position);
    }

    public void OnGet() => throw new NotImplementedException();

    /// <summary>Gives back all that is in the cell, then the cell.</summary>
    public void Release() => throw new NotImplementedException();
}
