/*
 * Mixes a multi chip with a simple one by a rule built in the test, and checks the board at once
 * and again after four seconds.
 */
namespace Purlpaws.Tests.Match3;

/// <summary>Rows of the table of mixes that leave the other chip to the session.</summary>
public class MixRuleTests : BoardTest
{
    /// <summary>
    /// The box at (0, 2) touches the other chip's cell (1, 1) only diagonally, so its drop from
    /// level 2 to 1 shows that the hit reaches corners too.
    /// </summary>
    [Theory]
    [InlineData(false, 2)]
    [InlineData(true, 1)]
    public void The_other_chip_is_hidden_or_else_destroyed_with_a_hit_around_it(bool destroySecondary, int boxLevel)
    {
        Start("""
            goal score 900000 | moves 30 | colours red green blue yellow | fall nowhere
            box2 b y
            multi g r
            y b g
            """);
        var (multi, other) = (ChipAt(0, 1), ChipAt(1, 1));
        var rule = new Mix(new(ChipType.MultiColorBomb, ChipType.SimpleChip), MixFunction.SimpleMix)
        {
            destroySecondary = destroySecondary,
        };
        Session.EventCounter();
        Session.MixChips(multi, other, rule);
        Assert.Equal((multi, true, boxLevel), (ChipAt(1, 1), other.destroying, SlotAt(0, 2).block!.level));

        Play(4);
        // The mix took the colour of the other chip, so the second green at (2, 0) must be gone as
        // well.
        Assert.DoesNotContain(Chip.GetAll(), static chip => chip.color is ChipColor.Green or ChipColor.Universal);
        Assert.Empty(Chip.busyList);
        Assert.Empty(Log);
    }
}
