/*
 * Runs the life of a blocker chip in the pool: it is counted in when taken out, can refuse to be
 * destroyed, and is counted out on whichever comes first of destruction, release or teardown.
 * Destroying scores and reports the end before its clip has finished, and only then hands the chip
 * back.
 */
using System.Collections;

namespace Purlpaws;

/// <summary>Stops blasts, and goes with a match beside it.</summary>
public sealed class Thimble : Component, IChipLogic, IPoolObject, ICounterResetter
{
    const int Score = 100, TargetScore = 1000;
    const float FreeCellAfter = 0.2f;

    HitGuard hits;
    /// <summary>
    /// Must not become readonly: Tally is a struct that changes itself, and a readonly field would
    /// only have a copy changed.
    /// </summary>
    Tally tally;

    static Thimble() => Statics.OnReset(() => ActiveCount = 0);

    public Chip chip { get; set; } = null!;
    public ChipType GetChipType() => ChipType.Thimble;
    public int GetPotencial() => IsWanted ? Match3PotentialsMap.TargetChip : Match3PotentialsMap.Thimble;

    /// <summary>How many thimbles are on the board.</summary>
    public static int ActiveCount { get; set; }

    static bool IsWanted => LevelInPlay.Profile?.target == FieldTarget.Thimble;

    public IEnumerator Destroying(object? sender)
    {
        var slot = chip.slot!;
        // Either a closed guard or a net with levels left cancels the destruction before anything
        // is counted or scored.
        if (hits.IsClosed || slot.block is { type: BlockType.Net, level: > 0 })
        {
            chip.Stay();
            yield break;
        }

        chip.busy = true;
        ActiveCount = tally.Leave(ActiveCount);
        slot.SetScore((IsWanted ? TargetScore : Score) * M3Helper.GetBonusMultiplier());
        float seconds = chip.animator.PlayFor("destroy", Match3SettingsProxy.AnimationSpeed);
        AudioAssistant.Shot("thimble_removed");
        Core.Map<SessionAssistant>(static session =>
        {
            session.totalObstaclesKilled++;
            session.currentThimblesCount++;
        });
        chip.TellDestroyed(slot.coord, ChipColor.None);
        chip.ParentRemove();

        yield return Wait.Seconds(FreeCellAfter);
        chip.FreeCell();
        chip.TrySpawnDestroyFx();
        // The two waits add up to the clip: with 0.9 seconds, the cell is freed after 0.2 and the
        // chip released 0.7 later.
        yield return Wait.Seconds(seconds - FreeCellAfter);
        chip.Release();
    }

    /// <summary>Protects the thimble until the next board event.</summary>
    public void ResetCounter() => hits.Close();

    public void OnGet()
    {
        ActiveCount = tally.Join(ActiveCount);
        ResetCounter();
        Core.Map<SessionAssistant>(static session => session.totalObstaclesMade++);
        if (chip.animator == null) return;
        chip.animator.skeleton.Skin = IsWanted ? "thimble_target" : "thimble";
        StartRoutine(chip.animator.Fidget("idle", 2, 5));
    }

    public void Release()
    {
        // Changes nothing after Destroying, since the tally has already left.
        ActiveCount = tally.Leave(ActiveCount);
        StopAllRoutines();
    }

    protected override void OnDestroy() => ActiveCount = tally.Leave(ActiveCount);
}
