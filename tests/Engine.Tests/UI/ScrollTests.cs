/*
 * Checks how a scrolling list answers to dragging, flinging, the wheel and being sent to a place.
 * The constructor builds the same list for each test: ten items of 200 with gaps of 100 in a view
 * 1000 high, so the content can move by 2900 - 1000 = 1900. The content's anchored y tells how far
 * it is scrolled: 0 is the top, 1900 the end.
 */
namespace Purlpaws.Tests.UI;

public class ScrollTests : UITest
{
    readonly ScrollView list;

    public ScrollTests()
    {
        list = Canvas.AddList("list", new(400, 1000), spacing: 100);
        for (int i = 0; i < 10; i++) list.Content.AddImage($"item {i}", null, new(400, 200));
        // Content.Height and the places are right only after a layout pass.
        GameLoop.Step();
    }

    /// <summary>
    /// Lets go while the finger is still moving, so the list keeps its speed.
    /// </summary>
    void Fling(float by)
    {
        Press(list);
        for (int i = 0; i < 5; i++) Move(new(0, by));
        Lift();
    }

    [Fact]
    public void It_starts_at_the_top_and_can_be_sent_anywhere()
    {
        Assert.Equal(2900, list.Content.Height);
        Assert.Equal(1, list.VerticalPosition);
        list.VerticalPosition = 0;
        Assert.Equal(1900, list.Content.AnchoredPosition.Y, 0.01f);
        list.VerticalPosition = 0.5f;
        Assert.Equal(950, list.Content.AnchoredPosition.Y, 0.01f);
    }

    [Fact]
    public void Let_go_it_glides_on_and_comes_to_rest()
    {
        Fling(40);
        float letGo = list.Content.AnchoredPosition.Y;
        Assert.True(list.Velocity.Y > 100);
        Play(8);
        Assert.True(list.Content.AnchoredPosition.Y > letGo + 50);
        Assert.Equal(Vector2.Zero, list.Velocity);
    }

    [Fact]
    public void A_touch_stops_it()
    {
        Fling(40);
        Press(list);
        Assert.Equal(Vector2.Zero, list.Velocity);
    }

    [Fact]
    public void The_content_moves_as_far_as_the_finger_even_if_the_view_moves_too()
    {
        Press(list);
        for (int i = 0; i < 10; i++)
        {
            Move(new(0, 50));
            // Moves the view against the content by half its offset. If the finger were measured
            // from the view, this shift would count as dragging; the content must stay within the
            // finger's 500, less some for the threshold.
            list.Node.LocalPosition = -list.Content.AnchoredPosition / 2;
        }
        Assert.InRange(list.Content.AnchoredPosition.Y, 400, 500);
    }

    [Fact]
    public void It_follows_a_drag_of_which_a_slow_machine_sees_only_the_ends()
    {
        Press(list);
        // The release itself lies 300 further on, with no move before it, and must still count as
        // a drag.
        Input.FeedPress(false, Input.Position + new Vector2(0, 300));
        GameLoop.Step();
        Assert.Equal(300 - UIEvents.DragThreshold, list.Content.AnchoredPosition.Y, 0.01f);
    }

    [Theory]
    [InlineData(ScrollEnd.Elastic)]
    [InlineData(ScrollEnd.Fixed)]
    public void Beyond_its_end_it_gives_way_or_not_and_always_returns(ScrollEnd end)
    {
        list.End = end;
        Press(list);
        for (int i = 0; i < 10; i++) Move(new(0, -100));
        // Pulled down past its top, the content's y is negative. The finger goes 1000, but an
        // elastic end gives way by 600 at most.
        float beyond = -list.Content.AnchoredPosition.Y;
        if (end == ScrollEnd.Elastic) Assert.InRange(beyond, 100, 600);
        else Assert.Equal(0, beyond, 0.01f);

        Lift();
        Play(2);
        Assert.Equal(0, list.Content.AnchoredPosition.Y, 0.01f);
        Assert.Equal(Vector2.Zero, list.Velocity);
    }

    [Fact]
    public void A_short_list_stays_at_its_top()
    {
        // Three items are left, 3 * 200 + 2 * 100 = 800 high, less than the view. Counting upwards
        // relies on Children keeping its length while nodes are destroyed.
        for (int i = 3; i < 10; i++) list.Content.Node.Children[i].Destroy();
        Fling(40);
        Play(2);
        Assert.Equal(0, list.Content.AnchoredPosition.Y, 0.01f);
    }

    [Fact]
    public void The_wheel_scrolls_up_to_the_end_and_saves_nothing_up_beyond_it()
    {
        // At 240 a notch, 50 notches ask for 12000 but stop at 1900. One notch back must move at
        // once, to 1660.
        Turn(list, -50);
        Assert.Equal(1900, list.Content.AnchoredPosition.Y, 0.01f);
        Turn(list, 1);
        Assert.Equal(1660, list.Content.AnchoredPosition.Y, 0.01f);
    }

    [Theory]
    [InlineData(false, -240, 0)]
    [InlineData(true, 0, 240)]
    public void The_wheel_moves_a_row_unless_that_lies_in_a_list(bool liesInList, float rowMoved, float listMoved)
    {
        var row = (liesInList ? list.Content : Canvas).AddList("row", new(400, 200), along: Axis.Across);
        // As the last item the row would lie below the visible part, where the pointer can't reach
        // it.
        if (liesInList) row.Node.MoveFirst();
        row.Content.AddImage("long", null, new(2000, 200));
        GameLoop.Step();

        Turn(row, -1);

        Assert.Equal(rowMoved, row.Content.AnchoredPosition.X, 0.01f);
        Assert.Equal(listMoved, list.Content.AnchoredPosition.Y, 0.01f);
    }

    static void Turn(IHasNode over, float notches)
    {
        // The pointer goes there first, because the wheel acts on what lies under it.
        Input.FeedMove(PlaceOf(over));
        Input.FeedWheel(new Vector2(0, notches));
        GameLoop.Step(60);
    }
}
