namespace Purlpaws;

/// <summary>
/// The hut as the player sees it: shop, entrance and voting corner side by side, with a slide from one to the next. It
/// only tells what the player wants; <see cref="FashionHut"/> does it.
/// </summary>
public sealed partial class FashionHutLobbyUI : BaseUI, IFashionHutUI
{
    /// <summary>The parts of the hut. The numbers are also their places on the strip that slides.</summary>
    public enum HutTabs { None = -2, Shop = -1, Entrance = 0, Voting = 1 }

    const string SlideProgressParamName = "scroll_progress";
    const float SlideTime = 0.3f, Reached = 0.001f;

    ScreenSlider? _slider;
    bool _isSlidingNow;

    /// <summary>How far the finger had come before it got hold of the rooms: a slide goes to its end first.</summary>
    float wayBeforeGrip;

    HutTabs _currentTab = HutTabs.None;
    IFashionHutUiModel? _model;
    Tween? _tabChangingSequence;

    public event Action? OnExitClick, OnGoToWardrobeClick, OnGoToLeaderBoardsClick, OnRevoteClick, OnSubmitClick,
        OnClaimRewardClick, OnConditionClick;

    /// <summary>Raised when the player has come to the entrance from another tab, or into the hut.</summary>
    public event Action? OnEntranceEnter;

    /// <summary>Raised whenever the player asks for the voting, also if it is in sight already.</summary>
    public event Action? OnVotingEnter;

    public required Animator statesAnimator { get; init; }
    public required Button conditionButton { get; init; }
    public required Node bottomPanelRoot { get; init; }
    public required Button goToShopButton { get; init; }
    public required Button goToVotingButton { get; init; }

    /// <summary>
    /// The buttons that lead to the wardrobe. Each has an object of its own, which is hidden with it.
    /// </summary>
    public required IReadOnlyList<Button> goToWardrobeButtons { get; init; }

    /// <summary>The buttons that lead back to the entrance, and from there out of the hut.</summary>
    public required IReadOnlyList<Button> entranceButtons { get; init; }

    public required FashionHutLobbyEntranceTabUI entranceTab { get; init; }
    public required FashionHutLobbyVotingTabUI votingTab { get; init; }
    public required FashionHutShopUi shopTab { get; init; }
    public required PointerHandler _pointerHandler { get; init; }
    public SwipeType _swipeType { get; init; } = SwipeType.Horizontal;
    public Vector2 _referenceResolution { get; init; }

    /// <summary>A faster drag changes the tab, however short it is. In units between two of its steps.</summary>
    public float _slideSpeedTrigger { get; init; }

    /// <summary>A longer drag changes the tab, however slow it is. As a share of the reference resolution.</summary>
    public float _slideDelta { get; init; }

    public FashionHutShopUi ShopUi => shopTab;
    public bool IsFwActive => _model?.ActiveWeek != null;

    /// <summary>The tabs are moving, so no tap is meant for what lies under it now.</summary>
    public bool InputLocked => _tabChangingSequence != null || _isSlidingNow;

    /// <summary>Which part of the hut is in sight, from -1, the shop, to 1, the voting.</summary>
    public float SlideProgress
    {
        get => statesAnimator.Number(SlideProgressParamName);
        set => statesAnimator.Set(SlideProgressParamName, value);
    }

    public bool CanBack => !InputLocked && !entranceTab.IsRewardSequencePlaying
        && (IsFwActive || _model is not { CanClaimWeekReward: true });

    public bool CanBackMore => _currentTab != HutTabs.Entrance;

    public void Back()
    {
        if (CanBackMore) SetTab(HutTabs.Entrance);
        else ExitClick();
    }

    public void SetupModel(IFashionHutUiModel model)
    {
        _model = model;
        entranceTab.SetupModel(model, this);
        shopTab.SetupModel(model, this);
        votingTab.SetupModel(model, this);
        model.DataUpdated += UpdateUi;
        UpdateUi();
        if (model.EnterTab != (int)HutTabs.None && IsFwActive) SetTab((HutTabs)model.EnterTab);
    }

    public void SetTab(HutTabs tab)
    {
        if (tab == HutTabs.Voting) OnVotingEnter.SafeInvoke();
        if (Math.Abs(SlideProgress - (int)tab) < Reached && tab == _currentTab) return;
        _currentTab = tab;
        Tweens.Kill(this);
        _tabChangingSequence = Tweens.Value(SlideProgress, (int)tab, SlideTime, place => SlideProgress = place)
            .Id(this).LivingWith(this).Completed(() =>
            {
                _tabChangingSequence = null;
                // The thanks for an early look end with the visit, but not before they are out of sight.
                if (tab != HutTabs.Voting) votingTab.ListenAndUpdate();
                if (tab == HutTabs.Entrance) OnEntranceEnter.SafeInvoke();
            });
        if (tab == HutTabs.Shop) Core.Get<IFashionAnalyticsLogger>()?.LogVisitFWShop();
    }

