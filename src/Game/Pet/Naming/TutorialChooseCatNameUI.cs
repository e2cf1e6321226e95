/*
 * Runs the naming of the pet, from the typed name to the flying start money. Open creates the
 * screen and starts Setup, which fades it in, opens the name field and loads the pet. Leaving the
 * field slides the panel back and then confirms the name, which stores it and starts PlayEnvelope.
 * That routine raises the three events in turn, and _playingEnvelope bars any second confirmation
 * from the moment it starts.
 */
using System.Collections;

namespace Purlpaws;

/// <summary>How the naming fits the screen that it lies over.</summary>
/// <param name="extraCompleteDelay">Seconds between the money's arrival and the end.</param>
/// <param name="fadeOutOnCollect">The screen clears while the money flies.</param>
public readonly record struct ChooseCatNameParams(
    float backgroundAlpha, float extraCompleteDelay, bool fadeOutOnCollect, float fadeInTime)
{
    public static readonly ChooseCatNameParams Default = new(UIConfig.BgDefaultAlpha, 0, true, 0);
    public static readonly ChooseCatNameParams MapWithoutScroll = Default with { fadeInTime = 0.75f };
    public static readonly ChooseCatNameParams GameScreen = new(1, 0.5f, false, 0.75f);
}

/// <summary>
/// The player names the pet, and an envelope brings the start balance. The screen only shows that: its owner pays, and
/// takes it away.
/// </summary>
public sealed partial class TutorialChooseCatNameUI : BaseUI, IBackable
{
    /// <summary>
    /// WithoutClip is the time in seconds to allow for a clip that the pet cannot play, so the
    /// sequence also runs without a pet.
    /// </summary>
    const float FadeTime = 1, LateFade = 0.5f, WithoutClip = 1.5f;

    CatView? _catView;
    ChooseCatNameParams _tutorialParams;
    /// <summary>
    /// _playingEnvelope is set once and not cleared: it ends the idle loop and makes OpenField and
    /// OnConfirmClickHandler return at once.
    /// </summary>
    bool _playingEnvelope, _isInputCancelRejectEnabled;

    /// <summary>The field was left with this name; it counts once the panel has slid back.</summary>
    string? leftWith;

    // In this order.
    public event Action? OnEnvelopeOpen, OnCoinsFlyComplete, OnComplete;

    public bool CanBack => false;
    public bool CanBackMore => false;

    protected override bool IsUpdateOverlayOnShow => false;
    protected override bool IsUpdateOverlayOnHide => false;

    static IOnboardingAnalyticsTracker? Tracker => Core.GetOrDefault<IOnboardingAnalyticsTracker>();
    /// <summary>
    /// At level 5 this is 4. Without a ProfileAssistant the subtraction gives null, and so 0.
    /// </summary>
    static int WonLevel => Core.GetOrDefault<ProfileAssistant>()?.CurrentLevel - 1 ?? 0;

    /// <summary>Opens the screen; null in a game without lessons.</summary>
    public static TutorialChooseCatNameUI? Open(ChooseCatNameParams tutorialParams)
    {
        if (Core.GetOrDefault<ILessons>() is not { AreGiven: true }) return null;
        var screen = Helpers.CreateInstance<TutorialChooseCatNameUI>(Footprint.TutorialChooseCatNameUI);
        // Not awaited, so the caller has the screen at once and can subscribe to its events while
        // the pet still loads.
        screen?.Setup(tutorialParams).Forget();
        return screen;
    }

    /// <summary>
    /// Does nothing, as the naming cannot be skipped. The back key counts only when it ends the
    /// typing, in OnInputFieldEndEditHandler.
    /// </summary>
    public void Back() { }

    public async Task Setup(ChooseCatNameParams tutorialParams)
    {
        // Kept because PlayEnvelope and LetMoneyFly need it long after this method is done.
        _tutorialParams = tutorialParams;
        (_backGround.Alpha, _title.Alpha, _panelUi.Alpha) = (0, 0, 0);
        _backGround.FadeTo(1, tutorialParams.fadeInTime);
        _title.Label!.FadeTo(1, tutorialParams.fadeInTime).Completed(OpenField);
        _panelUi.FadeTo(1, tutorialParams.fadeInTime);
        // The start is tracked only after this returns, so not if loading the pet throws, for
        // instance when the screen is destroyed meanwhile.
        await SetupCat();
        Tracker?.TrackCatName(WonLevel, OnboardingAction.Start);
    }

    /// <summary>
    /// The flag is kept here as well, because OnInputFieldEndEditHandler treats an end of typing as
    /// a cancel while it is on.
    /// </summary>
    public void SetInputCancelRejectEnabled(bool isEnabled) =>
        _inputTextUI.SetRejectCancelEnabled(_isInputCancelRejectEnabled = isEnabled);

