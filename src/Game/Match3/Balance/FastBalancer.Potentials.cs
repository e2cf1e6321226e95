namespace Purlpaws;

// What a match is worth together with the chips that its swap has cleared before. Its own chips are added to the
// list of those, and a log gets every cell that was counted, with its worth.
public sealed partial class FastBalancer
{
    public int MatchAnalizPotential(Slot slot, List<Chip> cleared, List<CoordInt>? logPotentials = null)
    {
        if (MatchAnaliz(slot, pooledSolution: true, calcPotential: false) is not { } line) return 0;
        cleared.AddRange(line.chips);
        int potential = SimplePotentials(cleared, logPotentials) + GetPowerupPotentialForSolution(line);
        ReleaseSolution(line);
        return potential;
    }

    public int MatchSquareAnalizPotential(Slot slot, List<Chip> cleared, List<CoordInt>? logPotentials = null)
    {
        if (MatchSquareAnaliz(slot, line: null, pooledSolution: true, calcPotential: false) is not { } square) return 0;
        int special = cleared.Count == 0 ? GetPowerupPotentialForSolution(square) : 0;
        foreach (var chip in square.chips)
            if (!cleared.Contains(chip)) cleared.Add(chip);
        ReleaseSolution(square);
        return SimplePotentials(cleared, logPotentials) + special;
    }

    /// <summary>A mix is worth what the two chips do, whatever else goes.</summary>
    public int MatchPowerupAnalizPotential(Slot slotA, Slot slotB, List<Chip> cleared, List<CoordInt>? potList = null)
    {
        if (!PowerupMatchPossible(slotA, slotB)) return 0;
        Chip a = slotA.chip!, b = slotB.chip!;
        cleared.Add(a);
        cleared.Add(b);
        return Logged(a, a.GetPotencial(b), potList) + Logged(b, b.GetPotencial(a), potList);
    }

    /// <summary>What the special of a match is worth; 0 if it makes none.</summary>
    public static int GetPowerupPotentialForSolution(Solution solution)
    {
        if (!solution.chips.Exists(M3Helper.IsValidChipForPowerup)) return 0;
        foreach (var combination in Match3Settings.Combinations)
            if (M3Helper.IsCombinationValid(combination, solution)) return GetPowerupPotential(combination.chip);
        return 0;
    }

    public static int GetPowerupPotential(ChipType special) =>
        Core.Get<LogicPool>()?.GetLogic(special).GetPotencial() ?? 0;

    static int SimplePotentials(List<Chip> chips, List<CoordInt>? log = null)
    {
        int sum = 0;
        foreach (var chip in chips) sum += Logged(chip, chip.GetCachedSimplePotential(), log);
        return sum;
    }

    static int Logged(Chip chip, int potential, List<CoordInt>? log)
    {
        log?.Add(new CoordInt(chip.slot!.coord.x, chip.slot.coord.y, potential));
        return potential;
    }
}
