/*
 * Checks pin cushions, which take hits of their own colour or a random one and count for the level
 * only if the goal asks for them. The last test covers the race between a cushion still in flight
 * and the clock.
 */
namespace Purlpaws.Tests.Match3.Blockers;

public class PinCushionTests : BlockerTest
{
    [Fact]
    public void A_wrong_colour_does_not_use_up_the_event_and_a_random_one_counts()
    {
        Lay("cushion4-red g b y r g");
        Hit(0, Y, color: ChipColor.Blue);
        Hit(0, Y, isNewEvent: false, color: ChipColor.Red);
        Hit(0, Y, isNewEvent: false, color: ChipColor.Red);
        Hit(0, Y, color: ChipColor.Random);
        // Of four hits two count: the first red, which the blue did not spoil, and the random one
        // in a new event, so 4 - 2 = 2.
        Assert.Equal(2, BlockAt<PinCushion>(0, Y).level);
    }

    [Theory]
    [InlineData("goal cushions", 1000, 1)]
    [InlineData("goal score 900000", 100, 0)]
    public void It_counts_only_where_it_is_wanted(string goal, int score, int count)
    {
        Lay("cushion4-red(box(bird-g)) g b y r cushion-blue", goal);
        var cushion = BlockAt<PinCushion>(0, Y);
        int answers = 0;
        cushion.TotalCrush(() => answers++);
        cushion.TotalCrush(() => answers++);
        StepUntil(() => answers == 2, seconds: 3);
        // The box beneath goes as well, whatever the goal is, and leaves the bird in the cell.
        Assert.Equal((score, count, ChipType.Bird),
            (Session.score, Session.currentPinCushionCount, ChipAt(0, Y).chipType));
    }

    [Fact]
    public void The_last_one_that_flies_to_the_goal_as_the_time_runs_out_wins_without_an_offer_of_more()
    {
        Lay("cushion-red g b y r g", "goal cushions | seconds 60");
        int offers = 0;
        Core.Get<SessionEventBus>()!.onNoMoreMoves += () => offers++;
        Session.timeLeft = 0;
        // The time is already up when the last cushion is hit, yet the win must come without
        // onNoMoreMoves being raised.
        Play(1.2);
        Hit(0, Y, color: ChipColor.Red);
        Play(4);
        Assert.Equal((true, 0), (Session.reachedTheTarget, offers));
    }
}
