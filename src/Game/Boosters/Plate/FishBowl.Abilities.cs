/*
 * Plays the pet's strikes and chip placements on the board as routines. GetAbilityAction picks the
 * routine for an ability, and Run starts it. Striking routines pass through HoldBoard, which waits
 * for quiet and takes the hold on gravity; they then choose cells, hit them and end in
 * FinishStrikes. Placing routines go through SpawnChips and end directly in GiveBoardBack.
 * IsInUse, the session's state and the gravity hold are shared, so a new routine also has to end
 * in GiveBoardBack, or the board stays taken.
 */
using System.Collections;
using Purlpaws.Abilities;

namespace Purlpaws;

// What the pet does to the board. All of it lies between TakeBoard and GiveBoardBack, and works without a paw to show.
public partial class FishBowl
{
    /// <summary>Strikes of a plate without an ability, and of the paw ability.</summary>
    const int countOfChips = 5, AbilityStrikes = 2;

    const int scoreForChip = 100;
    /// <summary>
    /// The waits for QuietTime and PlacingTime ignore Slowness, whereas the pause of StrikeTime
    /// after a hit is scaled by it: 0.16 becomes 0.08 at an AbilityTimeScale of 2.
    /// </summary>
    const float QuietTime = 0.1f, StrikeTime = 0.16f, PlacingTime = 0.2f;

    /// <summary>
    /// Seconds until the tail reaches its first cell, from one cell to the next, and until the pet turns back.
    /// </summary>
    const float TailDelay = 0.35f, TailStep = 0.04f, TailRest = 0.5f;

    static readonly Color struckMark = new(1, 0, 0, 1), placedMark = new(0, 1, 0, 1);

    GravityHold gravity;
    Routine? running;

    /// <summary>Factor on the times that follow the player's choice of speed.</summary>
    static float Slowness => 1 / Speeds.AbilityTimeScale;

    protected void TakeBoard()
    {
        IsInUse = true;
        Session.ChangeState(SessionAssistant.State.Booster);
    }

    protected void Run(IEnumerator ability) => running = StartRoutine(ability);

    void GiveBoardBack()
    {
        IsInUse = false;
        // Also reached from SpawnChips, which doesn't take gravity, so LetGo has to work without a
        // Take before it.
        gravity.LetGo();
        // If the session has moved on to another state while the ability ran, that state is kept.
        if (Session.currentState == SessionAssistant.State.Booster) Session.ChangeState(SessionAssistant.State.Field);
    }

    void FinishStrikes()
    {
        // Comes first, so that whatever TryPlayPlateAbility starts finds the board free; done
        // afterwards, it would release a board that had just been taken again.
        GiveBoardBack();
        Session.OnCatBowlUse();
        if (UserStats.Current.HasBowlFillSpeedModifier) TryPlayPlateAbility();
    }

    Action GetAbilityAction(AbilityType type) => () => Run(type switch
    {
        AbilityType.BirdOnBowl => SpawnChipsWithAbility(2, type, ChipType.Bird),
        AbilityType.FlowerOnBowl => SpawnChipsWithAbility(1, type, ChipType.SimpleBomb),
        AbilityType.ButtonOnBowl => SpawnChipsWithAbility(1, type, ChipType.CrossBomb),
        AbilityType.LuckyOnBowl => SpawnLuckyChips(),
        AbilityType.PawOnBowl => AbilityPawRoutine(AbilityStrikes),
        AbilityType.TailOnBowl => AbilityTailRoutine(rowCount: 1),
        _ => Refuse(type),
    });

    IEnumerator Refuse(AbilityType type)
    {
        EngineLog.Error($"AbilityType {type} for FishBowl is not suppoted yet.");
        // Nothing is placed, but the empty run still brings the pet up and gives the board back.
        return SpawnChips([], []);
    }

    static IEnumerator WaitForBoard() => Utils.WaitFor(static () => Chip.busyList.Count == 0, QuietTime);

    IEnumerator HoldBoard()
    {
        // The wait comes before the hold, so gravity is taken only once no chip has been busy for
        // QuietTime.
        yield return WaitForBoard();
        Session.EventCounter();
        gravity.Take();
    }

