/*
 * Shows the tutorial overlay on the map without any lesson and checks how it answers presses and
 * takes text. The constructor prepares a fresh overlay for each test, which then sets up the parts
 * it needs and taps or reads them.
 */
namespace Purlpaws.Tests.Tutorial;

public sealed class OverlayTests : GameTest
{
    readonly TutorialUI overlay;

    public OverlayTests()
    {
        StartGame().SkipToMap();
        Play(4);
        overlay = Helpers.CreateInstance<TutorialUI>(Footprint.TutorialUI)!;
        overlay.SetupWithDefaultParams();
    }

    [Fact]
    public void Only_a_press_in_the_spotlight_is_told_and_only_the_first()
    {
        int presses = 0;
        overlay.InWhiteCircleClick += () => presses++;
        overlay.SetupGradient(true);
        overlay.SetupMaskRect(TutorialUIParams.Sized(300, 300));
        overlay.SetWhiteHandleState(true);
        // Lies outside the spotlight of 300 by 300, so the count must stay at zero.
        TapAt(new Vector2(100, 100));
        Assert.Equal(0, presses);
        TapAt(Screen.Size / 2);
        // The second press hits the same spot, but the count stays at 1.
        TapAt(Screen.Size / 2);
        Assert.Equal(1, presses);
    }

    [Fact]
    public void The_tap_button_answers_once_however_often_it_is_shown()
    {
        int taps = 0;
        overlay.onFreeTap += () => taps++;
        overlay.SetupGradient(true);
        overlay.SetupTapButton(false);
        // Showing the button twice must not make one tap count twice. The later call with true
        // must not let another tap count either, so the total stays at 1.
        overlay.SetupTapButton(false);
        TapAt(Screen.Size / 2);
        overlay.SetupTapButton(true);
        TapAt(Screen.Size / 2);
        Assert.Equal(1, taps);
    }

    [Fact]
    public void A_hash_breaks_the_line_and_an_empty_text_leaves_the_last()
    {
        var place = TutorialUIParams.TextAt(Anchor.Center, 0);
        overlay.SetupNewText(place, "One#two");
        // An empty text is ignored rather than shown, so the two lines from the call before
        // remain.
        overlay.SetupNewText(place, "");
        Assert.Equal("One\ntwo", overlay._text.text);
    }
}
