using System.Collections;

namespace Purlpaws;

public sealed partial class SessionAssistant
{
    /// <summary>True from the start of a swap until it is accepted, or its chips are back.</summary>
    public bool swaping { get; private set; }

    /// <summary>The player has made a match: it is cleared without further waits.</summary>
    bool pendingSolution;

    /// <summary>Two specials react already, and their move is still to be spent.</summary>
    bool isMoveDue;

    /// <summary>The cell to which the player has moved a chip, and in which direction.</summary>
    public int2 swipeCoord { get; internal set; } = int2.Null;
    public Side swipeDirection { get; private set; }

    /// <summary>Makes one swap, from the gesture to the verdict. If a wall is in the way, a sound says so.</summary>
    /// <param name="onlyForMatching">The chips change places even if nothing matches.</param>
    /// <param name="byAI">No player made it: no move is spent, except for a mix.</param>
    public void SwapByPlayer(Chip a, Slot slotB, bool onlyForMatching = false, bool byAI = false, float swipeSpeed = 1)
    {
        if (board.currentState != FieldAssistant.State.Idle) return;
        if (CanSwapByPlayer(a, slotB, byAI))
        {
            StartRoutine(SwapRoutine(a, slotB, onlyForMatching, byAI, Math.Clamp(swipeSpeed, 0.1f, 2)));
        }
        else if (isPlaying && CanSwapToSlot(a.slot) && CanSwapToSlot(slotB) && IsWall(a.slot!, slotB))
        {
            AudioAssistant.Shot("SwapWall");
            AnalyticHelper.LogFtue(FTUEEventType.try_switch_wall);
        }
    }

    /// <summary>Makes a move that the balancer has found, like a swap of the player's.</summary>
    public void SwapByPlayer(Move move, bool onlyForMatching = false, bool byAI = false)
    {
        if (Slot.GetSlot(move.from) is not { } from || Slot.GetSlot(move.to) is not { } to) return;
        if (from.chip is { } chip) SwapByPlayer(chip, to, onlyForMatching, byAI);
        else if (to.chip is { } other) SwapByPlayer(other, from, onlyForMatching, byAI);
    }

    /// <summary>These two cells could exchange their chips, also by a booster.</summary>
    public bool CanSwapByPlayer(Chip chipA, Slot slotB, bool byAI = false) =>
        CanSwapToSlot(chipA.slot) && CanSwapToSlot(slotB) && !IsWall(chipA.slot!, slotB) && IsOpenForSwaps(byAI);

    bool IsOpenForSwaps(bool byAI) =>
        isPlaying && (iteraction || byAI) && !swaping && !IsLevelReachedLimit() && !IsAnySolution();

    IEnumerator SwapRoutine(Chip chipA, Slot slotB, bool onlyForMatching, bool byAI, float swipeSpeed)
    {
        var slotA = chipA.slot!;
        var chipB = slotB.chip;
        var shown = new ShownSwap(chipA, slotB);
        // Calculated before the chips move: the balancer exchanges them on trial.
        var foreseen = balancer.CalcMove(slotA, slotB);
        BeginSwap(slotA, slotB);
        if (!byAI) OnPlayerSwap();
        chipA.busy = true;
        if (chipB != null) chipB.busy = true;

        yield return shown.Go(Match3SettingsProxy.SwapDuration / swipeSpeed);
        chipA.movementID = GetMovementID();
        if (chipB != null) chipB.movementID = GetMovementID();

        if (chipA.slot != slotA || slotB.chip != chipB)
        {
            AbortSwap(chipA, chipB);
        }
        else if (chipB != null && Mix.FindMix(chipA.chipType, chipB.chipType) != null)
        {
            yield return MixSwapped(chipA, chipB, foreseen);
        }
        else
        {
            Exchange(chipA, slotB);
            bool isMatch = JudgeSwap(slotA, slotB);
            EventCounter();
            if (isMatch || onlyForMatching) AcceptSwap(chipA, chipB, byAI, foreseen, shown);
            else yield return TakeBackSwap(chipA, slotA, chipB, shown);
        }
    }

    void BeginSwap(Slot slotA, Slot slotB)
    {
        comboMultiplier = solutionSoundCounter = 1;
        eventBus.ChipSwapInit();
        swaping = true;
        hint.DisableOutline();
        swipeCoord = slotB.coord;
        swipeDirection = Utils.SideFromCoords(slotA.coord, slotB.coord);
        DisableGravityForSecond(0.3f);
        board.ChangeState(FieldAssistant.State.Swap);
        Bird.ResetAllTakenTargets();
    }

