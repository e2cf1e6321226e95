namespace Purlpaws;

// What matches do to the board in a look-ahead: chips go, specials appear. The hits on obstacles are in
// Balancer.Hits, those on walls in Balancer.Walls.
public sealed partial class Balancer
{
    /// <summary>In one step of a cascade: the cells whose chips go, and those whose obstacles a blast hits.</summary>
    readonly List<int2> _toRemove = new(128), _toCrush = new(128);

    /// <summary>The cells of matched chips that lie under a net.</summary>
    readonly List<int2> _netChips = new(64);
    readonly HashSet<Chip> _dangeredChips = new();
    readonly HashSet<int2> _markedSlots = new();

    /// <summary>Cells that take no more hits until <see cref="IncMovement"/> or <see cref="Cleanup"/>.</summary>
    readonly HashSet<int2> movementSlots = new();
    int movementID;

    /// <summary>The next number for a chip that moves, higher than that of any chip on the board.</summary>
    public int IncMovement()
    {
        movementSlots.Clear();
        return movementID = Math.Max(movementID, Core.GetOrDefault<SessionAssistant>()?.lastMovementId ?? 0) + 1;
    }

    /// <summary>Clears what a move matches, and makes its specials; nothing falls yet.</summary>
    /// <param name="swap">False if the two chips have changed places already.</param>
    public void PredictSlotsForMove(Move move, bool colorize, bool swap)
    {
        if (move.solution is not { } main) return;
        using var unseen = new CalcMode();
        Chip? chipA = Slot.GetSlot(move.from)?.chip, chipB = Slot.GetSlot(move.to)?.chip;
        if (swap) AnalizSwap(move.from, move.to);

        // A mix goes off where the swipe ends.
        var session = Core.Get<SessionAssistant>()!;
        var swiped = session.swipeCoord;
        session.swipeCoord = move.to;
        BeginStep();
        bool isChanged = StrikeForMove(main, chipB, chipA);
        if (move.extraSolution is { } extra) isChanged |= StrikeForMove(extra, chipA, chipB);
        session.swipeCoord = swiped;
        HitObstacles(isChanged);

        chipB?.movementID = IncMovement();
        chipA?.movementID = IncMovement();
        MakeSpecialOfMove(main, colorize);
        if (move.extraSolution != null) MakeSpecialOfMove(move.extraSolution, colorize);
        if (colorize) ColorizeSlots(_toRemove);
        RemoveChipsFromSlots(_toRemove);
    }

    /// <summary>
    /// Does one step of a cascade, except for removing its chips: see <see cref="RemoveChipsFromSlots"/>.
    /// </summary>
    /// <param name="powerupsCoords">Gets the cells where specials appear.</param>
    /// <returns>The cells whose chips go; good until the next step.</returns>
    public List<int2> ProceedSolutions(List<Solution> solutions, bool colorize, List<int2>? powerupsCoords)
    {
        BeginStep();
        bool isChanged = false;
        foreach (var solution in solutions)
        {
            foreach (var chip in solution.chips)
                if (chip.slot is { } slot && !_markedSlots.Contains(slot.coord)) isChanged |= StrikeMatched(chip, slot);
            foreach (var chip in solution.chips)
                if (chip.slot is { } slot && _markedSlots.Add(slot.coord))
                    CheckChipExplosion(chip, _toRemove, chipCaused: null, solution.mix, _toCrush, _dangeredChips);
        }
        HitObstacles(isChanged);

        ClearSolutionMarks();
        foreach (var solution in solutions)
            if (MarkCells(solution)) ProceedSolutionPowerups(solution, colorize, powerupsCoords);
        WallsCrush(solutions);
        return _toRemove;
    }

    /// <summary>The chip of a match that moved last becomes its special, if it makes one, and stays.</summary>
    public void ProceedSolutionPowerups(Solution solution, bool colorize, List<int2>? powerupsCoords)
    {
        if (GetPowerupChip(GetCombinationListForSolution(solution, sort: true)) is not { } special) return;
        _toRemove.Remove(special.slot.coord);
        powerupsCoords?.Add(special.slot.coord);
        AssignLogic(special, special.slot);
        if (!colorize) return;
        ColorizePowerup(special);
        ColorizeSlots(_toRemove);
    }

    /// <summary>The chip of a cell becomes a special.</summary>
    public static void AssignLogic(CombinationChip comboChip, Slot slot)
    {
        var type = comboChip.targetChipType;
        slot.chip?.SetLogic(logicPool.GetLogic(type),
            type == ChipType.MultiColorBomb ? ChipColor.Universal : comboChip.targetChipColor);
        slot.SetDirty();
    }

    /// <summary>Adds the cells of a chip and of all that go with it, see <see cref="Chip.GetDangeredChips"/>.</summary>
    public static void CheckChipExplosion(Chip chip, List<int2> toRemove, Chip? chipCaused, bool isMix,
        List<int2> toCrush, HashSet<Chip> dangeredChips)
    {
        chip.GetDangeredChips(dangeredChips, chipCaused, isMix, toCrush);
        foreach (var struck in dangeredChips)
            if (struck.slot is { } slot) AddToRemove(toRemove, slot.coord);
    }

