namespace Purlpaws;

/// <summary>The voting corner: one message that says what there is to do here now.</summary>
public sealed partial class FashionHutLobbyVotingTabUI : Component
{
    const int BreakfastHour = 10;

    IFashionHutUiModel? _model;
    FashionHutLobbyUI? _fh;

    public required FashionHutLobbyThemeWidgetUI theme { get; init; }
    public required Image Poster { get; init; }
    public required FashionHutLobbyPopupUI votingPopup { get; init; }

    /// <summary>The network spinner rolls here while the looks to vote on are on their way.</summary>
    public required UIRect networkIndicatorRoot { get; init; }

    public void SetupModel(IFashionHutUiModel model, FashionHutLobbyUI fh)
    {
        (_model, _fh) = (model, fh);
        HideVotingScreenElements();
        ListenAndUpdate();
    }

    public void SetActive(bool active)
    {
        Node.Active = active;
        if (active && _model != null) ListenAndUpdate();
    }

    public void HideVotingScreenElements() => votingPopup.Hide();

    public void UpdateUi()
    {
        if ((_model?.ActiveWeek ?? _model?.PreviousWeek) is { } shown) Poster.ShowWeek(shown);
        if (_model?.ActiveWeek is { } active)
        {
            theme.SetTheme(active.Title.value, showRibbon: true, active.End);
            _model.IsEarlyBirdState.ValueUpdated -= UpdateActiveFw;
            _model.IsEarlyBirdState.ValueUpdated += UpdateActiveFw;
        }
        else if (_model?.PreviousWeek is { } previous)
        {
            theme.SetTheme(previous.Title.value, showRibbon: false, DateTime.MinValue);
            votingPopup.SetupGoToLeaderBoards(() => _fh?.GoToLeaderBoards());
        }
    }

    public void UpdateActiveFw(bool isEarlyBird)
    {
        if (_model is not { } model || !votingPopup.IsAlive()) return;
        if (isEarlyBird)
            votingPopup.SetupWaitingMoreParticipants(model.UserParticipatedInActive ? null : GoToEntrance);
        else if (model.VotingRewards is { Quantity: > 0 } reward) votingPopup.SetupRevote(reward, () => _fh?.ReVote());
        else if (model.ActiveWeek is { } week && !HasNextDay(week)) votingPopup.SetupWaitUntilNextFashionWeek();
        else votingPopup.SetupRevoteContinueTomorrow();
    }

    /// <summary>Thanks the player for an early look, in place of the usual text, until the tab is left.</summary>
    public void OpenEarlyBirdEntrancePopup()
    {
        HideVotingScreenElements();
        _model?.DataUpdated -= UpdateUi;
        _model?.IsEarlyBirdState.ValueUpdated -= UpdateActiveFw;
        votingPopup.SetupEarlyBird(GoToEntrance);
    }

    /// <summary>
    /// The week still runs tomorrow when the player is up: in Europe, its last day is over before a Sunday's breakfast.
    /// </summary>
    static bool HasNextDay(IFashionWeekData week) =>
        FashionWeekParticipation.DayStart(UnbiasedTime.Now).Date.AddDays(1).AddHours(BreakfastHour) - UnbiasedTime.Now
            < week.End - UnbiasedTime.ServerTime;

    /// <summary>Says what there is to do, and goes on doing so.</summary>
    public void ListenAndUpdate()
    {
        _model?.DataUpdated -= UpdateUi;
        _model?.DataUpdated += UpdateUi;
        UpdateUi();
    }

    void GoToEntrance() => _fh?.SetTab(FashionHutLobbyUI.HutTabs.Entrance);
}
