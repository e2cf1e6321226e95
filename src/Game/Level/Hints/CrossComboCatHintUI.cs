namespace Purlpaws;

/// <summary>An L, a T or a plus as it lies on the board, and the special that it makes.</summary>
public sealed class CrossComboCatHintUI : CatHintUI
{
    public const float ChipOffset = 180;

    /// <summary>Larger matches are cut down to the cross that counts.</summary>
    const int MostChips = 5;

    public Skeleton? _resultChip { get; init; }

    public override void Setup(Move move)
    {
        base.Setup(move);
        if (LandingSlot(move) is not { } landing) return;
        var solution = move.solution!;
        var cells = solution.chips.Count > MostChips
            ? FormNewMove(move, landing)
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

    /// <summary>The cell where the moved chip completes the match.</summary>
    static Slot? LandingSlot(Move move) =>
        Slot.GetSlot(move.from)?.chip?.color == move.solution!.color ? Slot.GetSlot(move.to) : Slot.GetSlot(move.from);

    /// <summary>The lines through the cell where the chip lands, at most two cells to each side.</summary>
    static List<int2> FormNewMove(Move move, Slot landing)
    {
        var cells = new List<int2>();
        foreach (var side in (Side[])[Side.Right, Side.Top])
        {
            var (there, back) = (ArmOf(move, landing, side), ArmOf(move, landing, side.MirrorSide()));
            // A chip on either side makes a line too.
            bool isMiddle = there.Count == 1 && back.Count == 1;
            foreach (var arm in (List<int2>[])[there, back])
                if (isMiddle || arm.Count == 2) cells.AddRange(arm);
        }
        return cells;
    }

    static List<int2> ArmOf(Move move, Slot landing, Side side)
    {
        var arm = new List<int2>();
        for (var slot = landing[side]; arm.Count < 2 && slot is { chip: { } chip }; slot = slot[side])
        {
            if (slot.coord == move.from || slot.coord == move.to || !move.solution!.chips.Contains(chip)) break;
            arm.Add(slot.coord);
        }
        return arm;
    }
}
