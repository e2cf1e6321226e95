/*
 * Drives a ThumbCarousel by taps and checks which thumbs end up checked. The constructor sets up a
 * camera and a visible strip; each test then calls Setup with its own thumbs and limits, taps
 * through TapThumb and reads Checked. Asynchronous answers and pictures come from task sources, so
 * a test decides when they arrive.
 */
namespace Purlpaws.Tests.UI;

public class CarouselTests : GameTest
{
    readonly ThumbCarousel strip;

    public CarouselTests()
    {
        CarouselItemView.Register();
        new Node("Camera").Add(new Camera { FitsScreen = true });
        strip = Kit.NewScreen("Screen").AddThumbCarousel("Strip", 1400);
        strip.Appear(0);
    }

    static Sprite Picture => Art.Get("ui/icon_coin");

    string Checked => string.Concat(strip.SelectedItems.Select(thumb => thumb.Tag));

    /// <summary>
    /// The first thumb starts checked. With a maximum of 2, taps "12" give 0, then 01, then drop
    /// the oldest for 12; taps "10" add 1 and uncheck 0. With a minimum of 1, a tap on the sole
    /// checked thumb changes nothing.
    /// </summary>
    [Theory]
    [InlineData(1, 1, "0", "0")]
    [InlineData(1, 1, "2", "2")]
    [InlineData(0, 2, "12", "12")]
    [InlineData(0, 2, "10", "1")]
    public void The_checks_stay_within_their_limits_and_the_oldest_goes(int min, int max, string taps, string result)
    {
        var thumbs = Thumbs(3);
        strip.Setup(thumbs, min, max, [thumbs[0]]);
        foreach (char index in taps) TapThumb(index - '0');
        Assert.Equal(result, Checked);
    }

    [Fact]
    public void A_double_click_checks_as_well()
    {
        strip.Setup(Thumbs(2), 0, 2, null);
        // The taps are 0.1 s apart; taken singly, the second would uncheck the thumb again.
        TapThumb(1);
        TapThumb(1);
        Assert.Equal("1", Checked);
    }

    [Theory]
    [InlineData(false, null, "")]
    [InlineData(true, null, "0")]
    [InlineData(true, false, "0")]
    [InlineData(false, true, "0")]
    public void One_yes_allows_a_check_and_a_second_tap_waits_for_the_answer(bool later, bool? atOnce, string result)
    {
        var (thumbs, answer, asked) = (Thumbs(1), new TaskCompletionSource<bool>(), 0);
        // A second question throws, so tapping again before the answer must not ask anew.
        thumbs[0].OnCheckAsync = () => ++asked == 1 ? answer.Task : throw new InvalidOperationException("Asked twice");
        if (atOnce is { } yes) thumbs[0].OnCheck = () => yes;
        strip.Setup(thumbs, 0, 2, null);

        TapThumb(0);
        Play(0.5);
        TapThumb(0);
        answer.SetResult(later);
        Play(0.1);
        Assert.Equal(result, Checked);
    }

    [Fact]
    public void A_late_picture_stays_out_of_a_view_that_shows_another_item_by_now()
    {
        var late = new TaskCompletionSource<Sprite?>();
        // Both setups use the same view, "item_000". The first picture arrives after the second
        // item took the view, so it must not end that item's loading.
        strip.Setup([new Thumb(() => late.Task)], 1, null);
        strip.Setup([new Thumb { Tag = "loading" }], 1, null);
        late.SetResult(Picture);

        TapThumb(0);
        Assert.True(strip.Part<CarouselItemView>("item_000").IsLoading);
        Assert.Equal("", Checked);
    }

    [Fact]
    public void The_checked_one_comes_into_view_also_when_a_fade_out_was_cut_short()
    {
        var thumbs = Thumbs(20);
        strip.Setup(thumbs, 0, 1, [thumbs[13]]);
        strip.Disappear(0.3f);
        strip.Appear(0.1f);
        Play(0.5);
        // With a minimum of 0 this tap unchecks thumb 13. An empty result thus proves that the
        // strip had scrolled to it.
        TapThumb(13);
        Assert.Equal("", Checked);
    }

    static Thumb[] Thumbs(int count) =>
        [.. Enumerable.Range(0, count).Select(i => new Thumb(() => Picture) { Tag = $"{i}" })];

    static void TapThumb(int index)
    {
        Play(0.1);
        Tap($"item_{index:D3}");
    }
}