    /// <summary>Strikes several cells. One of the strikes, at random, aims at the level's goal.</summary>
    IEnumerator CollectionCor()
    {
        yield return HoldBoard();
        m_scb.Run(CatHideCor());
        var struck = new List<int2>();
        int aimed = RandomSource.Shared.Range(0, countOfChips);
        for (int strike = 0; strike < countOfChips; strike++) yield return Strike(strike == aimed, struck);

        m_scb.Run(CatShowCor());
        yield return Wait.Seconds(0.15f);
        FinishStrikes();
    }

    /// <summary>Strikes several cells, each time aiming at the level's goal.</summary>
    IEnumerator AbilityPawRoutine(int pawCount)
    {
        yield return HoldBoard();
        SessionAssistant.ClearGenetorsSpawnList();
        var struck = new List<int2>();
        for (int strike = 0; strike < pawCount; strike++) yield return Strike(atGoal: true, struck, isLogged: true);

        MoveCatUp();
        yield return Wait.Seconds(0.25f * Slowness);
        FinishStrikes();
    }

    /// <param name="struck">Cells that are done with; one that still holds something of the goal stays open.</param>
    IEnumerator Strike(bool atGoal, List<int2> struck, bool isLogged = false)
    {
        Session.EventCounter();
        // Without a candidate this strike is lost, and the caller goes on with its next one.
        if (GetCrushCandidate(atGoal, struck) is not { } slot) yield break;
        if (isLogged)
        {
            Session.DDLogState("Checkpoint CatPaw");
            Session.DDHighlightSlot(slot, struckMark);
        }
        yield return UsePawOnSlotCor(paw.Paw, slot);
        if (!slot.HasTarget()) struck.Add(slot.coord);
    }

    static IEnumerator UsePawOnSlotCor(CatPaw? paw, Slot slot)
    {
        ChipType? type = null;
        bool hasHit = false;
        yield return paw?.PlayDragAnim(slot.Node.Position, StrikeTime, timeScale: 1, touched: Hit);
        // Without a paw, or if its animation ends without calling touched, the hit still has to
        // happen.
        if (!hasHit) Hit();
        yield return Wait.Seconds(StrikeTime * Slowness);
        // A special chip can set off more of the board, so the next strike waits until that has
        // settled. After a plain chip, or where no chip was exposed, there is no such wait.
        if (type is not (null or ChipType.SimpleChip)) yield return WaitForBoard();

        void Hit()
        {
            hasHit = true;
            // Noted before the crush, which may remove the chip; the routine needs the type
            // afterwards.
            type = ExposedChip(slot)?.chipType;
            if (type != null) slot.SetScore(scoreForChip);
            if (CrushChip(slot)) return;
            var color = slot.block is { } block ? M3Helper.GetColorFromBlockColors(block) : ChipColor.None;
            Board.BlockCrush(slot.coord, beside: false, byUser: true, color: color);
        }
    }

    static Chip? ExposedChip(Slot slot) =>
        slot is { soapLocked: false, vineLocked: false, chip: { isBlock: false } chip } ? chip : null;

    /// <returns>False if there is no chip to strike: then pillow and bubble are hit, and the obstacle is left to the
    /// caller.</returns>
    static bool CrushChip(Slot slot)
    {
        if (ExposedChip(slot) is { } chip)
        {
            chip.BurstsAtOnce = true;
            Board.ChipCrush(chip);
            return true;
        }
        Board.JellyCrush(slot.coord);
        Board.BubbleCrush(slot.coord);
        return false;
    }

    IEnumerator AbilityTailRoutine(int rowCount)
    {
        for (int row = 0; row < rowCount; row++)
        {
            // DestroyLineCor gives the board back at its end, so each row has to take it again.
            TakeBoard();
            yield return DestroyLineCor(moveCatDown: false);
        }
    }

