/*
 * Settles on one item GUID and quantity, taken from a streak's stage, a quest's shown reward or an
 * overdue quest's compensation, then fills the picture and captions for it. The quest and streak
 * paths meet in ShowQuestReward, which finds the item, awaits a copy of its view and writes the
 * texts. Pays picks the promised or the paid half of the popup throughout, so _state and _overdue
 * must be set before any of this runs. CreateCoins comes last, because it reads the item that was
 * found here.
 */
namespace Purlpaws;

// The one reward that the popup shows, its captions, and the currency bar that counts it.
public partial class QuestPopupUI
{
    /// <summary>The drawing order of items, in the layer of popups.</summary>
    const int ItemOrder = 32;

    /// <summary>The place of the glow behind a garment that is paid.</summary>
    static readonly Vector2 WearablePlace = new(0, 145);

    /// <summary>How far below the box's bone a promised garment hangs: in the middle of the glow.</summary>
    static readonly Vector2 PromisedDrop = new(0, -125);

    /// <summary>A promised garment has no box below it, and fills the frame.</summary>
    const float PromisedScale = 1.7f;

    /// <summary>
    /// Written before ShowQuestReward, which looks the item up by this GUID; the currency checks
    /// compare the same value.
    /// </summary>
    string? _questItemRewardGuid;
    int _questItemRewardQuantity;
    Item? _rewardItem;

    /// <summary>The picture of the reward; null while there is none.</summary>
    public ItemView? RewardItemView { get; private set; }

    static string coinGuid => Core.Get<Inventory>()?.CoinsItem.baseGUID ?? "";
    static string gemGuid => Core.Get<Inventory>()?.DiamondsItem.baseGUID ?? "";

    bool RewardsCoins => _questItemRewardGuid == coinGuid;
    bool RewardsGems => _questItemRewardGuid == gemGuid;

    protected virtual void ShowMicroStreakReward()
    {
        // A micro streak has no item: its icon takes the place of the picture, centred on the
        // glow, and no GUID or quantity is set.
        if (Core.Get<WinStreaksController>()?.GetMicroRewardIcon(_questRewardImageParent) is { } icon)
        {
            icon.SetupAsPopupIcon();
            icon.Node.Position = _glow.Node.Position;
        }
        _boxView.Alpha = 0;
        SetActive(false, _questRewardDescription, _questRewardTextMultiple, _questRewardText);
        SetActive(true, _streakRewardText, _questRewardRoot);
    }

    protected virtual async Task SetupStreakReward()
    {
        if (_isMicro)
        {
            ShowMicroStreakReward();
            return;
        }
        if (Stage is not { } stage) return;
        (_questItemRewardGuid, _questItemRewardQuantity) = stage.Reward;
        await ShowQuestReward();
    }

    async Task SetupQuestReward(Quest quest)
    {
        if (QuestController.ShownRewardOf(quest) is not { } reward)
        {
            EngineLog.Error("Quest must contain a reward!");
            _questRewardDescription.Node.Active = false;
            return;
        }

        (_questItemRewardGuid, _questItemRewardQuantity) = reward;
        // An overdue quest pays its compensation instead. If it has none, the ordinary reward
        // taken above stands.
        if (_overdue && QuestController.RewardQuestOf(quest).GetCompensationReward() is { } compensation)
        {
            compensation.AssignGuid(quest.guid);
            (_questItemRewardGuid, _questItemRewardQuantity) = (compensation.ItemGuid, compensation.Quantity);
        }
        await ShowQuestReward();
    }

    async Task ShowQuestReward()
    {
        (Pays ? _questCompleteRewardRoot : _questRewardRoot).Active = true;
        // An unknown GUID leaves _rewardItem null. The reward's area is on by then, but has no
        // picture or captions, and CreateCoins later does nothing.
        if ((_rewardItem = RewardPayment.Find(_questItemRewardGuid)) is not { } item) return;
        var view = await ShopViews.CopyOf(item, DestroyToken);
        DestroyToken.ThrowIfCancellationRequested();
        // Without a view the captions are still written, so the player can read what the reward
        // is.
        if (view != null) OnRewardViewLoaded(view, item);
        SetupRewardText(item);
    }

