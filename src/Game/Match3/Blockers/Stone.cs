/*
 * Runs an obstacle that sits in a chip, loses a level with each hit and leaves when none is left.
 * Initialize picks one of three variations, which decides skin, clips, particles, score and the
 * way out. BlockCrush takes one level, TotalCrush all at once; both play the hit first and start
 * Leave when no level remains. Leave empties the cell, fills it again, waits for the clip or for
 * the flight to the goal, and only then releases the chip. Once it has set destroying, further
 * hits are turned away.
 */
using System.Collections;

namespace Purlpaws;

/// <summary>The pearl in its chip, or a seaweed where only some of them are wanted.</summary>
public sealed class Stone : ChipBlockBase, ITappable, IGravityHitListener
{
    enum Variation { Regular, Target, Seaweed }

    const int Score = 100, MostLevels = 5;
    const float FlightDelay = 0.2f, FlightTime = 1;

    HitGuard hits;
    Variation variation;
    bool destroying;
    Action? whenGone;

    Skeleton? Art => chip.animator?.skeleton;

    static SessionAssistant Session => Core.Get<SessionAssistant>()!;

    public override void Initialize()
    {
        // With no profile, or a goal other than pearls, the stone is Regular. In a pearl level
        // isTargetPartially marks the wanted ones, and the rest are seaweed.
        variation = LevelInPlay.Profile?.target != FieldTarget.Pearls ? Variation.Regular
            : isTargetPartially ? Variation.Target
            : Variation.Seaweed;
        isSwappable = M3Helper.IsSwappable(chip.chipType);
        isHeavy = BlockHelper.IsBlockHeavy(type);
        chip.canSlide = false;
        hits.Close();
        Session.totalObstaclesMade += level;

        if (Art is not { } art) return;
        art.Skin = variation == Variation.Seaweed ? "seaweed" : "pearl";
        art.ToSetupPose();
        art.EventReached += OnAnimationEvent;
        Play("static");
    }

    public override void BlockCrush(bool force, BlockCrushParams args)
    {
        if (destroying || !hits.Pass(force)) return;
        isTakenTarget = false;
        Session.totalObstaclesKilled++;
        // Must come before the level drops, since clip and particles go by the level being hit: a
        // hit at level 2 plays "stage2_destroy", not a stage 1 clip.
        float seconds = PlayHit();
        level--;
        if (level < 1) chip.StartRoutine(Leave(byScissors: false, seconds));
        else chip.willDestroy = false;
    }

    public override void TotalCrush(Action? onComplete)
    {
        // Added before the check, so that a caller who comes while the stone is already leaving is
        // still called when Leave ends.
        whenGone += onComplete;
        if (destroying) return;
        isTakenTarget = false;
        Session.totalObstaclesKilled += level;
        float seconds = PlayHit();
        level = 0;
        chip.StartRoutine(Leave(byScissors: true, seconds));
    }

    /// <summary>The touch itself is answered by <see cref="Tap"/>.</summary>
    public override bool AllowsActivation() => false;

    public void Tap() => Play("press");

    public void OnGravityHit()
    {
        isTakenTarget = false;
        Play("fall");
    }

    public override void Release()
    {
        // Initialize subscribes anew each time, so a figure used again would otherwise play its
        // sounds twice.
        if (Art is { } art) art.EventReached -= OnAnimationEvent;
    }

    IEnumerator Leave(bool byScissors, float seconds)
    {
        destroying = true;
        bool isWanted = variation == Variation.Target;
        // Kept before ParentRemove, because the score, the replacement and ShowChip below still
        // need the cell.
        slot = chip.slot!;
        chip.destroying = chip.busy = true;
        chip.ParentRemove();
        Session.DisableGravityForSecond(0.25f);
        slot.SetScore(isWanted ? ProjectParameters.ScoreForTargetStone : Score * M3Helper.GetBonusMultiplier());
        if (byScissors) this.SpawnToChip();
        else this.SpawnBomb();
        slot.chip?.ShowChip(0.35f);

        if (isWanted)
        {
            Session.DisableGravityForSecond(FlightTime);
            yield return FlyToGoal();
            Session.currentPearlsCount++;
        }
        else
        {
            yield return Wait.Seconds(seconds);
        }
        chip.Release();
        whenGone.SafeInvoke();
    }

    IEnumerator FlyToGoal()
    {
        var goal = chip.MoveToScreen();
        yield return Wait.Seconds(FlightDelay);
        // With no place to fly to, the pearl skips the flight and the greeting, but Leave still
        // counts it.
        if (goal is not { } place) yield break;
        yield return chip.Node.MoveTo(place, FlightTime).WithEase(Ease.InBack);
        GoalFlight.Greet("collect_pearls");
    }

    /// <summary>
    /// Plays the clip and the particles of a hit, and returns the clip's length. Wanted pearls have particles only for
    /// their last three hits, seaweed none.
    /// </summary>
    float PlayHit()
    {
        if (variation == Variation.Regular || variation == Variation.Target && level <= 3)
            PoolManager.GetParticles(level > 1 ? "fx-hit-pearl" : "fx-burst-pearl", chip.Node.Position);
        return Play((level, variation) switch
        {
            (1, Variation.Target) or (3, Variation.Target) => "destroy_target",
            (1, Variation.Seaweed) => "destroy_seaweed",
            _ => "destroy",
        });
    }

    /// <summary>
    /// Levels above 5 share the last clips, so level 7 plays "stage5_destroy". Without a figure the
    /// length is 0.
    /// </summary>
    float Play(string clip) => Art?.PlayFor($"stage{Math.Clamp(level, 1, MostLevels)}_{clip}") ?? 0;

    static void OnAnimationEvent(TrackEntry entry, SkeletonEvent moment)
    {
        if (moment.Name == "pearl_increment") AudioAssistant.Shot("stone_hit");
        if (moment.Name == "pearl_explode") AudioAssistant.Shot("stone_explode");
    }
}
