/*
 * Plays a chick's idle clips on the board and, when it is destroyed, its flight to the goal's
 * picture. Destroying frees the cell as the take-off clip starts, waits that clip out and runs
 * Fly. Only then does the session's chick count rise, and the chip is released last.
 */
using System.Collections;

namespace Purlpaws;

/// <summary>Hatches and flies off to be counted.</summary>
public sealed class Chick : Component, IChipLogic, IPoolObject
{
    const int Worth = 50;
    const float FlightTime = 1;

    /// <summary>Seconds between the chick's call and its take-off.</summary>
    const float Warning = 0.3f;

    public Chip chip { get; set; } = null!;
    public ChipType GetChipType() => ChipType.Chick;
    public bool IsMarkedByPrediction => true;
    public int GetPotencial() => Worth;

    public void OnGet()
    {
        chip.animator?.Play("egg_bird_static");
        StartRoutine(Idle());
    }

    public void Release() { }

    public IEnumerator Destroying(object? sender)
    {
        // Asked before this chick turns busy: if it found itself in the list, it would never count
        // as alone.
        bool isAlone = !Chip.busyList.Exists(static other => other.chipType == ChipType.Chick);
        chip.busy = true;
        yield return null;

        var session = Core.Get<SessionAssistant>()!;
        float takeOff = chip.animator.PlayFor("egg_bird_fly_start");
        session.DisableGravityForSecond(takeOff);
        chip.FreeCell();
        // The level isn't lost while it is on its way.
        session.AddDelayedMovesCount();
        try
        {
            // The two waits add up to takeOff: 1 s gives 0.7 and 0.3, while 0.2 s gives 0 and 0.2.
            yield return Wait.Seconds(MathF.Max(0, takeOff - Warning));
            AudioAssistant.Shot("chick_preparing_fly");
            yield return Wait.Seconds(MathF.Min(takeOff, Warning));
            yield return Fly(delay: isAlone ? 0 : RandomSource.Shared.Range(0.1f, 0.4f));
            session.currentChicksCount++;
        }
        finally
        {
            // Also runs if the flight throws or the iterator is disposed, so the added count is
            // given back.
            session.RemoveDelayedMovesCount();
        }
        chip.Release();
    }

    IEnumerator Fly(float delay)
    {
        AudioAssistant.Shot("chick_flying");
        var target = chip.MoveToScreen() ?? Vector2.Zero;
        yield return Wait.Seconds(delay);
        chip.animator?.Play("egg_bird_fly");
        chip.Node.MoveTo(target, FlightTime).WithEase(Ease.OutBack);
        yield return Wait.Seconds(FlightTime);

        AudioAssistant.Shot("chick_reached_target");
        if (LevelInPlay.Profile?.target == FieldTarget.Eggs) GoalFlight.Greet("egg_bird_target_update");
    }

    IEnumerator Idle()
    {
        while (true)
        {
            yield return Wait.Seconds(RandomSource.Shared.Range(0.5f, 2f));
            // Waits for the last clip to end, and leaves a chick being destroyed to its flight
            // clips.
            if (!chip.destroying && chip.animator?.IsPlaying() == false) chip.animator.Play("egg_bird_idle");
        }
    }
}
