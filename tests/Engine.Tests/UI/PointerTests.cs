/*
 * Checks which element a press, drag, hover or touch reaches and in which order it hears about it.
 * Small listener components write their node's name and the event into one shared list, and Heard
 * returns that as text and empties it, so an assertion sees only what came since the last. Input
 * is fed through helpers such as Press, Move, Lift and Tap, or straight into Input, followed by a
 * step. Several tests depend on a wait: a press is withheld from an element that has only just
 * come under the pointer.
 */
namespace Purlpaws.Tests.UI;

public class PointerTests : UITest
{
    /// <summary>
    /// The listeners a test adds get this same list, so the order between different elements is
    /// kept too. The test framework makes a new instance for each test, which starts it empty.
    /// </summary>
    readonly List<string> heard = new();

    string Heard()
    {
        string text = string.Join(", ", heard);
        heard.Clear();
        return text;
    }

    /// <summary>
    /// Tells a click that follows a drag from a plain one, as both arrive through the same method.
    /// </summary>
    class Touched(List<string> heard) : Component, IPointerDown, IPointerUp, IPointerClick
    {
        protected void Hear(string what) => heard.Add(Node.Name + " " + what);
        public void OnPointerDown(PointerEvent pointer) => Hear("down");
        public void OnPointerUp(PointerEvent pointer) => Hear("up");
        public void OnPointerClick(PointerEvent pointer) => Hear(pointer.Dragging ? "click after drag" : "click");
    }

    /// <summary>
    /// Inherits the press events, so one element hears both kinds and their order can be checked.
    /// </summary>
    sealed class Dragged(List<string> heard) : Touched(heard), IBeginDrag, IDrag, IEndDrag
    {
        public void OnBeginDrag(PointerEvent pointer) => Hear("begin");
        public void OnDrag(PointerEvent pointer) => Hear("drag");
        public void OnEndDrag(PointerEvent pointer) => Hear("end");
    }

    sealed class Hovered(List<string> heard) : Component, IPointerEnter, IPointerExit
    {
        public void OnPointerEnter(PointerEvent pointer) => heard.Add(Node.Name + " enter");
        public void OnPointerExit(PointerEvent pointer) => heard.Add(Node.Name + " exit");
    }

    /// <summary>
    /// Elements are 200 x 200 and, unless moved, lie in the middle of their parent. Those added
    /// later cover the earlier ones.
    /// </summary>
    Image Add(string name, IHasNode? parent = null)
    {
        var image = (parent ?? Canvas).AddImage(name, null, new(200, 200));
        image.Node.Add(new Touched(heard));
        return image;
    }

    /// <summary>
    /// Both taps are queued before the first step, so only the times given with them can tell them
    /// apart. A repeat after 1 ms is dropped, one after 60 ms is a second click.
    /// </summary>
    [Theory]
    [InlineData(0.001, "spool down, spool up, spool click")]
    [InlineData(0.06, "spool down, spool up, spool click, spool down, spool up, spool click")]
    public void A_tap_that_the_system_tells_twice_counts_once_and_a_double_click_twice(double gap, string expected)
    {
        var spool = Add("spool");
        foreach (double time in (double[])[5, 5 + gap])
        {
            Input.FeedPress(true, PlaceOf(spool), time);
            Input.FeedPress(false, PlaceOf(spool), time);
        }
        GameLoop.Step(4);
        Assert.Equal(expected, Heard());
    }

    [Fact]
    public void The_element_drawn_on_top_gets_the_touch()
    {
        var below = Add("below");
        var above = Add("above");
        Click();
        Assert.Equal("above down, above up, above click", Heard());

        // From here each change overrules the one before: order among siblings, then sorting
        // order, then not catching touches at all, which lets the press through to what lies
        // below.
        above.Node.MoveFirst();
        Click();
        Assert.Equal("below down, below up, below click", Heard());

        above.SortingOrder = 1;
        Click();
        Assert.Equal("above down, above up, above click", Heard());

        above.CatchesTouches = false;
        Click();
        Assert.Equal("below down, below up, below click", Heard());

        // A group's setting also covers the element on its own node, so nothing is left to hit and
        // the pointer counts as over nothing.
        below.Node.Add(new CanvasGroup { CatchesTouches = false });
        Click();
        Assert.Equal("", Heard());
        Assert.False(UIEvents.IsPointerOver);
    }

