/*
 * Checks the arithmetic of the board: cells and their indexes, the eight sides and their turns,
 * and the neighbours of cells. Most tests call pure functions; the one for groups first fills the
 * shared grid of Slot, which the lookups then read.
 */
namespace Purlpaws.Tests;

public class BoardCoordinateTests : GameTest
{
    [Fact]
    public void Cells_are_counted_column_by_column()
    {
        // The index is x * height + y, here 2 * 9 + 3 = 21. One step to the top left takes off a
        // column and adds a cell: 21 - 9 + 1 = 13, which is 1 * 9 + 4.
        Assert.Equal(21, new int2(2, 3).ToIndex(9));
        Assert.Equal(new int2(2, 3), int2.FromIndex(21, 9));
        Assert.Equal(new int2(1, 4).ToIndex(9), 21 + Side.TopLeft.IndexOffsetX(9) + Side.TopLeft.IndexOffsetY());
    }

    /// <summary>
    /// Steps wrap around after eight and may be negative: 10 from Left is 2, over TopLeft to Top.
    /// Null turns as if it were Top.
    /// </summary>
    [Theory]
    [InlineData(Side.Top, 2, Side.Right)]
    [InlineData(Side.Top, -1, Side.TopLeft)]
    [InlineData(Side.Left, 10, Side.Top)]
    [InlineData(Side.Null, 1, Side.TopRight)]
    public void Sides_turn_clockwise_by_eighths(Side side, int steps, Side turned) =>
        Assert.Equal(turned, side.RotateSide(steps));

    [Fact]
    public void Every_side_leads_back_from_its_mirror()
    {
        foreach (var side in Utils.allSides)
        {
            Assert.Equal(int2.one, int2.one + side + side.MirrorSide());
            Assert.Equal(side.RotateSide(4), side.MirrorSide());
            Assert.True(Utils.AreStraight(side, side.MirrorSide()));
            Assert.Equal(side.SideOffset(), side.SideHorizontal().SideOffset() + side.SideVertical().SideOffset());
        }
    }

    /// <summary>
    /// Only the signs of the differences count: (-1, 8) gives TopLeft.
    /// </summary>
    [Theory]
    [InlineData(1, 1, 5, 1, Side.Right)]
    [InlineData(1, 1, 0, 9, Side.TopLeft)]
    [InlineData(1, 1, 1, 1, Side.Null)]
    public void The_direction_to_a_cell_may_be_far(int x, int y, int toX, int toY, Side side) =>
        Assert.Equal(side, Utils.SideFromCoords(new int2(x, y), new int2(toX, toY)));

    [Fact]
    public void Only_a_neighbour_has_a_cell_opposite()
    {
        Assert.Equal(new int2(2, 1), Utils.GetOppositeCoord(new int2(2, 2), new int2(2, 3)));
        // Two cells away is no neighbour, so the centre itself comes back.
        Assert.Equal(new int2(2, 2), Utils.GetOppositeCoord(new int2(2, 2), new int2(2, 4)));
    }

    [Fact]
    public void A_group_has_each_neighbour_once_and_no_holes()
    {
        // A board of 3 x 3 with a hole in the lower right corner.
        Slot.InitGrid(3, 3);
        for (int i = 0; i < 9; i++)
            if (i != 6) Slot.AddToGrid(new Slot { coord = int2.FromIndex(i, 3) });

        Assert.Equal("(0, 1) (1, 1) (1, 0)", Around(new int2(0, 0)));
        // (0, 1) and (1, 1) touch both cells but are listed once; (2, 0) is the hole.
        Assert.Equal("(0, 1) (1, 1) (2, 1)", Around(new int2(0, 0), new int2(1, 0)));

        string Around(params int2[] cells) =>
            string.Join(' ',
                Utils.GetNeighbours(cells.Select(cell => Slot.GetSlot(cell)!).ToList()).Select(slot => slot.coord));
    }
}
