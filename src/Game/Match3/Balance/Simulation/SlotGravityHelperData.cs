/*
 * Works out, from the level's data alone, where a chip can fall, slide or travel from each cell.
 * Link first puts every cell into a dictionary that they all share and only then runs Init on
 * each, because ways are found by looking up other cells. Init settles the neighbours and the open
 * ways, then the far ends of portals and tubes. An entrance also writes to the cells it leads to,
 * so results are complete only once Link returns.
 */
namespace Sorrel;

/// <summary>
/// A cell of a level that isn't built, with the ways that a <see cref="Slot"/> would have there. It lives only until
/// its <see cref="SlotFixedData"/> is made.
/// </summary>
public sealed class SlotGravityHelperData : IWalledCell
{
    readonly LevelProfile level;
    /// <summary>
    /// Shared by all cells and still being filled while they are constructed, so neighbours can't
    /// be looked up before Init.
    /// </summary>
    readonly Dictionary<int2, SlotGravityHelperData> allDatas;

    SlotGravityHelperData(LevelSlotData slot, LevelProfile level, Dictionary<int2, SlotGravityHelperData> allDatas) =>
        (this.slot, this.level, this.allDatas) = (slot, level, allDatas);

    public LevelSlotData slot { get; }
    public int2 coord => slot.coord;
    public int x => coord.x;
    public int y => coord.y;
    public Side gravityDirection => slot.gravity;
    public bool isTube => slot.slotFlags.HasFlag(SlotFlags.Tube);
    public bool sugarDropSlot => level.IsToyDrop(slot);
    public float heightPotentialKoef => M3Helper.GetHeightPotentialKoef(coord, allDatas, level.height);

    /// <summary>
    /// 0 means no portal; a positive id is an entrance, and its exit has the same number negated: 3
    /// leads to -3.
    /// </summary>
    public int portalId => slot.portalId;
    public bool hasPortal => portalId != 0;
    public bool isPortalEnter => portalId > 0;

    public bool generator => slot.generatorFlags.HasFlag(GeneratorFlags.Active);
    public bool canSpawnChips => slot.generatorFlags.HasFlag(GeneratorFlags.Chips);
    public bool canSpawnThimbles => slot.generatorFlags.HasFlag(GeneratorFlags.Thimbles);
    public bool canSpawnToys => slot.generatorFlags.HasFlag(GeneratorFlags.Toys);
    public int bonusGenerateCount => slot.bonusGenerateCount;
    public int bonusFrequencyStep => slot.bonusFrequencyStep;
    public ChipType bonusSpawnType => M3Helper.GetBonusSpawnType(slot.generatorFlags);
    public ChipColorFlags colorFlags => slot.generatorColors;

    // As in SlotGravity.
    public SlotGravityHelperData? btmGravSlot { get; private set; }
    public SlotGravityHelperData? leftGravSlot { get; private set; }
    public SlotGravityHelperData? rghtGravSlot { get; private set; }
    public SlotGravityHelperData? opposGravSlot { get; private set; }
    public bool canGravDown { get; private set; }
    public bool canGravLeft { get; private set; }
    public bool canGravRght { get; private set; }
    public bool hasOpposGravSlot => opposGravSlot != null;

    // As in Slot.Gravity.
    public SlotGravityHelperData? nextGravitySlot { get; private set; }
    /// <summary>
    /// Set by the Init of the entrance, not by this cell's own. Tubes on the way get it too, but
    /// isFarExit is set just for the end.
    /// </summary>
    public SlotGravityHelperData? farEnterSlot { get; private set; }
    public SlotGravityHelperData? farExitSlot { get; private set; }
    public SlotGravityHelperData? farExitLeft { get; private set; }
    public SlotGravityHelperData? farExitRght { get; private set; }
    public bool isTubeEnter { get; private set; }
    public bool isFarEnter { get; private set; }
    public bool isFarExit { get; private set; }
    public bool hasNextGravitySlot => nextGravitySlot != null;

