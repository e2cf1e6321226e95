/*
 * Shows what the level offers before it starts and passes each press on to whoever has set the
 * callbacks. The setup methods come first: they fill in the parts and set the flags that Show
 * reads once to choose between cards, pack and automatic start. A press on play or back closes
 * nothing by itself; the owner has to call Hide. Input counts from the end of the opening, marked
 * by _acceptInput, and is held off by isBusy during a purchase or the closing.
 */
using System.Collections;
using Purlpaws.Abilities;

namespace Purlpaws;

/// <summary>A pack that can be bought before a level.</summary>
public sealed record PreBoosterEntry(StatType statType, ChipType chipType, Sprite spr, string packageGuid);

/// <summary>
/// Stands over the board before a level: its goals, the choice of an ability, and perhaps a pack of specials. It
/// decides nothing; <see cref="Game"/> listens to its buttons.
/// </summary>
public sealed partial class GamePopupUI : AnimatedUI, IBackable
{
    public const string Template = nameof(GamePopupUI);

    const float AUTOPLAY_DELAY = 1, AUTOPLAY_HIDE_TIME = 0.1667f;
    const Ease AUTOPLAY_HIDE_EASE = Ease.InQuad;

    bool _showAbilities, _showPreboosters, _acceptInput, _isAutoShow;
    /// <summary>
    /// Null until SetupPreBooster has found a pack; the two fields below belong to it and are set
    /// in the same step.
    /// </summary>
    Package? _preBoosterPack;
    StatType _preBoosterStatType;
    ChipType _preBoosterChipType;

    public Action? backOnClick { get; set; }
    public Action? backGroundOnClick { get; set; }
    public Action? playOnClick { get; set; }

    /// <summary>
    /// Raised when the player wants to buy the pack. The last argument says whether an advert has paid for it; it is
    /// always false.
    /// </summary>
    public event Action<Package, StatType, ChipType, bool>? onBuyClick;

    public required Button backButton { get; init; }
    public required Button playButton { get; init; }
    public required Button BackgroundButton { get; init; }
    public required Image transparentBg { get; init; }
    public required Image glow { get; init; }
    public required TextProxy LevelTitle { get; init; }
    public required Node[] _regularLevelObjs { get; init; }
    public required Node[] _unlimLevelObjs { get; init; }
    public Node? _goldenFishesIconParent { get; init; }
    public required TargetHandler targetHandler { get; init; }
    public required PanelPet Pet { get; init; }

    public required CharacterPowerupUI powerupUI { get; init; }
    public required Node powerupObj { get; init; }
    public required TextProxy _fashionPowerTitle { get; init; }

    public required List<PreBoosterEntry> _preBoostEntries { get; init; }
    public required Node preBoosterPanel { get; init; }
    public required PriceButton buyButton { get; init; }
    public required TextProxy title { get; init; }
    public required Image icon { get; init; }
    public required Node appearParticle { get; init; }
    public required Node idleParticle { get; init; }

    /// <summary>A purchase is under way, or the popup is closing.</summary>
    public bool isBusy { get; set; }

    /// <summary>The popup is open, and waits for the player to press play.</summary>
    public bool IsWaitingForPlayer => _acceptInput && !isBusy && !_isAutoShow;

    /// <summary>
    /// The button's own node counts as well: after HideCrossButton the player can't go back by any
    /// other way that asks here.
    /// </summary>
    public bool CanBack => _acceptInput && Node.Active && !isBusy && backButton.Node.Active;
    public bool CanBackMore => false;

    protected override bool IsUpdateOverlayOnShow => !Game.IsFtueCompleted;
    protected override bool IsUpdateOverlayOnHide => !Game.IsFtueCompleted;
    protected override bool IsForceShowOverlayOnShow => !Game.IsFtueCompleted;

    /// <summary>
    /// The component is added when the token is first asked for, which only the automatic start
    /// does.
    /// </summary>
    CancellationToken AnimationCt => Node.GetOrAdd<CancelOnClick>().Token;

    public void Back() => UIBackOnClick();

    public void SetBg()
    {
        transparentBg.Node.Active = glow.Node.Active = true;
        HelpersUI.BackgroundFadeIn(transparentBg, independentUpdate: true);
        HelpersUI.BackgroundFadeIn(glow, independentUpdate: true);
    }

