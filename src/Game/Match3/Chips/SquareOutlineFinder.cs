namespace Sorrel.M3Helpers;

/// <summary>Burns the outline of a square blast into the board. Where the square has holes, the line follows their
/// edge.</summary>
public static class SquareOutlineFinder
{
    static readonly int2 none = new(-1, -1);

    public static void FindSquareOutline(int2 center, int radius)
    {
        for (int i = -radius; i <= radius; i++)
        {
            Follow(center, center + new int2(i, radius), Side.Top, radius);
            Follow(center, center + new int2(i, -radius), Side.Bottom, radius);
            Follow(center, center + new int2(-radius, i), Side.Left, radius);
            Follow(center, center + new int2(radius, i), Side.Right, radius);
        }
    }

    /// <summary>The cell that stands in for a hole in the outline: the first one straight inwards, else the nearest in
    /// the square. (-1, -1) if the square is nothing but holes.</summary>
    public static int2 FindClosestValidCoordinate(int targetX, int targetY, int centerX, int centerY, int radius)
    {
        var target = new int2(targetX, targetY);
        var inwards = targetX == centerX - radius ? Side.Right
            : targetX == centerX + radius ? Side.Left
            : targetY == centerY - radius ? Side.Top
            : targetY == centerY + radius ? Side.Bottom
            : Side.Null;
        for (int step = 1; inwards != Side.Null && step <= radius; step++)
            if (Slot.GetSlot(target + inwards.SideOffset() * step) is { } found) return found.coord;

        var (nearest, least) = (none, int.MaxValue);
        for (int x = centerX - radius; x <= centerX + radius; x++)
        {
            for (int y = centerY - radius; y <= centerY + radius; y++)
            {
                int away = Math.Abs(x - targetX) + Math.Abs(y - targetY);
                if (away < least && Slot.GetSlot(x, y) != null) (nearest, least) = (new int2(x, y), away);
            }
        }
        return nearest;
    }

    /// <summary>Adds one cell of the outline, as seen from one side of the square.</summary>
    static void Follow(int2 center, int2 cell, Side side, int radius)
    {
        if (Slot.GetSlot(cell) != null)
        {
            Burn(cell, side);
            return;
        }
        var edge = FindClosestValidCoordinate(cell.x, cell.y, center.x, center.y, radius);
        if (edge == none) return;

        // The walls of the notch belong to the cells beside it.
        var inwards = side.MirrorSide();
        var along = side.IsVertical() ? Side.Right : Side.Top;
        var depth = edge - cell;
        int steps = side.IsVertical() ? depth.y * inwards.SideOffsetY() : depth.x * inwards.SideOffsetX();
        for (int step = 0; step < steps; step++)
        {
            var passed = cell + inwards.SideOffset() * step;
            BurnBeside(center, radius, passed, along);
            BurnBeside(center, radius, passed, along.MirrorSide());
        }
        Burn(edge, side);
    }

    static void BurnBeside(int2 center, int radius, int2 hole, Side beside)
    {
        var (cell, away) = (hole + beside, hole + beside - center);
        if (Math.Max(Math.Abs(away.x), Math.Abs(away.y)) <= radius && Slot.GetSlot(cell) != null)
            Burn(cell, beside.MirrorSide());
    }

    static void Burn(int2 cell, Side side) => Burn(Slot.GetSlot(cell)!.Node.Position, side);

    /// <summary>Draws one side of the cell that has its middle at a place.</summary>
    internal static void Burn(Vector2 middle, Side side)
    {
        var place = middle + ProjectParameters.SlotOffset / 2f * side.Step();
        if (PoolManager.GetParticles("fx-slot-burn", place) is not { } mark) return;
        mark.Node.Rotation = side switch { Side.Left => 90, Side.Right => -90, _ => 0 };
    }
}