    /// <summary>The neighbour on a side; null for a hole and beyond the board.</summary>
    public SlotGravityHelperData? this[Side side] => allDatas.GetValueOrDefault(coord + side);

    /// <summary>All cells of a level, with their ways.</summary>
    public static IReadOnlyCollection<SlotGravityHelperData> Link(LevelProfile level)
    {
        var all = new Dictionary<int2, SlotGravityHelperData>();
        foreach (var cell in level.data) all[cell.coord] = new SlotGravityHelperData(cell, level, all);
        foreach (var cell in all.Values) cell.Init();
        return all.Values;
    }

    public bool BlocksGravity(Side side) => level.GetWallData(coord, side).Has(WallAbility.BlocksGravity);

    void Init()
    {
        // Without a direction the cell gets no ways out, though another cell's Init can still make
        // it an exit.
        if (gravityDirection == Side.Null) return;

        // For a portal entrance, "below" is its exit, wherever that lies; without a match it is
        // null, and the way down stays closed.
        var below = isPortalEnter
            ? allDatas.Values.LastOrDefault(cell => cell.portalId == -portalId) : this[gravityDirection];
        CacheGravityData(below);
        // Straight down goes before left, and left before right. The tube and portal steps below
        // may replace this pick.
        nextGravitySlot = canGravDown ? btmGravSlot : canGravLeft ? leftGravSlot : canGravRght ? rghtGravSlot : null;
        isFarEnter = isPortalEnter;
        if (isPortalEnter && below != null) FillFarSlots(below);
        else if (nextGravitySlot is { isTube: true } tube) FollowTubes(tube);
    }

    void CacheGravityData(SlotGravityHelperData? below)
    {
        var gravity = gravityDirection;
        (btmGravSlot, opposGravSlot) = (below, this[gravity.MirrorSide()]);
        (leftGravSlot, rghtGravSlot) = (this[gravity.RotateSide(1)], this[gravity.RotateSide(-1)]);
        // The wall tested belongs to the target, on its side against the gravity; for a portal,
        // that is the exit's wall.
        canGravDown = below != null && !below.BlocksGravity(gravity.MirrorSide());
        // RotateSide counts eighths of a turn: one step gives the diagonal cell where a slide
        // ends, two give the cell directly beside this one.
        canGravLeft = IsSlideOpen(leftGravSlot, gravity.RotateSide(2));
        canGravRght = IsSlideOpen(rghtGravSlot, gravity.RotateSide(-2));

        bool IsSlideOpen(SlotGravityHelperData? target, Side outward) =>
            SlotGravity.IsSlideOpen(this, this[outward], below, target, gravity, outward);
    }

    void FollowTubes(SlotGravityHelperData end)
    {
        // A tube, or a cell that merely slides into one, is no entrance: it only has its next cell
        // moved to the tubes' end.
        bool isEntrance = !isTube && canGravDown;
        while (end.isTube)
        {
            if (isEntrance) end.farEnterSlot = this;
            // If a hole or the edge follows, the last tube itself is the end.
            if (end[gravityDirection] is not { } next) break;
            end = next;
        }
        // With A above tubes B and C, and D below them, A and B both get D here; B, C and D get A
        // as farEnterSlot.
        nextGravitySlot = end;
        if (!isEntrance) return;

        isFarEnter = isTubeEnter = true;
        FillFarSlots(end);
    }

    void FillFarSlots(SlotGravityHelperData exit)
    {
        nextGravitySlot = farExitSlot = exit;
        (exit.isFarExit, exit.farEnterSlot) = (true, this);
        // A cell with a portal id of either sign gets no side exits.
        if (hasPortal) return;
        (farExitLeft, farExitRght) = (exit[gravityDirection.RotateSide(2)], exit[gravityDirection.RotateSide(-2)]);
    }
}
