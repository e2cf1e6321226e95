using System.Collections;

namespace Purlpaws;

// The package that the shop promotes after certain levels, the deal of the day, and the yarn that an update has given
// back.
public sealed partial class Map
{
    /// <summary>The items whose views the map has loaded; they are released when it is left.</summary>
    readonly List<string> _loadedItems = [];

    ShopPromotionUI? _promotionUi;
    DailyDealPopup? dealPopup;
    PurchaseFailPopupUI? _purchaiseFailPopupUI;

    public void ShowUpdateYarnRewardPopup(Dictionary<ChipColor, int> coils, Dictionary<string, int> patterns)
    {
        if (coils.Count > 0 || patterns.Count > 0) Show().Forget();

        async Task Show()
        {
            HidePlatformButton();
            var popup = await Helpers.CreateInstanceAsync<YarnUpdateRewardUI>(Footprint.UpdateYarnRewardPopup);
            if (popup == null) return;
            await popup.FillButtons(coils, patterns);
            Popups.ShowPopup(popup);
        }
    }

    public async Task<Dictionary<Item, ItemView?>> PreloadItemViews(IEnumerable<Item> items)
    {
        var loads = items.Distinct().ToDictionary(
            static item => item, static item => ItemViewSettings.GetItemViewAsync(item, forceInstantiate: false));
        _loadedItems.AddRange(loads.Keys.Select(static item => item.guid));
        var views = new Dictionary<Item, ItemView?>();
        foreach (var (item, load) in loads) views[item] = await load;
        return views;
    }

    async Task CheckShopPromotion()
    {
        if (!PromotionSettings.HaveAvailablePromotion(Saved.currentLevel - 1, out string guid)) return;
        if (Core.Get<StoreManager>()?.GetPackage(guid) is not { } package) return;
        AnalyticsIapReasons.Set(AnalyticsIapReasons.Init_OfferPopup);
        if (await Helpers.CreateInstanceAsync<ShopPromotionUI>(Footprint.PopupShopPromotions) is not { } popup) return;

        popup.Node.Active = false;
        popup._buyButton.ComesUnasked = true;
        // Never dearer than the shop. It stays as it is shown, also when the shop's deal ends meanwhile.
        int discount = package.GetPrice(PriceContext.Popups).DiscountAmount;
        await popup.Setup(package, discount);
        Profile.persistedData.characterData.promotedGuids.Add(guid);
        SaveGameAssistant.Save(ESaveCaterogy.Character, force: false);
        popup.onCrossClick += PromotionCrossOnClick;
        popup.buyOnClick += offered => BuyPromotionOnClick(offered, discount);
        Popups.ShowPopup(_promotionUi = popup);
    }

    IEnumerator ShowDeal()
    {
        if (Core.GetOrDefault<DailyDealsController>() is not { } deals) yield break;
        var opening = deals.TryOpen();
        yield return opening;
        dealPopup = opening.Result;
        yield return Wait.While(() => dealPopup.IsAlive());
    }

    void PromotionCrossOnClick() => _promotionUi.Alive()?.HideAndDestroy();

    void BuyPromotionOnClick(Package package, int discount)
    {
        if (Core.Get<StoreManager>() is not { } store) return;
        if (package.Price.type != PriceType.Store && !package.CanPay(discount))
        {
            Popups.InstantiateBuyCoins(null, package.Price.type);
            return;
        }

        // Diamonds in the package are counted when they have flown to the counter.
        MapCoinView.Alive()?.SetGemLiveLabel(false);
        store.Purchase(package.packageGUID, OnBought, (_, _) =>
        {
            PromotionPurchaseFail(package);
            CountGems();
        }, externalDiscount: discount, deliver: package.CountFashionPower);

        void OnBought() => _promotionUi.Alive()?.PlayBuyAnim(() =>
        {
            PromotionCrossOnClick();
            CountGems();
        });

        void CountGems() => MapCoinView.Alive()?.SetGemLiveLabel(true);
    }

    void PromotionPurchaseFail(Package package) => _promotionUi.Alive()?.Deactivate(
        () => SetupPurchaseFailPopup(package, () => _promotionUi.Alive()?.Activate()).Forget());

    /// <summary>A special pack says that it has failed; for all else only the money can have been short.</summary>
    async Task SetupPurchaseFailPopup(Package package, Action closed)
    {
        if (!_mapFullyLoaded) return;
        if (package.itemType != ItemTag.Special)
        {
            var guide = Popups.InstantiateBuyCoins(_ui?.content.Node, package.Price.type, 0, MapCoinView);
            AnalyticsIapReasons.Set(AnalyticsIapReasons.Init_OfferPopup);
            if (guide != null) guide.OnAfterHide += closed;
            else closed();
            return;
        }

        _purchaiseFailPopupUI = _purchaiseFailPopupUI.Alive()
            ?? Helpers.CreateInstance<PurchaseFailPopupUI>(Footprint.PopupPurchaseFailIAP);
        if (_purchaiseFailPopupUI is not { } popup)
        {
            closed();
            return;
        }
        popup.Node.Active = false;
        popup.onOkButtonClick = () =>
        {
            popup.onOkButtonClick = null;
            popup.HideAndDestroy(closed);
        };
        var picture = await ShopViews.SpriteOf(package.CoverItem(), popup);
        popup.Alive()?.Activate(null, PurchaseFailPopupUI.Describe(package).Add("img-package", picture));
    }

    /// <summary>The menu screens share one engine scene, so a popup would stay over the next one.</summary>
    void DestroyPopups()
    {
        BaseUI?[] open = [_promotionUi, dealPopup, _purchaiseFailPopupUI, _invitationPopup, _timeKnitPopup];
        (_promotionUi, dealPopup, _purchaiseFailPopupUI, _invitationPopup, _timeKnitPopup) =
            (null, null, null, null, null);
        foreach (var popup in open) popup.Alive()?.Node.Destroy();
    }
}
