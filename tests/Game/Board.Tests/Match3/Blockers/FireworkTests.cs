/*
 * Checks fireworks, two-by-two obstacles that lose a level for each wanted special on the board
 * and clear it with a wave when they are full. Specials come from the layout or from AddPowerup,
 * and the firework collects them by itself; the tests then wait and inspect the chips and blocks
 * left over. The main block, in the upper left cell, carries the level.
 */
namespace Purlpaws.Tests.Match3.Blockers;

public class FireworkTests : BlockerTest
{
    [Fact]
    public void It_takes_only_its_specials_and_leaves_plain_chips_for_them()
    {
        Lay("firework5-bird-multi < bird-r flower-g multi net(bird-b)\n^ ^ y r g y");
        Rest();
        // The red bird and the multi have been taken, leaving a plain red chip and a fish. The
        // flower is not wanted, and the net still protects the blue bird.
        Assert.Equal([new(ChipType.SimpleChip, ChipColor.Red), new(ChipType.SimpleBomb, ChipColor.Green),
            new(ChipType.SimpleChip, ChipColor.Fish), new ChipIdentity(ChipType.Bird, ChipColor.Blue)],
            Enumerable.Range(2, 4).Select(x => SlotAt(x, Y + 1).GetChipIdentity()));

        Hit(0, Y + 1);
        Hit(5, Y + 1);
        Rest();
        // Two specials went at the start and the bird from the net makes three, so 5 - 3 = 2. The
        // direct hit on the firework took nothing.
        Assert.Equal((2, ChipType.SimpleChip), (SlotAt(0, Y + 1).block!.level, ChipAt(5, Y + 1).chipType));
    }

    [Fact]
    public void Two_share_one_special_and_one_wave_in_which_each_hits_once()
    {
        Lay("firework-bird < box5 g firework-bird <\n^ ^ y r ^ ^");
        Board.AddPowerup(new int2(3, Y), ChipType.Bird, ChipColor.Red, notify: true);
        // The special is claimed at once and leaves a plain chip, before either firework goes off.
        Assert.Equal(ChipType.SimpleChip, ChipAt(3, Y).chipType);
        Rest();

        // The box loses one layer to each firework, 5 - 2 = 3, and is the only block left on the
        // board.
        Assert.Equal(3, Assert.Single(Slot.folder!.GetAllBelow<IBlock>()).level);
        Assert.Empty(Chip.GetAll());
    }

    [Fact]
    public void It_takes_its_parts_back_from_under_a_soap()
    {
        Lay("firework-bird < b g y r\n^ ^(box5) y r soap(g) y", "goal score 9000000 | slide 4,4 1,4");
        // The hit sends the soap along its path onto 1,4, one of the firework's cells. The
        // firework must then be able to remove a part that is no longer the slot's top block.
        Hit(4, Y);
        Rest();
        Board.AddPowerup(new int2(5, Y), ChipType.Bird, ChipColor.Red, notify: true);
        StepUntil(() => !SlotAt(0, Y).hasBlock, seconds: 5);

        // The soap now covers the box that lay under that part.
        Assert.IsType<Block>(BlockAt<Soap>(1, Y).blockTarget);
    }

    [Fact]
    public void A_move_that_makes_its_special_is_worth_more()
    {
        const string rows = "firework-{0} < r g r r\n^ ^ y r g y";
        int Worth(string special)
        {
            Lay(rows.Replace("{0}", special));
            // Moving the red chip up joins four reds in the upper row. That makes a flower, so
            // only the firework that wants flowers adds its bonus to the move.
            return Session.FindMoves().Single(move => move.from == new int2(3, Y) && move.to.y > Y).potential;
        }
        Assert.Equal(Worth("bird") + Match3PotentialsMap.TargetChip, Worth("flower"));
    }

    [Theory]
    [InlineData("firework-flower")]
    [InlineData("firework2-flower")]
    public void One_that_the_feast_fills_does_not_hold_up_the_end(string firework)
    {
        // Chips must fall here, so that the feast after the win has specials to make.
        Start(LevelOf($"{firework} < b g y r\n^ ^ y r g box", "goal boxes").Replace("fall nowhere | ", ""));
        var main = BlockAt<Firework>(0, Y + 1);
        // The only box goes, which meets the goal while the firework is still waiting.
        Hit(5, Y);
        StepUntil(() => Session.currentState == SessionAssistant.State.BonusGame, seconds: 20);
        // The feast has to end by itself, also when the firework still needs two specials.
        StepUntil(() => Session.currentState != SessionAssistant.State.BonusGame, seconds: 40);
        Assert.Equal(0, main.level);
    }

    [Theory]
    [InlineData("firework < b g y r\n^ ^ y r g y", "Line 1: a firework wants specials, such as firework3-bird.")]
    [InlineData("firework-duck < b g y r\n^ ^ y r g y", "Line 1: no special is called \"duck\".")]
    [InlineData("firework-bird < < < y r",
        "Line 1: a firework needs two by two cells, with its word in the upper left one, at 0,4.")]
    [InlineData("firework-bird < b g y r\n^ box(^) y r g y",
        "Line 2: only one carpet can lie over the firework at 1,4.")]
    [InlineData("box < b g y r", "Line 1: no obstacle of several cells is behind the arrow at 1,4.")]
    [InlineData("> < b g y r", "Line 1: no obstacle of several cells is behind the arrow at 0,4.")]
    public void A_firework_that_cannot_be_is_refused(string rows, string reason) =>
        AssertRefused(rows, "goal score 9", reason);
}
