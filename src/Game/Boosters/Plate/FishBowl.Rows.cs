namespace Purlpaws;

// Where the tail sweeps: a row by what it is worth, and in that row the stretch that is worth most.
public partial class FishBowl
{
    readonly record struct WeighedCell(int Weight, bool IsTarget);

    /// <summary>The cells of one sweep, from the left; there may be none.</summary>
    public static List<Slot> GetRowTargets() => GetRowTargets(ChooseMode("Choosing ROW targets for DD"));

    public static List<Slot> GetRowTargets(TrackerConditionType? mode)
    {
        var cells = WeighCells();
        int[] worth = Array.ConvertAll(cells, static row => WorthOf(row));
        var best = worth.OrderDescending().Take(Math.Max(1, GetMaxRowsForTail(worth.Length, mode)))
            .Where(static (weight, place) => weight != 0 || place == 0).ToList();
        int chosen = GetWeightByMode(best, mode);
        int y = SelectTailRowByMode([.. Enumerable.Range(0, worth.Length).Where(row => worth[row] == chosen)], mode);

        int reach = ProjectParameters.CatPawRowTargetCount, width = Slot.AllWidth;
        int start = Enumerable.Range(0, Math.Max(1, width - reach + 1))
            .MaxBy(x => WorthOf(cells[y].AsSpan(x, Math.Min(reach, width - x))));
        return
        [
            .. Enumerable.Range(start, width - start).Select(x => Slot.GetSlot(x, y)).OfType<Slot>()
                .Where(static slot => !slot.isTube && !M3Helper.IsEmptySlot(slot) && IsBreakable(slot))
                .Take(reach).Where(IsStrikable),
        ];
    }

    /// <summary>Among how many of the best rows it chooses.</summary>
    public static int GetMaxRowsForTail(int rowCount, TrackerConditionType? mode) => mode switch
    {
        TrackerConditionType.Easier => 1,
        TrackerConditionType.Harder => rowCount,
        _ => ProjectParameters.CatPawBestRowsSelectFrom,
    };

    /// <param name="weights">The largest first.</param>
    public static int GetWeightByMode(List<int> weights, TrackerConditionType? mode) => FirstIfEasier(weights, mode);

    /// <param name="rows">The lowest first.</param>
    public static int SelectTailRowByMode(List<int> rows, TrackerConditionType? mode) => FirstIfEasier(rows, mode);

    static int FirstIfEasier(List<int> choices, TrackerConditionType? mode) => mode switch
    {
        TrackerConditionType.Easier => choices.FirstOrDefault(),
        TrackerConditionType.Harder => choices.LastOrDefault(),
        _ => choices.GetRandomElement(0),
    };

    /// <summary>The cells with their weights, by row and column.</summary>
    static WeighedCell[][] WeighCells()
    {
        var goal = LevelInPlay.Profile!.target;
        var wanted = M3Helper.GetAllSlotsWithTarget(goal).ToHashSet();
        return [.. Enumerable.Range(0, Slot.AllHeight)
            .Select(y => Enumerable.Range(0, Slot.AllWidth).Select(x => Weigh(Slot.GetSlot(x, y))).ToArray())];

        WeighedCell Weigh(Slot? slot)
        {
            if (slot == null || slot.isTube || !IsStrikable(slot) || !IsBreakable(slot)) return default;
            bool isTarget = wanted.Count == 0 || wanted.Contains(slot);
            int weight = M3Helper.GetSlotWeight(slot, goal, nonBlockerWeight: 0, isTargetWeight: 1, Session);
            return new(isTarget ? weight + 1 : weight, isTarget);
        }
    }

    /// <summary>Cells without anything of the goal among them are worth nothing.</summary>
    static int WorthOf(ReadOnlySpan<WeighedCell> cells)
    {
        var (sum, hasTarget) = (0, false);
        foreach (var (weight, isTarget) in cells) (sum, hasTarget) = (sum + weight, hasTarget || isTarget);
        return hasTarget ? sum : 0;
    }
}
