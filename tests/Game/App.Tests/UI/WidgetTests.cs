/*
 * Checks UI widgets one at a time by feeding them presses, swipes and wheel notches as a player
 * would, letting game time pass, and reading what they reported or where they came to rest. The
 * constructor builds a camera and a rect that fills the screen, and xUnit makes a new instance for
 * each case, so widgets hung below that rect don't meet those of another case. Input is only fed;
 * it takes effect while Play or GameLoop.Step runs, so a test must advance time between feeding
 * and asserting. Callbacks write into local counters, which shows missing events as well as
 * surplus ones. The small types at the end give the generic carousel and the radial scroller the
 * least they need to run.
 */
using Purlpaws.Tools;

namespace Purlpaws.Tests.UI;

public class WidgetTests : GameTest
{
    readonly UIRect screen;

    public WidgetTests()
    {
        new Node("Camera").Add(new Camera { FitsScreen = true });
        screen = new Node("Screen").Add(new UIRect()).Fill();
    }

    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    public void Popups_come_to_rest_whatever_a_player_does(int seed)
    {
        // Random taps may run into this one refusal, so it is allowed before the play starts.
        AllowError(RandomTaps.Refusal);
        // Play returns its findings as text, so a failed comparison prints them.
        Assert.Equal("", new RandomTaps(seed).Play(300));
    }

    /// <summary>
    /// The border between the two kinds of press lies somewhere from 0.4 to 0.6 seconds. The zeros
    /// matter as much as the ones: a long press must not also count as a click when it is released.
    /// </summary>
    [Theory]
    [InlineData(0.4, 1, 0)]
    [InlineData(0.6, 0, 1)]
    public void A_press_is_a_click_or_a_long_one(double seconds, int clicks, int longPresses)
    {
        var button = screen.AddImage("Button", null, new(200)).Node.Add(new ButtonLongTap());
        int clicked = 0, pressed = 0;
        button.Clicked += () => clicked++;
        button.onLongPress = () => pressed++;
        Press(button, seconds);
        Assert.Equal((clicks, longPresses), (clicked, pressed));
    }

    /// <summary>
    /// Half a second gives one trigger, while 1.25 seconds give four, so three repeats fall into
    /// the extra 0.75 seconds. A change to the delay or the rhythm of the repeats shows here.
    /// </summary>
    [Theory]
    [InlineData(0.5, 1)]
    [InlineData(1.25, 4)]
    public void A_plus_button_repeats_while_it_is_held(double seconds, int times)
    {
        var button = screen.AddImage("Plus", null, new(200)).Node.Add(new RepeatableButton());
        int triggered = 0;
        button.OnTrigger += () => triggered++;
        Press(button, seconds);
        Assert.Equal(times, triggered);
    }

    /// <summary>
    /// The cases sit on both sides of the two limits. A move of 15 to the right and 15 up is about
    /// 21 long and still a tap, while 16 to the right alone is not, so the length of the whole move
    /// is not what counts. From 100 sideways it is a swipe, even with 300 upwards, and the sign
    /// gives the direction.
    /// </summary>
    [Theory]
    [InlineData(15, 15, "tap")]
    [InlineData(16, 0, "")]
    [InlineData(99, 0, "")]
    [InlineData(100, 300, "LeftToRight")]
    [InlineData(-100, 0, "RightToLeft")]
    public void A_press_is_a_tap_a_swipe_or_neither(float right, float up, string result)
    {
        var area = screen.AddImage("Area", null).Fill().Node.Add(
            new SwipeUIDetection { _swipeHorizontalDirection = SwipeUIDetection.SwipeHorizontalDirection.Both });
        // Both callbacks append to one string, so a press that is taken for a tap and a swipe at
        // once fails too.
        string heard = "";
        area.onClick += () => heard += "tap";
        area.OnSwipeUIDetectedHorizontal += direction => heard += direction;
        // The window gets its size before the swipe is computed, because the offset below is
        // scaled by Screen.PixelsPerUnit. The short play lets the area settle in the new window
        // before it is touched.
        Screen.SetWindow(768, 1024);
        Play(0.1);
        Swipe(new Vector2(500), new Vector2(500) + new Vector2(right, up) / Screen.PixelsPerUnit);
        Assert.Equal(result, heard);
    }

