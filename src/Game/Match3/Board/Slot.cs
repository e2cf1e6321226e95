using Purlpaws.Match3;
using static Sorrel.Utils.Utils;

namespace Purlpaws;

/// <summary>
/// A cell of the board and all that is in it. See <c>Slot.Grid</c> for the board as a whole, <c>Slot.Gravity</c> for
/// the ways out of a cell, <c>Slot.Selection</c> for taps and hints, <c>Slot.Life</c> for its return to the pool.
/// </summary>
public sealed partial class Slot : Component, IPoolObject, IWalledCell
{
    readonly Slot?[] neighbours = new Slot?[9];
    Chip? ownChip;
    IBlock? ownBlock;

    public Slot()
    {
        slotGravity = new SlotGravity(this);
        cacheData = new SlotCacheData(GetMatchData, GetSimplePotential, GetBlockableBlock);
    }

    public int2 coord { get; set; }

    /// <summary>The cell's place in <see cref="allIndexed"/>, column by column.</summary>
    public int index => coord.ToIndex(AllHeight);

    /// <summary>The chip that belongs here; it may still be on its way. Giving a cell a chip takes it from its old cell
    /// and makes it a child of this one, and where it is seen stays the same.</summary>
    public Chip? chip
    {
        get => ownChip;
        set
        {
            if (ownChip != null) ownChip.slot = null;
            ownChip = value;
            if (value != null)
            {
                if (!calcMode) value.Node.SetParent(Node);
                if (value.slot != null) value.slot.chip = null;
                value.slot = this;
            }
            SetDirty();
        }
    }

    public bool hasChip => ownChip != null;

    /// <summary>A balancer is trying moves: a chip that comes here keeps its parent.</summary>
    public bool calcMode { get; set; }

    /// <summary>
    /// Exchanges two chips to see what would come of it, without moving their pictures. A second call undoes it.
    /// </summary>
    internal static void ExchangeOnTrial(Slot a, Slot b)
    {
        var modes = (a.calcMode, b.calcMode);
        a.calcMode = b.calcMode = true;
        (a.chip, b.chip) = (b.chip, a.chip);
        (a.calcMode, b.calcMode) = modes;
    }

    public IBlock? block
    {
        get => ownBlock;
        set
        {
            ownBlock = value;
            SetDirty();
        }
    }

    public bool hasBlock => ownBlock != null;

    public Jelly? jelly { get; set; }
    public SoapBubble? soapBubble { get; set; }
    public TapePart? tapePart { get; set; }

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
    public SlotGeneratorType generatorType { get; set; }

    public SlotGravity slotGravity { get; }

    /// <summary>Toys leave the board here.</summary>
    public bool sugarDropSlot { get; set; }

    /// <summary>Held by soap or by a vine: the chip can be neither matched nor destroyed.</summary>
    public bool soapLocked { get; set; }
    public bool vineLocked { get; set; }

    public SlotCacheData cacheData { get; }

    /// <summary>What the planner has chosen for the things on the board. All cells share it.</summary>
    public ChoiceData? choiceData { get; set; }

    /// <summary>Cells further down are worth more to the balancers.</summary>
    public float heightPotentialKoef { get; private set; }

    /// <summary>The neighbour on a side; null for a hole and beyond the board.</summary>
    public Slot? this[Side side] => neighbours[(int)side];

    /// <summary>The walls on its straight sides, by the number of the side.</summary>
    public WallData[] wallDatas { get; } = new WallData[5];

    public WallData GetWall(Side side) => wallDatas[(int)side];
    public WallType GetWallType(Side side) => GetWall(side).wallType;
    public int GetWallLevel(Side side) => GetWall(side).level;

    /// <summary>There is a wall on that side.</summary>
    public bool GetWallMask(Side side) => GetWallType(side) != WallType.None;

    /// <summary>Tells this cell of a wall; its neighbour has to be told too.</summary>
    public void SetWall(Side side, WallData wall) => wallDatas[(int)side] = wall;

    public bool IsBlockingMatch(Side side) => GetWall(side).Has(WallAbility.MatchPrevention);
    public bool PreventsBlockHit(Side side) => GetWall(side).Has(WallAbility.BlockHitPrevention);
    public bool BlocksGravity(Side side) => GetWall(side).Has(WallAbility.BlocksGravity);

    /// <summary>Blasts along a line end at the chip of this cell.</summary>
    public bool BlocksExplisionWave() => chip?.BlocksExplisionWave() == true;

    /// <summary>Chips may slide in from beside.</summary>
    public bool GetShadow() => slotGravity.shadow;

    /// <summary>An obstacle on the cell or in its chip.</summary>
    public bool HasAnyBlock() => GetBlockLogic() != null;

    public IBlockLogic? GetBlockLogic() => block ?? (IBlockLogic?)chip?.chipBlock;

    /// <summary>Stops chips from falling in, and protects the chip that is in.</summary>
    public bool HasSolidBlock => block != null && block.type != BlockType.Branch;

    public ChipIdentity GetChipIdentity() =>
        chip == null ? ChipIdentity.None : new ChipIdentity(chip.chipType, chip.color);

    /// <summary>Holds something of the kind that the goal counts.</summary>
    public bool HasTarget() => LevelInPlay.Profile?.target switch
    {
        FieldTarget.Jelly => jelly is { level: > 0 },
        FieldTarget.Block => HasBlock(BlockType.Block),
        FieldTarget.Color => chip != null && IsWanted(chip.color),
        FieldTarget.SugarDrop => HasLastingChip(ChipType.Sugar),
        FieldTarget.Thimble => HasLastingChip(ChipType.Thimble),
        // Nothing hits the bag itself: its scissors open it.
        FieldTarget.Bag => block?.type == BlockType.Scissors,
        FieldTarget.Bubbles => soapBubble is { Level: > 0 } || block?.type == BlockType.Soap
            || chip?.chipType == ChipType.Duck,
        FieldTarget.Eggs => HasBlock(BlockType.Egg),
        FieldTarget.Pyramid => HasLastingChip(ChipType.PyramidRing),
        FieldTarget.HiddenObject => jelly != null && hiddenObject.hiddenObjectType != HiddenObjectType.None,
        FieldTarget.Pearls => chip?.chipBlock?.type == BlockType.Stone,
        FieldTarget.PinCushion => HasBlock(BlockType.PinCushion),
        FieldTarget.None or null => false,
    };

    /// <summary>Marks all that the balancers have cached about this cell as out of date.</summary>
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

    /// <summary>Finds the cell's neighbours. The whole board has to be there.</summary>
    internal void FindNeighbours()
    {
        foreach (var side in allSides) neighbours[(int)side] = GetSlot(coord + side);
        heightPotentialKoef = M3Helper.GetHeightPotentialKoef(coord);
    }

    bool HasBlock(BlockType type) => block is { level: > 0 } && block.type == type;

    bool HasLastingChip(ChipType type) => chip is { destroying: false, willDestroy: false } && chip.chipType == type;

    static bool IsWanted(ChipColor color)
    {
        if (Core.GetOrDefault<SessionAssistant>() is not { } session) return false;
        foreach (var wanted in session.countOfEachTargetCount)
            if (wanted.count > 0 && wanted.color == color) return true;
        return false;
    }

    int GetMatchData() => chip != null && chip.IsMatcheble(checkPos: true) ? (int)chip.color : -1;
    int GetSimplePotential() => chip?.GetPotencial() ?? -1;
    int GetBlockableBlock() => block == null ? -1 : HasSolidBlock ? 1 : 0;
}
