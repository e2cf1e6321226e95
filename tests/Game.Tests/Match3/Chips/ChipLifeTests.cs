/*
 * Makes one matching swap on a full board and checks that the move is paid, points are given and
 * the board comes to rest, filled again.
 */
namespace Purlpaws.Tests.Match3.Chips;

public class ChipLifeTests : BoardTest
{
    [Fact]
    public void Three_in_a_row_are_cleared_and_the_board_fills_up_again()
    {
        Start("""
            goal score 100000 | moves 5 | colours red green blue
            r g b g
            g r g b
            b g r g
            g r b r
            """);
        // Taken before the swap, which brings the red chip at 2,1 down between the other two.
        var matched = new[] { ChipAt(1, 0), ChipAt(2, 1), ChipAt(3, 0) };

        Swap(2, 0, Side.Top);

        Assert.All(matched, chip => Assert.True(chip.IsReleasing || chip.slot != null));
        Assert.Equal(4, Session.movesCount);
        Assert.True(Session.score > 0);
        // No frames are played after Swap, so the board must already be at rest when it returns.
        Slot.ForEach(slot => Assert.True(slot.chip is { busy: false, falling: false, destroying: false, IsInPlace: true }));
        Assert.Empty(Chip.busyList);
        Assert.True(Session.m_isGravityAllowed);
        Assert.DoesNotContain(Log, entry => entry.Kind is LogKind.Error or LogKind.Exception);
    }
}
