using Sorrel.M3Helpers;

namespace Purlpaws;

/// <summary>
/// Stands on two by two cells and takes no hits. It draws in every special of the types that it shows; when it has
/// enough, a wave from it strikes the whole board (<c>Firework.Explosion</c>). Each of its cells has one of these,
/// but only the main one, at the upper left, is seen and does anything.
/// </summary>
public sealed partial class Firework : IBlock
{
    const float FlyTime = 0.45f, FlyDelay = 0.2f;

    /// <summary>A chip higher than this over a generator's cell is still falling in.</summary>
    const float StillDropping = 50;

    /// <summary>Specials that come together leave one after another.</summary>
    static readonly float[] delays = [0, 0.15f, 0.3f, 0.45f];

    /// <summary>The words in the names of the firework's skins, in their order.</summary>
    static readonly string[] skinWords = ["bird", "button", "flower", "multi"];

    Firework? mainFirework;
    PercentFill fill = null!;
    int maxAmount, nextDelay, flights;

    /// <summary>Carries the figure and stands at the middle of its lower edge, from where it pulses.</summary>
    public required Node artAnchor { get; init; }

    /// <summary>The fuses sparkle when only one special is missing.</summary>
    public required Particles aboutToBoomParticles { get; init; }

    /// <summary>The specials that the firework wants.</summary>
    public ChipType[] types { get; private set; } = [];

    /// <summary>Which of the four cells it is, clockwise from the upper left.</summary>
    public int slotIndex { get; private set; }

    public bool isMain => slotIndex == 0;

    public static string GetSkinPrefix(ChipType type) => type switch
    {
        ChipType.Bird => "bird",
        ChipType.CrossBomb or ChipType.HorBomb or ChipType.VertBomb => "button",
        ChipType.SimpleBomb => "flower",
        ChipType.MultiColorBomb => "multi",
        _ => "",
    };

    public string GetSkinName() => string.Join('_', skinWords.Intersect(types.Select(GetSkinPrefix)));

    public override void OnSpawn(LevelSpawnBlockData spawnData) =>
        (types, slotIndex) = (M3Helper.ToArray(spawnData.typeFlags), spawnData.childId);

    public override void Initialize()
    {
        artAnchor.Active = isMain;
        if (!isMain) return;

        BeginLife();
        (maxAmount, nextDelay, flights) = (level, 0, 0);
        Bus?.onMultiBlockerInitReady += OnMultiBlockerInitReady;
        (horCrushCoords, verCrushCoords) = M3PowerupHelper.FillSquareCrushSlots(slot.coord);

        artAnchor.LocalScale = Vector2.One;
        art.Initialize();
        art.Skin = GetSkinName();
        art.Play("static");
        PlayIdle();
        fill = new PercentFill(art, "fill");
        CheckFillAnimation();
    }

    public override void BlockCrush(bool force, BlockCrushParams args) { }

    public override void TotalCrush(Action? onComplete) => onComplete.SafeInvoke();

    public override bool AllowsActivation()
    {
        mainFirework?.art.Play("tap", track: 2);
        return false;
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        art.EventReached += OnAnimationEvent;
    }

    protected override void OnDisable()
    {
        Bus?.onMultiBlockerInitReady -= OnMultiBlockerInitReady;
        Bus?.onChipCreate -= TryCollectChip;
        Bus?.onChipUnlock -= TryCollectChip;
        Tweens.Kill(this);
        Tweens.Kill(artAnchor);
        mainFirework = null;
        isExploding = waitingForDamage = false;
    }

    void OnMultiBlockerInitReady()
    {
        Bus?.onMultiBlockerInitReady -= OnMultiBlockerInitReady;
        mainFirework = this;
        foreach (var side in Utils.CakeSides) PartAt<Firework>(slot[side])?.mainFirework = this;

        Bus?.onChipCreate += TryCollectChip;
        Bus?.onChipUnlock += TryCollectChip;
        foreach (var chip in Chip.GetAll(static chip => !chip.slot!.HasSolidBlock))
            TryCollectChip(chip.chipType, chip.color, chip.slot!.coord);
    }

