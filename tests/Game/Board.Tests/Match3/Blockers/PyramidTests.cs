/*
 * Checks pyramids, which draw rings of their own colour from the board and are counted once they
 * have all they need. Hits on covers release rings in a chosen order, and the tests wait for the
 * count, since a ring has to fly before it arrives.
 */
namespace Purlpaws.Tests.Match3.Blockers;

public class PyramidTests : BlockerTest
{
    [Fact]
    public void It_takes_the_free_rings_of_its_colour_and_counts_when_it_has_all()
    {
        Lay("pyramid2-red(bird-g) moth(ring1-red) ring1-blue net(ring5-red) pyramid-green box(ring1-green)",
            "goal pyramids");
        // The moth does not hold its ring, so the pyramid has gone from 2 to 1. The blue ring
        // stays, and the net keeps the second red one.
        Assert.Equal((1, false, true), (SlotAt(0, Y).block!.level, SlotAt(1, Y).hasChip, SlotAt(2, Y).hasChip));
        Hit(3, Y);
        StepUntil(() => Session.currentPyramidsCount == 1, seconds: 5);
        Assert.Equal(ChipType.Bird, ChipAt(0, Y).chipType);
    }

    [Fact]
    public void One_that_is_flying_away_leaves_further_rings_to_the_next()
    {
        Lay("pyramid-red pyramid-red net(ring1-red) net(ring2-red) r g");
        Hit(2, Y);
        StepUntil(() => !SlotAt(0, Y).hasBlock, seconds: 5);
        // The first pyramid has left its cell by now, so the second ring has to go to the other
        // one, or the count would stop at 1.
        Hit(3, Y);
        StepUntil(() => Session.currentPyramidsCount == 2, seconds: 5);
    }

    [Fact]
    public void A_ring_arrives_though_a_bird_has_aimed_at_it()
    {
        // Frees the ring at twelve different moments of the bird's flight, from 0 to 55 frames
        // after its start.
        for (int frames = 0; frames < 60; frames += 5)
        {
            Lay("pyramid-red g net(ring1-red) y bird-b g");
            Session.EventCounter();
            ((Bird)ChipAt(4, Y).logic).SetSlotToCrush(new int2(2, Y));
            ChipAt(4, Y).DestroyChip();
            GameLoop.Step(frames);
            Hit(2, Y);
            StepUntil(() => Session.currentPyramidsCount == 1, seconds: 8);
        }
    }

    [Theory]
    [InlineData("pyramid2-red ring1-red ring1-red ring2-blue r g",
        "Line 1: there are only 1 of 2 different rings for the pyramid at 0,4.")]
    [InlineData("pyramid3 g b y r g", "Line 1: a pyramid has one colour, such as pyramid3-red.")]
    public void One_that_cannot_be_is_refused(string rows, string reason) =>
        AssertRefused(rows, "goal score 9", reason);
}
