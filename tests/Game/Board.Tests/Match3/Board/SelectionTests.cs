/*
 * Plays taps on a small board and follows Slot.activeSlot, the one selected cell that the whole
 * board shares. A first tap selects a cell, and the next one swaps, moves the selection or ends
 * it, depending on where it lands. The moves left in the session tell whether a swap counted: they
 * stay at 9 unless one did.
 */
namespace Purlpaws.Tests.Match3;

public class SelectionTests : BoardTest
{
    /// <summary>
    /// Rows are written from the top down, so "b y y g" is row 0 and its first cell is 0,0. Several
    /// tests replace that row to place their own piece.
    /// </summary>
    const string Level = """
        goal score 9000 | moves 9 | colours red green blue yellow
        r g r y
        g r b b
        b y y g
        """;

    [Fact]
    public void A_tap_on_the_neighbour_of_a_selected_cell_swaps_them()
    {
        Start(Level);
        var chip = ChipAt(1, 2);
        SlotAt(1, 2).Activate();
        Assert.Same(SlotAt(1, 2), Slot.activeSlot);
        // The green chip at 1,2 and the red one below change places, which makes r r r in the top
        // row. The swap therefore counts and leaves 8 of 9 moves.
        SlotAt(1, 1).Activate();
        Assert.Null(Slot.activeSlot);
        Play(0.3);
        Assert.Equal(8, Session.movesCount);
        Assert.NotSame(SlotAt(1, 2), chip.slot);
    }

    [Fact]
    public void Other_taps_move_the_selection_or_end_it()
    {
        Start(Level);
        SlotAt(1, 2).Activate();
        // 2,1 touches 1,2 only at a corner, so the selection moves there instead of swapping. A
        // tap on the selected cell itself ends the selection, and during a pause nothing gets
        // selected.
        SlotAt(2, 1).Activate();
        Assert.Same(SlotAt(2, 1), Slot.activeSlot);
        SlotAt(2, 1).Activate();
        Assert.Null(Slot.activeSlot);
        Session.ChangeState(SessionAssistant.State.Pause);
        SlotAt(2, 1).Activate();
        Assert.Null(Slot.activeSlot);
    }

    [Fact]
    public void A_cell_that_is_selected_again_at_once_keeps_its_mark()
    {
        Start(Level);
        // The taps select, deselect and select again, 0.1 seconds apart. The fading out begun by
        // the second must not hide the mark that the third brings back; the longer wait gives it
        // time to do so.
        for (int tap = 0; tap < 3; tap++)
        {
            SlotAt(1, 2).Activate();
            Play(0.1);
        }
        Play(0.5);
        Assert.Same(SlotAt(1, 2), Slot.activeSlot);
        Assert.True(SlotAt(1, 2).look!.SelectionMark is { Enabled: true, Alpha: 1 });
    }

    [Theory]
    [InlineData("pearl")]
    [InlineData("box")]
    public void What_cannot_be_swapped_is_not_selected(string obstacle)
    {
        Start(Level.Replace("b y y g", obstacle + " y y g"));
        SlotAt(0, 0).Activate();
        Assert.Null(Slot.activeSlot);
        var art = SlotAt(0, 0).Node.GetBelow<Skeleton>()!;
        Assert.EndsWith("_press", art.Current()!.Clip);

        // Tapping the obstacle after its selected neighbour must not swap either: the selection
        // ends and no move is spent.
        SlotAt(1, 0).Activate();
        SlotAt(0, 0).Activate();
        Assert.Null(Slot.activeSlot);
        Assert.Equal(9, Session.movesCount);
    }

    [Theory]
    [InlineData(true, 0.3, true)]
    [InlineData(true, 1, false)]
    [InlineData(false, 0.3, false)]
    public void A_double_tap_sets_off_a_special_if_the_pet_allows_it(bool isAllowed, double pause, bool goesOff)
    {
        Start(Level.Replace("b y y g", "flower-b y y g"));
        var flower = ChipAt(0, 0);
        new Node("Pet").Add(new Character()).currentStats.BombTapDestroyEnabled = isAllowed;
        SlotAt(0, 0).Activate();
        Play(pause);
        SlotAt(0, 0).Activate();
        Assert.Equal(goesOff, flower.destroying);
    }

    [Fact]
    public void A_cell_that_is_switched_off_takes_no_touch_and_no_chip()
    {
        Start(Level);
        SlotAt(1, 1).slotCollider.Enabled = false;
        Assert.Null(M3Helper.GetSlotFromPosition(SlotAt(1, 1).Node.Position));
        // This is the swap that would make three reds, so the untouched 9 moves show that the
        // closed cell refused it.
        Swap(1, 2, Side.Bottom);
        Assert.Equal(9, Session.movesCount);
    }
}
