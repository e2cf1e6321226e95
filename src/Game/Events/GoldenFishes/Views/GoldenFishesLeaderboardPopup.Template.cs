/*
 * Builds the leaderboard's window: a head with the rules button, the player's place and the timer,
 * then a scrolling list with a spinner, then the two main buttons. The other half of the class
 * fills these parts and shows at most one of the buttons at a time. CountDownTo, at the end, is
 * shared with the guide and the reward popup.
 */
namespace Purlpaws;

public sealed partial class GoldenFishesLeaderboardPopup
{
    /// <summary>
    /// RowGap is both the spacing and the padding of the rows, and ScrollToMe counts on that.
    /// </summary>
    const float RowGap = Theme.Space.Tiny, ListHeight = 1020;

    readonly KitButton _playButton, _rewardButton;
    readonly BaseTimer _timer;
    readonly TextProxy _yourRankText;
    readonly ScrollView _leaderboardScroll;
    readonly UIRect _participantsRoot;
    readonly Node _loadingIndicator;

    GoldenFishesLeaderboardPopup(PopupWindow window)
    {
        var head = window.AddRow("Head").FullWidth();
        head.AddIconButton("Rules", ButtonKind.Plain, "info", OnInfoClick, Theme.Sizes.Touch);
        _yourRankText = head.AddText("Your Place", "", Theme.Heading);
        head.AddGap();
        _timer = head.AddCountdown("Timer");

        var field = window.AddInset("Board", new(Theme.Sizes.BodyWidth, ListHeight));
        var view = field.AddElement("Window", default, new TouchArea()).Fill(Edges.Of(0, 6));
        view.Node.Add(new RectMask());
        // Hung from the top edge and stretched to the window's width, so an AnchoredPosition.Y of
        // 0 shows the first row and a larger one scrolls down.
        _participantsRoot = view.AddRect("Rows").WithPivot(Anchor.Top);
        (_participantsRoot.AnchorMin, _participantsRoot.AnchorMax) = (Anchor.TopLeft, Anchor.TopRight);
        (_participantsRoot.SizeDelta, _participantsRoot.AnchoredPosition) = (Vector2.Zero, Vector2.Zero);
        _participantsRoot.Node.Add(
            new Stack { Along = Axis.Down, Spacing = RowGap, Padding = RowGap, Alignment = Anchor.Top });
        _leaderboardScroll = view.Node.Add(new ScrollView { Content = _participantsRoot });
        field.AddScrollThumb(_leaderboardScroll);
        _loadingIndicator = field.AddSpinner("Loading", 200).Node;

        _playButton = window.Buttons.AddMainButton("Play", "fishes/play", () => OnPlayClick().Forget());
        _rewardButton = window.Buttons.AddMainButton("Reward", "fishes/reward", OnRewardClick);
        // The panel keeps its height while neither button shows.
        window.Buttons.Node.GetOrAdd<LayoutElement>().MinHeight = Theme.Sizes.ButtonHeight;
    }

    internal static void Register() => Templates.Register(Footprint.GoldenFishesLeaderboardPopup, static () =>
    {
        var window = new PopupWindow(Footprint.GoldenFishesLeaderboardPopup, "fishes/title") { Closable = true };
        return window.For(new GoldenFishesLeaderboardPopup(window));
    });
}

static class GoldenFishesTimer
{
    /// <summary>
    /// Counts down to the end of the race. Without a race the timer says that it is over, and this returns false.
    /// </summary>
    public static bool CountDownTo(this BaseTimer timer, GoldenFishesEventInfo? race)
    {
        // The end is measured in server time. Callers use the result to decide whether to listen
        // for OnTimeExpired.
        if (race != null) timer.Setup(race.End, type: BaseTimer.TimerTimeType.ServerTime);
        else timer.Setup(new LocalizedString { localizationKey = "ui/gf_timer/finished_label" });
        return race != null;
    }
}
