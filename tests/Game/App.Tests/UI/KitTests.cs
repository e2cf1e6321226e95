/*
 * Tries out the building blocks of the interface on a bare screen over the map: popups, price
 * buttons, rows, countdowns, flights, motions, tabs, tooltips and counts. Tests add an element,
 * let time pass with Play, and then tap or measure where it stands on the screen. Many of them
 * guard the player's money: a price button must refuse clicks until its price has stood still and
 * in sight long enough to be read. Times are therefore chosen just before and just after such a
 * limit.
 */
namespace Purlpaws.Tests.UI;

public class KitTests : GameTest
{
    readonly UIRect screen;

    /// <summary>
    /// xUnit makes a new instance for each test and each row of data, so no test sees the elements
    /// of another.
    /// </summary>
    public KitTests()
    {
        StartGame().SkipToMap();
        // The splash still fades.
        Play(1);
        screen = Kit.NewScreen("Test");
    }

    [Fact]
    public void A_popup_grows_with_its_text_and_never_beyond_the_screen()
    {
        var window = new PopupWindow("Popup", "network/title");
        var text = window.AddText("Text", "Short.", Theme.Text);
        var button = window.Buttons.AddMainButton("Ok", "network/ok");
        Play(0.1);
        // The height with a short text, to compare with the one after 2,279 characters.
        float low = window.Panel.Frame.Height;

        text.text = string.Join(' ', Enumerable.Repeat("A very long story.", 120));
        Play(0.1);

        Assert.True(window.Panel.Frame.Height > low + Screen.Height);
        Assert.True(text.Label!.Fits);
        Assert.True(CanTap(button.Node));
        // The frame's own height may pass the screen's, so its place is checked by the area it
        // really takes up on the screen.
        Assert.InRange(ScreenAreaOf(window.Panel.Frame.Node).Top, 0, Screen.Height);
    }

    [Fact]
    public void The_backdrop_closes_a_popup_but_not_its_paper_nor_a_tap_while_it_comes()
    {
        var popup = new AnimatedUIBackable();
        Templates.Build(() => new PopupWindow("Popup", "network/title") { Closable = true }.For(popup));
        popup.Show();

        // The popup has just begun to come, so this tap on the backdrop must not close it. The tap
        // in the middle a second later meets the paper and must not close it either.
        TapAt(new Vector2(40));
        Play(1);
        TapAt(Screen.Size / 2);
        Play(1);
        Assert.True(popup.IsAlive());

        // In a wide window the backdrop goes on beside the play area.
        TapAt(new Vector2(-300, 1000));
        Play(1);
        Assert.False(popup.IsAlive());
    }

    [Fact]
    public void Nobody_pays_a_price_that_has_just_changed_or_still_moves()
    {
        int paid = 0;
        var button = screen.AddPriceButton("Buy", clicked: () => paid++);
        button.Amount.text = "5";
        Play(0.5);
        Tap(button);
        Assert.Equal(1, paid);

        button.Amount.text = "9";
        Play(0.1);
        // The price is 0.1 s old, so the click is refused. After the move below, the same holds
        // for its new place, although the amount is unchanged.
        Tap(button);
        button.At(0, 100);
        Play(0.1);
        Tap(button);
        Assert.Equal(1, paid);

        Play(0.5);
        var middle = ScreenAreaOf(button.Node).Center;
        // The finger goes down on the button but travels 100 sideways, which is no click.
        Swipe(middle, middle with { X = middle.X + 100 });
        Assert.Equal(1, paid);
        Tap(button);
        Assert.Equal(2, paid);
    }

    [Fact]
    public void Nobody_pays_in_a_popup_that_is_still_landing()
    {
        int paid = 0;
        var panel = screen.AddRect("Panel");
        // The popup names the button's panel as its main panel; that panel is what slides below.
        screen.Node.Add(new AnimatedUI { mainPanel = panel.Node });
        var button = panel.AddPriceButton("Buy", clicked: () => paid++);
        Play(0.5);

        // The slide takes 0.4 s. The first tap comes at 0.35 s, while it moves; the second at 0.45
        // s, when it has stood for a mere 0.05 s. Both are refused.
        panel.SlideYTo(20, 0.4f);
        Play(0.35);
        Tap(button);
        Play(0.1);
        Tap(button);
        Assert.Equal(0, paid);

        Play(0.5);
        Tap(button);
        Assert.Equal(1, paid);
    }

