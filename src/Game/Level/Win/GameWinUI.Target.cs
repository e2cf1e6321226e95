/*
 * Runs the progress panel of the win screen: the goal its bar points at, the hand-over of a
 * milestone claimed with this win, the invitation popup of a knitting quest and the chests on the
 * bar. SetJustClaimedMilestone has to come before Setup, because SetupProgressTarget reads the
 * stored milestone to choose the goal. The hand-over starts when the player leaves: LeaveBy passes
 * the way out to PlayMilestoneClaimAnimation, and the ClaimMilestone routine calls it at its end.
 * Meanwhile isClaiming blocks the exits; isInviting blocks a second popup while the first one
 * loads.
 */
using System.Collections;
using static Purlpaws.MilestoneRewardsConfig;

namespace Purlpaws;

// What the progress panel shows, and what follows from it: a milestone's hand-over, a party's invitation, a chest.
public sealed partial class GameWinUI
{
    const float PanelLeaveTime = 0.3f, DressingScale = 0.8f;
    const int DressingOrder = 35, ClaimedViewRise = 50, InvitationRise = 20;

    /// <summary>
    /// Null when the win claimed nothing, and null again once ClaimMilestone is over, so a later
    /// exit goes straight on.
    /// </summary>
    MilestoneReward? _justClaimedMilestone;
    List<GrantedRewardItem>? _justClaimedMilestoneItems;
    /// <summary>
    /// Stays set after the hand-over, unlike the two fields above, so a test of this item alone
    /// doesn't tell whether a claim is pending.
    /// </summary>
    Item? _privaryMilestoneItem;
    bool _knittingReady, isClaiming, isInviting;

    // The invitation popup calls these itself.
    public event Action<string>? OnInvitationCollectPatternClick;
    public event Action<Item, string>? OnInvitationKnittingItemClick;
    public event Action<Quest, string>? OnInvitationGoClick;

    public InvitationPopupUI? invitationPopup { get; private set; }

    public bool HasJustClaimedMilestone => _justClaimedMilestone != null;

    /// <summary>
    /// A missing item makes the comparison null &gt; 0, which is false, so it counts as no garment
    /// to knit.
    /// </summary>
    public bool HasJustClaimedMilestoneKnitCloth =>
        HasJustClaimedMilestone && _privaryMilestoneItem?.knittingSettings.values.Count > 0;

    public Item? GetJustClaimedMilestoneKnitItem() => _privaryMilestoneItem;

    /// <summary>
    /// Names the milestone that was claimed with this win. Call it before <see cref="Setup"/>; the items are in the
    /// inventory already.
    /// </summary>
    public void SetJustClaimedMilestone(MilestoneReward? milestone, List<GrantedRewardItem>? items)
    {
        (_justClaimedMilestone, _justClaimedMilestoneItems) = (milestone, items);
        _privaryMilestoneItem = RewardPictures.Find(milestone?.PrimaryDisplayItemGuid);
    }

    /// <summary>The button that takes a finished garment off the needles comes in place of "next".</summary>
    public async Task SetupCompleteKnitting(bool haveStreak)
    {
        await _winScreenProgressUI.SetupCompleteKnitting(haveStreak);
        // The screen may be destroyed during the wait, and its button must not be touched then.
        if (this.IsAlive()) (nextButton.Node.Active, _knittingReady) = (false, true);
    }

    /// <summary>Hands over the milestone. The buttons don't react until that is over.</summary>
    public void PlayMilestoneClaimAnimation(Action onComplete)
    {
        // The list pattern fails on null and on an empty list alike. With nothing to show, the way
        // out is taken at once, without a routine.
        if (!HasJustClaimedMilestone || _justClaimedMilestoneItems is not [_, ..] granted)
        {
            onComplete();
            return;
        }
        (isClaiming, nextButton.Interactable) = (true, false);
        backReplayCanvasGroup.FadeTo(0, PanelLeaveTime);
        // isClaiming is already true here, so further clicks stop in LeaveBy and cannot start a
        // second routine.
        StartRoutine(ClaimMilestone(granted, onComplete));
    }

