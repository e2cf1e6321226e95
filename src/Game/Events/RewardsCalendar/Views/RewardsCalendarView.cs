/*
 * Shows the calendar's board, its countdown, and below it the button for a gift or the time until
 * tomorrow. The views service calls Setup before it activates the window, since OnShow reads what
 * Setup stored. Clicks go out through the three callbacks; nothing is claimed here. A new state
 * comes back through UpdateState, which refreshes the board and the lower part together.
 * _inputEnabled is shared by the buttons and the back key, and is off while an animation must not
 * be interrupted.
 */
using Purlpaws.RewardsCalendar.Animations;
using Purlpaws.RewardsCalendar.Models;

namespace Purlpaws.RewardsCalendar.Views;

/// <summary>The calendar's window: a box for each day, and either a gift to open or the time until the next.</summary>
public sealed class RewardsCalendarView : AnimatedUIBackable
{
    readonly BaseTimer _timerInfo, _tomorrowTimer;
    readonly KitButton _claimButtonBig;
    readonly BottomPanelButtonAnim _playButton;
    readonly RewardsView _rewardsView;
    readonly RewardsCalendarAnimator _rewardsAnimator;
    readonly TextProxy _title;
    readonly Node _tomorrow;

    Action? _onCollectClick, _onInfoClick, _onPlayClick;
    bool _inputEnabled, _skipAutoopen;

    RewardsCalendarView(PopupWindow window)
    {
        _title = window.Panel.Title;
        window.Panel.Frame.AddRect("Name").Pinned(Anchor.Top, 0, 102)
            .AddEventSign("map/ribbon_calendar", "calendar/icon");
        var top = window.AddRow("Top", Theme.Space.Normal);
        _timerInfo = top.AddCountdown("Time");
        // The event is read when the timer runs out, so a handler added after Setup is still
        // called.
        _timerInfo.OnTimeExpired += () => OnTimeExpired.SafeInvoke();
        top.AddIconButton("Info", ButtonKind.Plain, "info", OnInfoClick, Theme.Sizes.Touch);

        var frame = window.Panel.Frame;
        // No PawTarget is given, so the opening has light and confetti but no paw. Both nodes
        // start switched off, and the animator decides whether they come on.
        _rewardsAnimator = window.Node.Add(new RewardsCalendarAnimator
        {
            Window = this,
            StartVisible = window.AddPrizeLight().Off().Node,
            StartAnimation = frame.AddRect("Confetti").Pinned(Anchor.Top).Off().Node
                .Add(new Particles(Celebration.Fountain)).Node,
        });
        _rewardsView = RewardsView.Add(window, _rewardsAnimator, OnBoxClick);

        var tomorrow = window.AddRow("Tomorrow").Off();
        tomorrow.AddPhrase("Text", "calendar/tomorrow", Theme.Text);
        (_tomorrow, _tomorrowTimer) = (tomorrow.Node, tomorrow.AddCountdown("Time"));
        // When the next day begins, the logic is asked to refresh; without the logic nothing
        // happens.
        _tomorrowTimer.OnTimeExpired += static () => Core.GetOrDefault<RewardsCalendarLogic>()?.Refresh();

        var play = window.Buttons.AddPlainButton("Play", "nav/play", OnPlayClick);
        var patch = play.Node.GetBelow<Image>(inactive: true)!;
        _playButton = play.Node.Add(new BottomPanelButtonAnim
        {
            button = play,
            Patch = patch,
            _icon = patch,
            _unlockedParent = play.Node,
            _lockedParent = frame.AddRect("Never locked").Pinned(Anchor.Center).Off().Node,
        });
        _claimButtonBig = window.Buttons.AddMainButton("Claim", "calendar/open", OnClaimClick);
    }

    /// <summary>The calendar ends while the window is open.</summary>
    public event Action? OnTimeExpired;

    public override bool CanBack => _inputEnabled;

    protected override bool ComesUnasked => true;

    public void Setup(RewardsCalendarState? state, Action onCollectClick, Action onInfoClick, Action onPlayClick,
        bool withInfographic)
    {
        (_skipAutoopen, _inputEnabled) = (withInfographic, true);
        (_onCollectClick, _onInfoClick, _onPlayClick) = (onCollectClick, onInfoClick, onPlayClick);
        SetTimeInfo(state?.model?.EndTime);
        SetupTitle(state?.model?.title?.value ?? "");
        // The board gets its state before Init, and both come before the window is shown, because
        // the animator plays nothing until it has its boxes.
        _rewardsView.Setup(state);
        _rewardsView.Init();
        ShowWhatIsNext(state);
    }

    public void SetupTitle(string text) => _title.text = text;

    /// <summary>The window closes at that time, or after the gift that is open then.</summary>
    public void SetTimeInfo(DateTime? endTime)
    {
        // A calendar without an end shows no countdown, and its timer is never started from here.
        _timerInfo.Node.Active = endTime != null;
        if (endTime is { } end) _timerInfo.Setup(end);
    }

    public void UpdateState(RewardsCalendarState? state)
    {
        _rewardsView.UpdateState(state);
        ShowWhatIsNext(state);
    }

    /// <summary>
    /// Makes up for the opening flourish, which OnShow skips when the explanation comes up with the
    /// window.
    /// </summary>
    public void OnAutoInfographicClose() => _rewardsAnimator.Play(skipAutoplay: false);

    public async Task PlayRewardClickAnimation()
    {
        // Keeps a second claim, the info button and the back key out while the box is on its way.
        _inputEnabled = false;
        await _rewardsView.PlayRewardClickAnimation();
        _inputEnabled = true;
    }

    internal static Node Build()
    {
        var window = new PopupWindow(Footprint.RewardsCalendarView, "map/ribbon_calendar")
        {
            Closable = true,
            Width = 1420,
        };
        return window.For(new RewardsCalendarView(window));
    }

    protected override void OnShow(Action? cb, object?[] args)
    {
        base.OnShow(cb, args);
        // _skipAutoopen is true when the explanation lies over the window and would hide the
        // flourish.
        _rewardsAnimator.Play(_skipAutoopen);
        _rewardsView.Show();
    }

    void ShowWhatIsNext(RewardsCalendarState? state)
    {
        // There are three cases: a gift shows the button, no gift shows the time until tomorrow,
        // and no state shows neither.
        _claimButtonBig.Node.Active = state is { canClaimReward: true };
        _tomorrow.Active = state is { canClaimReward: false };
        if (_tomorrow.Active) _tomorrowTimer.Setup(state!.tomorrow);
    }

    void OnBoxClick(RewardView box)
    {
        // The box's day isn't passed on. If days 3 to 5 are open, a tap on 5 does just what the
        // claim button does. Any other box only gives a nudge.
        if (_claimButtonBig.Node.Active && box.IsClaimable) OnClaimClick();
        else box.Nudge();
    }

    void OnClaimClick()
    {
        if (_inputEnabled) _onCollectClick.SafeInvoke();
    }

    void OnInfoClick()
    {
        if (_inputEnabled) _onInfoClick.SafeInvoke();
    }

    void OnPlayClick()
    {
        if (!_inputEnabled) return;
        // No gift is opened on the way out.
        _inputEnabled = _playButton.button.Enabled = false;
        // The callback comes when the button's animation lets go. Input is back on before the
        // player's choice is passed on, but the play button itself stays disabled.
        _playButton.Activate(() =>
        {
            _inputEnabled = true;
            _onPlayClick.SafeInvoke();
        });
    }
}
