namespace Purlpaws;

public sealed partial class Balancer
{
    readonly List<CombinationChip> combinationChips = new();

    static int SimplePotentials(List<Chip> chips)
    {
        int sum = 0;
        foreach (var chip in chips) sum += chip.slot!.cacheData.simplePotential.Value;
        return sum;
    }

    /// <summary>What the special is worth that the match would make.</summary>
    int GetPowerupPotentialForSolution(Solution solution)
    {
        if (Chip.IsFoodColor(solution.color)) return 0;
        foreach (var combination in Match3Settings.Combinations)
        {
            if (!M3Helper.IsCombinationValid(combination, solution)) continue;
            M3Helper.GetCombinationListForSolution(solution, combination, combinationChips);
            if (combinationChips.Count > 0) return Core.Get<LogicPool>()?.GetLogic(combination.chip).GetPotencial() ?? 0;
        }
        return 0;
    }
}