    void EndSwap(Chip chipA, Chip? chipB, FieldAssistant.State next)
    {
        LetGo(chipA, chipB);
        if (board.currentState == FieldAssistant.State.Swap) board.ChangeState(next);
    }

    void LetGo(Chip chipA, Chip? chipB)
    {
        swaping = chipA.busy = false;
        if (chipB != null) chipB.busy = false;
    }

    void AbortSwap(Chip chipA, Chip? chipB)
    {
        EndSwap(chipA, chipB, FieldAssistant.State.Idle);
        swapEventDelayed++;
        EventCounter();
        GameLogger.Match3.Error("Slots of swapped chips became empty => swapping abort");
    }

    IEnumerator MixSwapped(Chip chipA, Chip chipB, Move foreseen)
    {
        board.OnMixStart();
        LetGo(chipA, chipB);
        Replan(foreseen);
        swapEvent++;
        EventCounter();
        MixChips(chipA, chipB);
        swapEventDelayed++;
        isMoveDue = true;
        yield return Wait.Seconds(0.3f);
        isMoveDue = false;
        SpendMove();
    }

    /// <summary>Is there a match in either of the two cells? The player's chips in it are marked.</summary>
    static bool JudgeSwap(Slot slotA, Slot slotB)
    {
        Slot.DirtyAllChips();
        return MarkIfMatched(slotA) | MarkIfMatched(slotB);
    }

    static bool MarkIfMatched(Slot slot)
    {
        if (slot.chip is not { } chip || !Balancer.IsMatch(slot)) return false;
        chip.movedByPlayer = true;
        chip.thimbleImmuned = false;
        return true;
    }

    void AcceptSwap(Chip chipA, Chip? chipB, bool byAI, Move foreseen, ShownSwap shown)
    {
        eventBus.ChipSwapAccepted(byAI);
        pendingSolution = true;
        EndSwap(chipA, chipB, FieldAssistant.State.Match);
        Replan(foreseen);
        DisableGravityForSecond(0.15f);
        swapEvent++;
        swapEventDelayed++;
        if (!byAI) SpendMove();
        shown.Accept();
        StartRoutine(DelayedChipSwapEvent());
    }

    IEnumerator TakeBackSwap(Chip chipA, Slot slotA, Chip? chipB, ShownSwap shown)
    {
        shown.Refuse();
        // At once, as the player may already hold one of them for the next try.
        Exchange(chipA, slotA);
        yield return shown.GoBack();
        chipA.movementID = GetMovementID();
        if (chipB != null) chipB.movementID = GetMovementID();
        EndSwap(chipA, chipB, FieldAssistant.State.Idle);
        eventBus.GameScreenEvent(GameScreenEventType.EmptyMove);
    }

    /// <summary>Drops what was planned for the generators: the next fall plans anew, after the player's move.</summary>
    void Replan(Move foreseen)
    {
        ClearGenetorsSpawnList();
        DDLogState("Checkpoint Move");
        DDHighlightMove(foreseen);
    }

    void SpendMove()
    {
        movesDone++;
        if (level.limitation == Limitation.Moves) movesCount--;
    }

    /// <summary>Tells that a swap and all that came of it are over.</summary>
    IEnumerator DelayedChipSwapEvent()
    {
        while (board.currentState == FieldAssistant.State.Match) yield return null;
        yield return Utils.WaitFor(() => !_IsLocked, 2);
        eventBus.ChipSwap();
    }

    /// <summary>Gives a chip another cell, and the chip of that cell, if there is one, its own.</summary>
    static void Exchange(Chip chip, Slot slot)
    {
        var (own, other) = (chip.slot!, slot.chip);
        slot.chip = chip;
        own.chip = other;
        chip.Node.LocalPosition = Vector2.Zero;
        if (other != null) other.Node.LocalPosition = Vector2.Zero;
    }

    public static bool CanSwapToSlot(Slot? slot) => slot is { isTube: false, hasBlock: false }
        && slot.chip is not ({ destroying: true } or { busy: true } or { chipBlock.isSwappable: false });

    public static bool IsWall(Slot slotA, Slot slotB)
    {
        var side = Utils.SideFromCoords(slotA.coord, slotB.coord);
        return slotA.GetWall(side).wallType != WallType.None
            && slotB.GetWall(side.MirrorSide()).wallType != WallType.None;
    }

    public bool IsLevelReachedLimit() => level.limitation == Limitation.Time ? timeLeft <= 0 : movesCount < 1;
}
