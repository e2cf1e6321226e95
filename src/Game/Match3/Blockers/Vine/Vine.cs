namespace Purlpaws;

/// <summary>
/// One cell of a vine. It waits there unseen until it grows, then holds the cell's chip until it withers. The pieces
/// that leave a <see cref="VineRoot"/> on one side are a <see cref="Section"/>, which grows and withers at its tip.
/// </summary>
public sealed partial class Vine : IBlock
{
    public enum AnimType
    {
        None = 0,
        /// <summary>The vine sprouts here.</summary>
        Growing = 1,
        /// <summary>This piece is the tip.</summary>
        Grow = 2,
        /// <summary>The tip stretches to the next piece.</summary>
        Stabling = 3,
        Stable = 4,
        Ceasing = 5,
        /// <summary>The piece beyond has withered: this one becomes the tip again.</summary>
        Cease = 6,
    }

    string? animationNameBase;

    /// <summary>Called once, when the clip that plays now is over or cut.</summary>
    Action? onCurrentAnimEnd;

    /// <summary>The section that the piece belongs to; null until its root has found it.</summary>
    public Section? section { get; private set; }

    public int2 coord => slot.coord;

    /// <summary>This piece has grown, and holds the chip of its cell.</summary>
    public bool active { get; private set; }

    public bool spawnOnStart { get; private set; }

    /// <summary>The side of the root that its section leaves from.</summary>
    public Side currentSide { get; private set; }

    /// <summary>The piece's place in its section, from 0 beside the root.</summary>
    public int index { get; private set; }

    /// <summary>The next pieces towards the root and towards the tip.</summary>
    public Vine? prevVine { get; private set; }
    public Vine? nextVine { get; private set; }

    /// <summary>
    /// The sides on which <see cref="prevVine"/> and <see cref="nextVine"/> lie; for the first piece, the root.
    /// </summary>
    public Side prevSide { get; private set; }
    public Side nextSide { get; private set; }

    /// <summary>The two stand on the same cell.</summary>
    public bool Equals(Vine? other) => other != null && other.coord == coord;

    public override void OnSpawn(LevelSpawnBlockData spawnData)
    {
        spawnOnStart = spawnData.blockFlags.HasFlag(BlockSlotFlags.VineEnabled);
        currentSide = BlockHelper.GetSide(spawnData.blockFlags);
    }

    public override void Initialize() => art.Initialize();

    /// <summary>Removes the section's tip, wherever the vine was hit.</summary>
    public override void BlockCrush(bool force, BlockCrushParams args) => section?.Cease();

    public override void TotalCrush(Action? onComplete)
    {
        section?.CeaseDownTo(index);
        onComplete.SafeInvoke();
    }

    public override bool AllowsActivation() => false;

    /// <summary>
    /// Lets the vine grow into this cell. The rules know of it at once; nothing falls until it is seen.
    /// </summary>
    public void Grow(bool withSound)
    {
        BlockGravity();
        Session.totalObstaclesMade += level;
        (active, isTakenTarget) = (true, false);
        if (slot.block is { } other)
        {
            GameLogger.Match3.Error(
                "Vine has grown on a slot at {0} that already has a blocker: {1}. It is replaced and probably broken",
                coord, other.blockType);
        }
        slot.vineLocked = true;
        slot.block = this;
        SlotGravity.Reshading();

        if (prevVine == null)
        {
            section!.root.PlayStem(section.side, AnimType.Stabling);
            Sprout(withSound);
            return;
        }
        prevVine.isTakenTarget = false;
        prevVine.Play(AnimType.Stabling);
        prevVine.onCurrentAnimEnd += () => Sprout(withSound);
    }