    IEnumerator DestroyLineCor(bool moveCatDown)
    {
        yield return HoldBoard();
        if (GetRowTargets() is { Count: > 0 } targets)
        {
            if (moveCatDown)
            {
                Hud?.MoveCatDown(LeaveTime * Slowness);
                yield return Wait.Seconds(LeaveTime * Slowness);
            }
            yield return Sweep(targets);
        }
        MoveCatUp();
        FinishStrikes();
    }

    /// <summary>Lets the tail sweep towards the nearer edge of the board.</summary>
    IEnumerator Sweep(List<Slot> targets)
    {
        // The middle cell decides: of 5 targets, the one at index 2. The list has to run from left
        // to right, so that reversing it puts the starting cell first for a sweep to the left.
        int direction = M3Helper.DefineBoardSide(targets[targets.Count / 2].coord.x) == Side.Right ? 1 : -1;
        if (direction < 0) targets.Reverse();
        float step = TailStep * Slowness;
        // Not waited for, so the tail moves while the loop below strikes. Both are timed by step:
        // for 9 cells at a Slowness of 1, the tail is given 0.36 seconds, as long as the loop's
        // waits add up to.
        paw.Paw?.StartRoutine(paw.Paw.UseOnRow(
            direction, targets[0].Node.Position, step * targets.Count, 0, targets[^1].Node.Position));
        // The loop waits one more step before each hit, so at a Slowness of 1 the first cell is
        // struck about 0.39 seconds after the tail sets off.
        yield return Wait.Seconds(TailDelay * Slowness);

        SessionAssistant.ClearGenetorsSpawnList();
        Session.DDLogState("Checkpoint CatTail");
        Session.DDHighlightSlots(targets, struckMark);
        // Marks the whole row before the first hit, so that chips at the far end already carry
        // willDestroy while the near ones burst.
        foreach (var slot in targets)
            if (slot.chip is { isBlock: false } chip && chip.CanDestroy()) chip.willDestroy = true;

        foreach (var slot in targets)
        {
            yield return Wait.Seconds(step);
            Board.WallCrush([slot.coord, slot.coord + Side.Left]);
            // Unlike the paw's, these points show no number on the board.
            if (CrushChip(slot)) SessionAssistant.SetScore(scoreForChip);
            else Board.BlockCrush(slot.coord, beside: false, byUser: true, color: ChipColor.Random);
        }
        yield return Wait.Seconds(step + TailRest * Slowness);
    }

    IEnumerator SpawnLuckyChips()
    {
        // The types come first, because the choice of cells depends on them.
        var types = GetLuckyOnBowlChipTypes();
        return SpawnChipsWithAbility(GetLuckyOnBowlSlots(types), AbilityType.LuckyOnBowl, types);
    }

    /// <summary>
    /// SpawnChips pairs cells with types and stops at the shorter list, so if fewer cells than
    /// amount are found, fewer chips are placed.
    /// </summary>
    IEnumerator SpawnChipsWithAbility(int amount, AbilityType ability, ChipType type) =>
        SpawnChipsWithAbility(BonusGenerator.GetSlotsWithMoves(amount), ability, [.. Enumerable.Repeat(type, amount)]);

    IEnumerator SpawnChipsWithAbility(HashSet<Slot> slots, AbilityType ability, ChipType[] types)
    {
        Session.DDLogState($"Checkpoint. Activate Bowl ability {ability}");
        Session.DDHighlightSlots([.. slots], placedMark);
        return SpawnChips([.. slots], types);
    }

    IEnumerator SpawnChips(List<Slot> slots, ChipType[] types)
    {
        // Works from the last pair to the first, one at a time: each waits for the paw's animation
        // before the next begins.
        foreach (var (slot, type) in slots.Zip(types).Reverse())
        {
            var placing = paw.Paw?.StartRoutine(paw.Paw.PlayPowerupAnim(slot.Node.Position));
            yield return Wait.Seconds(PlacingTime);
            // Checked only after the wait, because the chip may have gone or begun to burst
            // meanwhile; then nothing is made, but the animation still plays out.
            if (slot.chip is { destroying: false }) BonusGenerator.Generate(slot.coord, type);
            yield return placing;
        }
        MoveCatUp();
        GiveBoardBack();
    }
}