    public void SetBackgroundVisible(bool visible)
    {
        // A fade still running on the image would go on changing the alpha that is set here, so it
        // is stopped first.
        foreach (var image in (Image[])[transparentBg, glow])
        {
            Tweens.Kill(image);
            (image.Node.Active, image.Alpha) = (visible, visible ? 1 : 0);
        }
    }

    public void HidePowerUps() => powerupObj.Active = false;
    public void HideCrossButton() => Remove(backButton);

    public void HidePlayButton()
    {
        // The row around the button goes too, so that it takes no room in the panel.
        Remove(playButton);
        playButton.Node.Parent!.Active = false;
    }

    /// <summary>Lets the popup start the level by itself.</summary>
    public void SetupAutoShow() => _isAutoShow = true;

    /// <summary>
    /// Has to come before Show, which builds the cards from these lists. With one open and three
    /// locked abilities the cards are shown, but the caption changes, since there is nothing to
    /// choose between.
    /// </summary>
    public void SetAbilities(List<Ability> unlocked, List<Ability> locked)
    {
        powerupUI.AssignAbilities(unlocked, locked);
        _showAbilities = unlocked.Count + locked.Count > 0;
        if (unlocked.Count <= 1) _fashionPowerTitle.Say("prelevel/abilities");
    }

    public void SetRecommendedAbility(AbilityType type) => powerupUI.RecommendedAbility = type;

    public void SetUnlimitedLevel(bool isUnlimited)
    {
        LevelTitle.Say(isUnlimited ? "prelevel/endless" : "hud/level", Game.CurrentLevelNumber);
        foreach (var part in _regularLevelObjs) part.Active = !isUnlimited;
        foreach (var part in _unlimLevelObjs) part.Active = isUnlimited;
    }

    public void SetupForGoldenFishes(bool isGoldenFishes) => _goldenFishesIconParent?.Active = isGoldenFishes;

    /// <summary>Offers a pack; nothing if the store doesn't have it.</summary>
    public void SetupPreBooster(StatType statType, ChipType chipType)
    {
        // With no chip the search takes the first entry of that kind, and the title's key leaves
        // the chip out: ExtraChips alone gives "prebooster/ExtraChips".
        bool hasChip = chipType != ChipType.None;
        var store = Core.Get<StoreManager>();
        // Leaves before anything is changed, so that Show doesn't open an empty panel.
        if (FindEntry(statType, hasChip ? chipType : null) is not { } entry
            || store?.GetPackage(entry.packageGuid) is not { } pack) return;
        (_preBoosterPack, _preBoosterStatType, _preBoosterChipType) = (pack, statType, chipType);
        _showPreboosters = true;

        icon.Sprite = entry.spr;
        title.Say(hasChip ? $"prebooster/{statType}/{chipType}" : $"prebooster/{statType}");
        buyButton.Price.Init(pack.Price);
        HelpersUI.SetPurchasable(buyButton, store.CanPurchase(pack));
    }

    /// <summary>The pet wears the pack's picture through the level.</summary>
    public void SetupPreboosterCat(StatType statType, ChipType chipType)
    {
        // The chip tells entries apart only among the extra chips; for any other kind the first
        // entry is taken.
        if (FindEntry(statType, statType == StatType.ExtraChips ? chipType : null) is { } entry)
            CatView.current?.SetupPreBooster(entry.spr);
    }

    public void DisableBuyButton() => buyButton.Enabled = false;
    public void EnableBuyButton() => buyButton.Enabled = true;
    public void EnableAppearparticle() => appearParticle.Active = true;
    /// <summary>
    /// The background button is left out and still raises its callback.
    /// </summary>
    public void BlockPopup() => backButton.Enabled = buyButton.Enabled = playButton.Enabled = false;
    /// <summary>
    /// Switches on all three, whatever they were before; who wants buying to stay off has to call
    /// DisableBuyButton afterwards.
    /// </summary>
    public void UnblockPopup() => backButton.Enabled = buyButton.Enabled = playButton.Enabled = true;

