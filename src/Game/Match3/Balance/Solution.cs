using static Sorrel.Utils.Utils;

namespace Sorrel;

/// <summary>A match on the board, seen from one of its cells: a line across, a line up, a square,
/// or two specials.</summary>
public sealed class Solution
{
    public readonly List<Chip> chips = new();

    /// <summary>The cell from which the match was found.</summary>
    public int x, y;

    /// <summary>The first column and the top row of the match.</summary>
    public int horMinX, vertMaxY;

    /// <summary>How many chips the match has. A cell that belongs to a line and to a square counts twice.</summary>
    public int count;
    public int countV, countH;

    /// <summary>What the match is worth for the goal.</summary>
    public int potential;
    public ChipColor color = ChipColor.None;

    /// <summary>
    /// Whether the match has a vertical line, a horizontal line or a square, or is a mix of two specials.
    /// </summary>
    public bool v, h, q, mix;

    public void Clear()
    {
        chips.Clear();
        x = y = horMinX = vertMaxY = count = countV = countH = potential = 0;
        color = ChipColor.None;
        v = h = q = mix = false;
    }

    /// <summary>Both are the same match, perhaps found from different cells.</summary>
    public bool ValueEquals(Solution other) =>
        (h, horMinX, v, vertMaxY, countV, countH, q, mix, count) ==
        (other.h, other.horMinX, other.v, other.vertMaxY, other.countV, other.countH, other.q, other.mix, other.count);
}

/// <summary>A swap and what comes of it.</summary>
public sealed class Move
{
    public static Move Empty => new();

    public int2 from, to;

    /// <summary>The better match, and the one at the other chip.</summary>
    public Solution? solution, extraSolution;
    public int potential;
}

public readonly record struct SolutionChip(Chip chip, Slot slot)
{
    public float score { get; init; }
}

/// <summary>The chips of one match on their way out.</summary>
public sealed class SolutionChipGroup : List<SolutionChip>
{
    public bool willGeneratePowerup { get; set; }

    /// <summary>Where the special of the match appears.</summary>
    public Vector2 powerupCoord { get; set; }

    /// <summary>The cells around the given ones on all eight sides, each once.</summary>
    public static List<Slot> GetAllNeighbourSlots(IReadOnlyList<Slot> slots)
    {
        var neighbours = new List<Slot>();
        foreach (var slot in slots)
            foreach (var side in allSides)
                if (slot[side] is { } next && !neighbours.Contains(next)) neighbours.Add(next);
        return neighbours;
    }

    /// <summary>
    /// The cells beside the given ones, each once; not those behind a wall that keeps hits out, nor those beside a net.
    /// </summary>
    public static List<Slot> GetAllStraightNeighbourSlotsForBlockCrush(IReadOnlyList<Slot> slots)
    {
        var neighbours = new List<Slot>();
        foreach (var slot in slots)
        {
            if (slot.block?.type == BlockType.Net) continue;
            foreach (var side in straightSides)
                if (!slot.PreventsBlockHit(side) && slot[side] is { } next && !neighbours.Contains(next))
                    neighbours.Add(next);
        }
        return neighbours;
    }
}

/// <summary>A chip of a match that could become the special.</summary>
public readonly record struct CombinationChip(Slot slot, ChipType targetChipType, ChipColor targetChipColor,
    bool movedByPlayer);