    [Fact]
    public void Who_waits_for_any_press_uses_one_and_no_more()
    {
        var tip = new Node("Tip");
        var press = tip.Add(new AnyPress());
        Press(default(Vector2));
        Assert.True(press.IsDone && UIEvents.IsPressUsed);
        Lift();

        // Switching the node off and on must not make a finished wait listen again, or it would
        // use up a second press.
        tip.Active = false;
        tip.Active = true;
        Press(default(Vector2));
        Assert.False(UIEvents.IsPressUsed);
        Lift();

        // A wait that is destroyed before the press must not use it either.
        tip.Add(new AnyPress());
        tip.Destroy();
        GameLoop.Step();
        Press(default(Vector2));
        Assert.False(UIEvents.IsPressUsed);
    }

    /// <summary>A tap by somebody who has had time to see what is there.</summary>
    void Click()
    {
        // Without these frames the tap could fall into the wait that guards elements which have
        // just appeared or come to the top, and would not be heard.
        Play(31);
        Tap(Canvas);
    }

    static void Play(int frames)
    {
        for (int frame = 0; frame < frames; frame++) GameLoop.Step();
    }

    [Fact]
    public void What_comes_where_another_was_just_pressed_isnt_hit_by_the_same_double_click()
    {
        var above = Add("above");
        var below = Add("below");
        above.Node.MoveLast();
        Tap(Canvas);
        Tap(Canvas);
        Assert.Equal("above down, above up, above click, above down, above up, above click", Heard());

        // What lay below is now on top, but neither the tap at once nor the one 5 frames later may
        // reach it.
        above.Node.Active = false;
        Tap(Canvas);
        Play(5);
        Tap(Canvas);
        Assert.Equal("", Heard());

        // Somebody who keeps clicking gets there as soon as it could be seen.
        Play(27);
        // With the 5 frames from before, 32 have been played since the upper element went.
        Tap(Canvas);
        Assert.Equal("below down, below up, below click", Heard());
        Tap(below);
        Assert.Equal("below down, below up, below click", Heard());
    }

    [Fact]
    public void Two_neighbours_can_be_pressed_one_right_after_the_other()
    {
        // The two meet at x = 0, and the presses fall 20 to either side of that edge. Only 10
        // frames lie between them, which must not matter, since both elements were there from the
        // start.
        var left = Add("left").At(-100, 0);
        Add("right").At(100, 0);
        var edge = PlaceOf(left) + new Vector2(100, 0);
        foreach (int side in (int[])[-20, 20, -20])
        {
            Press(edge + new Vector2(side, 0));
            Lift();
            Play(10);
        }
        Assert.Equal("left click, right click, left click",
            string.Join(", ", heard.Where(static what => what.EndsWith("click", StringComparison.Ordinal))));
    }

    [Fact]
    public void A_button_on_its_way_to_where_another_was_isnt_hit_by_a_triple_click()
    {
        var above = Add("above");
        var below = Add("below");
        above.Node.MoveLast();
        Tap(Canvas);
        Heard();
        above.Node.Active = false;
        // The button is 200 high and at most 30 off, so it lies under the pointer the whole way.
        // By the last tap 31 frames have passed, as many as Click waits, yet it isn't hit: time
        // spent moving doesn't count as time to see it.
        for (int frame = 30; frame >= 0; frame--)
        {
            below.At(0, frame);
            GameLoop.Step();
            if (frame == 15) Tap(Canvas);
        }
        Tap(Canvas);
        Assert.Equal("", Heard());
    }

    /// <summary>Code that reads the pointer without elements, as a map does, asks whether it is over one.</summary>
    [Fact]
    public void A_double_click_on_what_then_goes_doesnt_reach_the_world_behind()
    {
        var popup = Add("popup");
        Tap(Canvas);
        popup.Node.Active = false;
        Press(Canvas);
        // Nothing is there any more, but the pointer still counts as over an element, so code
        // behind that asks won't take the second press for its own. This outlasts the release and
        // ends with the wait.
        Assert.True(UIEvents.IsPointerOver);
        Lift();
        Assert.True(UIEvents.IsPointerOver);
        Play(32);
        Press(Canvas);
        Assert.False(UIEvents.IsPointerOver);
    }

