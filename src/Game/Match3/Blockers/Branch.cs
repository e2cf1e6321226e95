using System.Collections;

namespace Purlpaws;

/// <summary>The moth: sits on a chip; a strong one flies on to another when hit, a weak one flies away.</summary>
public sealed class Branch : IBlock
{
    const int Score = 100;
    const float TakeOff = 0.3f, FlightTime = 0.3f;

    /// <summary>In degrees; a moth on a chip sits askew.</summary>
    const float SeatAngle = 45;

    /// <summary>Where a leaving moth flies: beyond the edge of a board of nine columns, at a random height.</summary>
    const int Exit = 1000, ExitSpread = 500;

    static readonly List<int> indexes = new(128);

    readonly List<Slot> flySlots = new();

    /// <summary>The names of its clips tell the weak one from the strong one.</summary>
    string Strength => level == 1 ? "_w" : "";

    public override void Initialize()
    {
        art.Alpha = 1;
        (art.SortingLayer, art.SortingOrder) = (DrawLayers.Chips, BlockerTemplates.SortingOrder);
        Node.LocalRotation = SeatAngle;
        art.Play("moth_static" + Strength);
        BeginLife();
        SetIdle(true);
    }

    public override void BlockCrush(bool force, BlockCrushParams args)
    {
        if (!TakeHit(force)) return;
        AnalyticHelper.LogFtue(FTUEEventType.destroy_moth);
        int target = level > 1 ? GetFlySlotIndex() : -1;
        level--;
        TellHit(isGone: target < 0);
        if (target >= 0) FlyTo(Slot.allIndexed[target]!);
        else StartRoutine(MothAway(null));
    }

    public override void TotalCrush(Action? onComplete)
    {
        if (isLeaving)
        {
            onComplete.SafeInvoke();
            return;
        }
        Session.totalObstaclesKilled += level;
        TellHit(isGone: true);
        StartRoutine(MothAway(onComplete));
    }

    public override bool AllowsActivation()
    {
        AnalyticHelper.LogFtue(FTUEEventType.tap_moth);
        AudioAssistant.Shot("TapMoth");
        art.Play("moth_fly_loop" + Strength);
        art.Queue("moth_static" + Strength);
        return false;
    }

    /// <summary>The session lets one moth after another do this.</summary>
    public void PlayIdleAnimation()
    {
        if (!art.IsPlaying) art.Play("moth_idle" + Strength);
    }

    /// <summary>The cells to which the moth can fly.</summary>
    public List<Slot> GetFlySlots() => GetFlySlotsNonAlloc(slot, flySlots);

    /// <summary>Asks the planner, so that a moth can fly where it was planned to.</summary>
    public static List<Slot> GetFlySlotsNonAlloc(Slot sourceSlot, List<Slot> fillTo)
    {
        Session.FillBranchFlySlotIndexes(indexes, sourceSlot.index);
        fillTo.Clear();
        foreach (int index in indexes) fillTo.Add(Slot.allIndexed[index]!);
        return fillTo;
    }

    public override void Release()
    {
        SetIdle(false);
        base.Release();
    }

    /// <summary>
    /// The cell to which the moth flies: the planner's choice if there is one, else any; -1 if there is no free cell.
    /// </summary>
    int GetFlySlotIndex()
    {
        var cells = GetFlySlots();
        if (slot.choiceData?.TryGetMothCoord(slot.index, out var planned) == true
            && cells.Exists(cell => cell.index == planned.indexB)) return planned.indexB;
        return cells.GetRandom(Session.random)?.index ?? -1;
    }

    /// <summary>Moves the moth to another cell. The board changes at once; the picture is still on the way.</summary>
    void FlyTo(Slot target)
    {
        PoolManager.GetParticles("fx-moth-dust", Node.Position);
        LeaveSlot();
        slot = target;
        target.block = this;
        SlotGravity.Reshading();

        Node.SetParent(target.Node);
        Tweens.Kill(Node);
        RotateToDir(target.Node.Position);
        art.Play("moth_fly_loop", loop: true);
        art.SortingLayer = DrawLayers.SlotFront;
        Node.MoveLocalTo(Vector2.Zero, FlightTime).After(TakeOff).WithEase(Ease.OutSine)
            .Started(() => art.Play("moth_fly_loop_w", loop: true)?.TimeScale = 2)
            .Completed(() =>
            {
                art.SortingLayer = DrawLayers.Chips;
                Node.TurnTo(SeatAngle, FlightTime);
                art.Play("moth_static_w");
            });
    }

    IEnumerator MothAway(Action? onTakeOff)
    {
        isLeaving = true;
        SetIdle(false);
        LeaveSlot();
        SlotGravity.Reshading();

        float up = RandomSource.Shared.Range(-ExitSpread, ExitSpread);
        var exit = new Vector2(slot.Node.Position.X < 0 ? -Exit : Exit, up);
        Tweens.Kill(Node);
        RotateToDir(exit);
        art.Play("moth_fly_loop_w", loop: true);
        (art.SortingLayer, art.SortingOrder) = (DrawLayers.SlotFront, 4);
        yield return Wait.Seconds(TakeOff);

        AddScore(Score);
        onTakeOff.SafeInvoke();
        Node.MoveTo(exit, FlightTime);
        art.FadeTo(0, FlightTime / 2).After(FlightTime / 2);
        yield return Wait.Seconds(FlightTime);
        Release();
    }

    void LeaveSlot()
    {
        AudioAssistant.Shot("MothFly");
        slot.block = null;
        ChipUnlock();
    }

    /// <summary>Turns the head towards where the moth flies.</summary>
    void RotateToDir(Vector2 target)
    {
        var way = target - Node.Position;
        Node.TurnTo(MathF.Atan2(way.Y, way.X) * (180 / MathF.PI) - 90, FlightTime / 4).After(TakeOff);
    }

    void SetIdle(bool isIdle)
    {
        if (Core.GetOrDefault<SessionAssistant>() is not { } session) return;
        session.RemoveFromIdleAnimationPool(this);
        if (isIdle) session.AddToIdleAnimationPool(this);
    }
}
