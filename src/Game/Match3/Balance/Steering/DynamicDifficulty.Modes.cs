namespace Sorrel;

// The two ways to steer, and the steps along the chain that they are made of. Both keep the cascade about as long as
// chance would have made it, so that nobody sees the hand in it.
public sealed partial class DynamicDifficulty
{
    /// <summary>The most new chips that are recoloured to offer a special.</summary>
    const int MostBonusRecolors = 5;

    readonly int levelColorsCount;

    TrackerConditionType _helpType;
    bool _preventBonusActivation;

    /// <summary>The special that this run is to offer, and those that earlier runs found no place for.</summary>
    PowerupType _powerupType, _unusedPowerup;

    bool IsEasier => _helpType == TrackerConditionType.Easier;

    void ReadRulesFromConfig(TrackerConditionType helpType)
    {
        _helpType = helpType;
        _preventBonusActivation = helpType == TrackerConditionType.Harder;
        _powerupType = IsEasier ? GetRequiredPowerupType() : PowerupType.None;
        if (!IsEasier) return;
        Log("Powerup Dice", _powerupType);
        Log("Powerup Pool", _unusedPowerup);
    }

    PowerupType GetRequiredPowerupType() =>
        StandardDistributionSettings.GetNextBonusComboData(levelColorsCount, _random) ?? PowerupType.None;

    static void Log(string name, PowerupType specials)
    {
        if (DebugPanel.GetCategoryStatus(DebugCategory)) DebugPanel.Log(name, DebugCategory, specials);
    }

    void CalculateMoveWithGravity(Move move, int moveId)
    {
        PlannedState = MainState;
        PredictSlotsForMove(move, moveId);
        foreach (var path in newChips) path?.chips.Clear();
        Gravity(MainState, canSpawnChips: true, recordSpawns: true);
        MainState.Reshade();
    }

    /// <summary>The cascade takes chips that are there already, and leaves a move that makes a special.</summary>
    void Easier()
    {
        var (cascades, matches) = CalcCascadeMatchesForExistingState(0);
        int stateIndex = 0;
        GenerateAutomatches(cascades, matches, ref stateIndex);
        if (StopAutomatches(ref stateIndex, out _)) TryGenerateBonusMove(stateIndex, _powerupType, MostBonusRecolors);
    }

    /// <summary>The cascade achieves little, and leaves weak moves.</summary>
    void Harder()
    {
        var (cascades, matches) = CalcCascadeMatchesForExistingState(0);
        int stateIndex = 0;
        TryReduceAutomatches(stateIndex);
        if (!StopAutomatches(ref stateIndex, out int done)) return;
        GenerateAutomatches(cascades - done, matches - done, ref stateIndex);
        if (!StopAutomatches(ref stateIndex, out _)) return;

        RecolorSpawnedChipsByZoneColor(stateIndex);
        TryReduceMoves(stateIndex);
        EnsureMovesAvailable(stateIndex);
    }

    /// <summary>The steps and the matches of the cascade that chance would bring; changes only later boards.</summary>
    (int Cascades, int Matches) CalcCascadeMatchesForExistingState(int stateIndex)
    {
        var (fillChoice, planned) = (_fillChoice, PlannedState);
        _fillChoice = false;
        int cascades = 0, matches = 0;
        for (FindSolutions(allStates[stateIndex]); _solutions.Length > 0 && stateIndex + 1 < maxStates; cascades++)
        {
            var state = NextState(ref stateIndex);
            SolutionsCrush(state);
            // FindSolutions has dropped those that overlap.
            matches += _solutions.Length;
            Gravity(state, canSpawnChips: true, recordSpawns: false);
            FindSolutions(state);
        }
        (_fillChoice, PlannedState) = (fillChoice, planned);
        return (cascades, matches);
    }

    /// <summary>Plays so many steps of a cascade, and arranges matches where the fall brings none.</summary>
    void GenerateAutomatches(int cascades, int matches, ref int stateIndex)
    {
        FindSolutions(allStates[stateIndex]);
        int numRecolors = GetMaxRecolorsForAutomatches(allStates[stateIndex]);
        for (int step = 0; step < cascades; step++)
        {
            var state = allStates[stateIndex];
            if (_solutions.Length == 0 || IsEasier && !HasNonGeneratedChipsInSolutions(state))
            {
                matches -= TryIncreaseAutomatches(stateIndex, matches, numRecolors);
                FindSolutions(state);
            }
            if (_solutions.Length > 0) MatchSolutions(ref stateIndex);
        }
    }

    /// <summary>Breaks up matches where new chips allow it and plays the others; false if the chain ran out.</summary>
    bool StopAutomatches(ref int stateIndex, out int cascadesDone)
    {
        cascadesDone = 0;
        var state = allStates[stateIndex];
        for (FindSolutions(state); _solutions.Length > 0; FindSolutions(state))
        {
            TryReduceAutomatches(stateIndex);
            FindSolutions(state);
            if (_solutions.Length == 0) break;

            cascadesDone++;
            SolutionsCrush(state);
            if (stateIndex + 1 == maxStates) return false;
            state = NextState(ref stateIndex);
            Gravity(state, canSpawnChips: true, recordSpawns: true);
            state.Reshade();
            ReEvaluateBlockerSpawns(state);
        }
        return true;
    }

    /// <summary>
    /// Plays one step of the cascade. At the end of the chain the matches are cleared, but nothing falls.
    /// </summary>
    void MatchSolutions(ref int stateIndex)
    {
        SolutionsCrush(allStates[stateIndex]);
        if (stateIndex + 1 == maxStates)
        {
            _solutions.Clear();
            return;
        }
        var state = NextState(ref stateIndex);
        state.Reshade();
        Gravity(state, canSpawnChips: true, recordSpawns: true);
        ReEvaluateBlockerSpawns(state);
        FindSolutions(state);
    }

    FieldState NextState(ref int stateIndex)
    {
        var next = allStates[stateIndex + 1];
        next.UpdateState(allStates[stateIndex++]);
        return PlannedState = next;
    }
}
