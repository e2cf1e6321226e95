namespace Purlpaws;

/// <summary>
/// The stage door. During a week the pet stands before it and learns whether its look may go in; between two weeks it
/// waits beside the gifts that it has won, or there is only a sign.
/// </summary>
public sealed partial class FashionHutLobbyEntranceTabUI : Component
{
    const string SubmitButtonLocalizationKey = "ui/fashion_week/entrance/submit_button_label/submit";
    const string ReSubmitButtonLocalizationKey = "ui/fashion_week/entrance/submit_button_label/resubmit";
    const string ChangeLookLabelKey = "ui/fashion_week/entrance/change_look_message";

    // Of the sign between two weeks.
    const string LockedByVersionKey = "ui/fashion_week/entrance/theme_widget/locked_by_app_version";
    const string ComingSoonKey = "ui/fashion_week/entrance/theme_widget/coming_soon";

    const int MillisecondsBetweenTries = 10;

    readonly CancellationTokenSource _cts = new();

    // There from SetupModel on, before the first refresh.
    IFashionHutUiModel _model = null!;
    FashionHutLobbyUI _fh = null!;

    Color _originalSubmitButtonColor;
    bool _isUpdatingUi;

    /// <summary>Raised once, when the tab is next switched on. Subscribers are removed then.</summary>
    public event Action? onEnable;

    public required FashionHutLobbyThemeWidgetEntranceUI theme { get; init; }
    public required Node entranceDoorOpened { get; init; }
    public required Node fwOverRibbonRoot { get; init; }

    /// <summary>The sign on the closed door between two weeks.</summary>
    public required Node closedSign { get; init; }

    /// <summary>The podium below a pet that has won gifts.</summary>
    public required Node Podium { get; init; }

    /// <summary>The theme of the running week, or else of the last one; the poster's paper is its parent.</summary>
    public required Image Poster { get; init; }

    /// <summary>The poster's stand-in for low windows, as long as the look doesn't fit.</summary>
    public required Image Example { get; init; }

    /// <summary>Between two weeks, the last one's poster in the mirror; also for low windows.</summary>
    public required Image Souvenir { get; init; }

    public required Button entranceButton { get; init; }
    public required TextProxy entranceButtonText { get; init; }
    public required Button entranceOpenedDoorButton { get; init; }

    /// <summary>The text about entering another look, on a paper of its own.</summary>
    public required TextProxy entranceChangeCatLabel { get; init; }

    public required FashionHutConditionsMetWidgetUI conditionsWidget { get; init; }
    public required Node starsRoot { get; init; }

    /// <summary>The stars of the player's look. Each is filled from the left.</summary>
    public required IReadOnlyList<Image> starsImages { get; init; }

    public required Button ourLeadersButton { get; init; }
    public required UIRect networkIndicatorRoot { get; init; }

    /// <summary>Counts down until the player may enter another look.</summary>
    public required BaseTimer resubmitTimer { get; init; }

    public required TextProxy submitButtonText { get; init; }
    public required Color _inactiveSubmitButtonColor { get; init; }

    public void SetupModel(IFashionHutUiModel model, FashionHutLobbyUI fh)
    {
        (_model, _fh) = (model, fh);
        model.DataUpdated += UpdateUi;
        fh.OnEntranceEnter += PlayCatAnim;
        UpdateUi();
    }

    public void SetActive(bool active) => Node.Active = active;

    public void UpdateUi() => Refresh().Forget();

    /// <summary>Ends all that is still loading, and gives the pet back.</summary>
    public void OnExit()
    {
        _cts.Cancel();
        ReleaseCatViewIfExists();
        StopAllRoutines();
    }

    public void OnFwEnterClick()
    {
        _model.DataUpdated -= ShowEarlyBirdEntranceAfterSubmit;
        _model.DataUpdated += ShowEarlyBirdEntranceAfterSubmit;
        _fh.Submit();
    }

    public void ShowEarlyBirdEntranceAfterSubmit()
    {
        _model.DataUpdated -= ShowEarlyBirdEntranceAfterSubmit;
        _model.IsEarlyBirdState.ValueUpdatedSingleCall += OnEarlyBirdUpdated;
    }

    public void OnEarlyBirdUpdated(bool isEarlyBird)
    {
        // Not if the player has decided to leave the earlier look in the contest.
        if (isEarlyBird
            && _model is { UserParticipatedInActive: true, CurrentCatLookAlreadyParticipatedInActive: true })
            _fh.OpenEarlyBirdEntrancePopup();
    }

    /// <summary>Fills the pictures of the stars: for 3.5 stars, three of them and half of the fourth.</summary>
    public void UpdateStars(float stars)
    {
        for (int i = 0; i < starsImages.Count; i++) starsImages[i].Fill = Math.Clamp(stars - i, 0, 1);
    }

    protected override void OnCreate()
    {
        _originalSubmitButtonColor = submitButtonText.color;
        _catViewInitialPos = catViewRoot.AnchoredPosition;
    }

    protected override void OnEnable()
    {
        var once = onEnable;
        onEnable = null;
        once.SafeInvoke();
    }

