/*
 * Runs a duck chip: it fidgets on the board, and when destroyed it scores, hits the cell's soap
 * bubble or lays a new one, and frees the cell. OnGet counts the duck and starts the fidgeting,
 * which Release stops. Destroying, Release and OnDestroy all take it off the static count through
 * its own tally.
 */
using System.Collections;

namespace Purlpaws;

/// <summary>Leaves a soap bubble behind.</summary>
public sealed class Duck : Component, IChipLogic, IPoolObject
{
    const int Score = 100;
    const float FreeCellAfter = 0.2f;

    Tally tally;

    static Duck() => Statics.OnReset(() => ActiveCount = FrameSpawnCount = 0);

    public Chip chip { get; set; } = null!;
    public ChipType GetChipType() => ChipType.Duck;
    public int GetPotencial() => Match3PotentialsMap.Duck;

    /// <summary>How many ducks are on the board.</summary>
    public static int ActiveCount { get; set; }

    /// <summary>How many ducks have been made in this fall.</summary>
    public static int FrameSpawnCount { get; set; }

    public IEnumerator Destroying(object? sender)
    {
        var slot = chip.slot!;
        chip.busy = true;
        // Leaves the count at once, so ActiveCount doesn't include a duck whose "match" clip is
        // still playing.
        ActiveCount = tally.Leave(ActiveCount);
        slot.SetScore(Score * M3Helper.GetBonusMultiplier());
        slot.soapBubble?.BubbleCrush();
        chip.TellDestroyed(slot.coord);
        // Checked after the crush: a cell that still has a bubble gets no second one.
        if (slot.soapBubble == null) BlowBubble(slot);

        float seconds = chip.animator.PlayFor("match");
        PoolManager.GetParticles("fx-chip-destroy", chip.Node.Position, Types.GetChipColor(ChipColor.Lemon));
        AudioAssistant.Shot("duck_collected");
        yield return Wait.Seconds(FreeCellAfter);
        chip.FreeCell();
        // Waits out the clip: if it takes 0.7 seconds, the cell is freed after 0.2 and the chip
        // released 0.5 later.
        yield return Wait.Seconds(seconds - FreeCellAfter);
        chip.Release();
    }

    public void OnGet()
    {
        ActiveCount = tally.Join(ActiveCount);
        StartRoutine(Fidget());
    }

    public void Release()
    {
        ActiveCount = tally.Leave(ActiveCount);
        StopAllRoutines();
    }

    protected override void OnDestroy() => ActiveCount = tally.Leave(ActiveCount);

    /// <summary>Every five seconds, but not in step with other ducks.</summary>
    IEnumerator Fidget()
    {
        for (float pause = RandomSource.Shared.Range(0f, 5); ; pause = 5)
        {
            yield return Wait.Seconds(pause);
            // Doesn't cut off a clip that is playing; without an animator the comparison fails and
            // nothing is played.
            if (chip.animator?.IsPlaying() == false) chip.animator.Play("idle");
        }
    }

    static void BlowBubble(Slot slot)
    {
        if (PoolManager.Get<SoapBubble>("SoapBubble", slot.Node) is not { } bubble) return;
        (bubble.Slot, bubble.Level) = (slot, 1);
        slot.soapBubble = bubble;
        // The new bubble is safe from the rest of the match.
        bubble.ResetCounter();
        bubble.PlayAppear();
    }
}
