namespace Purlpaws;

public sealed partial class Balancer
{
    readonly List<CombinationChip> combinationChips = new(32);

    /// <summary>What the swap that is being weighed clears; chips of two lines are in it twice.</summary>
    readonly List<Chip> clearedChips = new(32);

    /// <summary>The special that a match makes, in the cell whose chip moved last; null if it makes none.</summary>
    public CombinationChip? GetPowerupChip(Solution solution)
    {
        M3Helper.SortByMovementID(solution.chips);
        M3Helper.GetCombinationListForSolution(solution, combinationChips);
        return combinationChips.Count > 0 ? combinationChips[0] : null;
    }

    /// <summary>The special that a match leaves among cells to be cleared; its cell is no longer one of them.</summary>
    public CombinationChip? FilterBombs(List<int2> toRemove, Solution solution) =>
        GetPowerupChip(solution) is { } special && toRemove.Remove(special.slot.coord) ? special : null;

    /// <summary>For each swap that comes to anything, what it is worth by all that it clears.</summary>
    public List<int> CalcMovesPotentials()
    {
        var potentials = new List<int>();
        foreach (var (from, to) in PossibleSwaps())
            if (CalcMovePotential(from, to) is > 0 and var potential) potentials.Add(potential);
        return potentials;
    }

    /// <summary>Rates a swap higher than <see cref="CalcMove"/> if it matches on both sides: what the first match
    /// clears counts for the second as well.</summary>
    public int CalcMovePotential(Slot slotA, Slot slotB)
    {
        clearedChips.Clear();
        Slot.ExchangeOnTrial(slotA, slotB);
        int potential = WorthOfClearing(slotA, slotB) + WorthOfClearing(slotB, slotA);
        Slot.ExchangeOnTrial(slotA, slotB);
        return potential;
    }

    int WorthOfClearing(Slot slot, Slot other)
    {
        int best = 0;
        if (FindLine(slot, calcPotential: false) is { } line)
        {
            clearedChips.AddRange(line.chips);
            best = SimplePotentials(clearedChips) + GetPowerupPotentialForSolution(line);
        }
        if (FindSquare(slot, line: null, calcPotential: false) is { } square)
        {
            int special = clearedChips.Count == 0 ? GetPowerupPotentialForSolution(square) : 0;
            clearedChips.AddRange(square.chips.Except(clearedChips));
            best = Math.Max(best, SimplePotentials(clearedChips) + special);
        }
        if (FindMix(slot, other, calcPotential: true) is { } mix)
        {
            clearedChips.AddRange(mix.chips);
            best = Math.Max(best, mix.potential);
        }
        return best;
    }

    /// <summary>What the special is worth that the match would make.</summary>
    int GetPowerupPotentialForSolution(Solution solution)
    {
        M3Helper.GetCombinationListForSolution(solution, combinationChips);
        return combinationChips.Count > 0 && Core.Get<LogicPool>() is { } logics
            ? logics.GetLogic(combinationChips[0].targetChipType).GetPotencial()
            : 0;
    }

    static int SimplePotentials(List<Chip> chips)
    {
        int sum = 0;
        foreach (var chip in chips) sum += chip.slot!.cacheData.simplePotential.Value;
        return sum;
    }
}
