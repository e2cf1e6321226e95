/*
 * Tests baskets, which gather hits and then throw chips of their colour onto the board. Hits are
 * made on a laid row, and the thrown chips are found by purple, a colour that the row doesn't
 * have. A throw takes time, so tests either rest until it has landed or announce the end of the
 * game, which makes a full basket throw at once.
 */
namespace Purlpaws.Tests.Match3.Blockers;

public class BasketTests : BlockerTest
{
    [Fact]
    public void The_third_hit_makes_it_throw_its_colour_and_begin_anew()
    {
        Lay("basket-purple-2 g b y r g");
        var basket = BlockAt<Basket>(0, Y);
        for (int i = 0; i < 3; i++)
        {
            Assert.Equal(i + 1, basket.level);
            Hit(0, Y);
            // Same event, so it must not count even though it is forced; otherwise the level would
            // rise by two in a pass.
            Hit(0, Y, isNewEvent: false, force: true);
        }
        Assert.True(Session._IsLocked);
        Rest();

        var thrown = Chip.GetAll(static chip => chip.color == ChipColor.Purple);
        Assert.Equal((1, 2), (basket.level, thrown.Count));
        Assert.All(thrown, static chip => Assert.True(chip is { IsAtLocalZero: true, willDestroy: false }));
        Play(1);
        // A chip still in the scene but in no slot would make the counts differ.
        Assert.Equal(Chip.GetAll().Count, Slot.folder!.GetAllBelow<Chip>().Count);
    }

    /// <summary>
    /// None means that the cell is passed over. A bird in a net stays a bird and takes the new
    /// colour, but it can't become fish; a chip that is red already gains nothing from red.
    /// </summary>
    [Theory]
    [InlineData("g", ChipColor.Red, ChipType.SimpleChip)]
    [InlineData("net(bird-g)", ChipColor.Red, ChipType.Bird)]
    [InlineData("bird-g", ChipColor.Fish, ChipType.None)]
    [InlineData("r", ChipColor.Red, ChipType.None)]
    [InlineData("f", ChipColor.Red, ChipType.None)]
    [InlineData("multi", ChipColor.Red, ChipType.None)]
    [InlineData("box", ChipColor.Red, ChipType.None)]
    [InlineData("|", ChipColor.Red, ChipType.None)]
    public void It_changes_only_the_colour_and_only_of_some_chips(string cell, ChipColor color, ChipType thrown)
    {
        Lay($"y {cell} b y r g");
        Assert.Equal(thrown, Basket.TypeForSlot(SlotAt(1, Y), color));
    }

    [Fact]
    public void One_that_waits_throws_at_once_when_the_level_is_about_to_end()
    {
        Lay("basket3-purple-1 g b y r g");
        Hit(0, Y);
        Core.Get<SessionEventBus>()!.GameAboutToEnd();
        // No frame has run since the hit, so the chip must already be there.
        Assert.Single(Chip.GetAll(static chip => chip.color == ChipColor.Purple));
    }

    [Fact]
    public void A_chip_lands_though_scissors_have_moved_it_in_the_air()
    {
        // Ninety-nine chips are more than the row has cells, so the throw also aims at those that
        // the scissors are just shifting.
        Lay("bag g scissors r basket3-purple-99 g", "goal score 9000000 | tape 0,4 2,4");
        Hit(2, Y);
        Hit(4, Y);
        Core.Get<SessionEventBus>()!.GameAboutToEnd();
        Rest();
        Assert.Empty(Chip.busyList);
    }

    [Theory]
    [InlineData("basket", "a basket has one colour, such as basket-red")]
    [InlineData("basket-mauve", "no colour is called \"mauve\"")]
    [InlineData("basket-red-0", "a basket throws 1 to 99 chips, not 0")]
    [InlineData("basket-red(bird)", "\"basket\" can't hold \"bird\"")]
    public void A_basket_that_cannot_be_is_refused(string cell, string reason) =>
        AssertRefused($"{cell} g b y r g", "goal score 9", $"Line 1: {reason}.");
}
