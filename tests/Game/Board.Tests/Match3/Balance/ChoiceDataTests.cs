/*
 * Checks that TryGetBirdCoord gives out the entries for an index in list order, removes each one,
 * and leaves those of other indices alone.
 */
namespace Purlpaws.Tests.Match3;

public class ChoiceDataTests : GameTest
{
    [Fact]
    public void Each_choice_is_made_once_in_the_order_of_the_plan()
    {
        var choices = new ChoiceData { birdCoords = { new BiIndex(7, 1), new BiIndex(3, 2), new BiIndex(7, 3) } };
        var targets = Enumerable.Range(0, 3)
            .Select(_ => choices.TryGetBirdCoord(7, out var flight) ? flight.indexB : -1);

        // The third call finds nothing left for 7.
        Assert.Equal([1, 3, -1], targets);
        Assert.Equal([new BiIndex(3, 2)], choices.birdCoords);
    }
}
