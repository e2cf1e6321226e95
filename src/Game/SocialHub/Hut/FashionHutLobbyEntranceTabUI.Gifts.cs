using System.Collections;
using Purlpaws.Abilities;

namespace Purlpaws;

// The box with the gifts of a week that is over: it opens, the money flies to its counters, and the pet puts on the new
// clothes. The hut has collected everything before any of it is seen.
public sealed partial class FashionHutLobbyEntranceTabUI
{
    internal const string GlowOpenSmallAnimationName = "open_small", GlowOpenBigAnimationName = "open_big";
    internal const string GlowIdleSmallAnimationName = "opened_small_idle";
    internal const string GlowIdleBigAnimationName = "opened_big_idle";
    internal const string GlowFadeSmallAnimationName = "opened_small_fade";
    internal const string GlowFadeBigAnimationName = "opened_big_fade";
    internal const string BoxOpenAnimationName = "open_fade", BoxIdleAnimationName = "static_opened";
    internal const string BoxFadeAnimationName = "fade";
    internal const string AnimatorRewardCountName = "rewards_count", AnimatorRewardFadeName = "rewards_fade";
    internal const string AnimatorRewardsResetName = "rewards_reset", AnimatorRewardsIdleName = "rewards_idle";

    /// <summary>
    /// Flags: the second gift, or the fourth, is replaced since the player has it. Each card pales by itself.
    /// </summary>
    internal const string Item1AlternativeName = "rewards_item1_alternative";
    internal const string Item2AlternativeName = "rewards_item2_alternative";

    const string AlternativeRewardsKey = "ui/fashion_week/alternative_rewards_description";
    const float TimeToLook = 3, FxDelay = 1.5f;
    const int DressingOrder = 35;

    public required Node rewardRoot { get; init; }
    public required Button claimRewardButton { get; init; }
    public required Skeleton boxAnimation { get; init; }
    public required Skeleton boxGlowAnimation { get; init; }
    public required Node boxOpenVfx { get; init; }
    public required Animator rewardsAnimator { get; init; }
    public required IReadOnlyList<FashionHutLobbyEntranceRewardView> regularRewardItemViews { get; init; }

    /// <summary>Darkens the room behind the gifts.</summary>
    public required Image Dusk { get; init; }

    public required CanvasGroup _room { get; init; }

    /// <summary>Holds the currency bar while the gifts are handed over.</summary>
    public required Node gemsAnchor { get; init; }

    public required TextProxy alternativeDescription { get; init; }

    /// <summary>
    /// The gifts are being handed over, from the tap until the last one is put away. The player can't leave meanwhile.
    /// </summary>
    public bool IsRewardSequencePlaying { get; private set; }

    /// <summary>What is in the box. The model forgets it when the next week begins.</summary>
    IReadOnlyList<WeekRewardEntity> gifts = [];

    int powerBefore;

    void FillRewards(WeekRewardsCollection? rewards)
    {
        if (rewards == null) return;
        gifts = rewards.Rewards;
        foreach (var (i, view) in regularRewardItemViews.Index())
        {
            view.Node.Active = i < gifts.Count;
            if (i >= gifts.Count || Core.Get<ItemDB>()?.GetItem(gifts[i].ItemId) is not { } item) continue;
            var gift = gifts[i];
            view.Setup(item, gift.IsItemSpecial, gift.IsItemExclusive, gift.IsRemovableAtFwStart,
                gift.Alternative?.Quantity ?? 0, gift.Quantity);
            view.Load();
        }
        rewardsAnimator.Set(Item1AlternativeName, gifts.Count >= 3 && gifts[1].UsedAlternative);
        rewardsAnimator.Set(Item2AlternativeName, gifts.Count >= 5 && gifts[3].UsedAlternative);
    }

    void StartRewardsAnimation()
    {
        // While the tabs move, the hut would pay nothing.
        if (_fh.InputLocked) return;
        IsRewardSequencePlaying = true;
        // News would put the box away while it opens.
        _model.DataUpdated -= UpdateUi;
        claimRewardButton.Node.Active = false;
        powerBefore = Core.Get<Inventory>()?.FashionPowerAmount ?? 0;
        _fh.ClaimReward();
        string[] replaced =
        [
            .. gifts.Where(static gift => gift.UsedAlternative && gift.ItemId != GuidHelper.GetGemsGuid)
                .Select(static gift => Core.Get<ItemDB>()?.GetItem(gift.ItemId)?.localizedName.value).OfType<string>(),
        ];
        alternativeDescription.Node.Active = replaced.Length > 0;
        if (replaced.Length > 0) alternativeDescription.Say(AlternativeRewardsKey, string.Join(",", replaced));

        var (flash, shine) = gifts.Count > 1
            ? (GlowOpenBigAnimationName, GlowIdleBigAnimationName)
            : (GlowOpenSmallAnimationName, GlowIdleSmallAnimationName);
        boxGlowAnimation.Play(flash);
        boxGlowAnimation.Queue(shine, loop: true);
        boxOpenVfx.Active = true;
        rewardsAnimator.Set(AnimatorRewardCountName, gifts.Count);
        if (boxAnimation.Play(BoxOpenAnimationName) is { } opening)
            opening.Completed += _ => StartRewardsDistributionRoutine();
        else StartRewardsDistributionRoutine();
    }

