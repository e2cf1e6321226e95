/*
 * Opens the popups for boosters, special packs and wings, and handles what the player does in
 * them. Each setup gets its popup, lends it the coin bar with the fitting currencies, wires the
 * callbacks and activates it last, so no click comes before its handler. SetupSpecialPopup passes
 * a pack with wings on to SetupWingsPopup. After a purchase SyncUiAfterPurchase runs at once,
 * while closing the popup may wait for an animation.
 */
using Purlpaws.Tutorial;

namespace Purlpaws;

// Buying boosters, packs and wings.
public sealed partial class ShopController
{
    /// <summary>
    /// The currencies that a pack can pay out. FlyToCoinView treats everything but coins as gems,
    /// so a third one here needs its own case there.
    /// </summary>
    static readonly PriceType[] packCurrencies = [PriceType.Coins, PriceType.Diamonds];

    BoostersPopupUI? _boostersPopupUI;
    BaseOfferPackPopupUI? _specialPackPopupUI;
    ShopPromotionUI? _promotionUI;

    async Task SetupBoostersPopup(Package package, CancellationToken token)
    {
        var popup = _boostersPopupUI = _boostersPopupUI.Alive() ?? Nodes.First<BoostersPopupUI>()
            ?? await Load<BoostersPopupUI>(Footprint.PopupBoosters, token);
        LendCoinView(popup, CoinView.SetupOf(package.Price.type) ?? CoinView.Setups.None);
        popup.onDeclineClick = () => PopupBackOnClick(popup);
        popup.onApplyClick = () =>
        {
            _acceptInput = false;
            // The popup closes only when the item has finished moving; the two calls below don't
            // wait for that.
            popup.PlayMovingItem(() => PopupBackOnClick(popup, force: true, CheckAchievementsAndQuests));
            SyncUiAfterPurchase(package);
            RegisterShopSuccessfulPurchase(package);
        };

        popup.Activate(Unlock, package);
        MarkBoosterAsSeen(package);
    }

    async Task SetupSpecialPopup(Package package, CancellationToken token)
    {
        int discount = package.GetPrice(PriceContext.Popups).DiscountAmount;
        // One entry for the wings slot is enough to send the whole pack there. An item that isn't
        // found doesn't count as wings.
        if (package.entryData.Exists(static entry =>
            Core.Get<ItemDB>()?.GetItem(entry.itemGUID)?.charSlotType == CharacterSlotType.Wings))
        {
            await SetupWingsPopup(package, discount, token);
            return;
        }

        var popup = _specialPackPopupUI =
            _specialPackPopupUI.Alive() ?? await Load<BaseOfferPackPopupUI>(Footprint.PopupSpecial, token);

        // The bar shows the money that the pack gives, and the one that it costs.
        var given = packCurrencies.Where(currency => package.AmountOf(currency) > 0).ToList();
        // A pack that costs diamonds and gives coins gets both flags; a currency without a setup
        // adds none.
        LendCoinView(popup,
            given.Append(package.Price.type)
                .Aggregate(CoinView.Setups.None, static (all, one) => all | (CoinView.SetupOf(one) ?? 0)));
        popup.Setup(package, null, discount);
        popup.onDeclineClick = () => PopupBackOnClick(popup);
        popup.onApplyClick = () => Block(popup);
        popup.deliver = () =>
        {
            package.CountFashionPower();
            // The bar holds these amounts back until FlyToCoinView brings them, after the popup
            // has closed. A pack with 500 coins and no diamonds holds back just the 500 coins.
            foreach (var currency in given) _coinView.Alive()?.HoldBack(currency, package.AmountOf(currency));
        };
        // The failure popup opens from the closing callback, so the two don't overlap.
        popup.onFailurePurchaise = () => PopupBackOnClick(popup, force: true, () => SetupPurchaseFailPopup(package));
        popup.onSuccessPurchase = () =>
        {
            CheckAchievementsAndQuests();
            PopupBackOnClick(popup, force: true, () => given.ForEach(FlyToCoinView));
            SyncUiAfterPurchase(package);
            RegisterShopSuccessfulPurchase(package);
        };

        popup.Activate(Unlock);
        if (package.itemType == ItemTag.BoosterPack) MarkBoosterAsSeen(package);
    }

    void Block(BaseOfferPackPopupUI popup)
    {
        // Locks the shop's input and the popup's own button until the store answers. Both outcomes
        // then close the popup with force, unlike the decline button.
        _acceptInput = false;
        popup.BlockApplyButton(TutorialBlockingType.Block);
    }

    void FlyToCoinView(PriceType currency)
    {
        // This runs after the popup has closed, when the shop or its bar may be gone already.
        if (!_ui.IsAlive() || !_coinView.IsAlive()) return;

        if (currency == PriceType.Coins) HelpersUI.AnimateCoinsFly(_ui.Node, _coinView);
        else HelpersUI.AnimateGemsFly(_ui.Node, _coinView);
    }

    void MarkBoosterAsSeen(Package package)
    {
        // Remove is true only if the booster was still listed as new, so opening it again saves
        // nothing. The badge is refreshed either way.
        if (package.GetFirstEntry()?.itemGUID is { } guid && Saved?.characterData is { } saved
            && saved.itemsNewBoosters.Remove(guid))
        {
            saved.itemsAlreadySeen.Add(guid);
            SaveGameAssistant.Save(ESaveCaterogy.Character, force: false);
        }
        _btmController?.UpdateShopBadge();
    }

    /// <summary>The input stays locked as long as this popup shows: it answers the back key itself.</summary>
    async Task SetupWingsPopup(Package package, int discount, CancellationToken token)
    {
        var popup = _promotionUI = await Load<ShopPromotionUI>(Footprint.PopupShopPromotions, token);
        await popup.Setup(package, discount);
        // Setup takes no token, so a cancellation during it is noticed only here, before the coin
        // bar is lent out.
        token.ThrowIfCancellationRequested();

        LendCoinView(popup, CoinView.Setups.Coins | CoinView.Setups.Gems);
        popup.HideUnclokText();
        // These handlers are added rather than assigned, so Close has to take both off again.
        popup.onCrossClick += PromotionCrossOnClick;
        popup.buyOnClick += PromotionBuyOnClick;
        popup.Activate();

        void PromotionCrossOnClick() => Close(null);

        void PromotionBuyOnClick(Package offered)
        {
            if (!offered.CanPay(discount))
            {
                // The popup stays open with its handlers, so the player can get the money and try
                // again.
                popup.ShowCurrencyGuide(offered, 1, discount);
                return;
            }

            Core.Get<StoreManager>()?.Purchase(offered.packageGUID, OnBought,
                (_, _) => Close(() => SetupPurchaseFailPopup(package)), externalDiscount: discount,
                deliver: package.CountFashionPower);
        }

        void OnBought()
        {
            // The end of the animation closes the popup in the same way as the cross does.
            popup.PlayBuyAnim(PromotionCrossOnClick);
            SyncUiAfterPurchase(package);
        }

        void Close(Action? cb)
        {
            popup.onCrossClick -= PromotionCrossOnClick;
            popup.buyOnClick -= PromotionBuyOnClick;
            PopupBackOnClick(popup, force: true, cb);
        }
    }
}
