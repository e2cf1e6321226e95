namespace Purlpaws;

public sealed partial class Balancer
{
    /// <summary>The chips that the current swap clears; a chip can be in it more than once.</summary>
    readonly List<Chip> clearedChips = new(32);

    /// <summary>The chips of a match that could become its special; empty if it makes none.</summary>
    /// <param name="sort">The chip that moved last comes first.</param>
    public List<CombinationChip> GetCombinationListForSolution(Solution solution, bool sort)
    {
        if (sort) M3Helper.SortByMovementID(solution.chips);
        var candidates = new List<CombinationChip>();
        foreach (var combination in Match3Settings.Combinations)
        {
            if (!M3Helper.IsCombinationValid(combination, solution)) continue;
            M3Helper.GetCombinationListForSolution(solution, combination, candidates);
            if (candidates.Count > 0) break;
        }
        return candidates;
    }

    /// <summary>The first place that a special can take; null if there is none.</summary>
    public static CombinationChip? GetPowerupChip(List<CombinationChip> candidates)
    {
        foreach (var candidate in candidates)
            if (M3Helper.PowerupGenerationAllowed(candidate.slot)) return candidate;
        return null;
    }

    /// <summary>The special that a match leaves among cells to be cleared; its cell is no longer one of them.</summary>
    public static CombinationChip? FilterBombs(List<int2> toRemove, List<CombinationChip> candidates) =>
        GetPowerupChip(candidates) is { } special && toRemove.Remove(special.slot.coord) ? special : null;

    /// <summary>Counts the special that a match makes as part of its worth.</summary>
    public void AddPowerupPotentialToSolution(Solution solution)
    {
        if (GetPowerupChip(GetCombinationListForSolution(solution, sort: true)) is { } special)
            solution.potential += FastBalancer.GetPowerupPotential(special.targetChipType);
    }

    /// <summary>The main parts of all fireworks, in board order.</summary>
    public static List<Firework> GetFireworksChips() =>
        [.. Slot.allIndexed.Select(static slot => slot?.block).OfType<Firework>().Where(static part => part.isMain)];

    /// <summary>A match whose special goes into a firework is worth as much as one for the goal.</summary>
    public int GetFireworksPotentialsForSolution(List<Firework> fireworks, Solution? solution)
    {
        if (fireworks.Count == 0 || solution == null) return 0;
        return GetPowerupChip(GetCombinationListForSolution(solution, sort: true)) is { } special
            && fireworks.Exists(firework => firework.types.Contains(special.targetChipType))
            ? Match3PotentialsMap.TargetChip : 0;
    }

    /// <summary>What each swap with a match is worth, by all that it clears.</summary>
    public List<int> CalcMovesPotentials()
    {
        var potentials = new List<int>();
        foreach (var (from, to) in PossibleSwaps())
            if (CalcMovePotential(from, to) is > 0 and var potential) potentials.Add(potential);
        return potentials;
    }

    /// <summary>Rates a swap higher than <see cref="CalcMove"/> if it matches on both sides: what the first match
    /// clears counts for the second as well.</summary>
    /// <param name="potList">Gets every cell that is counted, with its worth.</param>
    public int CalcMovePotential(Slot slotA, Slot slotB, List<CoordInt>? potList = null)
    {
        clearedChips.Clear();
        AnalizSwap(slotA.coord, slotB.coord);
        int potential = WorthOfClearing(slotA, slotB, potList) + WorthOfClearing(slotB, slotA, potList);
        AnalizSwap(slotA.coord, slotB.coord);
        return potential;
    }

    int WorthOfClearing(Slot slot, Slot other, List<CoordInt>? log)
    {
        int line = fastBalancer.MatchAnalizPotential(slot, clearedChips, log);
        int square = fastBalancer.MatchSquareAnalizPotential(slot, clearedChips, log);
        int mix = fastBalancer.MatchPowerupAnalizPotential(slot, other, clearedChips, log);
        return Math.Max(line, Math.Max(square, mix));
    }
}