    public override void Show(Action? cb = null, params object?[] args)
    {
        _acceptInput = false;
        Core.Get<SessionAssistant>()?.ChangeState(SessionAssistant.State.PopupGame);
        // Does nothing without abilities, so the lists must be assigned by now.
        powerupUI.Activate();
        if (!_showAbilities) HidePowerUps();
        if (_showPreboosters) ShowPreBoosterPanel();
        base.Show(() =>
        {
            _acceptInput = true;
            // Hide may have been called while the popup was still opening; the goals then stay
            // where they are.
            if (!isBusy) targetHandler.PlayAppearSequence();
            cb.SafeInvoke();
        }, args);
        // Runs beside the opening and doesn't wait for its callback; its own delay gives the
        // player time to see the goals.
        if (_isAutoShow) StartRoutine(AutoShow());
    }

    public override void Hide(Action? cb = null, params object?[] args)
    {
        // Set before the animation starts, so that CanBack is false for the whole closing.
        isBusy = true;
        // The node may be gone already from an earlier Hide, hence the check that it is alive.
        idleParticle.Alive()?.Destroy();
        HelpersUI.BackgroundFadeOut(transparentBg, independentUpdate: true);
        HelpersUI.BackgroundFadeOut(glow, independentUpdate: true);
        base.Hide(() =>
        {
            // Cleared before the callback, which thus finds the popup free again.
            isBusy = false;
            cb.SafeInvoke();
        }, args);
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        // The backdrop comes before the panel, by SetBg, and must not fade in a second time with it.
        Backdrop = null;
        backButton.Clicked += UIBackOnClick;
        playButton.Clicked += UIPlayOnClick;
        BackgroundButton.Clicked += UIBackgroundOnClick;
        buyButton.Clicked += UiBuyOnClick;
        // Both are off until they are asked for: the panel by Show, the sparks by
        // EnableAppearparticle.
        preBoosterPanel.Active = appearParticle.Active = false;
        SetupForGoldenFishes(false);
    }

    static void Remove(Button button)
    {
        // Without its listeners the button can't start anything, even if its node is shown again.
        button.RemoveListeners();
        button.Node.Active = false;
    }

    /// <param name="chipType">Null for any.</param>
    PreBoosterEntry? FindEntry(StatType statType, ChipType? chipType) =>
        _preBoostEntries.Find(entry => entry.statType == statType && (chipType ?? entry.chipType) == entry.chipType);

    /// <summary>The gem counter needs the pet's room above the panel.</summary>
    void ShowPreBoosterPanel()
    {
        preBoosterPanel.Active = true;
        _fashionPowerTitle.Node.Active = Pet.Node.Active = false;
        // The stack that holds the panel stands two levels above the pet. Its top padding is
        // reckoned from the bottom one and not from itself, so a second Show doesn't add to it:
        // with a counter of 120 and a bottom of 40 it is 160 each time.
        if (Pet.Node.Parent!.Parent!.Get<Stack>() is { } stage)
            stage.Padding = stage.Padding with { Top = CoinView.Height + stage.Padding.Bottom };
    }

    IEnumerator AutoShow()
    {
        // An automatic start leaves quickly and upwards. Only a sliding animator has these
        // settings; any other keeps its usual way out.
        if (uiAnimator is UIAnimatorSlide slide)
        {
            (slide.hideDelay, slide.hideTime, slide.easeType) = (0, AUTOPLAY_HIDE_TIME, AUTOPLAY_HIDE_EASE);
            slide.toDirection = WindowSlideTween.Direction.Top;
        }
        // The goals are seen only for a second: no other window, such as the choice of a pet, may cover them then.
        while (Core.GetOrDefault<SceneManager>() is { IsSceneFullyLoaded: false }
            || Core.GetOrDefault<UIManager>() is { IsShowingPopup: true })
            yield return null;
        yield return new WaitForSecondsCts(AUTOPLAY_DELAY, AnimationCt);
        // Takes the same path as a press on play, so the owner needs no separate case for it.
        UIPlayOnClick();
    }

    void UIBackOnClick() => backOnClick.SafeInvoke();
    void UIPlayOnClick() => playOnClick.SafeInvoke();
    void UIBackgroundOnClick() => backGroundOnClick.SafeInvoke();

    void UiBuyOnClick()
    {
        // Without a pack there is nothing to sell, and the click is dropped.
        if (_preBoosterPack != null)
            onBuyClick.SafeInvoke(_preBoosterPack, _preBoosterStatType, _preBoosterChipType, false);
    }
}
