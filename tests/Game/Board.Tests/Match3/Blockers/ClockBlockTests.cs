/*
 * Checks when clocks lose levels, what their faces show and when they ring, also beneath a soap or
 * a net. Moves drive the countdown, while a hit strikes one clock directly. Rest and Play let the
 * shows run, because a clock's level can change well before its cell is free.
 */
namespace Purlpaws.Tests.Match3.Blockers;

public class ClockBlockTests : BlockerTest
{
    [Fact]
    public void Every_move_takes_a_level_and_the_faces_share_one_scale()
    {
        Lay("clock2(bird-r) g b y r clock4");
        Move();
        Play(1);
        // Both faces measure against the highest clock, 4: after one move the levels are 1 and 3,
        // so the times are 1 - 1/4 and 1 - 3/4.
        Assert.Equal((0.75f, 0.25f), (FaceAt(0), FaceAt(5)));

        Hit(0, Y);
        // Gravity is held while the clock rings, so nothing can fall into its cell too early.
        Assert.False(Session.m_isGravityAllowed);
        Rest();
        Assert.Equal((ChipType.Bird, false), (ChipAt(0, Y).chipType, SlotAt(0, Y).hasBlock));
        Assert.Equal(3, SlotAt(5, Y).block!.level);
    }

    [Fact]
    public void It_runs_down_between_two_moves_however_quick_the_hand()
    {
        Lay("clock4 g r y b y\nb r g r b y");
        Chip.Swap(ChipAt(2, 1), Side.Bottom, swipeSpeed: 1);
        // The second swap is tried in every frame until it is accepted, so it comes as early as
        // the game allows. Each move must still take its level: 4 - 2 = 2.
        for (GameLoop.Step(); Session.movesDone < 2; GameLoop.Step())
            Chip.Swap(ChipAt(2, Y + 1), Side.Bottom, swipeSpeed: 1);
        Rest();
        Assert.Equal(2, SlotAt(0, Y + 1).block!.level);
    }

    [Fact]
    public void Under_a_soap_it_runs_down_but_rings_only_when_the_soap_has_left()
    {
        Lay("soap(r) g b clock(bird-y) r g", "goal score 9000000 | slide 0,4 5,4");
        var clock = BlockAt<ClockBlock>(3, Y);
        Hit(0, Y);
        Rest();
        Move();
        Play(2);
        // The clock has reached 0 but remains the soap's target. It rings only after the next hit
        // has removed the soap.
        Assert.Equal((0, clock), (clock.level, BlockAt<Soap>(3, Y).blockTarget));

        Hit(3, Y);
        Rest();
        Assert.Equal((ChipType.Bird, false), (ChipAt(3, Y).chipType, SlotAt(3, Y).hasBlock));
    }

    [Fact]
    public void One_that_shows_through_a_net_does_not_run_yet()
    {
        Lay("net(clock) g b y r g");
        Move();
        Play(2);
        // The slot's block is the net, so the clock has to be looked up in the shared list.
        Assert.Equal(1, Assert.Single(ClockBlock.all).level);
    }

    [Theory]
    [InlineData("box3")]
    [InlineData("egg3")]
    public void What_lay_under_it_does_not_hide_how_it_rings(string under)
    {
        Lay($"clock({under}) g b y r g");
        var clock = SlotAt(0, Y).block!;
        Hit(0, Y);
        StepUntil(() => SlotAt(0, Y).block != clock, seconds: 5);
        // For a while both arts share the cell, and the departing clock must be drawn above the
        // block it uncovers.
        Assert.True(OrderOf(clock) > OrderOf(SlotAt(0, Y).block!));

        static int OrderOf(IBlock block) => block.Node.GetBelow<Skeleton>()!.SortingOrder;
    }

    static float FaceAt(int x) => SlotAt(x, Y).block!.Node.GetBelow<Skeleton>()!.Current()!.Time;
}