    void StartRewardsDistributionRoutine() => StartRoutine(RewardsDistributionRoutine());

    IEnumerator RewardsDistributionRoutine()
    {
        yield return Wait.Seconds(TimeToLook);
        boxOpenVfx.Active = false;
        // The counters take their place.
        theme.PopOut();
        fwOverRibbonRoot.PopOut();
        var bar = CoinView.Prefab.Instantiate(gemsAnchor);
        bar.SetAnchor(CoinView.Anchor.AchievementPopup);
        bar.HoldBack(PriceType.Diamonds, AmountOf(GuidHelper.GetGemsGuid));
        bar.HoldBack(PriceType.Coins, AmountOf(GuidHelper.GetCoinsGuid));
        bar.SetFashionPowerLiveLabel(false);
        bar.ForceUpdateFashionPowerValue(powerBefore);
        bar.ApplySetupFlags(CoinView.Setups.Gems);
        yield return AnimateCurrencyFly(bar);
        // Clothes that are lent until the next week have gone again if it has begun meanwhile.
        Item[] clothes =
        [
            .. gifts.Where(static gift => !gift.UsedAlternative)
                .Select(static gift => Core.Get<ItemDB>()?.GetItem(gift.ItemId)).OfType<Item>()
                .Where(static item => item.charSlotType != CharacterSlotType.None
                    && Core.Get<Inventory>()?.GetInventoryItemByBaseGUID(item.guid) != null),
        ];
        if (clothes.Length > 0) yield return DressPet(bar, clothes);

        // The same room is drawn behind it, so only the things in it seem to go.
        yield return _room.FadeTo(0, Theme.Motion.Normal);
        bar.Destroy();
        IsRewardSequencePlaying = false;
        _fh.UpdateUi();
        _model.DataUpdated -= UpdateUi;
        _model.DataUpdated += UpdateUi;
        UpdateUi();
        _room.FadeTo(1, Theme.Motion.Normal);
    }

    int AmountOf(string? currency) => gifts.Select(static gift => gift.Alternative ?? gift)
        .Where(line => line.ItemId == currency).Sum(static line => line.Quantity);

    /// <summary>Ends when the first piece has been counted.</summary>
    IEnumerator AnimateCurrencyFly(CoinView bar)
    {
        int landed = 0;
        bool hasCoins = gifts.Any(static gift => gift.ItemId == GuidHelper.GetCoinsGuid);
        if (hasCoins) bar.ApplySetupFlags(CoinView.Setups.Gems | CoinView.Setups.Coins);
        yield return null;

        bool isFlying = false;
        foreach (var (gift, view) in gifts.Zip(regularRewardItemViews))
        {
            if (gift.UsedAlternative || gift.ItemId == GuidHelper.GetGemsGuid)
                HelpersUI.AnimateGemsFly(view.Node, bar, autoDestroy: false, () => landed++);
            else if (gift.ItemId == GuidHelper.GetCoinsGuid)
                HelpersUI.AnimateCoinsFly(view.Node, bar, autoDestroy: false, () => landed++);
            else continue;
            isFlying = true;
        }
        if (isFlying) yield return Wait.For(() => landed > 0);
    }

    IEnumerator DressPet(CoinView bar, Item[] clothes)
    {
        var views = new List<ItemView>();
        foreach (var item in clothes)
        {
            // A gift that can't be shown belongs to the player all the same.
            var load = ShopViews.CopyOf(item, DestroyToken);
            yield return load;
            if (load.Result is not { } view) continue;
            view.Setup(item, EItemPartViewMode.UIView);
            views.Add(view);
        }
        bar.SetFashionPowerLiveLabel(false);
        yield return UiDressingCatSequenceController.Create().PlaySequence(new SequenceContext
        {
            itemViews = [.. views],
            coinView = bar,
            isShort = true,
            iconViewParams = new AbilityViewParams
            {
                canvasOrder = DressingOrder,
                animationOrder = DressingOrder,
                animationOrderDelta = true,
                fxDelay = FxDelay,
                changeFxLayer = true,
            },
        });
    }
}
