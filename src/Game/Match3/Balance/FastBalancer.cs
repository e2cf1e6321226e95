using System.Text;

namespace Purlpaws;

/// <summary>
/// Works on the cells themselves: <c>FastBalancer.Matches</c> tells what matches at one, <c>.Potentials</c> what that
/// is worth, <c>.Gravity</c> lets all chips fall, and <c>.Toys</c> brings the toys that come with them. It asks the
/// cells' cached answers, so whoever changes a chip or an obstacle marks its cell dirty.
/// </summary>
public sealed partial class FastBalancer(Balancer balancer)
{
    const int SolutionsAhead = 32;

    readonly Stack<Solution> solutionPool = new(Enumerable.Range(0, SolutionsAhead).Select(static _ => new Solution()));

    /// <summary>Takes back a pooled match that nobody looks at any more.</summary>
    public void ReleaseSolution(Solution solution)
    {
        if (solutionPool.Contains(solution)) return;
        solution.Clear();
        solutionPool.Push(solution);
    }

    public void ReleaseSolutions(List<Solution> solutions)
    {
        foreach (var solution in solutions) ReleaseSolution(solution);
        solutions.Clear();
    }

    /// <summary>Logs the cached colour of every cell, a column to a line.</summary>
    public static void Print()
    {
        var text = new StringBuilder();
        for (int x = 0; x < Slot.AllWidth; x++)
        {
            for (int y = 0; y < Slot.AllHeight; y++)
                text.Append($"[{x}, {y}]: {Slot.GetSlot(x, y)?.cacheData.matchData.Value ?? -1}, ");
            text.Append('\n');
        }
        EngineLog.Error(text.ToString());
    }

    Solution NewSolution(bool pooledSolution) =>
        pooledSolution && solutionPool.TryPop(out var solution) ? solution : new Solution();
}