    void SetupProgressTarget()
    {
        var (target, panel) = (ProgressTarget.FindClosestProgressTarget(_currentLevel, _justClaimedMilestone),
            _winScreenProgressUI);
        panel.Setup(target.ItemGuid, target.PartyQuestGuid, target.MinLevel, target.MaxLevel, _currentLevel);
        // A milestone without reward items is shown with a count of 1.
        if (target.Milestone is { } named)
            panel.SetupMilestoneName(GetMilestoneItemLocKey(named), named.rewardItems?.FirstOrDefault()?.quantity ?? 1);
        if (HasJustClaimedMilestone)
        {
            panel.SetupMilestoneRewardState();
            // Setup sets this indicator before it calls this method. In the other order it would
            // come back on beside the claimed milestone.
            _nextLevelIndicator.Active = false;
            HideNextLevelNumber();
        }
        // Not awaited: the bar fills while the rest of the setup runs on.
        panel.FillProgressBar().Forget();

        bool isMilestone = target.Type == ProgressTargetType.MilestoneReward;
        LogWinPopupProgressType(isMilestone ? "milestone" : "knit_quest", target.MaxLevel, _currentLevel);
        if (target.Milestone is { } shown)
            LogMilestoneDisplayed(shown.id, shown.level, HasJustClaimedMilestone ? "reward_animation" : "progress");
    }

    /// <summary>
    /// Coins and gems are named by the shop's pack keys, not by their items' own names. An item
    /// that isn't found gives an empty key.
    /// </summary>
    static string GetMilestoneItemLocKey(MilestoneReward milestone) =>
        RewardPictures.Find(milestone.PrimaryDisplayItemGuid) switch
        {
            null => "",
            { guid: GuidHelper.CoinsGUID } => "collection_shop/coin_pack/name",
            { guid: GuidHelper.GemsGUID } => "collection_shop/gem_pack/name",
            var item => item.localizedName.localizationKey,
        };

    IEnumerator ClaimMilestone(List<GrantedRewardItem> granted, Action onComplete)
    {
        // Stays null when the grant holds no clothes; the result of the load below is then not
        // looked at.
        var garment = granted.Find(static it => it.item.clothesType != ClothesType.NotClothes)?.item;
        if (_winScreenProgressUI.IsAway)
        {
            macroReward.PopOut();
            _prizesRoot.PopOut();
            ReturnToFirstPage();
            yield return _winScreenProgressUI.ComeBack();
        }
        yield return _winScreenProgressUI.PlayClaimAnimation();
        // Loaded while the panel is still up, so a slow load delays the panel's leaving instead of
        // showing an empty place.
        var loading = RewardPictures.Load(garment, EItemPartViewMode.UIView, DestroyToken);
        yield return loading;
        _winScreenProgressUI.HideAndDeactivate(PanelLeaveTime);
        _winScreenProgressUI.HideMilestoneRewardFader();
        if (garment != null && loading.Result is { } view) yield return Dress(garment, view);
        else yield return Wait.Seconds(PanelLeaveTime);

        (_justClaimedMilestone, _justClaimedMilestoneItems) = (null, null);
        (isClaiming, nextButton.Interactable) = (false, true);
        backReplayCanvasGroup.FadeTo(1, PanelLeaveTime);
        // Comes last, when the claim is forgotten and isClaiming is down, so that an exit taken
        // from within the callback isn't blocked.
        onComplete();
    }

    IEnumerator Dress(Item garment, ItemView view)
    {
        Helpers.ChangeRendererSortOrder(view.Node, ClaimedViewRise, delta: true);
        view.Node.LocalScale = new Vector2(view.chestParams.scale);
        var dressing = UiDressingCatSequenceController.Create();
        dressing.catPivotCanvas.Node.LocalScale = new Vector2(DressingScale);
        // A coin bar that is on screen already is borrowed. Only one made here is kept in ownBar,
        // and so only that one is destroyed at the end.
        var ownBar = CoinView.Current == null ? CoinView.Prefab.Instantiate() : null;
        var bar = ownBar ?? CoinView.Current!;
        Helpers.SetCanvasLayerAndOrder(bar.canvas, DrawLayers.Popup, DressingOrder + 1);
        bar.Node.Active = false;

        // The grant has put it on, and the sequence would add it a second time.
        bool isAccessory = garment.charSlotType == CharacterSlotType.Accessory;
        if (isAccessory && Core.Get<Inventory>()?.GetInventoryItemByBaseGUID(garment.guid) is { } worn)
            Core.Get<Character>()?.UnWearDress(CatView.current, CharacterSlotType.Accessory, worn.referenceGUID);

        // The sequence borrows the level's own pet, and the one in the basket gives way.
        _cat.Node.Active = false;
        yield return dressing.PlaySequence(new SequenceContext(view)
        {
            iconViewParams = new AbilityViewParams
            {
                showOwnBackground = true,
                canvasOrder = DressingOrder,
                animationOrder = DressingOrder,
                animationOrderDelta = true,
                canvasOrderDelta = true,
                changeFxLayer = true,
            },
            isShort = true,
            coinView = bar,
            withAccessories = isAccessory ? AccessorySortMask.All : AccessorySortMask.None,
        });
        _cat.Node.Active = true;
        ownBar.Alive()?.Destroy();
    }

