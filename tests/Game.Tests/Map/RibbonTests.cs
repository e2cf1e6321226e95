/*
 * Gives the golden-fishes ribbon an end time relative to now, lets three seconds pass and checks
 * whether its timer shows the text overlay, so an end one second ahead falls within the test and
 * one sixty seconds ahead does not.
 */
namespace Purlpaws.Tests.Maps;

public class RibbonTests : GameTest
{
    [Theory]
    [InlineData(60, true, false)]
    [InlineData(1, true, true)]
    [InlineData(1, false, false)]
    [InlineData(-1, false, true)]
    [InlineData(null, true, true)]
    public void A_ribbon_says_when_its_event_is_over(int? secondsLeft, bool saysOnExpiry, bool says)
    {
        StartGame().SkipToMap();
        var ribbon = Nodes.First<MapSceneUI>()!.GoldenFishesRibbon;
        // Without an offset there is no end time, and the text is expected then too.
        DateTime? end = secondsLeft is { } left ? UnbiasedTime.Now.AddSeconds(left) : null;
        ribbon.SetRibbonVisible(true, end, showFinishTextOnExpire: saysOnExpiry);
        Play(3);
        Assert.Equal(says, ribbon.Node.GetBelow<BaseTimer>()!._textOverlay.Node.ActiveInHierarchy);
    }
}
