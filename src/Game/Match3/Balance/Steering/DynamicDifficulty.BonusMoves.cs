/*
 * Turns a request for a special into a pattern applied to the board where the cascade came to
 * rest. Easier ends with TryGenerateBonusMove, which joins the request with what earlier runs left
 * in _unusedPowerup, and OfferPowerup walks powerupRanks with the result. For a kind that was
 * asked for, FindPatterns must fill _powerupPatterns before TryGeneratePowerupCombination tries
 * them. FindPowerupTypesForMoves judges the board before and after a pattern, and overwrites the
 * shared _moves each time.
 */
namespace Sorrel;

// An easier level's gift: new chips come to rest so that one swap makes a special.
public sealed partial class DynamicDifficulty
{
    /// <summary>The specials from the best down, each with those that are at least as good.</summary>
    static readonly (PowerupType Kind, PowerupType AsGood)[] powerupRanks =
    [
        (PowerupType.Multicolor, PowerupType.Multicolor),
        (PowerupType.CrossBomb, PowerupType.CrossMulti),
        (PowerupType.SimpleBomb, PowerupType.BombCrossMulti),
        (PowerupType.VertBomb, PowerupType.VertBombCrossMulti),
        (PowerupType.HorBomb, PowerupType.VertHorBombCrossMulti),
        (PowerupType.Bird, PowerupType.BirdVertHorBombCrossMulti),
    ];

    readonly RefList<PowerupPattern> _powerupHighlightPatterns = new(256);

    /// <summary>A request that finds no place is kept for the next run.</summary>
    void TryGenerateBonusMove(int stateIndex, PowerupType requested, int numRecolors)
    {
        var asked = requested | _unusedPowerup;
        if (asked == PowerupType.None) return;
        // One success empties the whole pool: with CrossBomb kept and Bird requested, a CrossBomb
        // settles both. A failure keeps both.
        _unusedPowerup = OfferPowerup(stateIndex, asked, numRecolors) ? PowerupType.None : asked;
        Log("Powerup Pool", _unusedPowerup);
    }

    /// <summary>True if the board offers one of these specials afterwards, or a better one.</summary>
    bool OfferPowerup(int stateIndex, PowerupType asked, int numRecolors)
    {
        var state = allStates[stateIndex];
        var (byNewChips, byOldChips) = FindPowerupTypesForMoves(state);
        bool hasTried = false;
        foreach (var (kind, asGood) in powerupRanks)
        {
            if ((asked & kind) == 0)
            {
                // Until an asked kind has been tried, this kind outranks them all, so old chips
                // that already make it, or better, are gift enough. With HorBomb asked and a
                // CrossBomb in reach, the loop ends at CrossBomb. After a failed try, lesser kinds
                // from old chips no longer count.
                if (!hasTried && kind != PowerupType.Bird && (byOldChips & asGood) != 0) return true;
                continue;
            }
            // Here a match of old chips alone doesn't count, so a pattern is still tried.
            if ((byNewChips & asGood) != 0) return true;
            FindPatterns(state, kind, numRecolors);
            // With Multicolor and VertBomb asked, the turn of VertBomb rejects a SimpleBomb or
            // CrossBomb but accepts a Multicolor.
            if (TryGeneratePowerupCombination(stateIndex, tooGood: asGood & ~asked)) return true;
            hasTried = true;
        }
        return false;
    }

    void FindPatterns(FieldState state, PowerupType kind, int numRecolors)
    {
        var (patterns, cells, recolors, shapes) =
            (_powerupPatterns, _helperIndexes, _recolorIndexes, _powerupHighlightPatterns);
        // The list is shared by all kinds, and leftovers would be applied as if they made this
        // one.
        patterns.Clear();
        switch (kind)
        {
            case PowerupType.Multicolor:
                state.AddMulticolorPatterns(patterns, cells, recolors, numRecolors, false, shapes);
                break;
            case PowerupType.CrossBomb:
                state.AddCrossBombPatterns(patterns, cells, recolors, numRecolors, false, shapes);
                break;
            case PowerupType.Bird:
                state.AddBirdPatterns(patterns, cells, recolors, numRecolors, false, shapes);
                break;
            // SimpleBomb gets both directions, VertBomb only vert and HorBomb only hor.
            default:
                state.AddSimpleBombPatterns(patterns, cells, recolors, numRecolors, false, shapes,
                    hor: kind != PowerupType.VertBomb, vert: kind != PowerupType.HorBomb);
                break;
        }
    }

    /// <summary>Applies the first pattern that works and doesn't offer a better special than was asked for.</summary>
    bool TryGeneratePowerupCombination(int stateIndex, PowerupType tooGood)
    {
        foreach (ref var pattern in _powerupPatterns)
        {
            if (!TryApplyPattern(stateIndex, pattern, checkCurrent: true)) continue;
            if (tooGood == PowerupType.None) return true;
            if ((FindPowerupTypesForMoves(allStates[stateIndex]).ByNewChips & tooGood) == 0) return true;
            // The next pattern must start from the board as it was, not on top of this one.
            UndoPattern(stateIndex, pattern, pattern.Length);
        }
        return false;
    }

    /// <summary>The specials that one swap can make: with the help of new chips, and without.</summary>
    (PowerupType ByNewChips, PowerupType ByOldChips) FindPowerupTypesForMoves(FieldState state)
    {
        var found = (PowerupType.None, PowerupType.None);
        foreach (ref var move in _moves.AsSpan(0, state.FindMoves(_moves, calcPotential: false)))
        {
            // The solutions describe the board after the move, so colours and chips are read with
            // the swap in place; the same swap then restores the board.
            state.SwapChips(move.from, move.to, heavy: true);
            GetPowerupTypeFromSolution(state, move.solution, ref found);
            GetPowerupTypeFromSolution(state, move.secondary, ref found);
            state.SwapChips(move.from, move.to, heavy: true);
        }
        return found;
    }

    void GetPowerupTypeFromSolution(
        FieldState state, in MatchSolution solution, ref (PowerupType ByNewChips, PowerupType ByOldChips) found)
    {
        if (solution.type == SolutionType.None || Chip.IsFoodColor(state.ColorAt(solution.index))) return;
        if (GetValidCombination(solution) is not { } shape) return;

        bool hasPlace = false, hasNewChip = false;
        foreach (int cell in GetSolutionChips(solution, stackalloc int[MostSolutionChips]))
        {
            hasPlace |= CanCarryPowerup(state, cell);
            hasNewChip |= state.HasGeneratedChip(cell);
        }
        // A special needs at least one cell of the match that can carry it.
        if (!hasPlace) return;
        // One new chip is enough: three old chips and a new one count as new.
        if (hasNewChip) found.ByNewChips |= M3Helper.ChipTypeToPowerupType(shape.chip);
        else found.ByOldChips |= M3Helper.ChipTypeToPowerupType(shape.chip);
    }
}
