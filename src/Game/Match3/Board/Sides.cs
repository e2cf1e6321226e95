/*
 * Names the eight directions on the board and converts between them, grid offsets, angles and
 * pairs of cells. Mirroring, splitting into axes and finding the way between two cells go through
 * offsets: SideOffset turns a side into a step, and SideFromOffset turns a step back into a side.
 * Turning goes by position in allSides instead, so the order of that array matters. The arrays are
 * shared by all callers, who must only read them.
 */
namespace Sorrel.Utils;

/// <summary>A neighbour's direction on the board.</summary>
public enum Side
{
    /// <summary>
    /// Zero, so a default Side means no direction; Array.Find gives it too when no side matches.
    /// </summary>
    Null = 0,
    /// <summary>
    /// The numbers serve as array indices: a Slot keeps nine neighbours but only five walls, so the
    /// straight sides have to stay 1 to 4.
    /// </summary>
    Top = 1,
    Bottom = 2,
    Right = 3,
    Left = 4,
    TopRight = 5,
    TopLeft = 6,
    BottomRight = 7,
    BottomLeft = 8,
}

/// <summary>Directions on the board and who is whose neighbour.</summary>
public static partial class Utils
{
    /// <summary>Clockwise from the top.</summary>
    public static readonly Side[] allSides =
        [Side.Top, Side.TopRight, Side.Right, Side.BottomRight, Side.Bottom, Side.BottomLeft, Side.Left, Side.TopLeft];

    public static readonly Side[] straightSides = [Side.Top, Side.Bottom, Side.Right, Side.Left];
    public static readonly Side[] slantedSides = [Side.TopLeft, Side.TopRight, Side.BottomRight, Side.BottomLeft];
    /// <summary>For each square that a cell is a corner of, where its other three cells are.</summary>
    public static readonly Side[][] squares =
    [
        [Side.Top, Side.TopRight, Side.Right], [Side.BottomRight, Side.Bottom, Side.Right],
        [Side.BottomLeft, Side.Left, Side.Bottom], [Side.TopLeft, Side.Left, Side.Top],
    ];

    /// <summary>
    /// Together with the cell itself they make a square of four, with that cell at the top left.
    /// </summary>
    public static readonly Side[] CakeSides = [Side.Right, Side.BottomRight, Side.Bottom];
    /// <summary>
    /// Going over all cells with only these two sides meets each border between two cells once.
    /// </summary>
    public static readonly Side[] WallSides = [Side.Right, Side.Top];

    /// <summary>
    /// Y grows upwards. Null gives a zero step, which leads back to the same cell.
    /// </summary>
    public static int2 SideOffset(this Side s) => s switch
    {
        Side.Top => int2.up,
        Side.Bottom => int2.down,
        Side.Right => int2.right,
        Side.Left => int2.left,
        Side.TopRight => int2.topRight,
        Side.TopLeft => int2.topLeft,
        Side.BottomRight => int2.bottomRight,
        Side.BottomLeft => int2.bottomLeft,
        _ => int2.zero,
    };

    public static int SideOffsetX(this Side s) => s.SideOffset().x;
    public static int SideOffsetY(this Side s) => s.SideOffset().y;

    /// <summary>The direction of a side in the world, one unit long on each axis.</summary>
    public static Vector2 Step(this Side s) => new(s.SideOffsetX(), s.SideOffsetY());

    /// <summary>
    /// Negates the step: TopRight (1, 1) becomes (-1, -1), BottomLeft. Null stays Null.
    /// </summary>
    public static Side MirrorSide(this Side s) => SideFromOffset(int2.zero - s);

    /// <summary>
    /// Drops the vertical part: TopRight becomes Right, while Top has nothing left and becomes
    /// Null.
    /// </summary>
    public static Side SideHorizontal(this Side s) => SideFromOffset(new int2(s.SideOffsetX(), 0));
    public static Side SideVertical(this Side s) => SideFromOffset(new int2(0, s.SideOffsetY()));

    /// <summary>The side's direction in degrees, anticlockwise from the right.</summary>
    public static float SideToAngle(this Side s) => s switch
    {
        Side.TopRight => 45,
        Side.Top => 90,
        Side.TopLeft => 135,
        Side.Left => 180,
        Side.BottomLeft => 225,
        Side.Bottom => 270,
        Side.BottomRight => 315,
        _ => 0,
    };

    public static bool IsHorizontal(this Side side) => side is Side.Right or Side.Left;
    public static bool IsVertical(this Side side) => side is Side.Top or Side.Bottom;

    /// <summary>Turns by eighths, clockwise; no side turns like the top.</summary>
    public static Side RotateSide(this Side side, int steps)
    {
        // IndexOf gives -1 for Null, which is raised to 0, the place of Top.
        int from = Math.Max(0, Array.IndexOf(allSides, side));
        // The mask wraps both ways round the eight entries: Top by -2 gives -2 & 7 = 6, Left.
        return allSides[(from + steps) & 7];
    }

    /// <summary>
    /// Knows single steps only; (2, 0) gives Null, so longer ways have to be cut down to their
    /// signs first.
    /// </summary>
    public static Side SideFromOffset(int2 offset) => offset switch
    {
        (0, 1) => Side.Top,
        (1, 1) => Side.TopRight,
        (1, 0) => Side.Right,
        (1, -1) => Side.BottomRight,
        (0, -1) => Side.Bottom,
        (-1, -1) => Side.BottomLeft,
        (-1, 0) => Side.Left,
        (-1, 1) => Side.TopLeft,
        _ => Side.Null,
    };

    /// <summary>The direction from A to B, however far.</summary>
    public static Side SideFromCoords(int2 coordA, int2 coordB)
    {
        var way = coordB - coordA;
        // From (0, 0) to (3, 1) the signs are (1, 1), so TopRight: any slant counts as a diagonal.
        // Equal cells give Null.
        return SideFromOffset(new int2(Math.Sign(way.x), Math.Sign(way.y)));
    }

    /// <summary>
    /// Diagonals count, and so does the cell itself, as both differences are then 0.
    /// </summary>
    public static bool AreNeighbours(int2 coordA, int2 coordB) =>
        Math.Abs(coordA.x - coordB.x) <= 1 && Math.Abs(coordA.y - coordB.y) <= 1;

    /// <summary>
    /// Exactly one axis differs, and by 1, so diagonals and the cell itself don't count.
    /// </summary>
    public static bool AreCrossNeighbours(int2 coordA, int2 coordB) =>
        AreHorizontalNeighbours(coordA, coordB) || AreVerticalNeighbours(coordA, coordB);

    public static bool AreHorizontalNeighbours(int2 coordA, int2 coordB) =>
        coordA.y == coordB.y && Math.Abs(coordA.x - coordB.x) == 1;

    public static bool AreVerticalNeighbours(int2 coordA, int2 coordB) =>
        coordA.x == coordB.x && Math.Abs(coordA.y - coordB.y) == 1;
}
