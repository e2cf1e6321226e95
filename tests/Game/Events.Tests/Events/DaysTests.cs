/*
 * Plays whole days of events with Days.Run and judges them by the faults it returns, once without
 * and once with a saved game.
 */
namespace Purlpaws.Tests.Events;

public sealed class DaysTests : GameTest
{
    [Fact]
    public void Two_weeks_of_events_pay_once_and_let_go_of_the_screen() => Assert.Empty(Days.Run(14));

    [Fact]
    public void A_day_goes_on_after_a_garment_that_was_left_on_the_needles()
    {
        var folder = Directory.CreateTempSubdirectory();
        // This stage is disposed before Days.Run goes on in the same folder.
        using (var stage = new Stage(data: folder.FullName))
        {
            stage.SkipToMap();
            MapVisit.Reach(66);
            Outfitter.PutOnNeedles(Outfitter.Jumper, minutes: 20);
        }
        Assert.DoesNotContain(Days.Run(2, data: folder.FullName), static fault => fault.StartsWith("Stuck"));
        folder.Delete(recursive: true);
    }
}
