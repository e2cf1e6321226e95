using System.Collections;

namespace Purlpaws;

/// <summary>A toy, which falls until it can leave the board at its exit. Nothing can destroy it on its way.</summary>
public sealed partial class SugarChip : Component, IChipLogic, IPoolObject
{
    const int Score = 5000;
    const float SizeInTheMiddle = 1.5f;

    Tally tally;

    static SugarChip() => Statics.OnReset(ResetStatics);

    public Chip chip { get; set; } = null!;
    public ChipType GetChipType() => ChipType.Sugar;
    public int GetPotencial() => 0;

    /// <summary>The toys on the board.</summary>
    public static List<SugarChip> all { get; set; } = new();

    /// <summary>How many toys have not reached their exit yet.</summary>
    public static int ActiveCount { get; set; }

    /// <summary>The move at which the last toy came.</summary>
    public static int LastSwapEvent { get; set; }

    /// <summary>
    /// A toy stands at its exit and leaves in its next frame. A net, a vine or a soap can keep it there.
    /// </summary>
    public static bool IsAnyAboutToLeave => all.Exists(static toy => toy.chip.IsAtLocalZero && toy.CanLeave()
        && toy.chip.slot is { vineLocked: false, soapLocked: false, block: not Net });

    /// <summary>Resets the counters for a new board.</summary>
    public static void ResetStatics()
    {
        all.Clear();
        ActiveCount = LastSwapEvent = 0;
    }

    /// <summary>Adds nothing: no blast destroys a toy.</summary>
    public void GetDangeredChips(HashSet<Chip> stack, Chip chip, Chip? secondary, bool isMix, List<int2>? toCrush) { }

    /// <summary>Shows itself in the middle of the board, then flies to the goal.</summary>
    public IEnumerator Destroying(object? sender)
    {
        var session = Core.Get<SessionAssistant>()!;
        var slot = chip.slot!;
        Core.Map<FieldAssistant>(static board => board.ChangeState(FieldAssistant.State.Match));
        session.matchBlockers.Add(chip);
        int place = CountLeaving(session);
        ActiveCount = tally.Leave(ActiveCount);
        yield return null;

        // The last one to arrive goes first, and fast; only the last to go takes its time.
        while (CountLeaving(session) > place) yield return null;
        bool isLast = CountLeaving(session) == 1;
        float flight = isLast ? 0.5f : 0.33f;
        yield return ShowOff(session, isLast, flight);
        yield return FlyToGoal(isLast, flight);

        session.targetSugarDropsCount++;
        AudioAssistant.Shot("SugarCollectTarget");
        if (isLast)
        {
            yield return session.ForceMatchSolutions();
            session.matchBlockers.Remove(chip);
        }
        slot.SetScore(Score * M3Helper.GetBonusMultiplier());
        chip.TellDestroyed(slot.coord);
        chip.Release();
    }

    IEnumerator ShowOff(SessionAssistant session, bool isLast, float flight)
    {
        chip.busy = true;
        AudioAssistant.Shot("SugarHitSlot");
        // Over the arrow of another toy, too.
        chip.SetRenderersLayer(DrawLayers.SlotFront, ArrowOrder + 10);
        chip.animator?.Stop("Sugar");
        chip.Node.MoveTo(Vector2.Zero, flight).WithEase(Ease.OutExpo);
        AudioAssistant.Shot("SugarFlyToMiddle");
        yield return chip.Node.ScaleTo(SizeInTheMiddle, flight / 2);
        chip.animator?.Play("Sugar");
        if (isLast) yield return Wait.Seconds(0.2f);

        chip.ParentRemove();
        chip.impulse = Vector2.Zero;
        if (isLast) Shine();
        float pause = isLast ? 0.5f : 0.0625f;
        yield return Wait.Seconds(pause * 1.6f);
        if (!isLast) session.matchBlockers.Remove(chip);
        yield return Wait.Seconds(pause * 0.4f);
    }

    IEnumerator FlyToGoal(bool isLast, float flight)
    {
        AudioAssistant.Shot("SugarFlyToTarget");
        if (chip.MoveToScreen() is not { } goal) yield break;
        if (!isLast) chip.animator?.Stop("Sugar");
        chip.Node.ScaleTo(chip.Node.LocalScale / SizeInTheMiddle, flight / 2);
        yield return chip.Node.MoveTo(goal, flight * 0.8f).WithEase(Ease.OutExpo);
    }

    public void OnGet()
    {
        ActiveCount = tally.Join(ActiveCount);
        all.Add(this);
        chip.destroyable = false;
        if (chip.animator == null) return;
        chip.animator.skeleton.Skin = ToyDropTemplates.ToyOf(LevelInPlay.Profile?.sugarTypeIndex ?? 0);
        StartRoutine(Rock());
        StartRoutine(ShowWay());
    }

    IEnumerator Rock()
    {
        for (float pause = 3; ; pause = 5)
        {
            chip.animator?.Play("Sugar");
            yield return Wait.Seconds(pause);
        }
    }

    public void Release()
    {
        StopAllRoutines();
        HideWay();
        Leave();
    }

    protected override void OnFrame()
    {
        if (!chip.IsAtLocalZero) HideWay();
        else if (CanLeave()) LeaveBoard();
    }

    protected override void OnDestroy() => Leave();

    bool CanLeave() => chip is { destroying: false, slot.sugarDropSlot: true } && Chip.fallingList.Count == 0
        && Core.GetOrDefault<SessionAssistant>()?.CanIWait() == true;

    void LeaveBoard()
    {
        chip.destroyable = true;
        AnalyticHelper.LogFtue(FTUEEventType.drop_toy);
        chip.DestroyChip();
    }

    void Leave()
    {
        ActiveCount = tally.Leave(ActiveCount);
        all.Remove(this);
        Core.Map<SessionAssistant>(session => session.matchBlockers.Remove(chip));
    }

    void Shine()
    {
        AudioAssistant.Shot("SugarShine");
        PoolManager.GetParticles("fx-target-hit", CameraHelper.OverBoard(chip.Node.Position));
    }

    static int CountLeaving(SessionAssistant session)
    {
        int toys = 0;
        foreach (var blocker in session.matchBlockers)
            if (blocker.chipType == ChipType.Sugar) toys++;
        return toys;
    }
}
