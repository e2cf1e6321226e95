/*
 * Tests bags that are taped shut and the scissors that cut them open. Lay puts a row on the board,
 * with a tape from the bag to the scissors; each counted hit sends the scissors one cell along it,
 * and what lay there takes their old place. Rest lets a run finish before the result is read,
 * except where a test needs to act or look in the middle of one.
 */
namespace Purlpaws.Tests.Match3.Blockers;

public class BagTests : BlockerTest
{
    /// <summary>
    /// The score asked for is far out of reach, so points from the hits don't end the level.
    /// </summary>
    const string Tape = "goal score 9000000 | tape 0,4 3,4";

    [Fact]
    public void Each_hit_is_one_cut_and_the_one_after_the_last_opens_the_bag()
    {
        Lay("bag(bird-r) g b scissors r g", Tape);
        var bag = BlockAt<BagController>(0, Y);
        Hit(3, Y);
        Hit(3, Y, isNewEvent: false);
        Hit(3, Y, isNewEvent: false, force: true);
        Rest();
        // Three hits make two cuts: the second belongs to the first one's event and is not forced,
        // so it doesn't count. The scissors go from 3 to 2 to 1, and blue and green each move one
        // cell to the right.
        Assert.Equal((Side.Left, 0), (BlockAt<Scissors>(1, Y).moveSide, bag.TapePartsCount));
        Assert.Equal((ChipColor.Green, ChipColor.Blue), (ChipAt(2, Y).color, ChipAt(3, Y).color));
        Assert.Empty(Slot.GetAll(static slot => slot.tapePart != null));

        // The tape is used up, so this hit opens the bag instead of cutting.
        Hit(1, Y);
        StepUntil(BagController.IsAnyBagCrushing, seconds: 1);
        Assert.False(Session.CanIWait());
        Rest();
        Assert.Equal((ChipType.Bird, 1, 5000), (ChipAt(0, Y).chipType, Session.currentBagCount, Session.score));
        Assert.Empty(Slot.folder!.GetAllBelow<IBlock>());
    }

    [Fact]
    public void A_selected_chip_that_the_scissors_carry_off_is_let_go()
    {
        Lay("bag g b scissors r g", Tape);
        SlotAt(2, Y).Activate();
        Hit(3, Y);
        Rest();
        Assert.Null(Slot.activeSlot);
    }

    /// <summary>
    /// One hit is enough whatever the obstacle's level: even box5 is gone, and its yellow chip lies
    /// at 3, where the scissors started.
    /// </summary>
    [Theory]
    [InlineData("box5(y)")]
    [InlineData("net2(y)")]
    [InlineData("moth2(y)")]
    [InlineData("clock9(box(y))")]
    [InlineData("pot1(y)")]
    public void What_stands_on_the_tape_goes_at_once_and_its_chip_lands_behind_the_scissors(string obstacle)
    {
        Lay($"bag g {obstacle} scissors r g", Tape);
        Hit(3, Y);
        Rest();

        BlockAt<Scissors>(2, Y);
        Assert.Equal((ChipColor.Yellow, false), (ChipAt(3, Y).color, SlotAt(3, Y).hasBlock));
    }

    [Fact]
    public void What_cannot_be_cut_stops_the_scissors_but_not_the_level()
    {
        Lay("y r g b y r\nbag g soap(b) scissors r g", Tape + " | slide 2,4 2,5");
        Hit(3, Y);
        Rest();

        // The hit must leave nothing pending: a crush still counted or a blocker left in the
        // session could hold up the turn. The tape under the soap stays uncut.
        Assert.Equal((0, false), (BlockAt<Scissors>(3, Y).crushCount, Scissors.IsAboutToMove()));
        Assert.NotNull(SlotAt(2, Y).tapePart);
        Assert.Empty(Session.matchBlockers);
    }

    [Fact]
    public void A_hit_during_a_run_is_lost()
    {
        Lay("bag g box scissors r g", Tape);
        var scissors = BlockAt<Scissors>(3, Y);
        Hit(3, Y);
        // By now the scissors belong to cell 2 but are still on their run, so the next hit comes
        // too early; a counted one would have taken them to 1.
        StepUntil(() => scissors.slot.coord.x == 2, seconds: 2);
        scissors.BlockCrush(force: true, BlockCrushParams.None);
        Rest();

        Assert.Same(scissors, SlotAt(2, Y).block);
    }

    [Theory]
    [InlineData("bag g cake-r-g-b(box2) < scissors g\nr b ^ ^ y r")]
    [InlineData("bag g cake-r-g-b <(box2) scissors g\nr b ^ ^ y r")]
    [InlineData("bag g b beads-r-g-b(box2) scissors g\nr b g b y r")]
    public void What_comes_out_from_under_a_cut_obstacle_is_not_lost(string rows)
    {
        Lay(rows, "goal score 9000000 | tape 0,5 4,5");
        for (int i = 0; i < 2; i++)
        {
            Slot.GetAll(static slot => slot.block is Scissors)[0].block!.BlockCrush(force: true, BlockCrushParams.None);
            Rest();
        }
        GameLoop.Step(300);
        // A box that came out must be the one its slot knows. If it were only left in the scene,
        // the slot would point to something else or to nothing.
        Assert.All(Slot.folder!.GetAllBelow<Block>(), static box => Assert.Same(box, box.slot.block));
        // They started at x 4, so two cuts bring them to 2 or further.
        Assert.True(Slot.GetAll(static slot => slot.block is Scissors)[0].coord.x <= 2);
    }

    [Theory]
    [InlineData("bag g b scissors r g", "", "Line 1: there is no \"tape\" for the bag at 0,4.")]
    [InlineData("bag g b scissors r g", "| tape 3,4 0,4", "Line 6: a tape leads from a bag to scissors.")]
    [InlineData("bag # b scissors r g", "| tape 0,4 3,4", "Line 6: there is no cell for the tape at 1,4.")]
    [InlineData("bag basket-r b scissors r g", "| tape 0,4 3,4", "Line 6: the scissors would never get past 1,4.")]
    [InlineData("bag g b scissors r bag", "| tape 0,4 3,4 | tape 5,4 3,4", "Line 6: two tapes meet at 3,4.")]
    [InlineData("box(bag) g b scissors r g", "| tape 0,4 3,4", "Line 1: nothing can hold the bag at 0,4.")]
    public void A_bag_that_could_never_open_is_refused(string row, string tapes, string reason) =>
        AssertRefused(row, "goal bags " + tapes, reason);
}
