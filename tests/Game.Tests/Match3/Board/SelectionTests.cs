/*
 * Taps cells through Activate and follows Slot.activeSlot, the one selection that the whole board
 * shares.
 */
namespace Purlpaws.Tests.Match3;

public class SelectionTests : BoardTest
{
    const string Level = """
        goal score 9000 | moves 9 | colours red green blue yellow
        r g r y
        g r b b
        b y y g
        """;

    [Fact]
    public void ATapOnTheNeighbourOfASelectedCellSwapsThem()
    {
        Start(Level);
        var chip = ChipAt(1, 2);
        SlotAt(1, 2).Activate();
        Assert.Same(SlotAt(1, 2), Slot.activeSlot);
        // The swap brings the red chip between the two reds of the top row, so it makes a match
        // and costs one of the nine moves.
        SlotAt(1, 1).Activate();
        Assert.Null(Slot.activeSlot);
        Play(0.3);
        Assert.Equal(8, Session.movesCount);
        Assert.NotSame(SlotAt(1, 2), chip.slot);
    }

    [Fact]
    public void OtherTapsMoveTheSelectionOrEndIt()
    {
        Start(Level);
        SlotAt(1, 2).Activate();
        // The two cells touch only at a corner, so nothing is swapped and the selection moves on.
        SlotAt(2, 1).Activate();
        Assert.Same(SlotAt(2, 1), Slot.activeSlot);
        SlotAt(2, 1).Activate();
        Assert.Null(Slot.activeSlot);
        Session.ChangeState(SessionAssistant.State.Pause);
        SlotAt(2, 1).Activate();
        Assert.Null(Slot.activeSlot);
    }
}
