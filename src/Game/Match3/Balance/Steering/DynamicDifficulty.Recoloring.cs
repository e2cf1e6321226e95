namespace Sorrel;

// The planner's one tool: another colour for a chip that has yet to come, on every board of the chain and in the plan.
public sealed partial class DynamicDifficulty
{
    /// <summary>Draws from the bag for one other colour, and colours that are tried to break up a match.</summary>
    const int MostDraws = 15, MostRedraws = 14;

    /// <summary>What makes a match count.</summary>
    /// <param name="Potential">It is worth at least so much,</param>
    /// <param name="MoreChipsThan">or has more chips than these,</param>
    /// <param name="WithSpecial">or, if this is true, sets off a special.</param>
    readonly record struct Valuable(int Potential, int MoreChipsThan = int.MaxValue, bool WithSpecial = false)
    {
        public static Valuable Any => new(Potential: 0);
    }

    /// <summary>The worth of one chip that the goal wants.</summary>
    readonly int targetPotential;

    /// <summary>The colours that generators drop, food left out.</summary>
    readonly GenConfig[] simpleChipConfigNoFood;

    static bool CanRecolorize(FieldState state, int cell) =>
        state.TypeAt(cell) is var type && (type == ChipType.SimpleChip || Chip.IsPowerup(type));

    bool IsGeneratorColor(ChipColor color)
    {
        foreach (var config in simpleChipConfigNoFood)
            if (config.color == color) return true;
        return false;
    }

    /// <summary>The colours that the generator of a chip is limited to.</summary>
    static ChipColorFlags GetColorFlags(FieldState state, int cell) =>
        state.chipData[cell].generationId is var source && state.IsGenerator(source)
            ? state.slotFixedData[source].colorFlags
            : ChipColorFlags.None;

    static bool IsAdmitted(FieldState state, int cell, ChipColor color) =>
        SmartRandom.IsAdmitted(color, GetColorFlags(state, cell));

    ChipColor DrawColor(ChipType type, bool isSmart, ChipColorFlags colors = ChipColorFlags.None) =>
        smartRandom.Next(type, canSpawnSimpleChips: true, isSmart, colors).color;

    /// <summary>Another colour from the bag of the chip's generator; the avoided one if no other turns up.</summary>
    ChipColor GetIdentityButColor(FieldState state, int cell, ChipColor avoided)
    {
        var (type, colors) = (state.TypeAt(cell), GetColorFlags(state, cell));
        for (int i = 0; i < MostDraws; i++)
            if (DrawColor(type, isSmart: true, colors) is not ChipColor.None and var drawn && drawn != avoided)
                return drawn;
        return avoided;
    }

    /// <summary>Recolours a chip on that board and on all before it.</summary>
    void SpawnChipForAllStates(int stateIndex, int cell, ChipColor color)
    {
        var chip = allStates[stateIndex].chipData[cell];
        allStates[stateIndex].Recolor(cell, color);
        for (int earlier = stateIndex - 1; earlier >= 0; earlier--)
            if (allStates[earlier].Find(chip) is >= 0 and var place) allStates[earlier].Recolor(place, color);
    }

    /// <summary>Writes a chip into the plan as it is now.</summary>
    void SyncNewChip(FieldState state, int cell)
    {
        ref readonly var chip = ref state.chipData[cell];
        if (newChips[chip.generationId]?.chips is not { } path) return;
        for (int i = 0; i < path.Count; i++)
            if (path[i].index == chip.genIndex)
                path[i] = new ChipIndexIdentity(chip.chipType, chip.chipColor, chip.genIndex);
    }

    void RecolorInPlan(int stateIndex, int cell, ChipColor color)
    {
        SpawnChipForAllStates(stateIndex, cell, color);
        SyncNewChip(allStates[stateIndex], cell);
    }

    bool HasValuableSolutionAt(FieldState state, int cell, Valuable valuable)
    {
        state.CacheMatchValues();
        bool needsPotential = valuable.Potential > 0;
        if (!state.FindNonMixSolutionInCachedChips(cell, out var solution, needsPotential)) return false;
        if (solution.potential >= valuable.Potential || solution.count > valuable.MoreChipsThan) return true;
        if (!valuable.WithSpecial) return false;

        foreach (int chip in GetSolutionChips(solution, stackalloc int[MostSolutionChips]))
            if (Chip.IsPowerup(state.TypeAt(chip))) return true;
        return false;
    }

    /// <summary>The chip is part of such a match on that board, or was on its way there.</summary>
    bool AnyStateHasValuableSolutionAt(int stateIndex, int cell, Valuable valuable, bool checkCurrent = true)
    {
        if (checkCurrent && HasValuableSolutionAt(allStates[stateIndex], cell, valuable)) return true;
        var chip = allStates[stateIndex].chipData[cell];
        for (int earlier = stateIndex - 1; earlier >= 0; earlier--)
        {
            var state = allStates[earlier];
            if (state.Find(chip) is >= 0 and var place && HasValuableSolutionAt(state, place, valuable)) return true;
        }
        return false;
    }

    /// <summary>If the chip is part of such a match, looks for a colour in which it isn't.</summary>
    /// <returns>True if the chip ends in another colour than the avoided one; the plan has it then.</returns>
    bool SetUnmatchedChipColorForAllStates(int stateIndex, int cell, ChipColor avoided, Valuable valuable)
    {
        var state = allStates[stateIndex];
        if (!CanRecolorize(state, cell)) return false;

        var before = state.ColorAt(cell);
        for (int redraws = 0; AnyStateHasValuableSolutionAt(stateIndex, cell, valuable); redraws++)
        {
            bool givesUp = redraws == MostRedraws;
            SpawnChipForAllStates(stateIndex, cell, givesUp ? before : GetIdentityButColor(state, cell, avoided));
            if (givesUp) break;
        }
        if (state.ColorAt(cell) == avoided) return false;
        SyncNewChip(state, cell);
        return true;
    }
}
