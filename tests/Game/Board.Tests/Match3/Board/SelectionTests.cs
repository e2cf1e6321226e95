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
        SlotAt(2, 1).Activate();
        Assert.Same(SlotAt(2, 1), Slot.activeSlot);
        SlotAt(2, 1).Activate();
        Assert.Null(Slot.activeSlot);
        Session.ChangeState(SessionAssistant.State.Pause);
        SlotAt(2, 1).Activate();
        Assert.Null(Slot.activeSlot);
    }

    [Fact]
    public void ACellThatIsSelectedAgainAtOnceKeepsItsMark()
    {
        Start(Level);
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
    public void WhatCannotBeSwappedIsNotSelected(string obstacle)
    {
        Start(Level.Replace("b y y g", obstacle + " y y g"));
        SlotAt(0, 0).Activate();
        Assert.Null(Slot.activeSlot);
        var art = SlotAt(0, 0).Node.GetBelow<Skeleton>()!;
        Assert.EndsWith("_press", art.Current()!.Clip);

        SlotAt(1, 0).Activate();
        SlotAt(0, 0).Activate();
        Assert.Null(Slot.activeSlot);
        Assert.Equal(9, Session.movesCount);
    }

    [Theory]
    [InlineData(true, 0.3, true)]
    [InlineData(true, 1, false)]
    [InlineData(false, 0.3, false)]
    public void ADoubleTapSetsOffASpecialIfThePetAllowsIt(bool isAllowed, double pause, bool goesOff)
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
    public void ACellThatIsSwitchedOffTakesNoTouchAndNoChip()
    {
        Start(Level);
        SlotAt(1, 1).slotCollider.Enabled = false;
        Assert.Null(M3Helper.GetSlotFromPosition(SlotAt(1, 1).Node.Position));
        Swap(1, 2, Side.Bottom);
        Assert.Equal(9, Session.movesCount);
    }
}
