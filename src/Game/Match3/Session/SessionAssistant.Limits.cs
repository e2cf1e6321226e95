using System.Collections;

namespace Purlpaws;

public sealed partial class SessionAssistant
{
    /// <summary>The last seconds of a timed level are heard.</summary>
    const int LastSeconds = 5;

    /// <summary>How many frames in a row the board has to be quiet before the level counts as out of moves.</summary>
    const int FramesOfDoubt = 100;

    /// <summary>How many seconds a bought move is worth on a timed level.</summary>
    public const int SecondsForMove = 3;

    int delayedMovesCount;

    /// <summary>How often the player has bought moves in this level.</summary>
    public int extraMovesBought { get; private set; }

    /// <summary>Notes that moves fly to their counter, or targets to the goal: the level is not lost yet.</summary>
    public void AddDelayedMovesCount() => delayedMovesCount++;
    public void RemoveDelayedMovesCount() => delayedMovesCount = Math.Max(0, delayedMovesCount - 1);

    /// <summary>The player has bought moves, or their worth in time.</summary>
    public void OnNoMoreMovesAddMoves(int extraMovesCount)
    {
        extraMovesBought++;
        analyticsExtraMovesPurchased += extraMovesCount;
        if (level.limitation == Limitation.Time) timeLeft += extraMovesCount * SecondsForMove;
        else movesCount += extraMovesCount;
        eventBus.NoMoreMovesAddMoves();
        PlayerTracker.Track(TrackerConditionOption.MovesBought_Session, 1, increment: true);
    }

    /// <summary>Ends when nothing has been busy for longer than that, or at once when cancelled.</summary>
    public IEnumerator WaitChipsStableTime(float stableFor, CancellationToken cancellation = default) =>
        Utils.WaitFor(CanIWait, stableFor, cancellation);

    IEnumerator MovesLimitation()
    {
        ShowStatus(LimitStatus, "Began.");
        while (!IsTargetRoutineOver)
        {
            yield return null;
            if (!IsOutOfMoves()) continue;
            eventBus.GameAboutToEnd();
            int quiet = 0;
            while (quiet < FramesOfDoubt && IsOutOfMoves())
            {
                yield return null;
                // No level is lost behind the pause menu.
                if (TimeScaleUtil.TimeScale > 0) quiet++;
            }
            if (IsOutOfMoves()) yield return TriggerAndWaitNoMoreMoves();
        }
        ShowStatus(LimitStatus, $"End. Out of limit: {outOfLimit}");
    }

    bool IsOutOfMoves() => !IsTargetRoutineOver && movesCount <= 0 && delayedMovesCount == 0 && !IsBusy
        && board.IsIdleOrNoneState();

    /// <summary>
    /// The clock stands still until the board is the player's, while a booster is bought or a lesson is shown, and
    /// while <see cref="TimeScaleUtil.TimeScale"/> isn't 1.
    /// </summary>
    IEnumerator TimeLimitation()
    {
        ShowStatus(LimitStatus, "Began.");
        while (!IsTargetRoutineOver)
        {
            if (currentState is State.None or State.PopupGame or State.ClothesAbilities or State.PopupPurchaseBooster
                || ILesson.IsAnyShown)
            {
                yield return null;
                continue;
            }
            if (MathF.Abs(TimeScaleUtil.TimeScale - 1) < 0.01f) timeLeft = Math.Max(0, timeLeft - 1);
            if (timeLeft <= LastSeconds) AudioAssistant.Shot("TimeWarrning");
            yield return Wait.Seconds(1);
            if (timeLeft > 0 || IsTargetRoutineOver) continue;

            ShowStatus(LimitStatus, "Out of limit. Waiting for destoying.");
            // The offer would end a booster that is paid for and hasn't struck yet, and lie over one that is bought.
            // What still flies to the goal may win.
            do yield return WaitChipsStableTime(1);
            while (delayedMovesCount > 0 || Slot.IsAnyChipDestroying() || currentState == State.PopupPurchaseBooster
                || IPlate.InPlay is { IsInUse: true }
                || Core.GetOrDefault<IHeldBooster>() is { isInUse: true });
            if (IsTargetRoutineOver) break;
            yield return TriggerAndWaitNoMoreMoves();
        }
        ShowStatus(LimitStatus, $"End. Out of limit: {outOfLimit}");
    }

    /// <summary>
    /// Tells that the moves have run out, then waits until a listener resumes play or ends the level. Resumed without
    /// more moves, it is lost. A full plate has its turn first, and may still reach the goal.
    /// </summary>
    IEnumerator TriggerAndWaitNoMoreMoves()
    {
        // A booster in the hand ends here in any case, and the plate needs the board.
        Core.GetOrDefault<IHeldBooster>()?.Cancel();
        if (IPlate.InPlay is { } plate && plate.UseBeforeLoss()) yield break;
        ShowStatus(LimitStatus, "Out of limit. Extra resources offer.");
        ChangeState(State.PopupNoMoreMoves);
        eventBus.NoMoreMoves();
        while (currentState == State.PopupNoMoreMoves) yield return null;
        if (IsLevelReachedLimit()) GameLose();
    }
}
