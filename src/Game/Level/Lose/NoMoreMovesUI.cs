using Purlpaws.Abilities;

namespace Purlpaws;

/// <summary>
/// The offer of more moves, with a second page that warns of what giving up would cost. It only shows;
/// <see cref="Game"/> takes the gems and decides what the cross means.
/// </summary>
public sealed partial class NoMoreMovesUI : AnimatedUI, IBackable
{
    public const string Template = nameof(NoMoreMovesUI);

    const string APPEAR_NAME = "appear_sad", DISAPPEAR_NAME = "disappear_sad", BUY_MOVES = "buy_moves";
    const float PetDelay = 0.2f, BonusDelay = 0.4f, BonusGap = 0.3f;

    /// <summary>Seconds until the buttons have come to their full size, all together.</summary>
    const float ButtonsTime = 0.25f;

    /// <summary>Seconds until a press counts. A finger that was still busy on the board gives nothing up.</summary>
    const float GiveUpFrom = 1;

    /// <summary>The same for a hand that plays on without a rest.</summary>
    const float GiveUpFromAtLast = 2;

    /// <summary>The pet is glad for so long before the popup leaves.</summary>
    const float JoyTime = 0.5f;

    ExtraMovesReward _reward;
    double cameAt, unlockedAt;

    public Action? onCrossPress { get; set; }
    public Action? onAddMovesPress { get; set; }
    public Action? onFlyOutComplete { get; private set; }
    public event Action? onKeepPlayingPress;

    public required Button smallBackIcon { get; init; }

    /// <summary>Does what the cross does, and says so.</summary>
    public required Button GiveUpButton { get; init; }

    public required PriceButton noMoreMovesButton { get; init; }
    public required Button _keepPlayingButton { get; init; }
    public required Image transparentBg { get; init; }
    public required Node coinsParent { get; init; }
    public required PanelPet Pet { get; init; }

    // The offer
    public required Node OfferPage { get; init; }
    public required TextProxy noMoreMovesText { get; init; }
    public required TextProxy _moreMovesBtnTxt { get; init; }
    public required Node levelTarget { get; init; }
    public required TextProxy MissingCaption { get; init; }

    /// <summary>A text that replaces the caption when little is missing.</summary>
    public required TextProxy _missTarget { get; init; }

    /// <summary>Shown if anything comes with the moves.</summary>
    public required Node GiftCard { get; init; }

    /// <summary>The parent of all that comes with the moves.</summary>
    public required Node _discountAbilityAnchor { get; init; }

    public required Node discountAbilityParent { get; init; }

    // The warning
    public required Node WarningPage { get; init; }
    public required Image StakePicture { get; init; }
    public required TextProxy _loseStreakText { get; init; }
    public required StakeTag _streakRoot { get; init; }
    public required StakeTag _goldenFishesLabelRoot { get; init; }

    public Button buyButton => noMoreMovesButton;

    /// <summary>The warning page is shown.</summary>
    public bool IsInKeepPlaying { get; private set; }

    public bool _isGoldenFishes => _goldenFishesLabelRoot.IsShown;

    public bool CanBack => true;
    public bool CanBackMore => false;

    public void Back() => onCrossPress.SafeInvoke();

    /// <param name="price">Before the pet's discount.</param>
    /// <param name="microProgress">The wins of the streak that is at stake, if any.</param>
    public void Fill(float price, ExtraMovesReward reward, int microProgress)
    {
        _reward = reward;
        noMoreMovesButton.Price.Init(new Price { amount = price, type = PriceType.Diamonds },
            discount: UserStats.Current.MovesDiscountAmount);
        noMoreMovesButton.Price.ShowAbility(AbilityType.ExtraMovesDiscount);

        bool isTimed = Game.CurrentLevel?.limitation == Limitation.Time;
        int amount = isTimed ? reward.moves * SessionAssistant.SecondsForMove : reward.moves;
        _moreMovesBtnTxt.Say(isTimed ? "offer/seconds" : "offer/moves", amount);
        if (isTimed) noMoreMovesText.Say("offer/title_time");
        if (microProgress != 0) _streakRoot.ShowStreak(microProgress);
    }

