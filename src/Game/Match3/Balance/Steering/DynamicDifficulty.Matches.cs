namespace Sorrel;

// Matches on a simulated board: which cells they have, which special they make, and what a swap comes to.
public sealed partial class DynamicDifficulty
{
    /// <summary>The matches that <see cref="FindSolutions"/> found last.</summary>
    readonly RefList<MatchSolution> _solutions = new(128);

    /// <summary>Marks of one event on the board: the cell's obstacle was hit; the cell has exploded.</summary>
    readonly bool[] movementCoords, hitMarker;

    readonly bool[] usedCells;

    /// <summary>The last movement id given out, and the number of the last chip made in this run.</summary>
    int _movementId, _genIndex;

    /// <summary>No match has more cells: a whole row, a whole column and the corners of four squares.</summary>
    int MostSolutionChips => width + height + 4;

    /// <summary>The matches of a board, largest first, without those that share a chip with one before them.</summary>
    void FindSolutions(FieldState state)
    {
        state.FindSolutions(_solutions, calcPotential: false);
        _solutions.Span.Sort(static (a, b) => a.count != b.count ? b.count - a.count : a.index - b.index);

        Array.Clear(usedCells);
        Span<int> buffer = stackalloc int[MostSolutionChips];
        int kept = 0;
        foreach (var solution in _solutions)
        {
            var chips = GetSolutionChips(solution, buffer);
            bool overlaps = false;
            foreach (int cell in chips) overlaps |= usedCells[cell];
            if (overlaps) continue;
            foreach (int cell in chips) usedCells[cell] = true;
            _solutions[kept++] = solution;
        }
        _solutions.Length = kept;
    }

    /// <summary>Writes the cells of a match into the buffer, each once.</summary>
    Span<int> GetSolutionChips(in MatchSolution solution, Span<int> buffer)
    {
        if (solution.type == SolutionType.None) return [];
        int centre = solution.index, count = 0;
        buffer[count++] = centre;
        if (solution.type == SolutionType.Mix)
        {
            buffer[count++] = solution.secondIndex;
            return buffer[..count];
        }

        for (int i = 1; i <= solution.left; i++) buffer[count++] = centre - i * height;
        for (int i = 1; i <= solution.right; i++) buffer[count++] = centre + i * height;
        for (int i = 1; i <= solution.up; i++) buffer[count++] = centre + i;
        for (int i = 1; i <= solution.down; i++) buffer[count++] = centre - i;

        ReadOnlySpan<(SideBit, int, int)> squares =
        [
            (SideBit.TopRight, 1, height), (SideBit.RightDown, height, -1),
            (SideBit.DownLeft, -1, -height), (SideBit.TopLeft, -height, 1),
        ];
        foreach (var (square, first, second) in squares)
        {
            if ((solution.sideBit & square) == 0) continue;
            foreach (int step in (ReadOnlySpan<int>)[first, first + second, second])
                if (!buffer[..count].Contains(centre + step)) buffer[count++] = centre + step;
        }
        return buffer[..count];
    }

    Combinations? GetValidCombination(in MatchSolution solution)
    {
        int across = solution.left + solution.right + 1, upright = solution.up + solution.down + 1;
        bool isSquare = (solution.type & SolutionType.Square) != 0;
        foreach (var shape in combinations)
        {
            if (M3Helper.IsCombinationValid(shape, isSquare, across > 1, upright > 1, across, upright, solution.count))
                return shape;
        }
        return null;
    }

    /// <summary>The special that a match makes, and its cell: that of the chip that moved last.</summary>
    (ChipType Type, int Cell)? GetPowerupTypeAndIndex(FieldState state, in MatchSolution solution, Span<int> chips)
    {
        if (GetValidCombination(solution) is not { } shape) return null;
        int best = -1;
        foreach (int cell in chips)
        {
            if (hitMarker[cell] || !CanCarryPowerup(state, cell) || Chip.IsFoodColor(state.ColorAt(cell))) continue;
            if (best < 0 || state.slotDynamicData[cell].movementId > state.slotDynamicData[best].movementId)
                best = cell;
        }
        return best < 0 ? null : (shape.chip, best);
    }

    static bool CanCarryPowerup(FieldState state, int cell) =>
        state.HasChip(cell) && !state.HasBlock(cell) && M3Helper.IsValidChipTypeForPowerup(state.TypeAt(cell));

