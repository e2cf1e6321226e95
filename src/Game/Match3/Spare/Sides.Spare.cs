namespace Sorrel.Utils;

public static partial class Utils
{
    /// <summary>How far the horizontal part of a step goes in a list of all cells.</summary>
    public static int IndexOffsetX(this Side side, int height) => side.SideOffsetX() * height;

    /// <summary>How far the vertical part of a step goes in a list of all cells.</summary>
    public static int IndexOffsetY(this Side side) => side.SideOffsetY();

    /// <summary>The side is the one where gravity pulls, or one of the two next to that.</summary>
    public static bool IsBottomSide(Side gravitySide, Side side) =>
        side == gravitySide || side == gravitySide.RotateSide(-1) || side == gravitySide.RotateSide(1);

    /// <summary>Opposite to each other.</summary>
    public static bool AreStraight(Side a, Side b) => MathF.Abs(a.SideToAngle() - b.SideToAngle()) == 180;

    /// <summary>The cell on the far side of A from its neighbour B; A itself if B is none.</summary>
    public static int2 GetOppositeCoord(int2 coordA, int2 coordB) => coordA - SideFromOffset(coordB - coordA);

    /// <summary>The cells around one, without holes.</summary>
    public static List<Slot> GetNeighbours(Slot slot) => GetNeighbours([slot]);

    /// <summary>The cells around a group, each once.</summary>
    public static List<Slot> GetNeighbours(IReadOnlyCollection<Slot> slots)
    {
        var neighbours = new List<Slot>();
        foreach (var slot in slots)
        {
            foreach (var side in allSides)
            {
                if (Slot.GetSlot(slot.coord + side) is not { } neighbour) continue;
                if (!slots.Contains(neighbour) && !neighbours.Contains(neighbour)) neighbours.Add(neighbour);
            }
        }
        return neighbours;
    }
}