    [Theory]
    [InlineData(0.1, 0)]
    [InlineData(0.4, 1)]
    public void Nobody_pays_a_price_that_a_popup_has_only_just_uncovered(double gap, int expected)
    {
        int paid = 0;
        var button = screen.AddPriceButton("Buy", clicked: () => paid++);
        var popup = Kit.NewScreen("In front").Node.Add(new AnimatedUI());
        popup.AddCover();
        Play(1);
        popup.HideAndDestroy();
        // The gap runs from the moment the button can be tapped, not from the start of the popup's
        // hiding.
        StepUntil(() => CanTap(button.Node));
        Play(gap);
        Tap(button);
        Assert.Equal(expected, paid);
    }

    [Fact]
    public void Who_clicks_again_because_nothing_seemed_to_happen_does_not_pay_what_has_come_there()
    {
        int paid = 0;
        // This click hits the place where the price is about to appear, so the player may still be
        // clicking at what was there before.
        TapAt(Screen.Size / 2);
        var button = screen.AddPriceButton("Buy", clicked: () => paid++);
        for (int click = 0; click < 2; click++)
        {
            // The second click is refused though the price has been there for 1.5 s, since the
            // click before it was 0.75 s ago. A rest of 1 s then suffices.
            Play(0.75);
            Tap(button);
        }
        Assert.Equal(0, paid);
        Play(1);
        Tap(button);
        Assert.Equal(1, paid);
    }

    [Fact]
    public void Who_asked_for_a_price_can_move_on_to_it_without_a_rest()
    {
        int paid = 0;
        // The click lies away from the button to come, so it can't be repeated onto the price by
        // mistake.
        TapAt(Screen.Size / 4);
        var button = screen.AddPriceButton("Buy", clicked: () => paid++);
        // It can't have been read at the first click.
        Play(0.1);
        for (int click = 0; click < 2; click++)
        {
            // The first tap, after 0.1 s, is refused. The second, 0.35 s later, pays without the
            // longer rest that a click on the same spot would call for.
            Tap(button);
            Play(0.35);
        }
        Assert.Equal(1, paid);
    }

    [Fact]
    public void A_price_that_comes_unasked_is_not_dead_for_ever_to_a_hand_that_never_rests()
    {
        int paid = 0;
        TapAt(Screen.Size / 2);
        var button = screen.AddPriceButton("Buy", clicked: () => paid++);
        button.ComesUnasked = true;
        // These clicks end at 2.8 s without paying. Of the two that follow, at 3.15 and 3.5 s,
        // exactly one must pay, so the refusal has an end even without a rest.
        Click(times: 8);
        Assert.Equal(0, paid);
        Click(times: 2);
        Assert.Equal(1, paid);

        void Click(int times)
        {
            for (int click = 0; click < times; click++)
            {
                Play(0.35);
                Tap(button);
            }
        }
    }

    [Fact]
    public void An_icon_and_its_caption_stand_in_the_middle_together()
    {
        var button = screen.AddMainButton("Play", "sample/play", icon: "play");
        Play(0.1);
        // For a centred pair the left edge is as far from 0 as the right edge is from the width,
        // so the two add up to the width: 400 and 600 on a screen of 1000.
        Assert.Equal(Screen.Width, ScreenAreaOf(button.Icon.Node).Left + ScreenAreaOf(button.Caption.Node).Right, 1f);
    }

