namespace Sorrel;

/// <summary>
/// A match that is one swap away, by the places of its cells as seen from some cell: the chip at <c>mover</c> has yet
/// to go to the <c>gap</c>. <c>cells</c> are the chips that have to share a colour, which is that of the first.
/// </summary>
sealed class PatternShape
{
    static readonly int2 O = int2.zero, U = int2.up, D = int2.down, L = int2.left, R = int2.right;

    public static readonly PatternShape[] Multicolor = [Five(U, L), Five(U, R), Five(R, U), Five(R, D)];
    public static readonly PatternShape[] UprightBomb = [Four(U, 1, L), Four(U, 2, L), Four(U, 1, R), Four(U, 2, R)];
    public static readonly PatternShape[] AcrossBomb = [Four(R, 1, U), Four(R, 2, U), Four(R, 1, D), Four(R, 2, D)];

    public static readonly PatternShape[] CrossBomb =
    [
        Corner(D, R, U), Corner(D, R, L), Corner(D, L, U), Corner(D, L, R),
        Corner(U, L, D), Corner(U, L, R), Corner(U, R, D), Corner(U, R, L),
        Tee(R), Tee(L), Tee(U), Tee(D),
    ];

    public static readonly PatternShape[] Bird =
    [
        Square(R, D, D), Square(R, D, R), Square(R, U, R), Square(R, U, U),
        Square(L, D, D), Square(L, D, L), Square(L, U, L), Square(L, U, U),
    ];

    public readonly int2[] cells;

    /// <summary>The lower or the left cell of the swap.</summary>
    public readonly int2 swapFrom;
    public readonly bool isSwapUp;

    /// <summary>The corners of the box around all of it.</summary>
    public readonly int2 min, max;

    PatternShape(int2 gap, int2 mover, params int2[] cells)
    {
        this.cells = cells;
        swapFrom = new int2(Math.Min(gap.x, mover.x), Math.Min(gap.y, mover.y));
        isSwapUp = gap.x == mover.x;
        min = new int2(cells.Min(static cell => cell.x), cells.Min(static cell => cell.y));
        max = new int2(cells.Max(static cell => cell.x), cells.Max(static cell => cell.y));
    }

    static PatternShape Five(int2 along, int2 from) =>
        new(2 * along, 2 * along + from, O, along, 3 * along, 4 * along, 2 * along + from);

    static PatternShape Four(int2 along, int gap, int2 from) => new(gap * along, gap * along + from,
        O, gap == 1 ? along + from : along, gap == 2 ? 2 * along + from : 2 * along, 3 * along);

    static PatternShape Corner(int2 upright, int2 across, int2 from) =>
        new(O, from, from, upright, 2 * upright, across, 2 * across);

    static PatternShape Tee(int2 stem) =>
        new(O, O - stem, [O - stem, .. Array.FindAll([U, R, D, L], arm => arm != O - stem), 2 * stem]);

    static PatternShape Square(int2 across, int2 upright, int2 from) =>
        new(across + upright, across + upright + from, O, across, upright, across + upright + from);
}
