/*
 * Checks, on a full board with one box in the lower left corner, which cells the balancer picks
 * for a given special and which ones it finds around walls.
 */
namespace Purlpaws.Tests.Match3;

public class PlacementTests : BoardTest
{
    const string OneBox = """
        goal boxes | moves 9 | colours red green blue yellow
        r g b y r g b
        b y r g b y r
        r g b y r g b
        b y r g b y r
        r g b y r g b
        b y r g b y r
        box3 g b y r g b
        wall beads 1 under 5,5
        """;

    [Fact]
    public void A_given_special_goes_where_it_reaches_the_goal()
    {
        Start(LevelText.Read(OneBox));
        var useful = Session.balancer.GetBestSlotsForPowerupPlacement();
        var best = Session.balancer.GetBestSlotForPowerupPlacement()!;

        Assert.Contains(best, useful);
        Assert.DoesNotContain(Slot.GetSlot(0, 0), useful);
        Assert.DoesNotContain(Slot.GetSlot(3, 6), useful);
        // The cells passed in are left out: without the best one another is chosen, and with all
        // of them left out the answer is null.
        Assert.NotSame(best, Session.balancer.GetBestSlotForPowerupPlacement([best.coord]));
        var everywhere = Slot.GetAll().ConvertAll(static slot => slot.coord);
        Assert.Null(Session.balancer.GetBestSlotForPowerupPlacement(everywhere));
        // The wall lies under 5,5, so it has 5,4 on its other side.
        Assert.Equal([new(5, 4), new(5, 5)], Balancer.GetSlotsAroundWalls().Select(static slot => slot.coord));
    }
}
