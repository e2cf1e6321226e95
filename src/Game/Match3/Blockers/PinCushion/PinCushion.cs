/*
 * Takes pins off a cushion hit by hit and ends it in one shared routine. BlockCrush removes one
 * level for each accepted hit, TotalCrush all at once; at level 0 both start DestroyingRoutine,
 * which frees the cell, spawns what comes next and then either flies the cushion to the goal or
 * waits for its clip. Clips are chosen by the current level, so they have to be started before the
 * level changes.
 */
using System.Collections;

namespace Purlpaws;

/// <summary>Loses a pin to each hit of its own colour. Where the level wants it, it flies to the goal.</summary>
public sealed class PinCushion : IBlock
{
    const float FLY_DELAY = 0.8f, FLY_DURATION = 1;
    const string HIT_SOUND = "PinCushionHit", CRUSH_SOUND = "PinCushionCrush", TAP_SOUND = "PinCushionTap",
        FLY_SOUND = "PinCushionFly", TARGET_FLY_ANIM = "target_collect";

    static readonly Ease FLY_EASE = Ease.InBack;

    /// <summary>
    /// True from the moment FlyToGoal adds a delayed move until OnDisable takes it back.
    /// </summary>
    bool _isTarget, isFlying;

    public override void Initialize()
    {
        BeginLife();
        _isTarget = LevelInPlay.Profile?.target == FieldTarget.PinCushion;
        art.Skin = color.ToString().ToLowerInvariant();
        Play("static");
    }

    public override void BlockCrush(bool force, BlockCrushParams args)
    {
        // The colour first: a wrong one doesn't use up the board event.
        if (!args.randomColor && args.colorA != color && args.colorB != color || !TakeHit(force)) return;
        // Played before the level falls, as the clip belongs to the old stage: at level 3 it is
        // stage3_open, and at level 1 stage1_destroy or stage1_target.
        float seconds = Play(level > 1 ? "open" : LastClip);
        level--;
        TellHit(isGone: level == 0);
        if (level > 0)
        {
            AudioAssistant.Shot(HIT_SOUND);
            PoolManager.GetParticles("fx-chip-destroy", Node.Position, Types.GetChipColor(color));
        }
        else
        {
            StartRoutine(DestroyingRoutine(byScissors: false, seconds));
        }
    }

    public override void TotalCrush(Action? onComplete)
    {
        // Registered before the check, so that a caller who comes while the cushion is already
        // leaving is told as well.
        CallWhenGone(onComplete);
        if (isLeaving) return;
        // Counts all pins that are left, so it has to come before level is set to 0.
        Session.totalObstaclesKilled += level;
        TellHit(isGone: true);
        float seconds = Play(LastClip);
        level = 0;
        StartRoutine(DestroyingRoutine(byScissors: true, seconds));
    }

    public override bool AllowsActivation()
    {
        if (isLeaving) return false;
        Play("press");
        AudioAssistant.Shot(TAP_SOUND);
        return false;
    }

    public override void Release()
    {
        // The routine has moved the figure to another layer, and a flight has moved it to the UI
        // screen; the next use of the piece must start on the board again.
        GoalFlight.ReturnToBoard(Node, art, DrawLayers.Chips);
        base.Release();
    }

    protected override void OnDisable()
    {
        // Pairs with AddDelayedMovesCount in FlyToGoal. Doing it here also covers a cushion that
        // is disabled in mid-flight, and the flag keeps it to once for each flight.
        if (isFlying) Core.GetOrDefault<SessionAssistant>()?.RemoveDelayedMovesCount();
        isFlying = false;
    }

    string LastClip => _isTarget ? "target" : "destroy";

    /// <summary>
    /// The clamp keeps the stage among those the figure has: level 0 still plays stage1. Returns
    /// the length that PlayFor reports, which the ending uses as its wait.
    /// </summary>
    float Play(string clip) => art.PlayFor($"stage{Math.Clamp(level, 1, this.GetLevels())}_{clip}");

    IEnumerator DestroyingRoutine(bool byScissors, float clipTime)
    {
        isLeaving = true;
        AddScore(_isTarget ? ProjectParameters.ScoreForPinCushionTarget : ProjectParameters.ScoreForPinCushion);
        Session.DisableGravityForSecond(0.25f);
        ClearSlot();
        // What lay under it appears at once, and must not hide it.
        art.SortingLayer = DrawLayers.SlotFront;
        PoolManager.GetParticles("fx-destroy-block-pincushion", Node.Position, Types.GetChipColor(color));
        SpawnAndShow(byScissors);
        SlotGravity.Reshading();
        Session.GetMovementID();
        AudioAssistant.Shot(CRUSH_SOUND);

        // Without a flight the cushion leaves FLY_DELAY before its clip ends: a clip of 1.2
        // seconds is waited on for 0.4, one of 0.5 not at all.
        if (_isTarget) yield return FlyToGoal();
        else yield return Wait.Seconds(MathF.Max(clipTime - FLY_DELAY, 0));
        Leave();
    }

    IEnumerator FlyToGoal()
    {
        // After the last move the level must not be lost while the cushion is on its way.
        isFlying = true;
        Session.AddDelayedMovesCount();
        yield return Wait.Seconds(FLY_DELAY);

        CameraHelper.SwitchFromBoardScreenToUIScreen(Node, art);
        Node.ScaleTo(1, 0.5f);
        // Same goal, duration and ease as the cushion's own move below, so that the effect travels
        // with it.
        PoolManager.GetParticles("fx-fly-block-pincushion", Node.Position, Types.GetChipColor(color))
            ?.Node.MoveTo(M3Helper.GetTargetImagePosition(), FLY_DURATION).WithEase(FLY_EASE);
        AudioAssistant.Shot(FLY_SOUND);
        yield return Node.MoveTo(M3Helper.GetTargetImagePosition(), FLY_DURATION).WithEase(FLY_EASE);

        GoalFlight.Greet(TARGET_FLY_ANIM);
        Session.currentPinCushionCount++;
    }
}