    /// <summary>Chips under nets stay, and the nets are hit instead.</summary>
    /// <param name="netChips">Where nets were before this step, which may have torn them.</param>
    public static void FilterChipsUnderNet(List<int2> toRemove, List<int2> netChips, List<int2> toCrush)
    {
        foreach (var coord in netChips)
        {
            toRemove.Remove(coord);
            Slot.GetSlot(coord)?.chip?.willDestroy = false;
        }
        for (int i = 0; i < toRemove.Count; i++)
        {
            if (Slot.GetSlot(toRemove[i])?.block?.type != BlockType.Net) continue;
            toCrush.Add(toRemove[i]);
            toRemove.RemoveAt(i--);
        }
    }

    /// <summary>Removes the chips of some cells, with what follows from it for walls, counts and carpets.</summary>
    public void RemoveChipsFromSlots(List<int2> toRemove)
    {
        foreach (var coord in toRemove)
        {
            if (Slot.GetSlot(coord) is not { chip: { } chip } slot) continue;
            chip.willDestroy = false;
            LeaveBoard(chip, slot);
            CountForZones(chip.color);
            slot.chip = null;
        }
        CheckBlockerZonesDestruction();
    }

    public void ClearSolutionMarks() => _markedSlots.Clear();

    /// <summary>Adds a cell to the list; false if it is there already.</summary>
    public static bool AddToRemove(List<int2> coordList, int2 coord)
    {
        if (coordList.Contains(coord)) return false;
        coordList.Add(coord);
        return true;
    }

    void BeginStep()
    {
        _toRemove.Clear();
        _toCrush.Clear();
        _netChips.Clear();
        _dangeredChips.Clear();
        ClearSolutionMarks();
    }

    /// <param name="swapped">The chip that sets off the others.</param>
    /// <param name="partner">The one that it has changed places with.</param>
    bool StrikeForMove(Solution solution, Chip? swapped, Chip? partner)
    {
        bool isChanged = false;
        foreach (var chip in solution.chips)
            if (chip.slot is { } slot) isChanged |= StrikeMatched(chip, slot);
        foreach (var chip in solution.chips)
        {
            var cause = chip != swapped ? swapped : solution.mix ? partner : null;
            CheckChipExplosion(chip, _toRemove, cause, solution.mix, _toCrush, _dangeredChips);
        }
        WallsCrush(solution);
        return isChanged;
    }

    bool StrikeMatched(Chip chip, Slot slot)
    {
        (chip.movedByPlayer, chip.thimbleImmuned) = (true, false);
        if (slot.block?.type == BlockType.Net)
        {
            _netChips.Add(slot.coord);
            _toCrush.Add(slot.coord);
            // So that a special under the net doesn't go off.
            _dangeredChips.Add(chip);
        }
        return ChipCrush(chip, _toRemove);
    }

    /// <summary>Hits the obstacles that the blasts of this step have reached.</summary>
    /// <param name="isChanged">Whether the matches themselves have already moved or removed an obstacle.</param>
    void HitObstacles(bool isChanged)
    {
        FilterChipsUnderNet(_toRemove, _netChips, _toCrush);
        foreach (var coord in _toCrush)
            isChanged |= BlockCrush(Slot.GetSlot(coord)!, byUser: true, checkSides: false, ChipColor.None, _toRemove);
        if (!isChanged) return;
        IncMovement();
        SlotGravity.Reshading();
    }

    void MakeSpecialOfMove(Solution solution, bool colorize)
    {
        if (FilterBombs(_toRemove, GetCombinationListForSolution(solution, sort: true)) is not { } special) return;
        if (colorize) ColorizePowerup(special);
        AssignLogic(special, special.slot);
    }

    /// <summary>Marks the cells of a match; false if an earlier match has marked one of them.</summary>
    bool MarkCells(Solution solution)
    {
        bool isFirst = true;
        foreach (var chip in solution.chips)
            if (chip.slot is { } slot) isFirst &= _markedSlots.Add(slot.coord);
        return isFirst;
    }

    static void LeaveBoard(Chip chip, Slot slot)
    {
        switch (chip.logic)
        {
            case SimpleBomb:
                SimpleBombWallCrush(slot.coord.x, slot.coord.y);
                break;
            case CrossBomb:
                CrossBombWallCrush(slot.coord.x, slot.coord.y);
                break;
            case SugarChip toy:
                SugarChip.ActiveCount--;
                SugarChip.all.Remove(toy);
                break;
            case Duck:
                Duck.ActiveCount--;
                slot.soapBubble = logicPool.bubbleLogic;
                break;
            case Thimble:
                Thimble.ActiveCount--;
                break;
            case ExtraMoves:
                ExtraMoves.ActiveCount--;
                break;
        }
    }
}