    [Fact]
    public void A_later_camera_covers_an_earlier_one_whatever_the_order()
    {
        var popup = Add("popup");
        popup.Node.Layer = "Popups";
        var map = Add("map");
        // Both the higher sorting order and the later place among the siblings speak for the map.
        // The popup wins only because its camera has the higher order.
        map.SortingOrder = 100;
        Camera.Shows = Layers.Mask("Default");
        new Node("Popup camera").Add(new Camera { FitsScreen = true, Order = 1, Shows = Layers.Mask("Popups") });

        Tap(Canvas);
        Assert.Equal("popup down, popup up, popup click", Heard());
    }

    [Fact]
    public void Elements_at_a_point_come_topmost_first()
    {
        var low = Add("low");
        var high = Add("high");
        Add("elsewhere").At(500, 0);
        var found = new List<Node>();
        // The caller's list is filled with what lies under the point, not just the topmost; the
        // element at 500 is left out.
        UIEvents.ElementsAt(PlaceOf(low), found);
        Assert.Equal([high.Node, low.Node], found);
    }

    [Fact]
    public void A_touch_on_a_part_goes_to_the_nearest_object_that_listens()
    {
        var button = Add("button");
        var icon = button.AddImage("icon", null, new(50, 50));
        // The icon has no listener, so the search climbs to its parent. The icon is hit, the
        // button hears it.
        Tap(icon);
        Assert.Equal("button down, button up, button click", Heard());
    }

    [Fact]
    public void Released_elsewhere_there_is_an_up_but_no_click()
    {
        Add("button");
        Press(Canvas);
        // 300 is well beyond the button's half width of 100. The up goes to the element that was
        // pressed, wherever the pointer is, while a click needs the release to be over it.
        Move(new(300, 0));
        Lift();
        Assert.Equal("button down, button up", Heard());
    }

    [Fact]
    public void A_press_that_another_window_ends_lets_go_without_a_click()
    {
        Press(Add("button"));
        // The loss already delivers the up, so the Lift that follows must not add a second one.
        Input.FeedLoss();
        GameLoop.Step();
        Lift();
        Assert.Equal("button down, button up", Heard());
    }

    [Fact]
    public void An_element_with_a_drag_of_its_own_hears_up_click_and_end()
    {
        var piece = Canvas.AddImage("piece", null, new(200, 200));
        piece.Node.Add(new Dragged(heard));
        Press(piece);
        // One unit short of the threshold nothing is told. The next 2 units pass it, and begin and
        // drag come in the same move.
        Move(new(UIEvents.DragThreshold - 1, 0));
        Assert.Equal("piece down", Heard());
        Move(new(2, 0));
        Lift();
        // The piece takes the drag itself, so it keeps its press and still gets a click, marked as
        // following a drag. The end comes last.
        Assert.Equal("piece begin, piece drag, piece up, piece click after drag, piece end", Heard());
    }

    [Fact]
    public void A_button_in_a_list_is_let_go_when_the_list_begins_to_scroll()
    {
        var content = Canvas.AddRect("content", new(400, 4000));
        var list = Canvas.Node.Add(new ScrollView { Content = content });
        var button = Add("button", content);

        Press(button);
        // Here the list takes the drag, not the button, so the button gets its up at once and no
        // click later.
        Move(new(0, 50));
        Assert.Equal("button down, button up", Heard());
        Move(new(0, 50));
        // The way needed to recognise the drag isn't scrolled: 100 moved, less the threshold.
        Assert.Equal(100 - UIEvents.DragThreshold, content.AnchoredPosition.Y);
        Lift();
        Assert.Equal("", Heard());
        Assert.True(list.Velocity.Y > 0);
    }

