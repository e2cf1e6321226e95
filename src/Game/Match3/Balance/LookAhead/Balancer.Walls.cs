namespace Purlpaws;

// Hits on walls in a look-ahead. Only the cells are told; the walls that are seen know nothing of it.
public sealed partial class Balancer
{
    public static void WallsCrush(List<Solution> solutions)
    {
        foreach (var solution in solutions) WallsCrush(solution);
    }

    /// <summary>Hits the walls between the chips of a match.</summary>
    public static void WallsCrush(Solution solution)
    {
        foreach (var chip in solution.chips)
        {
            foreach (var side in Utils.WallSides)
                if (chip.slot?[side]?.chip is { } next && solution.chips.Contains(next)) WallCrush(chip.slot, side);
        }
    }

    /// <summary>Hits the walls between the cells that a flower reaches.</summary>
    public static void SimpleBombWallCrush(int x, int y)
    {
        int right = Math.Min(x + 1, Slot.AllWidth - 1), top = Math.Min(y + 1, Slot.AllHeight - 1);
        for (int column = Math.Max(x - 1, 0); column <= right; column++)
        {
            for (int row = Math.Max(y - 1, 0); row <= top; row++)
            {
                if (column < right) RightWallCrush(column, row);
                if (row < top) TopWallCrush(column, row);
            }
        }
    }

    /// <summary>Hits the walls across the row and the column of a button, as far as no thimble is in the way.</summary>
    public static void CrossBombWallCrush(int x, int y)
    {
        for (int column = x; column >= 0 && !HoldsThimble(column, y); column--) RightWallCrush(column, y);
        for (int column = x + 1; column < Slot.AllWidth - 1 && !HoldsThimble(column, y); column++)
            RightWallCrush(column, y);
        for (int row = y; row >= 0 && !HoldsThimble(x, row); row--) TopWallCrush(x, row);
        for (int row = y + 1; row < Slot.AllHeight - 1 && !HoldsThimble(x, row); row++) TopWallCrush(x, row);

        static bool HoldsThimble(int x, int y) => Slot.GetSlot(x, y)?.chip?.chipType == ChipType.Thimble;
    }

    public static void RightWallCrush(int x, int y) => WallCrush(Slot.GetSlot(x, y), Side.Right);
    public static void TopWallCrush(int x, int y) => WallCrush(Slot.GetSlot(x, y), Side.Top);

    /// <summary>Takes a level off a wall of any type.</summary>
    public static void WallCrush(Slot? slot, Side side)
    {
        if (slot == null || !slot.GetWallMask(side)) return;
        var wall = slot.GetWall(side).AfterHit();
        slot.SetWall(side, wall);
        slot[side]?.SetWall(side.MirrorSide(), wall);
    }
}