    [Fact]
    public void A_press_that_another_window_ends_is_no_tap()
    {
        int taps = 0;
        screen.AddImage("Area", null).Fill().Node.Add(new SwipeUIDetection()).onClick += () => taps++;
        Play(0.1);
        Input.FeedPress(true, new Vector2(500));
        GameLoop.Step();
        // The press ends by a loss of input instead of a release. The step before it lets the
        // widget see the press first, otherwise there would be nothing to cancel.
        Input.FeedLoss();
        GameLoop.Step();
        Assert.Equal(0, taps);
    }

    /// <summary>
    /// Forcing the alpha ends the running fade. With callbacks, the first fade still reports, and
    /// the last one makes two; without them, the first stays silent and only the last one counts.
    /// </summary>
    [Theory]
    [InlineData(true, 2)]
    [InlineData(false, 1)]
    public void A_figure_fades_again_after_its_alpha_was_forced(bool withCallbacks, int calls)
    {
        var figure = new Node("Figure").Add(new Skeleton());
        var fader = figure.Node.Add(new FadeSkeletonInOut { skeleton = figure });
        int called = 0;
        fader.FadeOut(() => called++);
        // This comes while the first fade is running, so it must be ignored together with its
        // callback.
        fader.FadeOut(() => Assert.Fail("A second fade is dropped"));
        fader.SetForceAlpha(1, withCallbacks);
        Assert.Equal(1, figure.Alpha);

        // If SetForceAlpha left the fader marked as busy, this fade would be dropped like the
        // second one, and the alpha would stay at 1.
        fader.FadeOut(() => called++);
        Play(1);
        Assert.Equal((0, calls), (figure.Alpha, called));
    }

    [Fact]
    public void A_carousel_rests_with_one_slot_in_front_after_a_drag_or_the_wheel()
    {
        var carousel = AddCarousel(ScrollEnd.Open);
        var content = carousel.Content;
        // Init alone selects nothing.
        Assert.Null(carousel.SelectedItem);

        carousel.SelectItemByIndex(2, smooth: true);
        Play(2);
        Assert.Equal("c", carousel.SelectedItem);

        // Places the row as a drag might leave it, between two slots. Slots lie 230 apart, so
        // -1300 is 5.65 steps along; the nearest is step 6, at -1380, which is item "g".
        content.AnchoredPosition = new Vector2(-1300, 0);
        carousel.OnEndDrag(null!);
        Play(1);
        Assert.Equal(("g", -1380f), (carousel.SelectedItem, content.AnchoredPosition.X));

        // Notches that come while it still moves all count.
        for (int notch = 0; notch < 4; notch++)
        {
            carousel.OnWheel(new Vector2(0, 1));
            GameLoop.Step();
        }
        Play(1);
        Assert.Equal("c", carousel.SelectedItem);

        // Emptying the list in the middle of a smooth move must end that move: an index into the
        // old items would raise an exception in a later frame, which the log would show.
        carousel.SelectItemByIndex(0, smooth: true);
        Play(0.1);
        carousel.Init([]);
        Play(0.1);
        Assert.Null(carousel.SelectedItem);
        Assert.DoesNotContain(Log, static entry => entry.Kind == LogKind.Exception);
    }

    [Fact]
    public void A_carousel_that_is_thrown_beyond_its_ends_comes_back_to_a_slot()
    {
        var carousel = AddCarousel(ScrollEnd.Elastic);
        var middle = ScreenAreaOf(carousel.Node).Center;
        // Swipes 1 to 7 pull left by 40 up to 280, and swipes 8 to 15 pull right by 40 up to 320.
        // Each starts where the one before came to rest, so the pulls add up and press against
        // both ends.
        for (int swipe = 1; swipe < 16; swipe++)
        {
            Swipe(middle, middle + new Vector2(swipe < 8 ? -swipe * 40 : (swipe - 7) * 40, 0));
            Play(2);
            // IEEERemainder gives the signed distance to the nearest multiple of 230. A row at
            // -1379.8 is 0.2 beside its slot, whereas the % operator would give -229.8 and fail a
            // row that rests well.
            float beside = MathF.IEEERemainder(carousel.Content.AnchoredPosition.X, 230);
            Assert.InRange(beside, -0.5f, 0.5f);
        }
    }