    [Fact]
    public void Buttons_side_by_side_have_letters_of_one_size_which_grow_again_with_the_room()
    {
        var row = screen.AddColumn("Panel").AddRow("Buttons").FullWidth();
        // With the fitter's width on, the panel could grow with its buttons and no letters would
        // have to shrink.
        row.Node.Parent!.Get<SizeFitter>()!.Width = false;
        row.Node.Parent.Rect!.Width = Theme.Sizes.BodyWidth;
        var later = row.AddPlainButton("Later", "network/ok");
        var buy = row.AddPriceButton("Buy", key: "network/ok");
        TextProxy[] words = [later.Caption, buy.Caption, buy.Amount];
        buy.Amount.text = "125000000";
        Play(0.2);
        // The long amount forces one text to shrink, and Single demands that the other two follow
        // to the same size.
        float size = Assert.Single(words.Select(static word => word.Label!.FittedSize).Distinct());
        Assert.True(size < Theme.ButtonText.Size);

        buy.Amount.text = "1";
        Play(0.2);
        Assert.All(words, static word => Assert.Equal(Theme.ButtonText.Size, word.Label!.FittedSize));
    }

    [Fact]
    public void A_discount_leaves_four_digits_free_also_in_a_shops_small_cell()
    {
        var foot = screen.AddFoot(Area.Around(Vector2.Zero, new(384, 126)));
        var button = foot.AddFootPrice();
        // 25% off 1500 is 1125, so four digits have to fit beside the badge.
        button.Price.Init(new Price(1500, PriceType.Coins), discount: 25);
        Play(1);
        var digits = button.Amount.Label!;
        float top = digits.Node.FromLocal(new(0, digits.LinesArea.Top)).Y;
        // The badge's lower edge, half its size below its centre. The digits must begin at or
        // under it, at most 100 lower.
        float badge = button.Price.discountAmountGroup!.Node.FromLocal(new(0, -Badge.Size / 2)).Y;
        Assert.InRange(top, badge - 100, badge);
    }

    /// <summary>
    /// From a day on, the seconds are dropped; below an hour, the hours are. Time that has run out
    /// shows as zero, not as a negative number.
    /// </summary>
    [Theory]
    [InlineData("1.02:03:04", "01d:02h:03m")]
    [InlineData("02:03:04", "02h:03m:04s")]
    [InlineData("00:59:59", "59m:59s")]
    [InlineData("-00:00:05", "00m:00s")]
    public void A_countdown_shows_the_largest_units(string left, string shown)
    {
        var countdown = screen.AddCountdown("Time");
        countdown.UpdateCounters(TimeSpan.Parse(left));
        // The seconds must still read the same after this, as UpdateCounters shows a span without
        // starting a run.
        Play(2);
        Assert.Equal(shown, string.Concat(countdown.Node.GetAllBelow<Label>().Select(label => label.Text)));
    }

    [Fact]
    public void A_countdown_tells_each_end_once_also_in_a_pause_and_when_the_handler_sets_the_next()
    {
        var countdown = screen.AddCountdown("Time");
        int ends = 0;
        countdown.OnTimeExpired += () =>
        {
            // The next end is set from inside the handler of the first, so the countdown must not
            // clear or repeat it when the handler returns.
            if (++ends == 1) countdown.Setup(UnbiasedTime.Now.AddSeconds(3));
        };
        countdown.Setup(UnbiasedTime.Now.AddHours(26));

        // Game time stands still, but the clock jumps two days past an end 26 hours away. The
        // countdown has to go by the clock.
        Time.Scale = 0;
        MoveClock(TimeSpan.FromDays(2));
        // Two seconds reach the first end but not the new one, which lies 3 s ahead.
        Play(2);
        Assert.Equal(1, ends);
        Play(10);
        Assert.Equal((2, "00s"), (ends, countdown._seconds.text));
    }

    [Theory]
    [InlineData("lands")]
    [InlineData("is skipped")]
    [InlineData("is swept away")]
    public void A_reward_arrives_once_however_its_flight_ends(string ending)
    {
        int arrivals = 0;
        var goal = screen.AddTag("Coins", "coin").At(0, 600);
        // Seven pieces fly, but the landing is told once for all of them.
        Motions.Fly(Art.Get("ui/icon_coin"), from: screen, to: goal, pieces: 7, landed: () => arrivals++);
        Play(0.2);
        Assert.Equal(0, arrivals);

        if (ending == "is skipped") TapAt(new Vector2(40));
        if (ending == "is swept away") Nodes.Named(nameof(RewardFlight))!.Destroy();
        // A normal landing needs its time. A flight that is skipped or destroyed must tell its
        // arrival almost at once, or the reward would be lost.
        Play(ending == "lands" ? 2 : 0.1);
        Assert.Equal(1, arrivals);
        Assert.Null(Nodes.Named(nameof(RewardFlight)));
    }

