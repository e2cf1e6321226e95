namespace Sorrel;

// The moves that a harder level leaves: no strong ones if new chips can spoil them, but mostly one at least.
public sealed partial class DynamicDifficulty
{
    /// <summary>Passes over all moves; tries with one chip to spoil a move, and to make one.</summary>
    const int ReducingPasses = 10, ReducingTries = 9, MakingTries = 3;

    void TryReduceMoves(int stateIndex)
    {
        var state = allStates[stateIndex];
        bool hasReduced = true;
        for (int pass = 0; pass < ReducingPasses && hasReduced; pass++)
        {
            var moves = _moves.AsSpan(0, state.FindMoves(_moves, calcPotential: true));
            moves.Sort(static (a, b) => b.potential - a.potential);
            int total = 0;
            foreach (ref var move in moves) total += move.potential;

            hasReduced = false;
            foreach (ref var move in moves)
            {
                bool makesSpecial = move.solution.count > PlainMatch || move.secondary.count > PlainMatch;
                if (!makesSpecial && move.potential < targetPotential) continue;
                hasReduced |= ReduceSolutionPotential(stateIndex, move, move.solution, ref total);
                hasReduced |= ReduceSolutionPotential(stateIndex, move, move.secondary, ref total);
            }
        }
    }

    /// <summary>Recolours one new chip of a move's match, if that lowers the total worth of all moves.</summary>
    bool ReduceSolutionPotential(int stateIndex, in MatchMove move, in MatchSolution solution, ref int total)
    {
        var state = allStates[stateIndex];
        foreach (int swapped in GetSolutionChips(solution, stackalloc int[MostSolutionChips]))
        {
            // Where the chip is before the move.
            int cell = swapped == move.from ? move.to : swapped == move.to ? move.from : swapped;
            if (!state.HasGeneratedChip(cell) || !CanRecolorize(state, cell)) continue;

            var before = state.ColorAt(cell);
            state.SwapChips(move.from, move.to, heavy: true);
            SpawnChipForAllStates(stateIndex, swapped, GetIdentityButColor(state, swapped, before));
            SetUnmatchedChipColorForAllStates(stateIndex, swapped, before, Valuable.Any);
            state.SwapChips(move.from, move.to, heavy: true);

            if (LowersTotal(stateIndex, cell, before, ref total)) return true;
            RecolorInPlan(stateIndex, cell, before);
        }
        return false;
    }

    bool LowersTotal(int stateIndex, int cell, ChipColor before, ref int total)
    {
        var state = allStates[stateIndex];
        var tried = ChipColor.None;
        for (int i = 0; i < ReducingTries; i++)
        {
            if (!SetUnmatchedChipColorForAllStates(stateIndex, cell, before, Valuable.Any)) return false;
            // Adding up all moves is the costliest step of a run, and the same colour would give the same sum.
            if (state.ColorAt(cell) == tried) continue;
            tried = state.ColorAt(cell);

            int potential = state.AllMovesPotentials();
            if (potential >= total) continue;
            total = potential;
            return true;
        }
        return false;
    }

    /// <summary>Half of the boards without a move get one if new chips allow it; the session shuffles the others.
    /// </summary>
    void EnsureMovesAvailable(int stateIndex)
    {
        var state = allStates[stateIndex];
        if (_random.Next(2) == 0 || HasMove(state)) return;

        int cell = state.GetMinMaxGenIndexes().y, genIndex = state.chipData[cell].genIndex;
        while (!RecolorizeChipToMakeMove(stateIndex, cell) && --genIndex > 0)
        {
            cell = state.GetIndexWithGenIndex(genIndex);
            if (cell < 0) return;
        }
    }

    bool RecolorizeChipToMakeMove(int stateIndex, int cell)
    {
        var state = allStates[stateIndex];
        if (!CanRecolorize(state, cell)) return false;

        var before = state.ColorAt(cell);
        var drawn = GetIdentityButColor(state, cell, before);
        for (int i = 0; i < MakingTries; i++)
        {
            SpawnChipForAllStates(stateIndex, cell, drawn);
            if (!SetUnmatchedChipColorForAllStates(stateIndex, cell, before, Valuable.Any)) break;
            if (HasMove(state)) return true;
        }
        RecolorInPlan(stateIndex, cell, before);
        return false;
    }

    bool HasMove(FieldState state) => state.FindMoves(_moves, calcPotential: false) > 0;
}
