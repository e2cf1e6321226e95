namespace Purlpaws;

public sealed partial class Balancer
{
    /// <summary>For each square that a cell can be a corner of, where its other cells are.</summary>
    static readonly Side[][] squares =
    [
        [Side.Top, Side.TopRight, Side.Right],
        [Side.BottomRight, Side.Bottom, Side.Right],
        [Side.BottomLeft, Side.Left, Side.Bottom],
        [Side.TopLeft, Side.Left, Side.Top],
    ];

    readonly List<Chip> squareChips = new(9);

    /// <summary>All matches that stand, with their worth if asked. Those of several lines or squares come with their parts:
    /// the largest counts, and whoever clears them leaves out what shares a chip with it.</summary>
    public List<Solution> FindSolutions(bool calcPotential)
    {
        var found = new List<Solution>();
        foreach (var slot in Slot.allIndexed)
            if (slot != null && FindMatch(slot, calcPotential) is { } match && !Contains(found, match)) found.Add(match);
        return found;
    }

    /// <summary>All that matches with the chip of a cell.</summary>
    Solution? FindMatch(Slot slot, bool calcPotential)
    {
        var line = FindLine(slot, calcPotential);
        return FindSquare(slot, line, calcPotential) ?? line;
    }

    /// <summary>The line through a cell, across or up or both.</summary>
    Solution? FindLine(Slot slot, bool calcPotential)
    {
        int color = slot.cacheData.matchData.Value;
        if (color < 0) return null;

        int left = CountAlong(slot, Side.Left, color), right = CountAlong(slot, Side.Right, color);
        int down = CountAlong(slot, Side.Bottom, color), up = CountAlong(slot, Side.Top, color);
        int countH = left + right + 1, countV = down + up + 1;
        if (countH < 3 && countV < 3) return null;

        var (x, y) = slot.coord;
        var line = new Solution
        {
            x = x, y = y, horMinX = x - left, vertMaxY = y + up, color = (ChipColor)color, potential = 1,
            countH = countH, countV = countV, h = countH >= 3, v = countV >= 3,
        };
        if (line.h)
            for (int column = x - left; column <= x + right; column++) line.chips.Add(Slot.all[column, y]!.chip!);
        if (line.v)
            for (int row = y - down; row <= y + up; row++)
                if (row != y || !line.h) line.chips.Add(Slot.all[x, row]!.chip!);
        line.count = line.chips.Count;
        if (calcPotential) line.potential += SimplePotentials(line.chips) + GetPowerupPotentialForSolution(line);
        return line;
    }

    /// <summary>The squares at a cell; they become part of its line if there is one.</summary>
    Solution? FindSquare(Slot slot, Solution? line, bool calcPotential)
    {
        int color = slot.cacheData.matchData.Value;
        if (color < 0 || !CollectSquares(slot, color)) return null;

        var square = line ?? new Solution { horMinX = slot.coord.x, vertMaxY = slot.coord.y };
        (square.x, square.y) = slot.coord;
        square.q = true;
        square.color = (ChipColor)color;
        square.count = square.chips.Count + squareChips.Count;
        square.potential = calcPotential ? square.potential + SimplePotentials(square.chips) + SimplePotentials(squareChips) : 1;
        foreach (var chip in squareChips)
        {
            square.horMinX = Math.Min(square.horMinX, chip.slot!.coord.x);
            square.vertMaxY = Math.Max(square.vertMaxY, chip.slot.coord.y);
            if (!square.chips.Contains(chip)) square.chips.Add(chip);
        }
        if (calcPotential && line == null) square.potential += GetPowerupPotentialForSolution(square);
        return square;
    }

    /// <summary>Fills <see cref="squareChips"/> with the chips of all squares at a cell; false if there is none.</summary>
    bool CollectSquares(Slot slot, int color)
    {
        squareChips.Clear();
        foreach (var sides in squares)
        {
            if (!IsSquare(slot, sides, color)) continue;
            if (squareChips.Count == 0) squareChips.Add(slot.chip!);
            foreach (var side in sides)
                if (!squareChips.Contains(slot[side]!.chip!)) squareChips.Add(slot[side]!.chip!);
        }
        return squareChips.Count > 0;
    }

    /// <summary>Two specials side by side that react; the multicolour chip does with anything that can be matched.</summary>
    static Solution? FindMix(Slot slotA, Slot slotB, bool calcPotential)
    {
        if (!IsMix(slotA, slotB)) return null;
        Chip a = slotA.chip!, b = slotB.chip!;
        return new Solution
        {
            chips = { a, b }, count = 2, mix = true, color = a.color, x = slotA.coord.x, y = slotA.coord.y,
            horMinX = Math.Min(slotA.coord.x, slotB.coord.x), vertMaxY = Math.Max(slotA.coord.y, slotB.coord.y),
            potential = calcPotential ? a.GetPotencial(b) + b.GetPotencial(a) : 1,
        };
    }

    static bool IsMix(Slot slotA, Slot slotB) => CanMix(slotA) && CanMix(slotB)
        && (slotA.chip!.chipType == ChipType.MultiColorBomb || slotB.chip!.chipType == ChipType.MultiColorBomb
            || slotA.chip.supportedMixes.Contains(slotB.chip.chipType));

    static bool CanMix(Slot slot) => slot.chip is { } chip && (slot.cacheData.matchData.Value >= 0
        || chip.chipType is ChipType.MultiColorBomb or ChipType.Thimble or ChipType.ExtraMoves);

    static bool IsLine(Slot slot, int color) =>
        CountAlong(slot, Side.Left, color) + CountAlong(slot, Side.Right, color) >= 2
        || CountAlong(slot, Side.Bottom, color) + CountAlong(slot, Side.Top, color) >= 2;

    static bool IsSquare(Slot slot, Side[] sides, int color)
    {
        foreach (var side in sides)
            if (!Continues(slot[side], side, color)) return false;
        return true;
    }

    /// <summary>Chips of the colour from the next cell on.</summary>
    static int CountAlong(Slot slot, Side side, int color)
    {
        int count = 0;
        for (var next = slot[side]; Continues(next, side, color); next = next[side]) count++;
        return count;
    }

    /// <summary>The cell has the colour, and no wall towards where we come from.</summary>
    static bool Continues([NotNullWhen(true)] Slot? next, Side side, int color) =>
        next != null && next.cacheData.matchData.Value == color
        && !next.IsBlockingMatch(side.SideHorizontal().MirrorSide()) && !next.IsBlockingMatch(side.SideVertical().MirrorSide());

    static bool Contains(List<Solution> found, Solution match)
    {
        foreach (var known in found)
            if (known.ValueEquals(match)) return true;
        return false;
    }
}