    [Fact]
    public void A_notch_of_the_wheel_counts_while_the_row_still_glides()
    {
        var carousel = AddCarousel(ScrollEnd.Elastic);
        var middle = ScreenAreaOf(carousel.Node).Center;
        Swipe(middle, middle - new Vector2(200, 0), frames: 5);
        // Makes sure that the row is still gliding; without that speed the notch would be tested
        // on a row at rest.
        Assert.InRange(MathF.Abs(carousel.Velocity.X), 200, float.MaxValue);
        char front = carousel.SelectedItem![0];

        Input.FeedWheel(new Vector2(0, -1));
        Play(2);
        // Items are single letters in alphabetical order, so one notch downwards must end one
        // character code further than the item in front when the notch came: from "c" to "d", for
        // instance.
        Assert.Equal(front + 1, carousel.SelectedItem[0]);
    }

    /// <summary>
    /// Builds a carousel of seven items and eight slots, so there is one slot more than there are
    /// items. Content and its slots must exist before Init, which deals the items out.
    /// </summary>
    Carousel AddCarousel(ScrollEnd end)
    {
        var view = screen.AddImage("Carousel", null, new(1000, 400));
        var content = view.AddRect("Content", new(0, 400)).WithPivot(Anchor.Left).At(Anchor.Left);
        for (int i = 0; i < 8; i++) content.AddRect($"Slot {i}", new(380, 380)).Node.Add(new Slot());
        var carousel = view.Node.Add(new Carousel { Content = content, End = end });
        carousel.Init(["a", "b", "c", "d", "e", "f", "g"]);
        return carousel;
    }

    [Fact]
    public void A_countdown_skips_no_second()
    {
        Subsystems.RegisterTemplates();
        UnbiasedTime.SyncWithLocalTime();
        var timer = Helpers.CreateInstance<BaseTimer>(BaseTimer.RESOURCE_NAME)!;
        // Updates that repeat a text add nothing to the set. Within 300 seconds no minute and
        // second pair comes twice, so the count is the number of different seconds shown, give or
        // take one at the edges.
        var shown = new HashSet<string>();
        // Subscribed before Setup, so that an update raised by Setup itself is heard as well.
        timer.OnTimeUpdate += () => shown.Add($"{timer._minutes.text}:{timer._seconds.text}");
        timer.Setup(UnbiasedTime.Now.AddHours(1));
        Play(300);
        Assert.InRange(shown.Count, 299, 301);
    }

    [Fact]
    public void A_full_wheel_turns_for_ever_and_a_short_one_comes_back()
    {
        var scroll = screen.AddScrollView("Wheel", new(800, 400));
        var layout = screen.AddElement("Arc", default, new RadialLayout());
        var buttons = Enumerable.Range(0, 26).Select(static _ => new WheelButton()).ToList();
        var wheel = new RadialScroller<string>();
        wheel.SetIndexes(12, 12, 17, 13);
        wheel.Setup(buttons, Enumerable.Range(0, 30).Select(static i => $"{i}"), scroll, layout);
        wheel.ButtonSelected("14");
        // The speed is set anew before each update, so the wheel is driven equally hard all 30
        // times. With 26 buttons for 30 entries, buttons must take over other entries as it turns;
        // afterwards 13 and 14 must still show their own, with the selection on 14.
        for (int i = 0; i < 30; i++)
        {
            scroll.Velocity = new Vector2(1500, 0);
            wheel.UpdateScroll();
        }
        Assert.Equal(("13", "14*"), (buttons[13].Shown, buttons[14].Shown));

        var shortWheel = new RadialScroller<string>();
        shortWheel.Setup(buttons.Take(5).ToList(), ["a", "b", "c", "d", "e"], scroll, layout);
        Assert.Equal(56.675f, shortWheel.StartAngle, 3);
        // Pushes the short wheel to 116.675, beyond its range. It must come back only as far as
        // the upper end, 56.675 + 25.005 = 81.68, not to the middle.
        shortWheel.StartAngle += 60;
        scroll.Velocity = new Vector2(100, 0);
        for (int i = 0; i < 600; i++) shortWheel.UpdateScroll();
        Assert.Equal(56.675f + 25.005f, shortWheel.StartAngle, 2);
        // The last entry lies at the other end of the range, 56.675 - 25.005 = 31.67.
        shortWheel.BringUp("e");
        Assert.Equal(56.675f - 25.005f, shortWheel.StartAngle, 2);
    }

