namespace Purlpaws;

/// <summary>An L, a T or a plus as it lies on the board, and the special that it makes.</summary>
public sealed class CrossComboCatHintUI : CatHintUI
{
    const float ChipOffset = 180;

    /// <summary>Larger matches are cut down to the cross that counts.</summary>
    const int MostChips = 5;

    public Skeleton? _resultChip { get; init; }

    public override void Setup(Move move)
    {
        base.Setup(move);
        if (LandingSlot(move) is not { } landing) return;
        var solution = move.solution!;
        var cells = solution.chips.Count > MostChips
            ? FormNewMove(solution, landing)
            : solution.chips.ConvertAll(static chip => chip.slot!.coord);
        cells.RemoveAll(cell => cell == move.from || cell == move.to);
        cells.Add(landing.coord);

        var center = new Vector2(cells.Min(static it => it.x) + cells.Max(static it => it.x),
            cells.Min(static it => it.y) + cells.Max(static it => it.y)) / 2;
        foreach (var cell in cells)
        {
            var chip = GetChip(ChipType.SimpleChip, solution.color, chips[0]);
            chip.Node.LocalPosition = (new Vector2(cell.x, cell.y) - center) * ChipOffset;
        }
        Dress(_resultChip, solution.color);
    }

    /// <summary>Where the moved chip completes the match.</summary>
    static Slot? LandingSlot(Move move) =>
        Slot.GetSlot(move.from)?.chip?.color == move.solution!.color ? Slot.GetSlot(move.to) : Slot.GetSlot(move.from);

    /// <summary>The arms that reach two cells from where the chip lands.</summary>
    static List<int2> FormNewMove(Solution solution, Slot landing)
    {
        var cells = new List<int2>();
        foreach (var side in Sorrel.Utils.Utils.straightSides)
        {
            if (landing[side] is not { chip: { } near } first || !solution.chips.Contains(near)) continue;
            if (first[side] is not { chip: { } far } second || !solution.chips.Contains(far)) continue;
            cells.Add(first.coord);
            cells.Add(second.coord);
        }
        return cells;
    }
}