    [Fact]
    public void Motions_that_interrupt_each_other_leave_an_element_as_it_was()
    {
        // Scale and rotation get unusual values next, so a motion that ends at plain 1 and 0 is
        // found out.
        var icon = screen.AddIcon("Icon", "coin", 100);
        (icon.Node.LocalScale, icon.Node.LocalRotation) = (new Vector2(0.8f), 10);
        foreach (var motion in new Func<Tween>[] { icon.Pop, icon.Nudge, icon.PopOut, icon.Nudge, () => icon.PopIn() })
        {
            motion();
            // Each motion is cut off after 0.05 s, so the next one starts from a distorted state
            // and must not take that for the state to return to.
            Play(0.05);
        }
        Play(1);
        Assert.Equal((true, new Vector2(0.8f), 10), (icon.Node.Active, icon.Node.LocalScale, icon.Node.LocalRotation));
    }

    [Fact]
    public void Tabs_and_switches_tell_what_the_player_changes_and_nothing_else()
    {
        var told = new List<object>();
        var tabs = screen.AddTabs("Tabs", "save/level", "save/new_game");
        tabs.Changed += index => told.Add(index);
        var toggle = screen.AddSwitch("Switch", isOn => told.Add(isOn)).At(0, 400);
        toggle.SetSilently(true);
        Play(0.1);

        // Tab 0 is already chosen and says nothing, tab 1 tells 1 and then nothing, and the
        // switch, silently set to on, tells false.
        foreach (var tapped in new IHasNode[] { tabs.Buttons[0], tabs.Buttons[1], tabs.Buttons[1], toggle })
            Tap(tapped);

        Assert.Equal([1, false], told);
    }

    [Fact]
    public void A_tooltip_stays_on_the_screen_and_leaves_at_the_next_press_which_counts()
    {
        int clicks = 0;
        // The button stands close to the corner, where a bubble centred on it could run off the
        // left edge.
        var button = screen.AddIconButton("Help", ButtonKind.Second, "info", () => clicks++)
            .At(Anchor.TopLeft, 90, -90);
        var bubble = ScreenAreaOf(Tooltip.Show(button, "network/no_connection").Bubble.Node);
        Assert.True(bubble.Left >= 0 && bubble.Top <= ScreenAreaOf(button.Node).Bottom);

        Play(0.5);
        // One press has to do both: close the tooltip and click the button.
        Tap(button);
        Play(1);
        Assert.Equal(1, clicks);
        Assert.Empty(Nodes.All<Tooltip>());
    }

    [Fact]
    public void A_click_on_a_tooltip_closes_it_and_does_not_reach_what_it_covers()
    {
        int clicks = 0;
        // An invisible button fills the whole screen, so a click that passed through the bubble
        // would be counted.
        screen.AddCover("Behind").Node.Add(new Button { Look = ControlLook.None }).Clicked += () => clicks++;
        var bubble = Tooltip.Show(screen.AddIcon("Coin", "coin", 100), "network/no_connection").Bubble;
        Play(0.5);
        TapAt(ScreenAreaOf(bubble.Node).Center);
        Play(1);
        Assert.Equal((0, 0), (clicks, Nodes.All<Tooltip>().Count));
    }

    /// <summary>
    /// A plain number gets the sign, "*" and "x" are turned into it, and "+" keeps its own. An
    /// empty text stays empty, without a lone sign.
    /// </summary>
    [Theory]
    [InlineData("3", "×3")]
    [InlineData("*12", "×12")]
    [InlineData("x1.5", "×1.5")]
    [InlineData("+2", "+2")]
    [InlineData("", "")]
    public void A_count_reads_the_same_however_code_writes_it(string written, string read)
    {
        var count = screen.AddText("Count", "", Theme.Count).AsTimes();
        count.text = written;
        // Code reads back exactly what it wrote; just the label's text is changed.
        Assert.Equal((written, read), (count.text, count.Label!.Text));
    }
}
