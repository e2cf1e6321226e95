/*
 * Pins down the tables that say what each kind of obstacle can do, and compares them with a level
 * that holds all the kinds. Some tests ask BlockHelper directly; others start a level and examine
 * its blocks. Lists of kinds are compared in the order of their enum values, so the expected lists
 * have to follow it too.
 */
namespace Purlpaws.Tests.Match3.Blockers;

public class KindTableTests : BoardTest
{
    [Theory]
    [InlineData(BlockHelper.BlockFlags.CanContainChip, "Branch Net Vine Soap")]
    [InlineData(BlockHelper.BlockFlags.BlocksGravity, "Net Vine Soap")]
    [InlineData(BlockHelper.BlockFlags.SupportsConveyorMovement, "Branch Stone")]
    [InlineData(BlockHelper.BlockFlags.Movable, "Branch Scissors Vine Soap Stone")]
    [InlineData(BlockHelper.BlockFlags.RequireCoords, "Bag VineRoot Soap BlockerZone ChargedNeedle")]
    [InlineData(BlockHelper.BlockFlags.CanCrushByNearSlot,
        "Block Cake Scissors Basket Vine VineRoot Soap Egg CakeSmall CakePart Stone Clock ChargedNeedle PinCushion")]
    public void A_flag_holds_for_these_kinds_and_for_no_other_number(BlockHelper.BlockFlags flag, string kinds) =>
        Assert.Equal(kinds, string.Join(' ', Enumerable.Range(-1, 30).Select(number => (BlockType)number)
            .Where(type => BlockHelper.GetBlockFlags(type).HasFlag(flag))));

    [Fact]
    public void A_pin_pricks_all_obstacles_but_those_that_no_hit_reaches()
    {
        Start(ContentFiles.ReadText("levels/test/all-obstacles.txt"));
        var pin = new BoosterPin();
        // Keeps the blocks that the booster's own filter turns down, so a kind that becomes immune
        // or loses its immunity changes the list.
        var spared = Slot.GetAll(slot => slot.hasBlock && !pin.FilterTarget(slot));
        Assert.Equal([BlockType.Bag, BlockType.BlockerZone, BlockType.Firework, BlockType.Pyramid],
            spared.Select(static slot => slot.block!.type).Distinct().Order());
    }

    [Fact]
    public void The_board_of_all_obstacles_has_each_kind()
    {
        Start(ContentFiles.ReadText("levels/test/all-obstacles.txt"));
        // Kinds without levels are not expected on the board. Cells without an obstacle yield
        // null, which OfType drops. A new kind with levels therefore has to be added to the level
        // too.
        Assert.Equal(Enum.GetValues<BlockType>().Where(static type => BlockHelper.GetLevels(type) > 0),
            Slot.GetAll().Select(static slot => slot.GetBlockLogic()?.type).OfType<BlockType>().Distinct().Order());
    }

    [Fact]
    public void The_colour_blind_see_a_shape_on_each_coloured_obstacle()
    {
        Start(ContentFiles.ReadText("levels/test/all-obstacles.txt"));
        // Inactive nodes count, so the shape has to exist but need not be switched on.
        Assert.All(Slot.GetAll(static slot => slot.block is { } block && BlockHelper.RequireColor(block.type)),
            static slot => Assert.NotNull(slot.block!.Node.GetBelow<BlockColorInitializer>(inactive: true)));
    }

    [Fact]
    public void Of_several_sides_the_top_counts() => Assert.Equal((Side.Top, Side.Null), (
        BlockHelper.GetSide(BlockSlotFlags.IsRightSide | BlockSlotFlags.IsTopSide),
        BlockHelper.GetSide(BlockSlotFlags.VineEnabled)));

    [Fact]
    public void The_last_colour_takes_the_place_of_one_that_is_removed()
    {
        Start("goal score 9999 | moves 5 | colours red green blue\nbox2(.) r g");
        var box = SlotAt(0, 0).block!;
        box.colors.AddRange([ChipColor.Red, ChipColor.Green, ChipColor.Blue, ChipColor.Yellow]);

        // Green stands at index 1 and the last colour, yellow, moves into its place: red, green,
        // blue, yellow becomes red, yellow, blue. Callers may not rely on the order after a
        // removal. The second call finds no green and returns false.
        Assert.Equal((true, false), (box.RemoveColor(ChipColor.Green), box.RemoveColor(ChipColor.Green)));
        Assert.Equal([ChipColor.Red, ChipColor.Yellow, ChipColor.Blue], box.colors);
        Assert.Equal((true, true, ChipType.SimpleChip), (box.spawning, box.randomSpawning, box.bombType));
    }

    [Fact]
    public void A_box_that_is_still_opening_when_the_level_is_left_is_not_in_the_next()
    {
        Start("goal score 9999 | moves 5 | colours red green blue\nbox r g");
        // No frame passes before the next level starts, so the box is caught at the very beginning
        // of its opening. A null callback is allowed here.
        SlotAt(0, 0).block!.TotalCrush(null);
        Start("goal score 9999 | moves 5 | colours red green blue\nb r g");

        Assert.Empty(Slot.folder!.GetAllBelow<IBlock>(inactive: true));
    }
}
