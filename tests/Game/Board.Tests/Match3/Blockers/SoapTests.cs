/*
 * Plays out how a soap travels along its slide and what becomes of the cells it passes. A test
 * lays a board with the slide in its settings, strikes the soap at its current cell, lets the
 * board rest and then reads the slots. The soap moves, so a later hit must be aimed at its new
 * cell. The last test gives the level reader slides that it has to refuse.
 */
namespace Purlpaws.Tests.Match3.Blockers;

public class SoapTests : BlockerTest
{
    const string Score = "goal score 9000000 | ";

    /// <summary>
    /// A hit is worth three steps. On five cells two hits make six: 0 to 3, then 4, 3 and 2, with
    /// bubbles on all five. When the ends of the slide touch it is a ring, so six steps over four
    /// cells end two cells on, at 1,5.
    /// </summary>
    [Theory]
    [InlineData("slide 0,4 5,4", 1, 3, 4, 3)]
    [InlineData("slide 0,4 4,4", 2, 2, 4, 5)]
    [InlineData("slide 0,4 1,4 1,5 0,5", 2, 1, 5, 4)]
    public void Each_hit_is_three_cells_to_and_fro_or_round(string slide, int hits, int x, int y, int bubbles)
    {
        Lay("g b y r g b\nsoap(r) g b y r g", Score + slide);
        var soap = BlockAt<Soap>(0, Y);
        for (int i = 0; i < hits; i++)
        {
            // The second blow belongs to the same event and must not move the soap again, even
            // when forced.
            Hit(0, Y);
            Hit(0, Y, isNewEvent: false, force: true);
        }
        Rest();

        Assert.Same(soap, SlotAt(x, y).block);
        Assert.Equal(SlotAt(x, y).Node.Position, soap.Node.Position);
        Assert.Equal([SlotAt(x, y)], Slot.GetAll(static slot => slot.soapLocked));
        Assert.Equal(bubbles, Slot.GetAll(static slot => slot.soapBubble != null).Count);
    }

    [Fact]
    public void What_it_covers_is_safe_and_comes_back()
    {
        Lay("soap(bird-r) g b box2 r g", Score + "slide 0,4 5,4");
        var box = BlockAt<Block>(3, Y);
        var freed = new List<int>();
        Core.Get<SessionEventBus>()!.onChipUnlock += (_, _, coord) => freed.Add(coord.x);
        Assert.False(ChipAt(0, Y).CanDestroy());

        Hit(0, Y);
        Rest();
        Assert.Same(box, BlockAt<Soap>(3, Y).blockTarget);
        Assert.Equal([0, 1, 2], freed);

        // From 3 the soap goes to 4, 5 and back to 4, so the box is the block of its cell again,
        // still at level 2.
        Hit(3, Y);
        Rest();
        Assert.Equal((box, 2), (SlotAt(3, Y).block, box.level));
    }

    [Fact]
    public void It_stays_on_top_of_what_appears_in_its_cell()
    {
        Lay("soap(r) g b y r g", Score + "slide 0,4 5,4");
        var box = LevelText.Read(LevelOf("box g b y r g")).data[0].spawnSettings;
        // The new box must end up under the soap as its target and not take its place in the slot.
        Board.Spawn(new int2(0, Y), box, notify: true);

        Assert.IsType<Block>(BlockAt<Soap>(0, Y).blockTarget);
    }

    [Theory]
    [InlineData("soap g b y r g", "", "Line 1: there is no \"slide\" for the soap at 0,4.")]
    [InlineData("soap g # y r g", "| slide 0,4 5,4", "Line 6: there is no cell for the slide at 2,4.")]
    [InlineData("soap g b y r g", "| slide 0,4", "Line 6: a slide has at least two cells.")]
    [InlineData("soap g b y r g", "| slide 1,4 5,4", "Line 6: a slide leads over exactly one soap.")]
    [InlineData("soap g b y r soap", "| slide 0,4 3,4 | slide 5,4 3,4", "Line 6: two slides meet at 3,4.")]
    public void A_soap_without_a_way_of_its_own_is_refused(string row, string slides, string reason) =>
        AssertRefused(row, "goal score 9 " + slides, reason);
}
