/*
 * Checks the shapes of blasts, which M3PowerupHelper returns as lists of coordinates, and what
 * Board.WallCrush does to walls between blasted cells. The shape tests that need no chips only set
 * the size of the grid with Slot.InitGrid; the others start a level.
 */
using Sorrel.M3Helpers;

namespace Purlpaws.Tests.Match3.Chips;

public class BlastTests : BoardTest
{
    [Fact]
    public void An_arm_passes_holes_and_pearls_and_ends_at_a_thimble()
    {
        Start("""
            goal score 9999 | moves 5 | colours red green blue yellow
            g  #  pearl2  r  thimble  b  y
            """);

        var arm = M3PowerupHelper.GetCrossDestroyCoords([Side.Right], new int2(0, 0), freeze: true).Single();

        // The hole at 1 is skipped, the pearl at 2 goes into a list of its own, and the thimble at
        // 4 is still hit but lets nothing through to 5. Because of freeze, the targets are already
        // marked before anything is destroyed.
        Assert.Equal([new int2(3, 0), new int2(4, 0)], arm.coords);
        Assert.Equal([new int2(2, 0)], arm.blockCrushCoords);
        Assert.True(ChipAt(3, 0).willDestroy);
        Assert.False(ChipAt(5, 0).willDestroy);
        Assert.True(ChipAt(2, 0).chipBlock!.isTakenTarget);
    }

    [Fact]
    public void Square_rings_grow_until_they_have_left_the_board()
    {
        Slot.InitGrid(9, 9);

        var (rows, columns) = M3PowerupHelper.FillSquareCrushSlots(new int2(3, 4));

        Assert.Equal(rows.Count, columns.Count);
        // The cell asked for is the top left of the first square of four. The next ring fills
        // places 4 to 11, with int2.Null where the other list has the cell or none does, so both
        // lists stay equally long and can be stepped through together.
        Assert.Equal([new int2(3, 4), new int2(4, 4), new int2(4, 3), new int2(3, 3)], rows[..4]);
        var none = int2.Null;
        Assert.Equal([none, new int2(2, 4), new int2(2, 3), none, none, new int2(5, 3), new int2(5, 4), none],
            columns[4..12]);
        // Assert.Subset takes the larger set first: the rings must cover the 81 cells of the
        // board, and may hold other entries such as int2.Null.
        Assert.Subset(rows.Concat(columns).ToHashSet(),
            Enumerable.Range(0, 81).Select(index => int2.FromIndex(index, 9)).ToHashSet());
    }

    [Fact]
    public void Whole_lines_start_with_their_cell_and_end_with_the_board()
    {
        Slot.InitGrid(4, 3);
        var cells = new List<int2>();
        // The starting cell comes once, although two lines leave from it; then each line runs
        // outwards in the order of the sides given.
        M3PowerupHelper.FillExplosionCoords(new int2(1, 1), [Side.Right, Side.Bottom], cells);
        Assert.Equal([new int2(1, 1), new int2(2, 1), new int2(3, 1), new int2(1, 0)], cells);
    }

    [Fact]
    public void Beads_break_one_by_one_and_bamboo_stays()
    {
        Start("""
            goal score 9999 | moves 5 | colours red green blue yellow
            g  b  r  g  y
            wall beads 2 left 1,0
            wall bamboo left 2,0
            """);

        // Both cells beside the beads are in the list, yet one call takes just one layer: 2, then
        // 1, then gone. The wall is read from its other side at the end, which must have changed
        // too.
        Board.WallCrush([new int2(0, 0), new int2(1, 0), new int2(2, 0)]);
        Assert.Equal(1, SlotAt(1, 0).GetWall(Side.Left).level);
        Board.WallCrush([new int2(0, 0), new int2(1, 0), new int2(2, 0)]);

        Assert.Equal(WallData.Null, SlotAt(0, 0).GetWall(Side.Right));
        Assert.Equal(WallType.BambooWall, SlotAt(1, 0).GetWall(Side.Right).wallType);
    }
}