    void OnRewardViewLoaded(ItemView view, Item item)
    {
        RewardItemView = view;
        view.Node.SetParent(Pays ? _questCompleteRewardImageParent : _questRewardImageParent, keepWorld: false);
        view.Setup(item, Pays ? EItemPartViewMode.QuestReward : EItemPartViewMode.QuestUI);
        Helpers.SetRendererLayerAndOrder(view.Node, DrawLayers.Popup, ItemOrder);
        // Starts unseen and fades in over 0.6 seconds, so that the picture does not pop up the
        // moment its loading ends.
        view.SetTransparency(0);
        view.FadePart(1, 0.6f);
    }

    void SetupRewardText(Item item)
    {
        // The boxes go on playing unseen: the reward rides on their bone.
        if (item.charSlotType != 0)
        {
            _boxView.Alpha = _completeBoxView.Alpha = 0;
            PaidGlow.AnchoredPosition = WearablePlace;
            (_questRewardImageParent.LocalPosition, _questRewardImageParent.LocalScale) =
                (PromisedDrop, new(PromisedScale));
            WearableName.Node.Active = IsCompleted;
            WearableName.text = item.localizedName.value;
        }

        // A quantity of 3 that is promised shows the number patch and the name with its own
        // caption; a quantity of 1 shows the plain caption and name. When paid, 3 shows only the
        // number, and 1 shows the name only for a compensation.
        bool isSingle = _questItemRewardQuantity < 2;
        SetActive(!Pays && !isSingle, _multipleActiveCountLabel, _questRewardTextMultiple);
        SetActive(!Pays && isSingle, _questRewardText, _questRewardDescription);
        SetActive(Pays && !isSingle, _multipleFinishCountLabel);
        SetActive(Pays && isSingle && !IsCompleted, _questCompleteRewardDescription);

        string count = Kit.Digits(_questItemRewardQuantity);
        _multipleActiveCountText.text = _multipleFinishCountText.text = count;
        _questRewardDescription.text = _questRewardTextMultiple.text = _questCompleteRewardDescription.text =
            item.localizedName.value;
        // "Marmalade" alone could be anything.
        if (item.itemTag == ItemTag.PatternItem && !isSingle)
            _questRewardTextMultiple.Say("knitting/pack/yarn", count, item.localizedName.value);

        _multipleFinishCanvasGroup.Alpha = 0;
        // A completed quest starts with a shut box, so its number waits; a compensation's box is
        // already open and its number fades in at once.
        _multipleFinishCanvasGroup.FadeTo(1, 0.5f).After(IsCompleted ? _multipleFinishFadeDelay : 0);
    }

    void CreateCoins(int fashionPower)
    {
        if (!Pays || _rewardItem == null) return;
        // Besides coins and gems, only accessories and shop items bring the bar up; other rewards
        // leave it alone.
        if (!RewardsCoins && !RewardsGems && _rewardItem.itemTag is not (ItemTag.Accessory or ItemTag.ShopItem)) return;
        var loan = new CoinViewLoan(this);
        loan.Lift();
        SetupCoinView(loan.Bar, fashionPower);
    }

    void SetupCoinView(CoinView bar, int fashionPower)
    {
        bar.SetAnchor(CoinView.Anchor.QuestPopup);
        bar.ApplySetupFlags(
            RewardsCoins ? CoinView.Setups.Coins : RewardsGems ? CoinView.Setups.Gems : CoinView.Setups.None);
        // For coins and gems the bar is ready. For the rest it is held at the given fashion power,
        // with the live label off.
        if (RewardsCoins || RewardsGems) return;
        bar.ForceUpdateFashionPowerValue(fashionPower);
        bar.SetFashionPowerLiveLabel(false);
    }

    static void SetActive(bool active, params ReadOnlySpan<IHasNode> parts)
    {
        foreach (var part in parts) part.Node.Active = active;
    }
}