    async Task OnClothInfoButtonClick(string clothQuestGuid)
    {
        // isInviting covers the time of loading, when the property doesn't hold the new popup yet;
        // the second test covers the time the popup is open.
        if (isInviting || invitationPopup.IsAlive() || clothQuestGuid == "") return;
        isInviting = true;
        try
        {
            invitationPopup =
                await Helpers.CreateInstanceAsync<InvitationPopupUI>(Footprint.InvitationPopup, DestroyToken);
        }
        finally
        {
            // Reset even if the load throws or is cancelled, or the button would stay dead.
            isInviting = false;
        }
        if (invitationPopup is not { } popup) return;

        popup.Node.Active = false;
        popup.onCloseClick += () => popup.HideAndDestroy();
        // These three lines copy the handlers subscribed so far; one added to the screen's events
        // later doesn't reach this popup.
        popup.onCollectPatternClick += OnInvitationCollectPatternClick;
        popup.onKnittingItemClick += OnInvitationKnittingItemClick;
        popup.onGoButtonClick += OnInvitationGoClick;
        Helpers.SetCanvasesLayerAndOrder(popup.Node, DrawLayers.Popup, InvitationRise, delta: true);
        await popup.Setup(clothQuestGuid, DrawLayers.Popup, InvitationPopupUI.Order);
        // The popup may have been destroyed while Setup was awaited.
        if (popup.IsAlive()) Core.Get<UIManager>()?.ShowPopup(popup);
    }

    void OnLevelExtraRewardBoxClick(LevelRewardView rewardView, LevelsExtraRewardsConfig.LevelExtraReward reward)
    {
        // The level is tested first, so TryPay isn't called for a chest that is still ahead: at
        // level 18 a chest of level 20 does nothing. It opens only if the payment went through.
        if (reward.level <= _currentLevel && LevelsExtraRewardsConfig.TryPay(reward))
            StartRoutine(OpenBox(rewardView, reward.rewardItem));
    }

    /// <summary>
    /// Only shows the opening, as the reward is paid before this starts.
    /// </summary>
    IEnumerator OpenBox(LevelRewardView box, string itemGuid)
    {
        const int overAll = 101;
        box.SwitchState(active: true, hasParams: true, claimed: true);
        AudioAssistant.Shot("EffectRainbow");
        AudioAssistant.Shot("UIButton");
        Tweens.After(0.75f, static () => AudioAssistant.Shot("OpenGiftBox"), Clock.Unscaled).LivingWith(this);
        yield return Wait.Seconds(2);

        var gift = box.RewardParent;
        Helpers.SetRendererLayerAndOrder(gift, DrawLayers.Popup, overAll);
        box.imgGlowRenderer?.SortingOrder -= 1;
        AudioAssistant.Shot(itemGuid switch
        {
            GuidHelper.GemsGUID => "gems_fly",
            GuidHelper.CoinsGUID or GuidHelper.COUPON_GUID => "coins_fly",
            _ => "SugarFlyToMiddle",
        });
        // On a screen 1920 high the gift is tossed by -960 - 1000 = -1960, and it is destroyed
        // when the flight ends.
        HelpersUI.TossAway(gift, 1.6f, new Vector2(0, -Screen.Height / 2 - 1000)).Completed(() => gift.Destroy());
    }
}
