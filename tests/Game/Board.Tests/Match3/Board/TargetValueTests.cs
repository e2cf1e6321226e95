/*
 * Compares two ways of measuring a goal in M3Helper, which have to agree: one reads the cells of
 * the level's data, the other the slots, blocks and chips of the built board. Build makes both
 * from the same text, so a difference lies in the measuring. A change to one overload therefore
 * needs the same change in the other.
 */
namespace Purlpaws.Tests.Match3;

/// <summary>How much of the goal a cell holds, as the level writes it and as the board has it.</summary>
public class TargetValueTests : EmptyBoardTest
{
    [Theory]
    [InlineData(FieldTarget.Jelly, "r~2 g~ b", "2 1 0")]
    [InlineData(FieldTarget.Block, "box3 egg2 b", "3 0 0")]
    [InlineData(FieldTarget.Color, "r g .", "1 0 0")]
    [InlineData(FieldTarget.Eggs, "egg3 egg2(flower) b", "3 0 0")]
    [InlineData(FieldTarget.Pearls, "pearl3 seaweed2 b", "3 0 0")]
    [InlineData(FieldTarget.Bag, "bag r g b scissors / tape 0,0 4,0", "0 0 0 0 4")]
    public void Both_count_the_same(FieldTarget target, string row, string values)
    {
        Build(row);
        var level = Game.CurrentLevel!;
        var red = new BiColor(ChipColor.Red, ChipColor.None);

        Assert.Equal(values, string.Join(' ', level.data.Select(cell =>
            M3Helper.GetTargetValue(target, cell, hasBlock: true, 0, red, level.data, GridOf(level), level))));
        Assert.Equal(values, string.Join(' ', Slot.GetAll().Select(slot =>
            M3Helper.GetTargetValue(slot, slot.GetBlockLogic(), slot.chip, target, slot.HasAnyBlock(), 0, red))));
    }

    [Fact]
    public void Toys_need_their_way_cleared_and_a_column_for_each_to_come()
    {
        Build("toy / r / | / . / box / exit 0,0");
        List<int> written = [], live = [];

        // Two cells stand in the way of the toy, the red chip at height 3 and the box at 0; the
        // tube and the empty cell cost nothing. Of five toys one is done and one is on the board,
        // so three are to come, at a column of 5 each: 2 + 15 = 17.
        Assert.Equal(2 + 3 * 5, M3Helper.GetSugarDropTargetValue(
            GridOf(Game.CurrentLevel!), maxSugar: 5, sessionSugar: 1, (_, y) => written.Add(y)));
        Assert.Equal(2 + 3 * 5, M3Helper.GetSugarDropTargetValue(
            1, 5, maxSugar: 5, sessionSugar: 1, (_, y) => live.Add(y)));
        Assert.Equal([3, 0], written);
        Assert.Equal(written, live);
    }

    [Theory]
    [InlineData("r@ duck toy@", 0)]
    [InlineData("r duck toy@", 1)]
    public void Without_a_bubble_to_hit_a_duck_is_the_target(string row, int column)
    {
        Build(row);
        Assert.Equal(SlotAt(column, 0), Assert.Single(M3Helper.GetAllSlotsWithTarget(FieldTarget.Bubbles)));
    }

    [Fact]
    public void A_paw_weighs_a_cell_by_its_depth_and_rounds_halves_to_even()
    {
        Build(". / . / . / . / r~2");
        // The cell is the same in both calls. The jelly's two layers add 2 to the weight only when
        // jelly is the goal.
        Assert.Equal(2, M3Helper.GetSlotWeight(SlotAt(0, 0), FieldTarget.None, 1, 1, Session));
        Assert.Equal(4, M3Helper.GetSlotWeight(SlotAt(0, 0), FieldTarget.Jelly, 1, 1, Session));
    }

    static LevelSlotData?[,] GridOf(LevelProfile level)
    {
        // The level keeps its cells in a flat list, while the helpers look them up by x and y.
        // Places without a cell stay null.
        var grid = new LevelSlotData?[level.width, level.height];
        foreach (var cell in level.data) grid[cell.coord.x, cell.coord.y] = cell;
        return grid;
    }
}
