namespace Sorrel;

[Flags]
public enum SolutionType
{
    None = 0,
    Linear = 1,
    Square = 2,
    Mix = 4,
}

/// <summary>A match on a <see cref="FieldState"/>, seen from one of its cells.</summary>
public record struct MatchSolution
{
    /// <summary>The cell from which the match was found; for a mix, also the other cell.</summary>
    public int index, secondIndex;
    public SolutionType type;
    public int potential;

    /// <summary>How far the match's lines reach from <see cref="index"/>.</summary>
    public int left, right, up, down;

    /// <summary>The directions of the match's lines and squares.</summary>
    public SideBit sideBit;

    /// <summary>
    /// How many cells the match has. If it has a line and a square, the cell from which it was found counts twice.
    /// </summary>
    public int count;

    /// <summary>Both are the same match. Only a line is recognised if it was found from different cells.</summary>
    public readonly bool LogicallyEquals(in MatchSolution other, int height) =>
        type == other.type && count == other.count
        && index - down - height * left == other.index - other.down - height * other.left
        && index + up + height * right == other.index + other.up + height * other.right;
}

/// <summary>A swap on a <see cref="FieldState"/> and what comes of it.</summary>
public record struct MatchMove
{
    public int from, to;

    /// <summary>
    /// The match of the chip that arrives at <see cref="to"/>, and that of the other; either can be None.
    /// </summary>
    public MatchSolution solution, secondary;

    /// <summary>What both matches are worth together.</summary>
    public int potential;
}