    [Fact]
    public void Cells_load_in_view_and_let_go_out_of_it()
    {
        var list = screen.AddRect("List", new(600, 600));
        var content = list.AddRect("Content", new(600, 3000)).WithPivot(Anchor.Top).At(Anchor.Top);
        // Cells are 300 high and lie edge to edge from the top, the first with its centre at -150.
        // The list is 600 high, so two of them fill it.
        var cells = Enumerable.Range(0, 10)
            .Select(i => content.AddRect($"Cell {i}", new(600, 300)).At(Anchor.Top, 0, -150 - 300 * i))
            .Select(static cell => cell.Node.Add(new ContentController())).ToList();
        var view = list.Node.Add(new ContentControlledScrollRect
        {
            Content = content,
            topBorder = list.AddRect("Top").At(Anchor.Top).Node,
            bottomBorder = list.AddRect("Bottom").At(Anchor.Bottom).Node,
        });
        // Nothing may load in the first steps; the cells in view follow shortly after.
        GameLoop.Step(5);
        Assert.DoesNotContain(cells, static cell => cell.IsVisible);
        GameLoop.Step(2);
        Assert.Equal([0, 1], Loaded());

        // Moving the content up by 900 passes three cells of 300, so cells 3 and 4 are in view,
        // and 0 and 1 must have let go.
        content.AnchoredPosition = new Vector2(0, 900);
        GameLoop.Step(2);
        Assert.Equal([3, 4], Loaded());

        view.Node.Active = false;
        Assert.Empty(Loaded());

        // The query runs anew at each call, so it gives the state of that moment. A cell counts
        // only if it is both preloaded and requested.
        IEnumerable<int> Loaded() => cells.Where(static cell => cell is { IsPreloaded: true, Requested: true })
            .Select(cell => cells.IndexOf(cell));
    }

    /// <summary>
    /// Three items of 100 leave 100 of the 400 free, which makes two gaps of 50 and left edges at
    /// 0, 150 and 300. A single item has no gap to spread, so the alignment decides and puts it at
    /// the right, at 300.
    /// </summary>
    [Theory]
    [InlineData(3, "0 150 300")]
    [InlineData(1, "300")]
    public void A_row_spreads_its_items_over_its_room(int count, string places)
    {
        var row = screen.AddElement("Row", new(400, 100),
            new CustomHorizontalOrVerticalLayoutGroup { Alignment = Anchor.Right });
        var items = Enumerable.Range(0, count).Select(i => row.AddRect($"Item {i}", new(100, 50))).ToList();
        GameLoop.Step();
        // The position is that of an item's centre; taking off half its width gives the left edge.
        Assert.Equal(places, string.Join(' ', items.Select(static item => item.AnchoredPosition.X - 50)));
    }

    [Fact]
    public void Texts_are_joined_each_in_its_colour()
    {
        var (have, need) = (screen.AddText("Have", "3", Theme.Text), screen.AddText("Need", "/5", Theme.Text));
        have.color = Color.Parse("FF0000");
        need.color = Color.White;
        var joined = screen.AddLabel("Joined", "", Theme.Text);
        joined.Node.Add(new FormatRichTextProxy { _richText = joined, _format = "{0}{1}", _sources = [have, need] });
        GameLoop.Step();
        Assert.Equal("<#FF0000>3</color><#FFFFFF>/5</color>", joined.Text);

        // Both a new text and a new colour must be picked up by the next step. Pieces that now
        // share a colour still keep a tag each.
        have.text = "5";
        have.color = Color.White;
        GameLoop.Step();
        Assert.Equal("<#FFFFFF>5</color><#FFFFFF>/5</color>", joined.Text);
    }

