namespace Sorrel;

// Matches that come about by themselves as chips fall: breaking them up, and arranging them.
public sealed partial class DynamicDifficulty
{
    /// <summary>A match of more chips makes a special.</summary>
    const int PlainMatch = 3;

    readonly RefList<PowerupPattern> _powerupPatterns = new(256);
    readonly RefList<int> _helperIndexes = new(128), _recolorIndexes = new(128);

    /// <summary>The colours that the cells of the last applied pattern had before.</summary>
    readonly ChipColor[] _patternOriginalColors = new ChipColor[PowerupPattern.MaxLength];

    void TryReduceAutomatches(int stateIndex)
    {
        ReEvaluateBlockerSpawns(allStates[stateIndex]);
        ReplaceAutomatches(stateIndex);
    }

    /// <summary>
    /// Takes new chips out of matches that serve the goal, make a special or, on a harder level, set one off; true if
    /// it did.
    /// </summary>
    bool ReplaceAutomatches(int stateIndex)
    {
        var state = allStates[stateIndex];
        var valuable = new Valuable(targetPotential / 2, PlainMatch, WithSpecial: _preventBonusActivation);
        bool hasChanged = false;
        for (int cell = 0; cell < size; cell++)
        {
            if (state.HasGeneratedChip(cell))
                hasChanged |= SetUnmatchedChipColorForAllStates(stateIndex, cell, state.ColorAt(cell), valuable);
        }
        return hasChanged;
    }

    /// <summary>One of the matches that were found last takes a chip that the player has seen.</summary>
    bool HasNonGeneratedChipsInSolutions(FieldState state)
    {
        Span<int> buffer = stackalloc int[MostSolutionChips];
        foreach (ref var solution in _solutions)
        {
            foreach (int cell in GetSolutionChips(solution, buffer))
                if (state.HasChip(cell) && state.chipData[cell].genIndex <= 0) return true;
        }
        return false;
    }

    int GetMaxRecolorsForAutomatches(FieldState state)
    {
        int generated = 0;
        for (int cell = 0; cell < size; cell++)
            if (state.HasGeneratedChip(cell)) generated++;
        return generated > 6 ? 3 : 2;
    }

    int TryIncreaseAutomatches(int stateIndex, int matches, int numRecolors)
    {
        ReEvaluateBlockerSpawns(allStates[stateIndex]);
        return IncreaseAutomatches(stateIndex, Math.Max(matches, 1), numRecolors);
    }

    /// <summary>Recolours new chips to arrange up to so many matches, each in a colour of its own.</summary>
    /// <returns>How many it arranged.</returns>
    int IncreaseAutomatches(int stateIndex, int matches, int numRecolors)
    {
        var state = allStates[stateIndex];
        _powerupPatterns.Clear();
        state.AddSimpleAutoMatchPatterns(_powerupPatterns, _helperIndexes, _recolorIndexes, numRecolors);
        if (IsEasier) _powerupPatterns.Span.Sort(static (a, b) => a.potential - b.potential);
        else _powerupPatterns.Span.Sort(static (a, b) => b.potential - a.potential);

        int added = 0;
        var usedColors = ChipColorFlags.None;
        foreach (ref var pattern in _powerupPatterns)
        {
            if (added >= matches) break;
            var color = M3Helper.ToColorFlags(pattern.targetColor);
            if ((usedColors & color) != 0 || !TryApplyPattern(stateIndex, pattern, checkCurrent: false)) continue;

            if (IsWantedAutomatch(state, pattern)) (added, usedColors) = (added + 1, usedColors | color);
            else UndoPattern(stateIndex, pattern, pattern.Length);
        }
        return added;
    }

    bool IsWantedAutomatch(FieldState state, in PowerupPattern pattern)
    {
        if (!state.FindSolution(pattern[0], -1, out _, calcPotential: false)) return false;
        for (int i = 0; i < pattern.Length && !IsEasier; i++)
        {
            if (state.FindSolution(pattern[i], -1, out var solution, calcPotential: false)
                && solution.count > PlainMatch) return false;
        }
        return true;
    }

    /// <summary>Gives the chips of a pattern its colour, unless one of them would match on its way down.</summary>
    /// <param name="checkCurrent">Nor may it match where it comes to rest.</param>
    bool TryApplyPattern(int stateIndex, in PowerupPattern pattern, bool checkCurrent)
    {
        var state = allStates[stateIndex];
        if (!IsGeneratorColor(pattern.targetColor)) return false;
        for (int i = 0; i < pattern.Length; i++)
        {
            int cell = pattern[i];
            if (!state.HasGeneratedChip(cell) || !CanRecolorize(state, cell)
                || !IsAdmitted(state, cell, pattern.targetColor)) return false;
        }

        for (int i = 0; i < pattern.Length; i++)
        {
            _patternOriginalColors[i] = state.ColorAt(pattern[i]);
            SpawnChipForAllStates(stateIndex, pattern[i], pattern.targetColor);
            if (!AnyStateHasValuableSolutionAt(stateIndex, pattern[i], Valuable.Any, checkCurrent)) continue;
            UndoPattern(stateIndex, pattern, i + 1);
            return false;
        }
        for (int i = 0; i < pattern.Length; i++) SyncNewChip(state, pattern[i]);
        return true;
    }

    void UndoPattern(int stateIndex, in PowerupPattern pattern, int cells)
    {
        for (int i = 0; i < cells; i++) RecolorInPlan(stateIndex, pattern[i], _patternOriginalColors[i]);
    }
}