    void TryCollectChip(ChipType chipType, ChipColor chipColor, int2 coord)
    {
        if (isLeaving || !types.Contains(chipType) || Slot.GetSlot(coord) is not { } cell) return;
        if (cell.hasBlock)
        {
            GameLogger.Match3.Info("Chip at {0} is under a blocker. Can't collect", coord);
            return;
        }
        // The special is going off, or a bird is on its way to it.
        if (cell.chip is { destroying: true } || !ReplacePowerup(cell, chipType, chipColor)) return;

        level--;
        Session.totalObstaclesKilled++;
        if (level > 0) return;
        isLeaving = true;
        BlockGravity();
    }

    /// <summary>The special flies in, and a plain chip takes its cell.</summary>
    bool ReplacePowerup(Slot cell, ChipType chipType, ChipColor chipColor)
    {
        var board = Core.Get<FieldAssistant>()!;
        var special = cell.chip?.chipType == chipType ? cell.chip : MakeCopy(board, cell, chipType, chipColor);
        if (special == null) return false;

        if (cell.generator && special.Node.Position.Y - cell.Node.Position.Y > StillDropping)
            special.Node.Position = cell.Node.Position;
        FlyIn(special);

        // What is there now is the plain chip that another firework has left for the same special.
        cell.chip?.canCollectTarget = false;
        cell.chip?.Release();
        var plainColor = chipType == ChipType.MultiColorBomb ? ChipColor.Fish : chipColor;
        board.GetNewSimpleChip(cell.coord, cell.Node.Position, plainColor, notify: true);
        return true;
    }

    /// <summary>A copy of a special that another firework has already taken; it counts for this one too.</summary>
    Chip? MakeCopy(FieldAssistant board, Slot cell, ChipType chipType, ChipColor chipColor)
    {
        if (board.AddPowerup(slot.coord, chipType, chipColor, notify: false) is not { } copy)
        {
            GameLogger.Match3.Error("{0}: Unable to get {1}/{2} at {3}", "Firework", chipType, chipColor, cell.coord);
            return null;
        }
        copy.Node.Position = cell.Node.Position;
        copy.canCollectTarget = false;
        copy.skipGravity = true;
        return copy;
    }

    void FlyIn(Chip special)
    {
        special.destroying = true;
        special.busy = true;
        (special.logic as ICounterResetter)?.ResetCounter();
        special.ParentRemove();
        special.SetRenderersLayer(DrawLayers.SlotFront, 0);
        special.animator?.skeleton.Alpha = 1;
        special.Node.LocalScale = Vector2.One;

        flights++;
        float delay = FlyDelay + delays[nextDelay];
        nextDelay = (nextDelay + 1) % delays.Length;
        special.Node.MoveTo(art.Node.Position, FlyTime).After(delay).WithEase(Ease.InBack).Id(this).Completed(() =>
        {
            special.Release();
            OnArrived();
        });
    }

    void OnArrived()
    {
        flights--;
        AudioAssistant.Shot("firework_increment");
        if (level == 1) PlayIdle();
        PoolManager.GetParticles("fx-feed-firework", art.Node.Position);
        CheckFillAnimation();
    }

    /// <summary>Plays the idle clip of the present stage, from the same moment, so that nothing jumps.</summary>
    void PlayIdle()
    {
        float moment = art.Current(1)?.Time ?? 0;
        art.Play(level == 1 ? "idle_last_step" : "idle", loop: true, track: 1)?.JumpTo(moment);
        aboutToBoomParticles.Node.Active = level == 1;
    }

    void CheckFillAnimation() => fill.RunTo((maxAmount - level) / (float)Math.Max(maxAmount, 1));

    void OnAnimationEvent(TrackEntry entry, SkeletonEvent moment)
    {
        if (moment.Name == "balloon_explode") AudioAssistant.Shot("firework_explode");
        if (!fill.StopsAt(moment)) return;

        artAnchor.ScaleTo(1.12f, 0.1f).Completed(() => artAnchor.ScaleTo(1, 0.25f).WithEase(Ease.OutBack));
        if (fill.Target >= 1 && !isExploding) StartRoutine(DestroyRoutine());
    }
}
