/*
 * Checks the ribbons at the side of the map: when they tell that their event is over, and that
 * neither dragging nor a level button gets in their way.
 */
namespace Purlpaws.Tests.Maps;

public class RibbonTests : GameTest
{
    /// <summary>
    /// The test looks after 3 seconds, so 60 is still running and 1 has run out on the way. An end
    /// that has passed before the ribbon is shown is told even without the flag.
    /// </summary>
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
        DateTime? end = secondsLeft is { } left ? UnbiasedTime.Now.AddSeconds(left) : null;
        ribbon.SetRibbonVisible(true, end, showFinishTextOnExpire: saysOnExpiry);
        Play(3);
        Assert.Equal(says, ribbon.Node.GetBelow<BaseTimer>()!._textOverlay.Node.ActiveInHierarchy);
    }

    [Fact]
    public void The_ribbons_stay_while_the_map_is_dragged()
    {
        StartGame().SkipToMap();
        MapVisit.ArriveAt(15);
        var ribbon = Nodes.First<MapSceneUI>()!.FashionWeekRibbon;
        ribbon.SetRibbonVisible(true, UnbiasedTime.Now.AddHours(1));
        Play(1);
        Assert.True(CanTap(ribbon.Node));

        var middle = Screen.Size / 2;
        Swipe(middle, middle + new Vector2(0, 300));
        Assert.True(CanTap(ribbon.Node));
    }

    [Fact]
    public void No_level_lies_under_the_ribbons()
    {
        // A button's left edge is its X minus 105, and it must not lie left of -768 plus the
        // column's reach.
        const float mapLeft = -768, buttonRadius = 105;
        var covered = LocationPlan.ReadAll(Assert.Fail).Where(static plan => plan.Levels.Exists(
            static level => level.X - buttonRadius < mapLeft + EventColumn.Reach));
        Assert.Empty(covered.Select(static plan => plan.Name));
    }
}
