/*
 * Checks how much a cell or a swap is worth, given the goal of the level and what lies around.
 * Build sets the goal along with the board, boxes are added after it, and PotentialOf then reads
 * the value from the slot's cache. Where a test changes something after a value was read, it calls
 * Slot.DirtyAllChips so that the value is worked out again.
 */
namespace Purlpaws.Tests.Match3;

public class PotentialTests : EmptyBoardTest
{
    static int PotentialOf(int x, int y) => SlotAt(x, y).cacheData.simplePotential.Value;

    static void Build(string board, FieldTarget target) => Build(board, level => level.target = target);

    /// <summary>
    /// Puts the box on the live slot, so it has to be called after Build and before the first
    /// potential is read.
    /// </summary>
    static void AddBox(int x, int y, int level) =>
        SlotAt(x, y).block =
            new Block { type = BlockType.Block, level = level, destroyType = IBlock.DestroyType.UserOnly };

    [Theory]
    [InlineData(FieldTarget.Block, 221)]
    [InlineData(FieldTarget.Jelly, 23)]
    [InlineData(FieldTarget.None, 23)]
    public void A_box_beside_is_worth_most_where_the_goal_wants_it(FieldTarget target, int potential)
    {
        Build("r .", target);
        AddBox(1, 0, level: 2);
        Assert.Equal(potential, PotentialOf(0, 0));
    }

    [Fact]
    public void The_log_of_a_swap_has_each_cell_that_was_counted()
    {
        Build("r r g r");
        var log = new List<CoordInt>();
        int potential = new Balancer().CalcMovePotential(SlotAt(2, 0), SlotAt(3, 0), log);
        // Red comes to 2,0 and joins the two at its left. The green chip that goes to 3,0 matches
        // nothing and isn't logged.
        Assert.Equal([0, 1, 2], log.ConvertAll(static entry => entry.x));
        Assert.Equal(potential, log.Sum(static entry => entry.value));
    }

    [Fact]
    public void Deep_cells_are_worth_more_and_halves_go_to_the_even_side()
    {
        Build("r . / r . / r . / r . / r .", FieldTarget.Jelly);
        // The lower box makes 16.5, which becomes 16 and not 17; the upper one makes 12.1, which
        // becomes 12.
        AddBox(1, 0, level: 1);
        AddBox(1, 4, level: 1);
        // 11 times 1.5 and 11 times 1.1.
        Assert.Equal((16, 12), (PotentialOf(0, 0), PotentialOf(0, 4)));
    }

    [Fact]
    public void A_toy_wants_the_way_down_cleared()
    {
        Build("toy . / g r / g r", FieldTarget.SugarDrop);
        Assert.Equal((1, 27), (PotentialOf(1, 0), PotentialOf(0, 0)));

        SlotAt(0, 0).sugarDropSlot = true;
        Slot.DirtyAllChips();
        Assert.Equal(157, PotentialOf(0, 0));
    }

    [Fact]
    public void A_wanted_colour_counts_once_it_is_being_collected()
    {
        Build("r g", level =>
        {
            level.target = FieldTarget.Color;
            level.targetEachColorCount.Add(new LevelProfile.ColorCount(ChipColor.Red, 9));
        });
        var left = Session.countOfEachTargetCount;
        left.Add(new LevelProfile.ColorCount(ChipColor.Red, 9));
        // With all 9 still to be collected, red is worth no more than green.
        Assert.Equal((1, 1), (PotentialOf(0, 0), PotentialOf(1, 0)));

        // Leaves 6 of 9. AddCount returns the new entry, so it has to be written back into the
        // list.
        left[0] = left[0].AddCount(-3);
        Slot.DirtyAllChips();
        Assert.Equal((221, 1), (PotentialOf(0, 0), PotentialOf(1, 0)));
    }

    [Fact]
    public void A_swap_that_matches_on_both_sides_is_worth_more_than_both_matches()
    {
        Build("r r g / g g r", FieldTarget.Color);
        // The one swap joins three reds above and three greens below. Six plain chips at 1 each
        // would make only 6.
        Assert.Equal([9], Session.balancer.CalcMovesPotentials());
    }
}
