/*
 * Gathers freed ring chips onto a peg and sends the full peg to the goal. Once the blocks are
 * ready, chip events on the Bus reach TryCollectChip, which lowers the level and hands the ring to
 * Fly when the ring's own animation says so. The landing of the last ring starts
 * DestroyingRoutine; after that, events of the peg's figure drive the flight, and
 * OnPyramidReachedTargetImage counts and releases it. isLeaving is set when the last ring is
 * taken, not when it lands, so no surplus ring is drawn in meanwhile.
 */
using System.Collections;

namespace Purlpaws;

/// <summary>A peg that takes no hits. It draws in every ring of its colour that comes free; its level is how many it
/// still needs. When it is complete it flies to the goal.</summary>
public sealed partial class Pyramid : IBlock
{
    public const BlockType Type = BlockType.Pyramid;

    const int SmallestSize = 3;

    /// <summary>Where rings land, from the lowest up; each shows the shadow of its ring until then.</summary>
    SpriteRenderer[] _flyTargets = [];

    string _animBase = "";
    /// <summary>
    /// Counts rings at the start of their flight, without the top one, which has a fixed place.
    /// </summary>
    int _ringsCollected;
    Particles? _flyParticles;

    /// <summary>The places of each size of pyramid, from the smallest.</summary>
    public required SpriteRenderer[][] spawnPositions { get; init; }

    public ChipColor selfColor { get; private set; }

    public static string GetSkinColor(ChipColor color) => Types.DescribeChipColor(color).ToLowerInvariant();

    public override void Initialize()
    {
        selfColor = color;
        BeginLife();
        Bus?.onMultiBlockerInitReady += OnMultiBlockerInitReady;

        // The figure has no size below SmallestSize: level 4 gives base_4 and the second set of
        // places, while level 2 gives base_3 with only its two lowest shadows shown.
        int size = Math.Clamp(level, SmallestSize, PyramidRing.Pieces);
        (_animBase, _flyTargets, _ringsCollected) = ("base_" + size, spawnPositions[size - SmallestSize], 0);
        art.Skin = GetSkinColor(selfColor);
        PlayAnim("static", 0);
        ShowShadows(level);
    }

    public override void BlockCrush(bool force, BlockCrushParams args) { }

    public override void TotalCrush(Action? onComplete) => onComplete.SafeInvoke();

    public override bool AllowsActivation()
    {
        if (!isLeaving) art.Play("base_tap");
        return false;
    }

    public override void Release()
    {
        // The sparkle hangs on this node, so it is moved to another parent before the node is
        // released, and its last sparks get 2 seconds to fade.
        if (_flyParticles is { } trail)
        {
            trail.Stop();
            trail.Node.SetParent(Slot.flights.Alive());
            Tweens.After(2, trail.Node.Destroy).LivingWith(trail.Node);
            _flyParticles = null;
        }
        GoalFlight.ReturnToBoard(Node, art, DrawLayers.Chips);
        level = 0;
        base.Release();
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        // Subscribed here and not in Initialize, which would add the handler again at each reuse.
        art.EventReached += OnAnimationEvent;
    }

    protected override void OnDisable()
    {
        Unsubscribe();
        // Ends the flights tagged with Id(this): those of the rings and the peg's own.
        Tweens.Kill(this);
    }

    void Unsubscribe()
    {
        // Removing a handler that isn't subscribed does nothing, so this works at whatever stage
        // the pyramid is disabled.
        Bus?.onMultiBlockerInitReady -= OnMultiBlockerInitReady;
        Bus?.onChipCreate -= TryCollectChip;
        Bus?.onChipUnlock -= TryCollectChip;
    }

    void OnMultiBlockerInitReady()
    {
        Bus?.onMultiBlockerInitReady -= OnMultiBlockerInitReady;
        Bus?.onChipCreate += TryCollectChip;
        Bus?.onChipUnlock += TryCollectChip;
        // The events tell only of later changes, so rings that already lie free are looked for
        // once.
        foreach (var chip in Chip.GetAll(static chip => !chip.slot!.HasSolidBlock))
            TryCollectChip(chip.chipType, chip.color, chip.slot!.coord);
    }

    void TryCollectChip(ChipType chipType, ChipColor chipColor, int2 coord)
    {
        if (chipType != ChipType.PyramidRing || isLeaving) return;
        // Goes by the chip that now stands in the cell: it must be a ring, and its own colour
        // counts, not the one passed in.
        if (Slot.GetSlot(coord)?.chip is not { logic: PyramidRing ring } chip || chip.color != selfColor) return;

        Session.totalObstaclesKilled++;
        // The level falls when the ring is taken, not when it lands: from 2 to 1 the peg waits on,
        // from 1 to 0 this is the last ring.
        bool isLast = --level < 1;
        if (isLast)
        {
            isLeaving = true;
            BlockGravity();
        }
        chip.ParentRemove();
        AudioAssistant.Shot("pyramid_ring_found");
        ring.FlyAndDestroy()?.EventReached += (_, moment) =>
        {
            if (moment.Name == "layer_switch") ring.SwitchToTopLayer();
            if (moment.Name == "fly_start") Fly(ring, moment.Float, isLast);
        };
    }

