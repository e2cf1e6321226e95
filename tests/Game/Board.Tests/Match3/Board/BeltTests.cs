/*
 * Checks conveyor belts, which carry chips one cell on when Roll is called with a move number. The
 * slots of the chips change at once, while the chips stay busy and gravity is held back until the
 * movement has been shown. The tests also cover a blocked belt and a board released during a roll.
 */
namespace Purlpaws.Tests.Match3;

public class BeltTests : EmptyBoardTest
{
    [Theory]
    [InlineData(". . . / belt 0,0 2,0", "0,0 1,0 2,0")]
    [InlineData(". . / . . / belt 0,0 0,1 1,1 1,0", "0,0 0,1 1,1 1,0")]
    public void Each_chip_goes_one_cell_on_and_the_last_one_to_the_start(string level, string way)
    {
        Build(level);
        var chips = way.Split(' ').Select(Put).ToList();
        var cells = chips.ConvertAll(static chip => chip.slot!);

        Assert.True(Conveyor.Roll(1));
        // The same move number rolls a belt once only.
        Assert.False(Conveyor.Roll(1));
        // The remainder sends the last chip to the start: of three, the one at 2,0 lands at 0,0.
        for (int i = 0; i < chips.Count; i++) Assert.Same(cells[(i + 1) % cells.Count], chips[i].slot);
        Assert.False(Session.m_isGravityAllowed);

        Play(0.5);
        Assert.All(chips, static chip => Assert.True(chip.busy));
        Play(0.1);
        Assert.All(chips, static chip =>
            Assert.Equal((false, Vector2.Zero, Vector2.One),
                (chip.busy, chip.Node.LocalPosition, chip.Node.LocalScale)));
        Assert.True(Session.m_isGravityAllowed);
        Assert.Empty(Log);
    }

    [Fact]
    public void An_obstacle_stops_the_whole_belt()
    {
        Build(". . box1 / belt 0,0 2,0");
        var chip = Put("0,0");
        Assert.False(Conveyor.Roll(1));
        Assert.Equal(new int2(0, 0), chip.slot!.coord);
        SlotAt(2, 0).block!.Release();
        SlotAt(2, 0).block = null;
        // The refused roll left the chip where it was; with the box gone the belt runs again.
        Assert.True(Conveyor.Roll(2));
    }

    [Fact]
    public void A_board_that_is_given_back_in_the_middle_of_a_roll_lets_go_of_all()
    {
        Build(". . . / belt 0,0 2,0");
        Conveyor.Roll(1);
        Board.ReleaseField();
        Assert.Equal(0, Conveyor.AllCount);
        Assert.True(Session.m_isGravityAllowed);
        Build(". . . / belt 0,0 2,0");
        // The last roll must be back at 0, or move 1 of the new board would count as done already.
        Assert.Equal((1, 0), (Conveyor.AllCount, Conveyor.lastRoll));
        Play(7);
        Assert.Empty(Log);
    }
}
