using static Purlpaws.Match3Settings;
using static Sorrel.Utils.Utils;

namespace Purlpaws;

public sealed partial class FastBalancer
{
    readonly List<Chip> squareChips = new(9);

    /// <summary>The horizontal and vertical match through the cell; null if there is neither.</summary>
    /// <param name="pooledSolution">Taken from a pool: give it back with <see cref="ReleaseSolution"/>.</param>
    public Solution? MatchAnaliz(Slot slot, bool pooledSolution = false, bool calcPotential = true)
    {
        if (!IsMatchValid(slot)) return null;

        var (left, right, down, up) = GetMatchValues(slot);
        var (x, y) = slot.coord;
        var line = NewSolution(pooledSolution);
        (line.x, line.y, line.horMinX, line.vertMaxY) = (x, y, x - left, y + up);
        (line.countH, line.countV) = (left + right + 1, down + up + 1);
        (line.h, line.v) = (line.countH >= MIN_HOR_COUNT, line.countV >= MIN_VERT_COUNT);
        if (line.h)
            for (int column = x - left; column <= x + right; column++) line.chips.Add(Slot.all[column, y]!.chip!);
        if (line.v)
            for (int row = y - down; row <= y + up; row++)
                if (row != y || !line.h) line.chips.Add(Slot.all[x, row]!.chip!);
        line.count = line.chips.Count;
        line.color = slot.chip!.color;
        line.potential = 1;
        if (calcPotential) line.potential += SimplePotentials(line.chips) + GetPowerupPotentialForSolution(line);
        return line;
    }

    /// <summary>
    /// The square matches at the cell, added to its line match if there is one; null without a square.
    /// </summary>
    public Solution? MatchSquareAnaliz(
        Slot slot, Solution? line, bool pooledSolution = false, bool calcPotential = true)
    {
        if (!CollectSquares(slot)) return null;

        var square = line ?? NewSolution(pooledSolution);
        if (line == null) (square.horMinX, square.vertMaxY) = slot.coord;
        (square.x, square.y) = slot.coord;
        square.q = true;
        square.color = slot.chip!.color;
        square.count = square.chips.Count + squareChips.Count;
        square.potential = calcPotential
            ? square.potential + SimplePotentials(square.chips) + SimplePotentials(squareChips)
            : 1;
        foreach (var chip in squareChips)
        {
            square.horMinX = Math.Min(square.horMinX, chip.slot!.coord.x);
            square.vertMaxY = Math.Max(square.vertMaxY, chip.slot.coord.y);
            if (!square.chips.Contains(chip)) square.chips.Add(chip);
        }
        if (calcPotential && line == null) square.potential += GetPowerupPotentialForSolution(square);
        return square;
    }

    /// <summary>The match of two specials side by side that react when they are swapped; null if they don't.</summary>
    public Solution? MatchPowerupAnaliz(Slot slotA, Slot slotB, bool pooledSolution = false, bool calcPotential = true)
    {
        if (!PowerupMatchPossible(slotA, slotB)) return null;
        Chip a = slotA.chip!, b = slotB.chip!;
        var mix = NewSolution(pooledSolution);
        mix.chips.AddRange([a, b]);
        (mix.count, mix.mix, mix.color) = (2, true, a.color);
        (mix.x, mix.y) = slotA.coord;
        mix.horMinX = Math.Min(slotA.coord.x, slotB.coord.x);
        mix.vertMaxY = Math.Max(slotA.coord.y, slotB.coord.y);
        mix.potential = calcPotential ? a.GetPotencial(b) + b.GetPotencial(a) : 1;
        return mix;
    }

    /// <summary>
    /// The chips react when they are swapped; the multicolour chip does with all for which <see cref="CanMix"/> holds.
    /// </summary>
    public static bool PowerupMatchPossible(Slot slotA, Slot slotB) => CanMix(slotA) && CanMix(slotB)
        && (slotA.chip!.chipType == ChipType.MultiColorBomb || slotB.chip!.chipType == ChipType.MultiColorBomb
            || slotA.chip.supportedMixes.Contains(slotB.chip.chipType));

    /// <summary>
    /// The two chips react when swapped, and both can be matched now. Always false for a multicolour chip.
    /// </summary>
    public static bool IsMatchPowerupValid(Slot slotA, Slot slotB) =>
        slotA.cacheData.matchData.Value >= 0 && slotB.cacheData.matchData.Value >= 0
        && PowerupMatchPossible(slotA, slotB);

    /// <summary>The chip stands in a line.</summary>
    public static bool IsMatchValid(Slot slot)
    {
        if (slot.cacheData.matchData.Value < 0) return false;
        var (left, right, down, up) = GetMatchValues(slot);
        return left + right + 1 >= MIN_HOR_COUNT || down + up + 1 >= MIN_VERT_COUNT;
    }

    /// <summary>The chip stands in a square.</summary>
    public static bool IsMatchSquareValid(Slot slot)
    {
        int color = slot.cacheData.matchData.Value;
        if (color < 0) return false;
        foreach (var sides in squares)
            if (IsSquare(slot, sides, color)) return true;
        return false;
    }

    /// <summary>How many chips go on in the colour of this one, on each side.</summary>
    public static (int Left, int Right, int Down, int Up) GetMatchValues(Slot slot)
    {
        int color = slot.cacheData.matchData.Value;
        return (CountAlong(slot, Side.Left, color), CountAlong(slot, Side.Right, color),
            CountAlong(slot, Side.Bottom, color), CountAlong(slot, Side.Top, color));
    }

    /// <summary>
    /// Fills <see cref="squareChips"/> with the chips of all squares at a cell; false if there is none.
    /// </summary>
    bool CollectSquares(Slot slot)
    {
        squareChips.Clear();
        int color = slot.cacheData.matchData.Value;
        if (color < 0) return false;
        foreach (var sides in squares)
        {
            if (!IsSquare(slot, sides, color)) continue;
            if (squareChips.Count == 0) squareChips.Add(slot.chip!);
            foreach (var side in sides)
                if (!squareChips.Contains(slot[side]!.chip!)) squareChips.Add(slot[side]!.chip!);
        }
        return squareChips.Count >= MIN_SQUARE_COUNT;
    }

    static bool CanMix(Slot slot) => slot.chip is { } chip && (slot.cacheData.matchData.Value >= 0
        || chip.chipType is ChipType.MultiColorBomb or ChipType.Thimble or ChipType.ExtraMoves);

    static bool IsSquare(Slot slot, Side[] sides, int color)
    {
        foreach (var side in sides)
            if (!Continues(slot[side], side, color)) return false;
        return true;
    }

    /// <summary>How many chips of the colour follow each other from the next cell on.</summary>
    static int CountAlong(Slot slot, Side side, int color)
    {
        int count = 0;
        for (var next = slot[side]; Continues(next, side, color); next = next[side]) count++;
        return count;
    }

    /// <summary>The cell has the colour, and no wall towards where we come from.</summary>
    static bool Continues([NotNullWhen(true)] Slot? next, Side side, int color) =>
        next != null && next.cacheData.matchData.Value == color
        && !next.IsBlockingMatch(side.SideHorizontal().MirrorSide())
        && !next.IsBlockingMatch(side.SideVertical().MirrorSide());
}
