/*
 * Tests vines that grow from a pot along a set way and hold the chips they cover. Most tests lay
 * one row with a pot at 2,4, strike cells with Hit or make a move, and compare the columns in
 * Held. Growth comes after a move or by a direct call of VineRoot.Grow. The rest check what birds
 * and moths make of a vine, and which vines the level reader refuses.
 */
namespace Purlpaws.Tests.Match3.Blockers;

public class VineTests : BlockerTest
{
    const string Row = "r g pot(bird-y) b y r", Score = "goal score 9000000 | ";

    /// <summary>The columns whose chips the vines hold.</summary>
    static IEnumerable<int> Held => Slot.GetAll(static slot => slot.vineLocked).Select(static slot => slot.coord.x);

    /// <summary>
    /// The three hits share one event, so a single piece goes: the tip at column 5, though columns
    /// 3, 4 and the pot were struck.
    /// </summary>
    [Fact]
    public void Wherever_a_vine_is_hit_it_loses_its_tip_once_in_an_event()
    {
        Lay(Row, Score + "vine 2,4 5,4 grown 3");
        Assert.Equal([3, 4, 5], Held);
        Hit(3, Y);
        Hit(4, Y, isNewEvent: false, force: true);
        Hit(2, Y, isNewEvent: false);

        Assert.Equal([3, 4], Held);
        Assert.True(ChipAt(5, Y).CanDestroy());
    }

    /// <summary>
    /// The right vine holds 3 and 4, the left one 1. The first hit takes 4, then 1 goes and then 3.
    /// The fourth hit breaks the pot, so that Grow fails, and the fifth removes it and frees the
    /// bird. The three pieces and the pot bring 160 points.
    /// </summary>
    [Fact]
    public void The_pot_gives_up_its_longest_vine_first_then_breaks_then_goes()
    {
        Lay(Row, Score + "vine 2,4 5,4 grown 2 | vine 2,4 0,4 grown 1");
        foreach (int[] left in (int[][])[[1, 3], [3], []])
        {
            Hit(2, Y);
            Assert.Equal(left, Held);
        }
        Hit(2, Y);
        Assert.False(VineRoot.Grow());
        Hit(2, Y);
        Assert.Equal((ChipType.Bird, 3 * 20 + 100), (ChipAt(2, Y).chipType, Session.score));
    }

    [Fact]
    public void One_piece_grows_after_a_move()
    {
        Lay(Row, Score + "vine 2,4 5,4 grown 1");
        Move();
        Assert.Equal([3, 4], Held);
    }

    [Fact]
    public void Nothing_grows_after_a_move_that_has_hurt_a_vine()
    {
        Lay(Row, Score + "vine 2,4 5,4 grown 2");
        Chip.Swap(ChipAt(2, 1), Side.Bottom, swipeSpeed: 1);
        // The hit must come after the swap has been counted and before the board rests, so that
        // the damage falls into this move. The tip at 4 is lost and does not grow back.
        StepUntil(() => Session.swapEvent == 1, seconds: 1);
        Hit(3, Y);
        Rest();
        Assert.Equal([3], Held);
    }

    [Fact]
    public void It_does_not_grow_over_another_obstacle()
    {
        // The slide has two cells, so three steps take the soap from 5 to 4, just where the vine
        // would grow next.
        Lay("r g pot b y soap(r)", Score + "vine 2,4 4,4 grown 1 | slide 5,4 4,4");
        Hit(5, Y);
        Rest();
        Move();
        Assert.Equal([3], Held);
    }

    [Fact]
    public void A_piece_that_withers_before_it_is_seen_lets_the_board_fall()
    {
        Lay(Row, Score + "vine 2,4 5,4 grown 1");
        Session.EventCounter();
        Assert.True(VineRoot.Grow());
        // No frame has passed since the piece at 4 grew. Crushing 3 takes it along, and the board
        // must still come to rest.
        SlotAt(3, Y).block!.TotalCrush(null);
        Rest();
        Assert.Empty(Held);
    }

    [Fact]
    public void Birds_take_a_vine_from_its_tip_and_moths_keep_off_its_way()
    {
        Lay("bird-r moth(g) pot b y r", Score + "vine 2,4 5,4 grown 2");
        IEnumerable<int> Targets() => ((Bird)ChipAt(0, Y).logic).GetPriorityCandidates(isSmart: false)
            .Where(static slot => slot.block is Vine or VineRoot).Select(static slot => slot.coord.x);

        // A piece marked as taken drops out, and the next one towards the pot is offered: 4, then
        // 3, then the pot at 2.
        Assert.Equal([4], Targets());
        SlotAt(4, Y).block!.isTakenTarget = true;
        Assert.Equal([3], Targets());
        SlotAt(3, Y).block!.isTakenTarget = true;
        Assert.Equal([2], Targets());
        // Column 5 is still bare, but it lies on the way of the vine, so the moth may not fly
        // there.
        Assert.DoesNotContain(SlotAt(5, Y), BlockAt<Branch>(1, Y).GetFlySlots());
    }

    [Theory]
    [InlineData(Row, "", "Line 1: there is no \"vine\" for the pot at 2,4.")]
    [InlineData(Row, "| vine 3,4 5,4", "Line 6: a vine begins at a whole pot.")]
    [InlineData(Row, "| vine 2,4 4,4 grown 3", "Line 6: \"3\" should be a number from 0 to 2.")]
    [InlineData(Row, "| vine 2,4 4,4 | vine 2,4 3,4", "Line 6: there is an obstacle or another vine at 3,4.")]
    public void A_vine_that_cannot_be_is_refused(string row, string vines, string reason) =>
        AssertRefused(row, "goal score 9 " + vines, reason);
}