    /// <summary>Lets this piece wither, and frees its chip.</summary>
    public void Cease()
    {
        active = isTakenTarget = false;
        Session.totalObstaclesKilled += level;
        VineRoot.lastVineCrush = Session.swapEvent;
        // The vine may not even have sprouted yet, and then still holds gravity.
        AllowGravity();

        slot.vineLocked = false;
        ClearSlot();
        SlotGravity.Reshading();
        ChipUnlock();

        Play(AnimType.Ceasing, cut: true);
        AudioAssistant.Shot("vine_destroy_leaf");
        onCurrentAnimEnd += OnWithered;
        Session.GetMovementID();
        AddScore(ProjectParameters.ScoreForVine);
    }

    /// <summary>The last part of a clip's name, for a piece and for a root's stem alike.</summary>
    public static string SuffixOf(AnimType animType)
    {
        string? suffix = animType switch
        {
            AnimType.Growing => "start",
            AnimType.Grow => "end",
            AnimType.Stabling => "end_to_static",
            AnimType.Stable => "static",
            AnimType.Ceasing => "fade",
            AnimType.Cease => "static_to_end",
            _ => null,
        };
        if (suffix == null) GameLogger.Match3.Error("Animation type {0} is not supported yet", animType);
        return suffix ?? "";
    }

    public static string NamePartOf(Side side)
    {
        if (side.IsHorizontal()) return side == Side.Left ? "L_" : "R_";
        if (side.IsVertical()) return side == Side.Top ? "T_" : "B_";
        GameLogger.Match3.Error("Side {0} is not supported for this animation yet", side);
        return "";
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        art.Ended += OnAnimationEnd;
    }

    protected override void OnDisable()
    {
        onCurrentAnimEnd = null;
        (section, prevVine, nextVine, animationNameBase) = (null, null, null, null);
        (prevSide, nextSide, index, active) = (Side.Null, Side.Null, 0, false);
    }

    /// <summary>Makes this piece a part of a section. It is unseen, and not on its cell yet.</summary>
    void Join(Section own, int place)
    {
        (section, index) = (own, place);
        (prevVine, nextVine) = (own.vines.ElementAtOrDefault(place - 1), own.vines.ElementAtOrDefault(place + 1));
        prevSide = SideTo(prevVine?.coord ?? own.root.coord);
        nextSide = nextVine == null ? Side.Null : SideTo(nextVine.coord);
        ClearSlot();
        art.Enabled = false;

        // The last piece runs straight on.
        var from = prevSide != Side.Null ? prevSide : own.side.MirrorSide();
        var to = nextSide != Side.Null ? nextSide : from.MirrorSide();
        string sides = NamePartOf(from) + NamePartOf(to);
        animationNameBase = to == from.MirrorSide()
            ? $"plant_line_{sides}{(index % 2 == 1 ? 1 : 2)}_" : $"plant_corner_{sides}";

        // The figure comes from below and turns right.
        art.Node.LocalRotation = from.SideToAngle() + 90;
        art.Node.LocalScale = new Vector2(to == from.RotateSide(2) ? -1 : 1, 1);
    }

    Side SideTo(int2 other) => Utils.AreCrossNeighbours(coord, other) ? Utils.SideFromCoords(coord, other) : Side.Null;

    void Sprout(bool withSound)
    {
        if (!active) return;
        art.Enabled = true;
        Play(AnimType.Growing, cut: true);
        if (withSound) AudioAssistant.Shot("vine_grow_leaf");
        onCurrentAnimEnd += AllowGravity;
    }

    void OnWithered()
    {
        if (active) return;
        art.Enabled = false;
        if (prevVine == null) section?.root.PlayStem(section.side, AnimType.Cease);
        else if (prevVine.active) prevVine.Play(AnimType.Cease);
    }

    /// <param name="cut">False lets the clip that plays come to its end first.</param>
    void Play(AnimType animType, bool cut = false)
    {
        if (cut) art.ClearAll();
        art.Queue(animationNameBase + SuffixOf(animType));
    }

    void OnAnimationEnd(TrackEntry entry)
    {
        var next = onCurrentAnimEnd;
        onCurrentAnimEnd = null;
        next?.Invoke();
    }
}
