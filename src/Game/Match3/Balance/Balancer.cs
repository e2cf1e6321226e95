namespace Purlpaws;

/// <summary>
/// Knows what the board holds: all matches that stand, what swaps would come to (<c>Balancer.Moves</c>), and what that
/// is worth (<c>Balancer.Potentials</c>). The parts in <c>LookAhead</c> play on from there.
/// </summary>
/// <param name="squareCombination">See <see cref="Match3Settings.SquareCombination"/>.</param>
public sealed partial class Balancer(bool squareCombination = true)
{
    readonly List<Solution> cachedSolutions = new(32);
    SmartRandom? ownSmartRandom;

    /// <summary>
    /// Whether the settings allow square matches. It has no effect: the search finds them in any case.
    /// </summary>
    public bool squareCombination { get; } = squareCombination;

    public FastBalancer fastBalancer => field ??= new FastBalancer(this);

    /// <summary>Bags for planning ahead; the board draws from others.</summary>
    public SmartRandom smartRandom => ownSmartRandom ??= LevelInPlay.Profile!.CreateSmartRandom();

    /// <summary>
    /// All matches that stand, with their worth if asked. Those of several lines or squares come with their parts: the
    /// largest counts, and whoever clears them leaves out what shares a chip with it.
    /// </summary>
    /// <param name="markDestroy">Their chips are marked as going.</param>
    /// <param name="useCachedSolutions">In a list that is good until the next search; it goes back by
    /// <see cref="FastBalancer.ReleaseSolutions"/>.</param>
    public List<Solution> FindSolutions(
        bool markDestroy = false, bool useCachedSolutions = false, bool calcPotential = true)
    {
        var found = useCachedSolutions ? cachedSolutions : new List<Solution>();
        found.Clear();
        foreach (var slot in Slot.allIndexed)
        {
            if (slot == null || FindMatch(slot, useCachedSolutions, calcPotential) is not { } match) continue;
            if (!HasSolutionValueInList(found, match)) found.Add(match);
            else if (useCachedSolutions) fastBalancer.ReleaseSolution(match);
        }

        if (markDestroy)
            foreach (var match in found)
                foreach (var chip in match.chips) chip.willDestroy = true;
        return found;
    }

    /// <summary>Stops at the first one.</summary>
    public static bool IsAnySolution() => Array.Exists(Slot.allIndexed, static slot => slot != null && IsMatch(slot));

    /// <summary>The chip of that cell is part of a match.</summary>
    public static bool IsMatch(Slot slot) => FastBalancer.IsMatchValid(slot) || FastBalancer.IsMatchSquareValid(slot);

    /// <summary>The match is in the list already, found from another cell.</summary>
    public static bool HasSolutionValueInList(List<Solution> solutions, Solution toCheck)
    {
        foreach (var known in solutions)
            if (known.ValueEquals(toCheck)) return true;
        return false;
    }

    /// <summary>A hole counts as inside.</summary>
    public static bool InFieldBounds(int2 coord) =>
        (uint)coord.x < (uint)Slot.AllWidth && (uint)coord.y < (uint)Slot.AllHeight;

    /// <summary>False for a multicolour chip with a button: their effect is too large to calculate.</summary>
    public static bool IsCalculationAllowed(ChipType typeA, ChipType typeB) => !M3Helper.IsMultiCrossMix(typeA, typeB);

    /// <summary>Logs where two analyses of one cell differ.</summary>
    public static void ValidateSolutions(Solution? sol1, Solution? sol2)
    {
        if (sol1 == null || sol2 == null)
        {
            if (sol1 != sol2)
                Fail("Solutions differs by null!", sol1 == null ? "null" : "ok", sol2 == null ? "null" : "ok");
            return;
        }
        if (sol1.count != sol2.count) Fail("Chips count differs!", sol1.count, sol2.count);
        if (sol1.potential != sol2.potential) Fail("Potential different!", sol1.potential, sol2.potential);

        static void Fail(string what, object first, object second) =>
            EngineLog.Error($"Validation Failed! {what} 1: {first}, 2: {second}");
    }

    /// <summary>All that matches with the chip of a cell.</summary>
    Solution? FindMatch(Slot slot, bool pooledSolution, bool calcPotential)
    {
        var line = fastBalancer.MatchAnaliz(slot, pooledSolution, calcPotential);
        return fastBalancer.MatchSquareAnaliz(slot, line, pooledSolution, calcPotential) ?? line;
    }
}