    [Fact]
    public void A_slot_shows_the_item_that_was_asked_for_last()
    {
        Templates.Register("wool", static () => NewItem(Art.Get("ui/icon_coin")));
        Templates.Register("silk", static () => NewItem(Art.Get("ui/icon_heart")));
        Templates.Register("box", static () => NewItem(null));
        // The guids count from 1 in the order of the views: wool is 1, silk 2 and box 3.
        new Node("Items").Add(new ItemDB()).Load([.. new[] { "wool", "silk", "box" }.Select(static (view, index) =>
            new ItemAsset { item = new Item { guid = $"{index + 1}", viewGuid = view } })]);
        var icon = screen.AddImage("Icon", null, new(100));
        icon.Alpha = 0;
        var loader = screen.Node.Add(new SimpleItemViewLoader { _icon = icon });

        // No frame passes between the two requests, so the first is still open when the second
        // replaces it. A late result for wool must not overwrite the heart of silk.
        loader.Setup(new Item { guid = "1", viewGuid = "wool" }, 3, EItemPartViewMode.UIView);
        loader.Load();
        loader.Setup(new Item { guid = "2", viewGuid = "silk" }, 1, EItemPartViewMode.UIView);
        loader.Load();
        Play(0.2);
        Assert.Equal((true, 1), (loader.IsReady, icon.Alpha));
        Assert.Same(Art.Get("ui/icon_heart"), icon.Sprite);

        // An item without a view must not pass for the one before it.
        loader.Setup(new Item { guid = "4", viewGuid = "lost" }, 1, EItemPartViewMode.UIView);
        Assert.Equal((null, 0), (icon.Sprite, icon.Alpha));

        // Without a picture for this place, a copy of the whole view stands in, and goes with its item.
        loader.Setup(new Item { guid = "3", viewGuid = "box" }, 1, EItemPartViewMode.UIView);
        loader.Load();
        Play(0.2);
        Assert.False(icon.Node.Active);
        loader.Setup(new Item { guid = "1", viewGuid = "wool" }, 1, EItemPartViewMode.UIView);
        loader.Load();
        Play(0.2);
        Assert.True(icon.Node.Active);
        // The copied view of the box must be gone, not merely hidden.
        Assert.Empty(screen.Node.GetAllBelow<ItemView>());

        // Silk and box were loaded too, but only the item shown last may still hold its asset.
        // Destroying the loader gives that one back as well.
        Assert.Equal(["wool"], Assets.Held);
        loader.Destroy();
        Play(0.1);
        Assert.Empty(Assets.Held);
    }

    /// <summary>
    /// Without a sprite the view gets no part for the UI, which is the case where the loader must
    /// fall back on a copy of the view.
    /// </summary>
    static Node NewItem(Sprite? sprite)
    {
        var view = new Node("View");
        if (sprite != null) ItemPartView.Add(view, "Part", EItemPartViewMode.UIView, sprite);
        return view.Add(new ItemView()).Node;
    }

    /// <summary>
    /// Holds a press on the node for the given time. The node's position counts from the middle of
    /// the screen, hence the half size added to it. The step after the release lets the widget
    /// handle it before the caller asserts.
    /// </summary>
    static void Press(IHasNode button, double seconds)
    {
        var place = Screen.Size / 2 + button.Node.Position;
        Input.FeedPress(true, place);
        Play(seconds);
        Input.FeedPress(false, place);
        GameLoop.Step();
    }

    /// <summary>
    /// Keeps the text it was last given, with a star behind a selected entry, so one comparison
    /// covers both.
    /// </summary>
    sealed class WheelButton : IRadialButton<string>
    {
        public string Shown = "";
        public void Init(string entry, bool isSelected) => Shown = isSelected ? $"{entry}*" : entry;
    }

    sealed class Slot : Component, IFixedPositionSlot
    {
        public void SetScale(float scale) => Node.LocalScale = new Vector2(scale);
        public void SetAlpha(float alpha) { }
        public void SetChildrenLocalPosition(float x, float y) { }
    }

    /// <summary>
    /// One falling curve serves scale, offset and alpha.
    /// </summary>
    sealed class Carousel : ItemFixedPositionScrollRect<string, Slot>
    {
        static readonly Curve falling = new(new CurveKey(0, 1), new CurveKey(20, 0.1f));

        protected override Curve ScaleCurve => falling;
        protected override Curve OffsetCurve => falling;
        protected override Curve AlphaCurve => falling;
    }
}