    public void UpdateUi()
    {
        bool isActive = IsFwActive;
        foreach (var button in goToWardrobeButtons) button.Node.Parent?.Active = isActive;
        // Left half-way, the show of the gifts would cover the next screen for ever.
        bool isUnpacking = entranceTab.IsRewardSequencePlaying;
        bottomPanelRoot.Active = isActive && !isUnpacking;
        foreach (var button in entranceButtons)
            button.Node.Active = !isUnpacking && (isActive || _model is not { CanClaimWeekReward: true });
        if (isActive) return;
        // A drag that was under way when the week ended would lock the screen for ever.
        _isSlidingNow = false;
        SetTab(HutTabs.Entrance);
    }

    /// <summary>Tells somebody whose look is among the first of the week to come back later.</summary>
    public void OpenEarlyBirdEntrancePopup()
    {
        SetTab(HutTabs.Voting);
        votingTab.OpenEarlyBirdEntrancePopup();
    }

    public void ExitClick() => SafeInvoke(OnExitClick);
    public void GoToWardrobeClick() => SafeInvoke(OnGoToWardrobeClick);
    public void GoToLeaderBoards() => SafeInvoke(OnGoToLeaderBoardsClick);
    public void ClaimReward() => SafeInvoke(OnClaimRewardClick);

    public void Submit()
    {
        NetworkActivityIndicator.SetupSpinnerParent(entranceTab.networkIndicatorRoot.Node, false);
        SafeInvoke(OnSubmitClick);
    }

    public void ReVote()
    {
        NetworkActivityIndicator.SetupSpinnerParent(votingTab.networkIndicatorRoot.Node, false);
        SafeInvoke(OnRevoteClick);
    }

    /// <summary>Makes a call, unless the tabs are moving.</summary>
    public void SafeInvoke(Action? callback)
    {
        if (!InputLocked) callback.SafeInvoke();
    }

    public void HideEntranceButtons()
    {
        foreach (var button in entranceButtons) button.Node.Active = false;
    }

    /// <summary>Leaves the hut and destroys its screen.</summary>
    public new void Destroy()
    {
        NetworkActivityIndicator.ResetSpinnerParent();
        entranceTab.OnExit();
        // The platform's menu button has made way for this screen.
        HandleOrvantaButtonOnHide();
        Node.Destroy();
    }

    void IFashionHutUI.Show(Action? callback) => Show(callback);

    protected override void OnShow(Action? cb, object?[] args)
    {
        base.OnShow(cb, args);
        goToShopButton.Clicked += () => SetTab(HutTabs.Shop);
        goToVotingButton.Clicked += () => SetTab(HutTabs.Voting);
        conditionButton.Clicked += () => OnConditionClick.SafeInvoke();
        foreach (var button in entranceButtons) button.Clicked += Back;
        foreach (var button in goToWardrobeButtons) button.Clicked += GoToWardrobeClick;
        SetTab(HutTabs.Entrance);
    }

    protected override void OnStart()
    {
        votingTab.SetActive(true);
        shopTab.SetActive(true);
        entranceTab.SetActive(true);
        if (_slider != null) return;

        // A finger that slides passes over the buttons without pressing them.
        _pointerHandler.onPointerDown += _ => _pointerHandler.Node.MoveLast();
        _pointerHandler.onPointerUp += _ => _pointerHandler.Node.MoveFirst();
        _slider = new ScreenSlider(
            _pointerHandler, _swipeType, _referenceResolution * _slideDelta, _slideSpeedTrigger);
        _slider.onPointerDown += () => wayBeforeGrip = 0;
        _slider.onDrag += FollowDrag;
        _slider.onSlide += direction =>
            EndDrag((int)_currentTab + (direction == SlideDirection.Right == LocalizationAssistant.IsArabic ? 1 : -1));
        _slider.onSlideCancel += () => EndDrag((int)MathF.Round(SlideProgress));
    }

    void FollowDrag(Vector2 way)
    {
        if (!IsFwActive) return;
        float along = Kit.ReadingWay * way.X / _referenceResolution.X;
        if (_tabChangingSequence != null) wayBeforeGrip = along;
        else if (along != 0) SlideProgress = Math.Clamp((int)_currentTab - (along - wayBeforeGrip), -1, 1);
        _isSlidingNow = true;
    }

    void EndDrag(int tab)
    {
        if (!IsFwActive) return;
        SetTab((HutTabs)Math.Clamp(tab, -1, 1));
        _isSlidingNow = false;
    }
}