    public void SetBg(bool fadeIn)
    {
        if (fadeIn) HelpersUI.BackgroundFadeIn(transparentBg, independentUpdate: true);
        else HelpersUI.BackgroundFadeOut(transparentBg, independentUpdate: true);
    }

    public void SetupForStreak() => _streakRoot.IsShown = true;

    public void SetupForGoldenFishes(bool isGoldenFishes)
    {
        if (_streakRoot.IsShown)
        {
            EngineLog.Info("[NoMoreMovesUI] Can't show GoldenFish UI. WinStreak is showing as higher priority");
            return;
        }
        _goldenFishesLabelRoot.IsShown = isGoldenFishes;
        if (isGoldenFishes) _goldenFishesLabelRoot.ShowFishes(isAtRisk: false);
    }

    public void ShowKeepPlaying()
    {
        Pet.Play("winstreak_close", loop: false);
        StakePicture.Sprite = Art.Get(_isGoldenFishes ? StakeTag.Fish : StakeTag.Streak);
        _loseStreakText.Say(_isGoldenFishes ? "lose/warning_fishes" : "lose/warning_streak");
        TurnPage(toWarning: true);
        // A double click on the cross must not pass the warning by.
        LockWaysOut(Theme.Motion.Slow);
    }

    public void HideKeepPlaying()
    {
        Pet.Play("winstreak_resume", loop: false);
        // Who keeps playing has asked for the price.
        noMoreMovesButton.ComesUnasked = false;
        TurnPage(toWarning: false);
    }

    /// <summary>The streak flies away; the callback comes when it is gone.</summary>
    public void DeactivateWithStreak(Action? cb)
    {
        onFlyOutComplete = cb;
        _streakRoot.FlyAway().Completed(CompleteFlyOut);
    }

    public void CompleteFlyOut() => onFlyOutComplete.SafeInvoke();

    public void SetButtonsInteractable(bool flag) => smallBackIcon.Interactable = GiveUpButton.Interactable =
        noMoreMovesButton.Interactable = _keepPlayingButton.Interactable = flag;

    protected override void OnCreate()
    {
        base.OnCreate();
        smallBackIcon.Clicked += UIGiveUpOnClick;
        GiveUpButton.Clicked += UIGiveUpOnClick;
        noMoreMovesButton.Clicked += () => onAddMovesPress.SafeInvoke();
        _keepPlayingButton.Clicked += () => onKeepPlayingPress.SafeInvoke();
        WarningPage.Active = _keepPlayingButton.Node.Active = false;
    }

    protected override void OnShow(Action? cb, object?[] args)
    {
        SetButtonsInteractable(true);
        ShowCloseness();
        foreach (var goal in levelTarget.Get<TargetHandler>()!.targets) goal.MarkIfDone();
        Core.Get<SessionAssistant>()?.ChangeState(SessionAssistant.State.PopupNoMoreMoves);
        Pet.GetReadyFor(APPEAR_NAME);
        this.WaitForSeconds(PetDelay, () => Pet.Play(APPEAR_NAME, loop: false));
        AudioAssistant.Shot("NoMoreMoves");
        ShowContent(args);
        cb.SafeInvoke();
        TryAnimateAbilities();
        if (_isGoldenFishes) _goldenFishesLabelRoot.ShowFishComing();
    }

    /// <param name="args">True if the moves were bought.</param>
    protected override void OnHide(Action? cb, object?[] args)
    {
        bool isBought = args is [true, ..];
        SetButtonsInteractable(false);
        if (isBought) Pet.Mood = PetMood.Happy;
        Pet.Play(isBought ? BUY_MOVES : DISAPPEAR_NAME, loop: false);
        if (isBought) this.WaitForSeconds(JoyTime, () => base.OnHide(cb, args));
        else base.OnHide(cb, args);
    }

    static void PopIn(IHasNode part, float delay)
    {
        const float settling = 0.05f;
        part.Node.LocalScale = Vector2.Zero;
        new Sequence().AppendPause(delay)
            .Append(part.Node.ScaleTo(1.1f, ButtonsTime - settling - delay))
            .Append(part.Node.ScaleTo(1, settling).WithEase(Ease.InSine))
            .On(Clock.Unscaled).LivingWith(part.Node);
    }