    public void SetupText(string text) => _inputTextUI.SetOriginalText(text);

    protected override void OnCreate()
    {
        base.OnCreate();
        _envelopeObj.Node.Active = _caption.Node.Active = false;
        // The envelope's skeletons stand still until OpenEnvelope sets their time going.
        _caption.Alpha = _back.TimeScale = _front.TimeScale = 0;
        _inputTextUI.OnEditButtonClick += OnEditButtonClick;
        _inputTextUI.OnInputFieldEndEdit += OnInputFieldEndEditHandler;
        _inputTextUI.OnCancelButtonClick += OnCancelButtonClickHandler;
        _inputTextUI.OnConfirmButtonClick += OnConfirmClickHandler;
        _inputTextUI.OnValidateInput += Character.ValideteInput;
    }

    protected override void OnEnable() => Core.GetOrDefault<UIManager>()?.RegisterBackable(this);
    protected override void OnDisable() => Core.GetOrDefault<UIManager>()?.UnRegisterBackable(this);

    async Task SetupCat()
    {
        // Runs once for each screen: _catView is set before the body is awaited, so a second call
        // ends here. Without a current pet the field gets no text from here and no pet appears.
        if (_catView != null || ProfileHelpers.GetCurrentPetGuidSafely() is not { } guid) return;
        // Before the pet is loaded: the player may be typing by then.
        if (Core.Get<ItemDB>()?.GetItem(guid) is { } pet)
            SetupText(LocalizedString.Of(string.Format(InputTextUIHelper.CatNameLocalizationKey, pet.name)));
        // Who closed the game before the gift came has chosen a name already.
        if (Core.Get<Character>() is { CurrentPet: { } own } character
            && character.GetCatName(own) is { } given and not IPet.ProvisionalName) SetupText(given);

        // Releases the view that exists already before a new one is taken for this screen.
        if (Core.Exists<CatView>()) CatView.Release();
        var view = _catView = CatView.GetNew();
        view.Node.SetParent(_catViewParent, keepWorld: false);
        view.Node.LocalPosition = Vector2.Zero;
        view.UnWearAllClothes();
        // Without a body the view stays empty and no idle routine starts, but the naming goes on.
        if (await ItemViewSettings.GetItemViewAsync(guid, DestroyToken, forceInstantiate: true) is not { } body) return;
        view.SetCat(body, withIdle: false);
        view.CanMoveEyes(false);
        // If the name was confirmed during loading, the loop finds _playingEnvelope set and ends
        // without a dance.
        StartRoutine(IdleAnimationSequence());
        Helpers.SetRendererLayerAndOrder(view.Node, DrawLayers.Popup, PetOrder, delta: true);
    }

    IEnumerator IdleAnimationSequence()
    {
        while (!_playingEnvelope)
        {
            float dance = PlayOnPet("PARTY_IDLE_2");
            // Otherwise it keeps its paws up until it dances again.
            _catView?.catSpineView?.anim.Queue("IDLE_MIX_BREATH", loop: true);
            // The pause includes the dance: a clip of 3 seconds gives 6 to 12 seconds until the
            // next one.
            yield return Wait.Seconds(dance * RandomSource.Shared.Range(2f, 4f));
        }
    }

    /// <returns>Seconds.</returns>
    float PlayOnPet(string clip) =>
        _catView?.PlayAnimationWithSound(clip) == null ? WithoutClip : _catView.GetAnimDuration(clip);

    void OpenField()
    {
        // The player may have confirmed before the title finished fading in.
        if (_playingEnvelope) return;
        _inputTextUI.SetPencilButtonActive(false);
        OnEditButtonClick();
    }

    void OnEditButtonClick()
    {
        // Drops a name that still waits for the panel to slide back, so that going back to editing
        // does not confirm it.
        leftWith = null;
        _inputTextUI.ActivateInputPanel();
        transitionAnimation.Stop();
        transitionAnimation.PlayForward();
    }

    void OnCancelButtonClickHandler(string name) => SlideBack(null);

    /// <summary>The back key gives up what was typed, not the naming.</summary>
    void OnInputFieldEndEditHandler(string name) =>
        SlideBack(_isInputCancelRejectEnabled || Input.Back ? null : name);

    /// <summary>
    /// The name is read again from leftWith when the slide ends. If the field is left with "Momo"
    /// and a cancel or a new edit follows during the slide, leftWith is null by then and nothing is
    /// confirmed.
    /// </summary>
    void SlideBack(string? nameToConfirm)
    {
        leftWith = nameToConfirm;
        transitionAnimation.Stop();
        transitionAnimation.PlayBackward(() =>
        {
            if (leftWith != null) OnConfirmClickHandler(leftWith);
        });
    }

