/*
 * Covers two things that could carry over in drawn figures: the speed and skin of a skeleton part,
 * and the drawing order of eggs taken from a pool.
 */
namespace Purlpaws.Tests.Match3;

public class ViewPartTests : BoardTest
{
    [Fact]
    public void A_new_clip_runs_at_the_usual_speed_and_an_unknown_skin_is_only_logged()
    {
        ExpectError("Set skin to 'tartan' failed");
        var figure = new Node("Part").Add(new Skeleton { Data = SkeletonData.Get("board/net") });
        var part = figure.Node.Add<SkeletonViewPart>();
        // The threefold speed has to be gone once a new clip is set, so the scale reads 1 below.
        part.SetTimeScale(3);
        Assert.Same(part.SetAnimation("press_1"), figure.Current());
        Assert.Equal(1, figure.TimeScale);

        string skin = figure.Skin;
        part.SetSkin("tartan");
        Assert.Equal(skin, figure.Skin);
        Assert.Contains("Set skin to 'tartan' failed!", Assert.Single(Log).Text);
    }

    [Fact]
    public void Later_eggs_are_drawn_behind_earlier_ones_also_when_they_come_from_the_pool()
    {
        // Each egg is sorted one below the egg before it, as in n, n-1, n-2. Starting the same
        // level again must give the same numbers, so the count may not run on from board to board.
        const string level = "egg1 egg1 egg1\nr g r\ng r g\ngoal score 1000 | moves 5 | colours red green blue";
        Start(level);
        var orders = EggOrders();
        Assert.Equal([orders[0], orders[0] - 1, orders[0] - 2], orders);
        Start(level);
        Assert.Equal(orders, EggOrders());

        static List<int> EggOrders() => Slot.GetAll(slot => slot.block is Egg)
            .ConvertAll(slot => slot.block!.Node.GetBelow<Skeleton>()!.SortingOrder);
    }
}
