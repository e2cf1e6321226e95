/*
 * Checks rules that need no board: the points of a match, the reading of a generator's queue, a
 * sort and the merging of rewards. The tests call M3Helper directly with small inputs and compare
 * the results. The queue test also watches the log, since faults are reported there while reading
 * goes on.
 */
namespace Purlpaws.Tests.Match3;

public class BoardRuleTests : GameTest
{
    /// <summary>
    /// Two chips bring nothing, and a bonus doubles the result, from 1180 to 2360.
    /// </summary>
    [Theory]
    [InlineData(2, 1, false, false, 0)]
    [InlineData(3, 2, false, false, 120)]
    [InlineData(4, 1, false, false, 120)]
    [InlineData(3, 5, true, false, 600)]
    [InlineData(5, 1.5f, true, false, 1180)]
    [InlineData(5, 1.5f, true, true, 2360)]
    public void A_series_multiplies_the_points_of_a_match(
        int chips, float combo, bool isTarget, bool isBonus, int points) =>
        Assert.Equal(points, M3Helper.GetScoreForSolutionGroup(chips, combo, isTarget, isBonus));

    /// <summary>
    /// Entries are divided by commas and read as colour_type; without a type the chip is a simple
    /// one. For ExtraMoves the first number is the amount, so 5_12 gives five and 0_12 is out of
    /// range. A faulty entry is left out and the others stay, as the 3 after 2_3_4 shows.
    /// </summary>
    [Theory]
    [InlineData("3,0_2,110_4, 5_12 ,0_9", "SimpleChip 3, SimpleBomb 0, MultiColorBomb 110, ExtraMoves 5, Duck 0", "")]
    [InlineData("", "", "")]
    [InlineData("2_3_4,3", "SimpleChip 3", "Type value can have only one separator: 2_3_4")]
    [InlineData("3_", "", "Type string must contain a value: 3_")]
    [InlineData("x_2", "", "Couldn't parse to int: x")]
    [InlineData("1_11", "", "Type value is not supported: 11")]
    [InlineData("0_12", "", "ExtraMoves amount must be a value between 1 and 9")]
    [InlineData("5_4", "", "Color value 5 is not supported for MultiColorBomb")]
    [InlineData("7", "", "Color Lemon for SimpleChip is not listed in OnUpdate colors for this level!")]
    public void A_generators_queue_is_read_and_its_faults_are_logged(string queue, string chips, string fault)
    {
        if (fault != "") ExpectError(fault);
        var read = M3Helper.ParseGeneratorSpawnList(queue, [ChipColor.Blue, ChipColor.Red]);

        Assert.Equal(chips, string.Join(", ", read.Select(chip => $"{chip.type} {chip.color:d}")));
        if (fault == "") Assert.Empty(Log);
        else Assert.Contains("Error while reading generator spawn queue: \n" + fault + "\n", Assert.Single(Log).Text);
    }

    /// <summary>
    /// The largest key comes first: b and d with 3, c and e with 2, then a. Players' results can
    /// hang on this order, so a change of the sort must keep it.
    /// </summary>
    [Fact]
    public void Sorting_keeps_its_own_order_of_equal_keys()
    {
        (int Key, char Name)[] items = [(1, 'a'), (3, 'b'), (2, 'c'), (3, 'd'), (2, 'e')];
        M3Helper.QuickSort(items.AsSpan(), static item => item.Key);
        Assert.Equal("bdcea", string.Concat(items.Select(item => item.Name)));
    }

    [Fact]
    public void Rewards_of_a_kind_add_up()
    {
        List<LevelReward> rewards = [new(LevelRewardType.Red, 1), new(LevelRewardType.Blue, 3)],
            more = [new(LevelRewardType.Red, 2), new(LevelRewardType.Pink, 1)];
        M3Helper.Merge(rewards, more);
        // The second merge gives red 1+2+2=5 and pink 1+1=2. It would also raise the pink in the
        // source list if both lists shared that reward, which the last check rules out.
        M3Helper.Merge(rewards, more);
        Assert.Equal([5, 3, 2], rewards.Select(static reward => reward.amount));
        Assert.Equal([2, 1], more.Select(static reward => reward.amount));
    }
}