    void OnConfirmClickHandler(string name)
    {
        if (_playingEnvelope) return;
        Tracker?.TrackCatName(WonLevel, OnboardingAction.End);
        // Without a Character the name is not stored, yet the envelope still plays and the events
        // still come.
        if (Core.Get<Character>() is { } character)
        {
            if (character.CurrentCatGuid == "") character.SetupCurrentCatGuid();
            character.SetCurrentCatName(name);
        }
        // Keeping the provisional name logs only the tap on the finish button; any other name logs
        // both events.
        if (name != IPet.ProvisionalName) AnalyticHelper.LogFtue(FTUEEventType.cat_name_changed);
        AnalyticHelper.LogFtue(FTUEEventType.tap_finish_name_button);
        _caption.Say("tutorial/name/gift", name);
        StartRoutine(PlayEnvelope());
    }

    IEnumerator PlayEnvelope()
    {
        // Set before the first wait, so that neither a second tap nor a late slide can start
        // another envelope.
        _playingEnvelope = true;
        _catView?.StopCatAnimation();
        _catNamePanel.FadeTo(0, FadeTime);
        _catNamePanel.Interactable = _inputTextUI.fullscreenCancelButton.Enabled = false;
        yield return Wait.Seconds(PlayOnPet("FW_VOTE_LIKE_REACTION"));

        float opening = OpenEnvelope();
        yield return Wait.Seconds(FadeTime);
        OnEnvelopeOpen.SafeInvoke();
        Tracker?.TrackCatNameReward(WonLevel);
        // Waits out the rest of the opening: a clip of 2.5 seconds leaves 1.5 after the fade, and
        // one of 0.8 leaves 0 rather than a negative wait.
        yield return Wait.Seconds(Math.Max(0, opening - FadeTime));

        LetMoneyFly();
        // As long as the flight that LetMoneyFly has just started, so the event comes when the
        // money arrives.
        yield return Wait.Seconds(UIConfig.CoinGemGenericFlyAnim.duration);
        OnCoinsFlyComplete.SafeInvoke();
        if (_tutorialParams.extraCompleteDelay > 0) yield return Wait.Seconds(_tutorialParams.extraCompleteDelay);
        // Last of all, since the owner may take the screen away in response.
        OnComplete.SafeInvoke();
    }

    /// <returns>How long that takes.</returns>
    float OpenEnvelope()
    {
        _envelopeObj.Node.Active = _caption.Node.Active = true;
        _envelopeObj.PopIn();
        AudioAssistant.Shot("OpenEnvelope");
        _catView?.catSpineView?.anim.FadeTo(0, FadeTime);
        _caption.Label!.FadeTo(1, FadeTime);
        _panelUi.FadeTo(0, FadeTime);
        _back.TimeScale = _front.TimeScale = 1;
        _back.Play("open_back");
        _front.Play("open_front");
        // The front starts together with the back, so the back's length stands for both.
        return _back.DurationOf("open_back");
    }

    void LetMoneyFly()
    {
        _back.Play("opened_back");
        _front.Play("opened_front");
        var (seconds, ease) = (UIConfig.CoinGemGenericFlyAnim.duration, UIConfig.CoinGemGenericFlyAnim.ease);
        var popups = Core.Get<UIManager>();
        // A currency without a counter on screen is not flown. The fades below and the events of
        // PlayEnvelope do not depend on it.
        if (CounterOf(PriceType.Diamonds) is { } gems)
            popups?.GemFXFlyAnim(_gemStartPosition.Position, gems, seconds, null, ease, withBubble: true);
        if (CounterOf(PriceType.Coins) is { } coins)
            popups?.CoinFXFlyAnim(_coinStartPosition.Position, coins, seconds, null, ease, withBubble: true);

        if (_tutorialParams.fadeOutOnCollect)
        {
            // By the time that the money arrives: then the owner takes the screen away.
            foreach (var group in (CanvasGroup[])[_backGround, _envelopeObj])
                group.FadeTo(0, seconds).WithEase(Ease.InQuad);
            _caption.Label!.FadeTo(0, seconds);
        }
        // Also done when the screen stays, so that the emptied envelope goes in either case: it
        // starts after 0.5 seconds and is gone at 1.5.
        foreach (var part in (Drawable[])[_back, _front]) part.FadeTo(0, FadeTime).After(LateFade);
        _rewardIcon.FadeTo(0, FadeTime).After(LateFade);

        static Vector2? CounterOf(PriceType currency) => CoinView.Current?.ButtonOf(currency)?.btn.Node.Position;
    }
}
