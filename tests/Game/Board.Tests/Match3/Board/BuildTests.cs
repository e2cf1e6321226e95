/*
 * Tests how a field is built from a level and handed back: the reuse of cells, walls seen from
 * both sides, and belts with missing cells. Build makes the field, ReleaseField returns its cells
 * to the pool, and a later Build takes them out again.
 */
namespace Purlpaws.Tests.Match3;

public class BuildTests : EmptyBoardTest
{
    [Fact]
    public void Cells_go_back_to_the_pool_once_and_come_clean_from_it()
    {
        Build(". . . / . . . / wall bamboo under 1,1 / portal 0,1 to 2,0");
        var old = Slot.GetAll();
        Board.ReleaseField();
        // A second release may not put a cell into the pool twice, or the next board would hold
        // the same cell in two places. The six old cells must be among the nine new ones.
        Board.ReleaseField();

        Build(". . . / . . . / . . .");
        Assert.Equal(9, Slot.GetAll().Distinct().Count());
        Assert.Subset(Slot.GetAll().ToHashSet(), old.ToHashSet());
        Assert.All(Slot.GetAll(), static slot => Assert.Equal((false, false, false, WallData.Null),
            (slot.hasPortal, slot.isFarEnter, slot.isFarExit, slot.GetWall(Side.Bottom))));
        Assert.Empty(Log);
    }

    [Fact]
    public void Both_cells_know_the_wall_between_them()
    {
        // The wall under 0,1 is also the top of 0,0, and the one left of 1,0 is the right side of
        // 0,0.
        Build(". . / . . / wall bamboo under 0,1 / wall bamboo left 1,0");
        Assert.True(SlotAt(0, 1).BlocksGravity(Side.Bottom) && SlotAt(0, 0).BlocksGravity(Side.Top));
        Assert.True(SlotAt(0, 0).BlocksGravity(Side.Right) && SlotAt(1, 0).BlocksGravity(Side.Left));
        Assert.False(SlotAt(1, 1).BlocksGravity(Side.Bottom));

        Board.RemoveWall(new int2(0, 0), Side.Top);
        Assert.False(SlotAt(0, 1).BlocksGravity(Side.Bottom) || SlotAt(0, 0).BlocksGravity(Side.Top));
    }

    [Fact]
    public void A_belt_of_one_piece_is_left_out()
    {
        ExpectError("(5, 5) is missing", "Invalid Conveyor configuration");
        // The part is added after the text has been read. Its cell is not on the board, so one
        // piece remains, and both faults are logged.
        Build(". .", level => level.conveyorRootDatas.Add(new ConveyorRootData(new int2(0, 0),
            [new(new int2(5, 5), 1)])));
        Assert.Equal(0, Conveyor.AllCount);
        Assert.Equal(2, Log.Count);
    }
}
