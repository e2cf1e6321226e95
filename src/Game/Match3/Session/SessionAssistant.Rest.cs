using System.Collections;

namespace Purlpaws;

// What happens between two moves.
public sealed partial class SessionAssistant
{
    const float Patience = 10, MothPause = 3;

    readonly List<Branch> idleMoths = new();

    /// <summary>The board is not at rest, or something still takes its turn after the move.</summary>
    public bool IsBusy { get; private set; }

    /// <summary>Nothing moves, falls or matches, whether or not the level goes on.</summary>
    public bool IsBoardStill => !_IsLocked && board.IsIdleOrNoneState() && !IsAnySolution();

    /// <summary>All has come to rest, and the level waits for a move that can be made.</summary>
    public bool IsPlayersTurn => MaySwap && balancer.IsAnyMoveAvailable();

    /// <summary>Moths that like to flutter now and then.</summary>
    public void AddToIdleAnimationPool(Branch branch) =>
        idleMoths.Insert(random.Range(0, Math.Max(1, idleMoths.Count)), branch);

    public void RemoveFromIdleAnimationPool(Branch branch) => idleMoths.Remove(branch);

    bool IsAtRest => board.currentState == FieldAssistant.State.Idle && currentState == State.Field
        && !IsBoardHeld && !Chip.IsFishFlying && matchBlockers.Count == 0 && !SugarChip.IsAnyAboutToLeave
        && !BagController.IsAnyBagCutting() && IPlate.InPlay is not { IsInUse: true };

    IEnumerator MoveCycleRoutine()
    {
        // Clocks and vines take no turn before the first swap.
        ClockBlock.lastClockCrush = VineRoot.lastVineCrush = swapEvent;
        while (eventCount == 0) yield return null;
        while (true)
        {
            // Chips that were on the board count as falling only from their next frame on.
            bool hasFallen = GravityUpdate();
            bool wasBusy = IsBusy;
            IsBusy = hasFallen || !IsAtRest || TakeTurnAfterMove();
            if (wasBusy && !IsBusy)
            {
                SpareSurvivors();
                eventBus.OnMoveRoutineIdle();
            }
            yield return null;
        }
    }

    /// <summary>A blast's forecast also marks chips that then survive it; birds and hints would shun them for ever.
    /// </summary>
    void SpareSurvivors()
    {
        if (!IsBoardStill) return;
        foreach (var slot in Slot.allIndexed)
            if (slot?.chip is { destroying: false } chip) chip.willDestroy = false;
    }

    /// <summary>The board's turns after a move, in this order: one a frame, each when all is at rest again.</summary>
    bool TakeTurnAfterMove()
    {
        if (ClockBlock.all.Count > 0 && ClockBlock.lastClockCrush < swapEvent && ClockBlock.Tick()) return true;
        if (Basket.AboutToOpenCount > 0) return Turn(Basket.OpenAll);
        if (Scissors.IsAboutToMove()) return Turn(Scissors.MoveAll);
        if (VineRoot.all.Count > 0 && VineRoot.lastVineCrush < swapEvent)
        {
            VineRoot.lastVineCrush = swapEvent;
            if (VineRoot.Grow()) return true;
        }
        if (Soap.isGoingToMove) return Turn(Soap.MoveAll);
        if (IPlate.InPlay is { isFull: true } plate && plate.ActivateBowlAbility()) return true;
        return Conveyor.Roll(swapEvent);

        static bool Turn(Action take)
        {
            take();
            return true;
        }
    }

    /// <summary>Tells when nothing has happened for long.</summary>
    IEnumerator IdleRoutine()
    {
        yield return Wait.Seconds(1);
        for (float rested = 0; !reachedTheTarget;)
        {
            rested = CanIWait() ? rested + Time.Delta : 0;
            if (rested >= Patience)
            {
                rested = 0;
                eventBus.GameScreenEvent(GameScreenEventType.Idle);
            }
            yield return null;
        }
    }

    IEnumerator BranchIdleRoutine()
    {
        for (int next = 0; !reachedTheTarget;)
        {
            yield return Wait.Seconds(MothPause);
            if (idleMoths.Count == 0) continue;
            if (next >= idleMoths.Count) next = 0;
            idleMoths[next++].PlayIdleAnimation();
        }
    }
}