    void Fly(PyramidRing ring, float seconds, bool isLast)
    {
        AudioAssistant.Shot("pyramid_ring_fly");
        // The top ring goes to the highest place and the last track whenever it comes. The others
        // fill up from below in order of arrival: the first takes place 0 and track 1, the second
        // place 1 and track 2. As the count rises at take-off, two rings in the air don't share a
        // number.
        bool isTop = ring.index == PyramidRing.Pieces - 1;
        var place = isTop ? _flyTargets[^1] : _flyTargets[Math.Min(_ringsCollected, _flyTargets.Length - 1)];
        int ringIndex = isTop ? PyramidRing.Pieces : ++_ringsCollected;

        ring.Node.TurnTo(place.Node.Rotation, seconds).WithEase(Ease.InOutCubic).Id(this);
        ring.Node.MoveTo(place.Node.Position, seconds).WithEase(Ease.InOutCubic).Id(this).Completed(() =>
        {
            ring.DetachFlyParticlesIfSpawned();
            ring.chip.Release();
            // The shadow goes just as the "appear" clip starts to show the ring in the figure
            // itself.
            place.Enabled = false;
            float settling = PlayAnim("appear", ringIndex).Seconds();
            if (isLast) StartRoutine(DestroyingRoutine(settling));
        });
    }

    IEnumerator DestroyingRoutine(float delay)
    {
        ShowShadows(0);
        yield return Wait.Seconds(delay);

        ClearSlot();
        this.SpawnBomb();
        SlotGravity.Reshading();
        // After the last move the level must not be lost while the pyramid is on its way.
        if (Session.movesCount > 0) AllowGravity();

        art.Play("base_activate");
        AudioAssistant.Shot("pyramid_collect");
        PoolManager.GetParticles("fx-lift-pyramid", Node.Position, Types.GetChipColor(selfColor));
        _flyParticles = new Node("Sparkle", Node).Add(new Particles(sparkle) { SortingLayer = DrawLayers.UI });
        AddScore(ProjectParameters.ScoreForPyramid);
    }

    /// <summary>
    /// DestroyingRoutine only starts the clip; the move to the goal, and with it the release, hangs
    /// on the "fly_start" event, whose number is the flight time in seconds.
    /// </summary>
    void OnAnimationEvent(TrackEntry entry, SkeletonEvent moment)
    {
        switch (moment.Name)
        {
            case "layer_switch":
                CameraHelper.SwitchFromBoardScreenToUIScreen(Node, art);
                break;
            case "fly_start":
                AudioAssistant.Shot("pyramid_fly");
                Node.MoveTo(M3Helper.GetTargetImagePosition(), moment.Float).WithEase(Ease.InOutCubic).Id(this)
                    .Completed(OnPyramidReachedTargetImage);
                break;
            case "sound_gem_slot":
                AudioAssistant.Shot("pyramid_ring_collect");
                break;
            default:
                RattleOnJump(entry, moment);
                break;
        }
    }

    static void RattleOnJump(TrackEntry entry, SkeletonEvent moment)
    {
        if (moment.Name == "sound_gem_jump") AudioAssistant.Shot("pyramid_stones");
    }

    void OnPyramidReachedTargetImage()
    {
        if (LevelInPlay.Profile?.target == FieldTarget.Pyramid && GoalFlight.Greet("target_activate") is { } greeting)
        {
            AudioAssistant.Shot("pyramid_target_reached");
            greeting.EventReached += RattleOnJump;
        }
        // Counted whatever the goal of the level is; only the greeting depends on it.
        Session.currentPyramidsCount++;
        Release();
    }

    /// <summary>Plays a ring's clip on a track of its own, so that the rings that came before it stay.</summary>
    TrackEntry? PlayAnim(string part, int ringIndex)
    {
        // Track 0 carries the bare peg and the higher ones a ring each: with four rings, the
        // second plays base_4_2_appear on track 2.
        int track = Math.Clamp(ringIndex, 0, PyramidRing.Pieces);
        return art.Play($"{_animBase}_{track}_{part}", track: track);
    }

    void ShowShadows(int count)
    {
        // Clears the places of all sizes, since the piece may have had another size before; a
        // count of 0 leaves them all hidden.
        foreach (var place in spawnPositions.SelectMany(static places => places)) place.Enabled = false;
        foreach (var place in _flyTargets.Take(count))
            (place.Enabled, place.Sprite) = (true, Art.Get("board/ring_missing@" + GetSkinColor(selfColor)));
    }
}
