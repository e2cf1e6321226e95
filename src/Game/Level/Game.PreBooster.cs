/*
 * Decides whether a level deserves the offer, sells the pack in the start popup and hands the
 * specials to the character. AddPreBooster picks the special for the goal and hooks up
 * OnPreBuyClick, which locks the popup and asks the store. A purchase leads after a short delay to
 * AddPrebooster, which starts the level; a refusal leads to an offer of currency and unlocks the
 * popup.
 */
namespace Purlpaws;

// The pack of specials that is offered before a level which the player has tried in vain.
public sealed partial class Game
{
    /// <summary>Seconds from the payment to the start of the level.</summary>
    const float PackDelay = 0.5f;

    /// <summary>The special that helps most with a goal.</summary>
    static ChipType PreBoosterFor(FieldTarget target) => target switch
    {
        FieldTarget.None or FieldTarget.Jelly or FieldTarget.Thimble or FieldTarget.Bubbles
            or FieldTarget.HiddenObject => ChipType.SimpleBomb,
        FieldTarget.Block or FieldTarget.SugarDrop or FieldTarget.Bag or FieldTarget.Eggs or FieldTarget.Pearls
            or FieldTarget.PinCushion => ChipType.CrossBomb,
        FieldTarget.Color or FieldTarget.Pyramid => ChipType.MultiColorBomb,
    };

    /// <summary>
    /// The number falls from three simple bombs to a single multicolour one; other types give 0.
    /// </summary>
    static int ChipsInPack(ChipType type) => type switch
    {
        ChipType.SimpleBomb => 3,
        ChipType.CrossBomb => 2,
        ChipType.MultiColorBomb => 1,
        _ => 0,
    };

    /// <summary>
    /// The list of disabled levels and splits beats both reasons below it. A level with no stars
    /// after two attempts qualifies unless a tutorial quest is there; an unlimited level needs just
    /// one counted attempt, whatever the quest.
    /// </summary>
    bool DeservesPreBooster()
    {
        if (SpecialCaseSettings.PreLevelBoosterDisabled.Contains(new(CurrentLevelNumber, CurrentLevelSplit)))
            return false;
        return (Profile.GetLevelData(CurrentLevelNumber) is { stars: 0, totalAttempts: > 0 } && !haveTutorialQuest)
            || (isUnlimitedLevel && Saved.curUnlimLevelAttempts > 0);
    }

    void AddPreBooster(GamePopupUI popup, FieldTarget target)
    {
        var chip = PreBoosterFor(target);
        CreateCoinView(popup, popup.mainPanel!, CoinView.Anchor.Game_BuyPreBooster, showCurrency: true);
        // CreateCoinView has to come first, as it fills _coinIcon, which is used here without a
        // null check.
        _coinIcon!.Node.Add(new OnePet { TakesTheStage = true });
        popup.SetupPreBooster(chip == ChipType.None ? StatType.None : StatType.ExtraChips, chip);
        popup.onBuyClick += OnPreBuyClick;
    }

    void OnPreBuyClick(Package pack, StatType statType, ChipType chipType, bool afterAd)
    {
        // A second tap during a running purchase, or one after the level has begun, is ignored.
        if (hasBegun || PopupUI is not { isBusy: false } popup) return;
        // Blocks play and the cross, too: either would leave behind a pack that is paid for.
        popup.isBusy = true;
        popup.BlockPopup();
        Core.Get<StoreManager>()!.Purchase(
            pack.packageGUID, OnBought, OnRefused, locationType: AnalyticsIapReasons.Init_BuyPreBooster);
        // Logs the tap itself, so a purchase that is refused is counted too.
        LogPreBuyFtue(chipType);

        void OnBought()
        {
            int number = ChipsInPack(chipType);
            int price = pack.GetPriceWithExternalDiscount(0);
            // The undo pays back exactly this price, worked out once here, in the currency that
            // the pack is sold for.
            NotePurchase(() => Inventory.IncCount(Inventory.GetCurrencyItem(pack.Price.type)!, price));
            Core.GetOrDefault<IEconomyAnalyticsLogger>()?.LogPreBoosterCollect(chipType, number);
            // The delay runs on unscaled time and is tied to the popup's life.
            Tweens.After(PackDelay, () => AddPrebooster(popup, statType, chipType, number), Clock.Unscaled)
                .LivingWith(popup);
            PlayerTracker.TrackPreBoosterBuy(chipType, afterAd);
        }

        void OnRefused(Package? package, PurchaseFailCode code)
        {
            // The popup becomes usable again after the offer, so the player can retry or start
            // without the pack.
            OfferCurrency(pack, discount: 0, AnalyticsIapReasons.Init_BuyPreBooster);
            popup.isBusy = false;
            popup.UnblockPopup();
        }
    }

    void AddPrebooster(GamePopupUI popup, StatType statType, ChipType chipType, int number)
    {
        // The delay may end after this screen has stopped being active; nothing is handed out
        // then.
        if (!IsActive) return;
        popup.EnableAppearparticle();
        popup.isBusy = false;
        popup.SetupPreboosterCat(statType, chipType);
        // The type and number must be set before AddPreBoosters, which takes no arguments of its
        // own.
        Core.Get<Character>()?.SetPreBoosterStats(statType, chipType, number);
        Core.Get<Character>()?.AddPreBoosters();
        // Goes on as if the player had tapped the background, so a bought pack needs no further
        // tap.
        GamePopupOnBackgroundClick();
    }

    static void LogPreBuyFtue(ChipType chipType)
    {
        if (chipType == ChipType.SimpleBomb) AnalyticHelper.LogFtue(FTUEEventType.tap_buy_prelevel_flower);
        if (chipType == ChipType.CrossBomb) AnalyticHelper.LogFtue(FTUEEventType.tap_buy_prelevel_button);
        if (chipType == ChipType.MultiColorBomb) AnalyticHelper.LogFtue(FTUEEventType.tap_buy_prelevel_multicolor);
    }
}
