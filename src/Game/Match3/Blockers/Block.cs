/*
 * Runs a gift box from its first look to its end. BlockCrush takes one level for each accepted
 * hit, while TotalCrush ends the box whatever its level. Both finish in Open, which scores, frees
 * the cell and spawns the contents, and lets the box go only when its clip has run.
 */
using System.Collections;

namespace Purlpaws;

/// <summary>The gift box: opens layer by layer and lets out what is in it.</summary>
public sealed class Block : IBlock
{
    static bool IsWanted => LevelInPlay.Profile?.target == FieldTarget.Block;

    public override void Initialize()
    {
        art.Skin = IsWanted ? "skin2" : "golden";
        art.Play($"stage{level}_static");
        BeginLife();
    }

    public override void BlockCrush(bool force, BlockCrushParams args)
    {
        if (!TakeHit(force)) return;
        // The clip belongs to the level before the hit: a box at 2 plays "stage2_open" and is then
        // at 1.
        float opening = art.PlayFor($"stage{level}_open", ProjectParameters.AnimationTimescaleKoef);
        level--;
        TellHit(isGone: level == 0);
        if (level == 0)
        {
            StartRoutine(Open(byScissors: false, opening));
            return;
        }
        AddScore(ProjectParameters.ScoreForBlock);
        AudioAssistant.Shot("BlockHit");
        PoolManager.GetParticles("fx-hit-box", Node.Position);
    }

    public override void TotalCrush(Action? onComplete)
    {
        // Handed over before the check, so that a box already leaving still takes the callback.
        CallWhenGone(onComplete);
        if (isLeaving) return;
        // All levels that are left count at once, as level isn't lowered here.
        Session.totalObstaclesKilled += level;
        TellHit(isGone: true);
        float opening = art.PlayFor($"stage{level}_destroy", ProjectParameters.AnimationTimescaleKoef);
        StartRoutine(Open(byScissors: true, opening));
    }

    public override bool AllowsActivation()
    {
        AnalyticHelper.LogFtue(FTUEEventType.tap_gift_box);
        if (!isLeaving) art.Play($"stage{level}_press");
        return false;
    }

    /// <param name="seconds">How long it is still seen.</param>
    IEnumerator Open(bool byScissors, float seconds)
    {
        isLeaving = true;
        AnalyticHelper.LogFtue(FTUEEventType.destroy_gift_box);
        AddScore(IsWanted ? ProjectParameters.ScoreForTargetBlock : ProjectParameters.ScoreForBlock);
        Session.DisableGravityForSecond(0.25f);
        Session.currentBlocksCount++;
        AudioAssistant.Shot("BlockCrush");
        PoolManager.GetParticles(byScissors ? "fx-cut-box" : "fx-open-box", Node.Position);

        // The cell is emptied before the spawn and the wait, so the contents appear while the box
        // is still opening.
        slot.block = null;
        if (byScissors) this.SpawnToChip();
        else this.SpawnBomb();
        slot.chip?.ShowChip(0.35f);
        SlotGravity.Reshading();
        Session.GetMovementID();

        yield return Wait.Seconds(seconds);
        Leave();
    }
}
