/*
 * Checks the pool of spare chips and shared logics together with the sort helpers. A spare chip is
 * taken from the pool, given the one logic of its kind and put into a slot; later it is released
 * and must be plain again. Since several chips can share a logic, its chip field names just one of
 * them, and questions have to go through the chip.
 */
namespace Purlpaws.Tests.Match3.Chips;

/// <summary>What the balancers need to try things out on the board and put it back.</summary>
public class LogicPoolTests : EmptyBoardTest
{
    static LogicPool Pool => Core.Get<LogicPool>()!;

    static Chip PutSpare(int x, int y, ChipType type, ChipColor color = ChipColor.Red)
    {
        var spare = Pool.GetSimpleChip(color);
        spare.SetLogic(Pool.GetLogic(type));
        return SlotAt(x, y).chip = spare;
    }

    [Fact]
    public void Chips_that_share_a_logic_each_answer_for_themselves()
    {
        Build("r g b / g b r / b r g");
        // The order matters: high gets the logic last, so the logic points to it. If low were
        // answered through that field, the top row would be struck instead of the bottom one.
        var (low, high) = (PutSpare(0, 0, ChipType.HorBomb), PutSpare(0, 2, ChipType.HorBomb));
        var struck = new HashSet<Chip>();

        low.GetDangeredChips(struck);

        Assert.True(struck.SetEquals([low, ChipAt(1, 0), ChipAt(2, 0)]));
        Assert.Same(high, Pool.horBombLogic.chip);
    }

    [Fact]
    public void A_shared_logic_knows_the_worth_of_its_kind_and_of_each_chip()
    {
        Build("r g");
        Assert.Equal(Match3PotentialsMap.SimpleChip, Pool.GetLogic(ChipType.SimpleChip).GetPotencial());

        var (fish, red) = (Pool.GetSimpleChip(ChipColor.Fish), Pool.GetSimpleChip(ChipColor.Red));
        Assert.Equal((Match3PotentialsMap.Fish, Match3PotentialsMap.SimpleChip),
            (fish.GetLogicPotencial(), red.GetLogicPotencial()));
    }

    [Fact]
    public void A_spare_chip_comes_back_plain_and_outlives_the_board()
    {
        Build(". r");
        var spare = PutSpare(0, 0, ChipType.Bird, ChipColor.Blue);
        spare.willDestroy = true;

        Pool.ReleaseSimpleChip(spare);
        Assert.False(SlotAt(0, 0).hasChip);
        Board.ReleaseField();
        GameLoop.Step(2);

        Assert.True(spare.IsAlive());
        // Release takes away the special logic and the mark but keeps the colour.
        Assert.Equal((ChipType.SimpleChip, ChipColor.Blue, false), (spare.chipType, spare.color, spare.willDestroy));
        Pool.FillSimpleChipsPool(162);
        // Filling only tops the pool up; a smaller number does not shrink it.
        Pool.FillSimpleChipsPool(5);
        Assert.Equal(162, Pool.simpleChips.Count);
    }

    [Fact]
    public void A_chip_that_is_moved_in_thought_stays_where_it_is()
    {
        Build("r .");
        var chip = ChipAt(0, 0);

        // Has to be set before the chip is assigned. The slots then change hands, but the chip's
        // node keeps its old parent.
        SlotAt(1, 0).calcMode = true;
        SlotAt(1, 0).chip = chip;

        Assert.Equal(". r", Rows);
        Assert.Same(SlotAt(0, 0).Node, chip.Node.Parent);
    }

    [Fact]
    public void Each_sort_has_its_own_order_for_equal_keys()
    {
        int[] chips = [10, 11, 12, 13, 99], keys = [1, 3, 1, 2, 7];
        // Sorts the first four by falling key, so 99 stays last despite its key 7. Keys 3, 2, 1, 1
        // give 11, 13, 12, 10: the equal ones end up reversed.
        M3Helper.SortChips(chips, 4, keys);
        Assert.Equal([11, 13, 12, 10, 99], chips);

        ColorValue[] colors = [new(ChipColor.Red, 1), new(ChipColor.Green, 0), new(ChipColor.Blue, 1)];
        ColorValue[] others = [.. colors];
        // This one keeps red before blue, which both have 1, while the other sort turns them
        // round.
        M3Helper.QuickSortAscending(colors, 3);
        M3Helper.QuickSort<ColorValue>(others, static color => color.value, ascending: true);
        Assert.Equal([ChipColor.Green, ChipColor.Red, ChipColor.Blue], colors.Select(static it => it.color));
        Assert.Equal([ChipColor.Green, ChipColor.Blue, ChipColor.Red], others.Select(static it => it.color));
    }
}