    /// <summary>Comes from beside the screen, small at first, to its place in the row.</summary>
    static void FlyIn(Node bonus, float delay)
    {
        const float flight = 0.7f, growth = 0.6f, settling = 0.2f;
        var size = bonus.LocalScale;
        bonus.LocalScale = size / 2;
        new Sequence().AppendPause(delay)
            .Append(bonus.ScaleTo(1.2f * size, growth))
            .Append(bonus.ScaleTo(size, settling))
            .On(Clock.Unscaled).LivingWith(bonus);
        bonus.Rect!.AnchoredPosition = new Vector2(Kit.ReadingWay * Screen.Width, 0);
        bonus.Rect.SlideXTo(0, flight).WithEase(Ease.InOutBack).After(delay).On(Clock.Unscaled);
    }

    /// <summary>A press that came while the ways out were locked doesn't count, however late it is let go.</summary>
    void UIGiveUpOnClick()
    {
        bool playsOn = UIEvents.BusySince < cameAt && UIEvents.LastPress < cameAt + GiveUpFromAtLast;
        if (UIEvents.LastPress >= unlockedAt && !playsOn) Back();
    }

    void LockWaysOut(float time)
    {
        unlockedAt = Time.Unscaled + time;
        smallBackIcon.Enabled = GiveUpButton.Enabled = false;
        Tweens.After(time, () => smallBackIcon.Enabled = GiveUpButton.Enabled = true, Clock.Unscaled).LivingWith(this);
    }

    void ShowCloseness()
    {
        var target = Game.CurrentLevel!.target;
        _missTarget.Node.Active = ClosenessHelper.ClosenessForNoMoreMoves(target);
        MissingCaption.Node.Active = !_missTarget.Node.Active;
        if (_missTarget.Node.Active) levelTarget.Get<TargetHandler>()!.HideLoneCount();
        // Points take more words, and the star without its number leaves room for two lines.
        if (target == FieldTarget.None)
            _missTarget.Fill(new Edges(Theme.Space.Tiny, Theme.Space.Tiny, 20, CardHeight - 160));
        _missTarget.Say(target == FieldTarget.None ? "ui/only_n_left_space" : "ui/only_n_left",
            ClosenessHelper.GetTargetMissingCount(target));
    }

    /// <summary>Brings in the panel. The buttons grow on it, and work only after a while.</summary>
    void ShowContent(object?[] args)
    {
        base.OnShow(null, args);
        PopIn(noMoreMovesButton, 0);
        PopIn(smallBackIcon, 0.05f);
        PopIn(GiveUpButton, 0.05f);
        cameAt = Time.Unscaled;
        LockWaysOut(GiveUpFrom);
    }

    void TryAnimateAbilities()
    {
        var stats = UserStats.Current;
        var row = _discountAbilityAnchor;
        foreach (var (type, count) in _reward.boosters ?? []) NewBonus().Setup(type, count, row);
        foreach (var (type, count) in _reward.chips ?? []) NewBonus().Setup(type, count, row);
        if (stats.ExtraMovesBonusEnabled) AddAbility(stats.GetAbility(AbilityType.ExtraMovesBonus));
        GiftCard.Active = row.Children.Count > 0;
        foreach (var (i, bonus) in row.Children.Index()) FlyIn(bonus.Children[0], BonusDelay + i * BonusGap);
        discountAbilityParent.PopIn(BonusDelay + row.Children.Count * BonusGap);

        static MoreMoveBonusUI NewBonus() => Helpers.CreateInstance<MoreMoveBonusUI>(Footprint.MoreMovesBonusUI)!;

        void AddAbility(Ability? ability)
        {
            var place = row.AddRect("Ability", new(MoreMoveBonusUI.TileSize));
            var card = PowerupUI.Create(ability, place.Node);
            card.DestroyCanvas();
            card.Node.LocalScale = place.Size / PowerupUI.Size;
        }
    }

    void TurnPage(bool toWarning)
    {
        IsInKeepPlaying = WarningPage.Active = _keepPlayingButton.Node.Active = toWarning;
        OfferPage.Active = noMoreMovesButton.Node.Active = !toWarning;
        discountAbilityParent.Active = !toWarning && UserStats.Current.HasMovesDiscount;
        (toWarning ? WarningPage : OfferPage).PopIn();
        if (_isGoldenFishes) _goldenFishesLabelRoot.TurnFishes(isAtRisk: toWarning);
    }
}