    async Task Refresh()
    {
        if (!await WaitForAlreadyUpdatingUi()) return;
        _isUpdatingUi = true;
        try
        {
            HideAll();
            if (_model.ActiveWeek is { } active) await ShowActiveWeek(active);
            else if (_model.PreviousWeek is { } previous && _model.CanClaimWeekReward) await ShowGifts(previous);
            else ShowPause();
        }
        finally
        {
            _isUpdatingUi = false;
        }
    }

    /// <returns>False if the player has left meanwhile.</returns>
    async Task<bool> WaitForAlreadyUpdatingUi()
    {
        try
        {
            while (_isUpdatingUi) await Tasks.Delay(MillisecondsBetweenTries, _cts.Token);
            return !_cts.IsCancellationRequested;
        }
        catch (OperationCanceledException cancellation)
        {
            EngineLog.Warning(cancellation.Message);
            return false;
        }
    }

    void HideAll()
    {
        MoveCatPosToInitial();
        theme.Node.Active = true;
        Node[] parts =
        [
            fwOverRibbonRoot, entranceDoorOpened, entranceChangeCatLabel.Node.Parent!, conditionsWidget.Node, starsRoot,
            rewardRoot, entranceButton.Node, resubmitTimer.Node, boxAnimation.Node, boxGlowAnimation.Node,
            claimRewardButton.Node, closedSign, ourLeadersButton.Node, alternativeDescription.Node,
            Podium, Poster.Node.Parent!, Souvenir.Node.Parent!,
        ];
        foreach (var part in parts) part.Active = false;
        Dusk.Alpha = 0;
        rewardsAnimator.Trigger(AnimatorRewardsResetName);
    }

    async Task ShowActiveWeek(IFashionWeekData week)
    {
        await SetupCatView(null);
        theme.SetTheme(week.Title.value, showRibbon: true, week.End);
        Poster.ShowWeek(week);
        Example.ShowWeek(week);
        conditionsWidget.Node.Active = true;
        bool areMet = _model.CatLookMatchRules;
        conditionsWidget.FillData(areMet, FashionConditionChecker.Describe(week, _model.CatLook), "");
        if (!areMet) return;

        if (!_model.UserParticipatedInActive) OfferStage(SubmitButtonLocalizationKey);
        else if (!_model.CurrentCatLookAlreadyParticipatedInActive) OfferStage(ReSubmitButtonLocalizationKey);
        else
        {
            entranceChangeCatLabel.Say(ChangeLookLabelKey, _model.CatLook.CatName);
            entranceChangeCatLabel.Node.Parent!.Active = true;
        }
    }

    void OfferStage(string caption)
    {
        entranceButtonText.Say(caption);
        entranceButton.Wired = entranceOpenedDoorButton.Wired = OnFwEnterClick;
        entranceButton.Node.Active = true;

        var blockedUntil = _model.ResubmitCooldownEndTime;
        bool isBlocked = blockedUntil > UnbiasedTime.Now;
        entranceDoorOpened.Active = entranceButton.Interactable = !isBlocked;
        submitButtonText.color = isBlocked ? _inactiveSubmitButtonColor : _originalSubmitButtonColor;
        resubmitTimer.Node.Active = isBlocked;
        if (!isBlocked) return;
        resubmitTimer.Setup(blockedUntil, updateInterval: 1, BaseTimer.TimerTimeType.Now);
        resubmitTimer.OnTimeExpired -= UpdateUi;
        resubmitTimer.OnTimeExpired += UpdateUi;
    }

    async Task ShowGifts(IFashionWeekData week)
    {
        theme.SetTheme(week.Title.value, showRibbon: false, DateTime.MinValue);
        Poster.ShowWeek(week);
        await SetupCatView(_model.LastParticipatedCatLook);
        MoveCatPosToCenter();
        Podium.Active = boxAnimation.Node.Active = boxGlowAnimation.Node.Active = starsRoot.Active = true;
        _model.ParticipatedCatStarsScore.ValueUpdatedSingleCall += UpdateStars;
        fwOverRibbonRoot.Active = rewardRoot.Active = true;
        _model.RewardsForPreviousWeek.ValueUpdated -= FillRewards;
        _model.RewardsForPreviousWeek.ValueUpdated += FillRewards;
        claimRewardButton.Wired = StartRewardsAnimation;
        claimRewardButton.Node.Active = true;
        rewardsAnimator.Trigger(AnimatorRewardsIdleName);
    }

    /// <summary>Shows that there is nothing to do until the next week.</summary>
    void ShowPause()
    {
        if (_model.NextWeek is { } next) theme.SetNextWeekMessage(next.Start);
        else if (Core.GetOrDefault<IGlobalConfig>()?.FashionWeek.ContainsUnsupportedByVersionWeeks == true)
            theme.ShowComingSoonUnreachableFws(LocalizedString.Of(LockedByVersionKey));
        else theme.ShowComingSoon(LocalizedString.Of(ComingSoonKey), showRibbon: true);
        ReleaseCatViewIfExists();
        closedSign.Active = true;
        if (_model.PreviousWeek is not { } previous) return;
        Poster.ShowWeek(previous);
        Souvenir.ShowWeek(previous);
        ourLeadersButton.Wired = _fh.GoToLeaderBoards;
        ourLeadersButton.Node.Active = true;
    }
}