    /// <summary>Mirrors the live board and, if the move has a match, plays it up to the fall.</summary>
    void PredictSlotsForMove(Move move, int moveId)
    {
        var state = MainState;
        CacheDynamicData();
        ClearHitCheck(state);
        (_movementId, _genIndex) = (moveId, 0);
        if (move.solution == null && move.extraSolution == null) return;

        int from = move.from.x * height + move.from.y, to = move.to.x * height + move.to.y;
        state.SwapChips(from, to, heavy: true);
        state.slotDynamicData[from].movementId = ++_movementId;
        state.slotDynamicData[to].movementId = ++_movementId;

        bool matchesAtTo = state.FindSolution(to, from, out var atTo, calcPotential: false);
        bool matchesAtFrom = state.FindSolution(from, to, out var atFrom, calcPotential: false);
        if (matchesAtTo && matchesAtFrom) CrushBothSides(state, atTo, atFrom);
        else if (matchesAtTo || matchesAtFrom) CrushOneSide(state, matchesAtTo ? atTo : atFrom);

        state.RemoveSugarsFromCollectSlot();
        ClearHitCheck(state);
        state.Reshade();
    }

    void CrushOneSide(FieldState state, in MatchSolution solution)
    {
        HitSolutionChips(state, solution, new Hit(ByUser: true, state.ColorAt(solution.index)));
        SolutionCrush(state, solution);
    }

    void CrushBothSides(FieldState state, in MatchSolution first, in MatchSolution second)
    {
        bool isMix = first.type == SolutionType.Mix;
        var (colorA, colorB) = (state.ColorAt(first.index), isMix ? ChipColor.None : state.ColorAt(second.index));
        var secondChips = GetSolutionChips(second, stackalloc int[MostSolutionChips]);
        // Before the first match can blast any of them.
        var secondSpecial = GetPowerupTypeAndIndex(state, second, secondChips);

        HitSolutionChips(state, first, new Hit(ByUser: true, colorA, colorB));
        HitSolutionChips(state, second, new Hit(ByUser: true, colorB, colorA));
        SolutionCrush(state, first);
        if (!isMix) SolutionChipsCrush(state, secondChips, colorB, secondSpecial);
    }

    void HitSolutionChips(FieldState state, in MatchSolution solution, Hit hit)
    {
        foreach (int cell in GetSolutionChips(solution, stackalloc int[MostSolutionChips]))
        {
            if (state.HasSolidBlock(cell)) hitMarker[cell] = true;
            DoHit(state, cell, hit, checkSides: true);
        }
    }

    /// <summary>A new event begins: everything can be hit again, and no bird has chosen an obstacle.</summary>
    void ClearHitCheck(FieldState state)
    {
        Array.Clear(movementCoords);
        Array.Clear(hitMarker);
        for (int cell = 0; cell < size; cell++)
            state.staticBlockers[cell].isTakenTarget = state.dynamicBlockers[cell].isTakenTarget = false;
    }

    /// <summary>Clears the matches that were found last, in one event.</summary>
    void SolutionsCrush(FieldState state)
    {
        ClearHitCheck(state);
        state.CacheMatchValues();
        foreach (ref var solution in _solutions) SolutionCrush(state, solution);
        state.RemoveSugarsFromCollectSlot();
    }

    void SolutionCrush(FieldState state, in MatchSolution solution)
    {
        if (solution.type == SolutionType.Mix)
        {
            MixExplosion(state, solution.index, solution.secondIndex);
            return;
        }
        var chips = GetSolutionChips(solution, stackalloc int[MostSolutionChips]);
        SolutionChipsCrush(state, chips, state.ColorAt(solution.index), GetPowerupTypeAndIndex(state, solution, chips));
    }

    void SolutionChipsCrush(FieldState state, Span<int> chips, ChipColor color, (ChipType Type, int Cell)? special)
    {
        SolutionChipsWallCrush(state, chips);
        foreach (int cell in chips) state.chipData[cell].byUser = true;
        foreach (int cell in chips) Explosion(state, cell, checkSides: true, color);

        if (special is not var (type, place) || color is ChipColor.None or ChipColor.Random) return;
        state.SpawnChip(place, type, type == ChipType.MultiColorBomb ? ChipColor.Universal : color, 0, 0);
    }

    /// <summary>A match hits the walls between its own chips.</summary>
    void SolutionChipsWallCrush(FieldState state, Span<int> chips)
    {
        foreach (int cell in chips)
        {
            if (chips.Contains(cell + height)) state.RightWallCrush(cell);
            if (chips.Contains(cell + 1)) state.TopWallCrush(cell);
        }
    }
}
