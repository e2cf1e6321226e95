using System.Collections;
using static Purlpaws.Unrest;

namespace Purlpaws;

// Whether the board rests, and what happens between two moves.
public sealed partial class SessionAssistant
{
    const float Patience = 10, MothPause = 3;

    readonly List<Branch> idleMoths = new();

    // Each of these asks whether the board rests, and names what it waits for.

    /// <summary>No chip is busy and no bag opens. A chip that is about to fall isn't busy yet.</summary>
    public bool CanIWait() => isPlaying && !HasAny(BusyChip | OpeningBag);

    /// <summary>All chips have fallen, too, and matches can be looked for.</summary>
    bool HaveChipsSettled() => isPlaying && !HasAny(BusyChip | FallingChip | NoGravity | OpeningBag);

    /// <summary>Chips may begin to fall.</summary>
    bool canForceGravity => !HasAny(FallingChip | GravityBlocker | NoGravity) && !pendingSolution && Slot.AllCount > 0
        && board.currentState != FieldAssistant.State.Swap;

    /// <summary>Something moves or is about to, whether or not the level goes on.</summary>
    public bool _IsLocked => HasAny(BusyChip | FallingChip | GravityBlocker | NoGravity | FullBasket);

    /// <summary>Whatever came of the last move is over, but for the turns that others take after it.</summary>
    bool IsAtRest => board.currentState == FieldAssistant.State.Idle && currentState == State.Field
        && !HasAny(BusyChip | FallingChip | GravityBlocker | NoGravity
            | FlyingFood | MatchBlocker | LeavingToy | CuttingScissors | ReachingPet);

    /// <summary>The board is not at rest, or something still takes its turn after the move.</summary>
    public bool IsBusy { get; private set; }

    /// <summary>
    /// The player may swap now: everything has had its turn after the last move. Which chips can be swapped, says
    /// <see cref="CanSwapByPlayer"/>.
    /// </summary>
    public bool MaySwap => !IsBusy && IsAtRest && IsOpenForSwaps(byAI: false);

    /// <summary>All has come to rest, and the level waits for a move that can be made.</summary>
    public bool IsPlayersTurn => MaySwap && balancer.IsAnyMoveAvailable();

    /// <summary>Any of these keeps the board from resting now. The others aren't looked at.</summary>
    public bool HasAny(Unrest causes)
    {
        return Asks(BusyChip) && Chip.busyList.Count > 0
            || Asks(FallingChip) && Chip.fallingList.Count > 0
            || Asks(GravityBlocker) && Chip.gravityBlockers.Count > 0
            || Asks(NoGravity) && !(m_isGravityAllowed && isGravityActive)
            || Asks(FlyingFood) && Chip.IsFishFlying
            || Asks(MatchBlocker) && matchBlockers.Count > 0
            || Asks(LeavingToy) && SugarChip.IsAnyAboutToLeave
            || Asks(CuttingScissors) && BagController.IsAnyBagCutting()
            || Asks(OpeningBag) && BagController.IsAnyBagCrushing()
            || Asks(FullBasket) && Basket.AboutToOpenCount > 0
            || Asks(ReachingPet) && IPlate.InPlay is { IsInUse: true };

        bool Asks(Unrest cause) => (causes & cause) != 0;
    }

    /// <summary>Moths that like to flutter now and then.</summary>
    public void AddToIdleAnimationPool(Branch branch) =>
        idleMoths.Insert(random.Range(0, Math.Max(1, idleMoths.Count)), branch);

    public void RemoveFromIdleAnimationPool(Branch branch) => idleMoths.Remove(branch);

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
        if (IsAnySolution()) return;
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
