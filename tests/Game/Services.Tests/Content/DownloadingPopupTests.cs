/*
 * Checks the download popup through the service that shows and hides it, above all when a hide
 * overlaps a show or an error. Hiding is delayed and loading takes frames, so the tests place
 * their calls at chosen moments in between and look up the popup node afterwards.
 */
using Purlpaws.DLC;

namespace Purlpaws.Tests.Content;

public class DownloadingPopupTests : GameTest
{
    readonly ResolverUiService service = new();

    public DownloadingPopupTests() => StartGame().SkipToMap();

    static DownloadingPopup? Popup => Nodes.First<DownloadingPopup>();

    [Fact]
    public void The_bar_follows_the_download_the_tip_changes_and_the_popup_stays_long_enough_to_be_seen()
    {
        // The popup reads this through the delegate, so changing the variable moves the bar
        // without another Show.
        float progress = 0.25f;
        Show(() => progress);
        string tip = Popup!.downloadingDescription.text;
        progress = 0.5f;
        // With the next second this brackets the change of the tip between 9.5 and 10.5 seconds.
        Play(9.5);
        Assert.Equal((0.5f, tip), (Popup.fillImage.Share, Popup.downloadingDescription.text));
        Play(1);
        Assert.NotEqual(tip, Popup.downloadingDescription.text);

        Show(() => progress);
        service.TryHide();
        Play(0.7);
        Assert.False(Tweens.IsRunning(Popup.mainPanel!));
        Play(1);
        Assert.Null(Popup);
    }

    [Fact]
    public void A_hide_that_was_pending_or_is_under_way_does_not_take_the_retry_button_away()
    {
        // The error arrives while the hide is pending, while the popup closes, and after it has
        // gone.
        foreach (double wait in new[] { 0.1, 1.05, 3 })
        {
            Show(null);
            service.TryHide();
            Play(wait);
            service.SetDownLoadingUiError();
            Play(2);
            Assert.True(CanTap(Popup!.Node.FindBelow("Retry")!));
        }
    }

    [Fact]
    public void A_hide_that_was_pending_does_not_stop_a_later_show_while_it_loads()
    {
        // In one of these frames the timer of the hide runs out.
        for (int frames = 40; frames < 70; frames++)
        {
            // A new service per round keeps the hide timer of one round out of the next.
            using var fresh = new ResolverUiService();
            fresh.TryHide();
            GameLoop.Step(frames);
            fresh.Show(null, default).Forget();
            Play(0.5);
            Assert.NotNull(Popup?.Node.FindBelow("Tip"));
            Assert.DoesNotContain(Log, static entry => entry.Text.Contains("loading was cancelled"));
        }
    }

    [Fact]
    public void A_hide_stops_the_newest_of_two_shows_that_still_load()
    {
        service.Show(null, default).Forget();
        service.Show(null, default).Forget();
        service.ForceHide();
        Play(1);
        // Searches inactive nodes too, so a popup merely switched off would be found.
        Assert.Null(Nodes.First<DownloadingPopup>(inactive: true));
    }

    void Show(Func<float>? progress)
    {
        var showing = service.Show(progress, default);
        StepUntil(() => showing.IsCompleted);
    }
}