    [Fact]
    public void An_element_stays_entered_while_the_pointer_is_on_its_parts()
    {
        var button = Canvas.AddImage("button", null, new(200, 200));
        button.Node.Add(new Hovered(heard));
        var icon = button.AddImage("icon", null, new(50, 50));
        icon.Node.Add(new Hovered(heard));

        // 80 to the right is on the button, which reaches to 100, but not on the icon, which
        // reaches to 25. The moves then go to 0, 80 and 160; stepping onto the icon brings no exit
        // from the button.
        Input.FeedMove(PlaceOf(button) + new Vector2(80, 0));
        GameLoop.Step();
        Move(new(-80, 0));
        Move(new(80, 0));
        Move(new(80, 0));
        Assert.Equal("button enter, icon enter, icon exit, button exit", Heard());
    }

    [Fact]
    public void With_events_off_nothing_is_hit_and_a_held_element_is_let_go()
    {
        var button = Add("button");
        Press(button);
        // The up comes from the setter itself, with no step between, and the later Lift finds
        // nothing held.
        UIEvents.Enabled = false;
        Assert.Equal("button down, button up", Heard());
        Lift();
        Tap(button);
        Assert.Equal("", Heard());
        Assert.False(UIEvents.IsPointerOver);

        UIEvents.Enabled = true;
        Tap(button);
        Assert.Equal("button down, button up, button click", Heard());
    }

    [Fact]
    public void An_element_that_destroys_itself_when_pressed_ends_the_story()
    {
        var button = Canvas.AddButton("button", null, new(200, 200));
        int clicks = 0;
        button.Clicked += () => clicks++;
        Press(button);
        button.Node.Destroy();
        Lift();
        Assert.Equal(0, clicks);
        // The log must stay empty too, so the release may not trip over the destroyed node.
        Assert.Empty(Log);
    }

    [Fact]
    public void What_a_mask_a_clip_or_a_hidden_canvas_hides_is_not_hit()
    {
        var window = Canvas.AddRect("window", new(100, 400));
        var mask = window.Node.Add(new RectMask());
        var button = Add("button", window);
        // 80 lies inside the button, which reaches to 100, but outside the window, which ends at
        // 50.
        var hidden = PlaceOf(button) + new Vector2(80, 0);
        Assert.Null(UIEvents.ElementAt(hidden));

        // Negative padding widens the mask by 50 at each side, to 100.
        mask.Padding = -50;
        Assert.Equal(button.Node, UIEvents.ElementAt(hidden));

        // The clip starts at -200 and is 250 wide, so it ends at 50 and hides the point again.
        button.Clip = new Area(-200, -200, 250, 400);
        Assert.Null(UIEvents.ElementAt(hidden));
        button.Clip = null;

        var canvas = window.Node.Add(new Canvas { Enabled = false });
        Assert.Null(UIEvents.ElementAt(hidden));
        canvas.Enabled = true;
        Assert.Equal(button.Node, UIEvents.ElementAt(hidden));
    }

    [Fact]
    public void Two_fingers_are_told_apart_and_none_is_lost_between_frames()
    {
        Input.FeedTouch(1, TouchPhase.Began, new(100, 100));
        Input.FeedTouch(2, TouchPhase.Began, new(500, 100));
        GameLoop.Step();
        // Two moves within one frame become a single touch whose delta is their sum, 530 - 500 =
        // 30. The finger that sent nothing is told as still.
        Input.FeedTouch(2, TouchPhase.Moved, new(510, 100));
        Input.FeedTouch(2, TouchPhase.Moved, new(530, 100));
        GameLoop.Step();
        var still = new Touch(1, TouchPhase.Still, new(100, 100), default);
        var moved = new Touch(2, TouchPhase.Moved, new(530, 100), new(30, 0));
        Assert.Equal([still, moved], Input.Touches);

        Input.FeedTouch(1, TouchPhase.Ended, new(100, 100));
        // This finger comes and goes within one frame. Its beginning is told first and its end
        // held back for the next frame, so code that looks once a frame sees both.
        Input.FeedTouch(3, TouchPhase.Began, new(5, 5));
        Input.FeedTouch(3, TouchPhase.Ended, new(5, 5));
        GameLoop.Step();
        Assert.Equal([TouchPhase.Ended, TouchPhase.Still, TouchPhase.Began],
            Input.Touches.Select(touch => touch.Phase));
        GameLoop.Step();
        Assert.Equal([TouchPhase.Still, TouchPhase.Ended], Input.Touches.Select(touch => touch.Phase));
    }
}
