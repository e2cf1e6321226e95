/*
 * Routes a pressed offer to the popup for its kind of item, and counts the purchase on delivery.
 * BuyOnClick checks the input lock and the offer's count, then picks the yarn, offer or cloth
 * popup; their deliver callbacks end in OnPurchaseCompleted. The currency bar is shared:
 * TakeCoinView obtains it, LendCoinView lends it to an offer or cloth popup, and
 * ResetPopupsAndCoins takes it back when that popup hides. A bought cloth first plays a sequence
 * that still needs the bar, so this path drops the hook and resets at its own end.
 */
using System.Collections;
using Purlpaws.MonthlyCollection.Data;
using Purlpaws.Tutorial;

namespace Purlpaws.MonthlyCollection.Views;

// What opens when an offer is pressed, and what follows a purchase.
public sealed partial class MonthlyCollectionShopTab
{
    const int ClothViewOrder = 15;

    ClothItemUI? _clothItemUI;
    BaseOfferPackPopupUI? _catPopupUI, _boosterPopupUI;
    /// <summary>
    /// Replaced with each cloth popup that is shown, which cancels the loading of the one before;
    /// OnDestroy cancels the last.
    /// </summary>
    CancellationTokenSource? _cts;

    /// <summary>The currency bar that popups borrow; it shows no counter while none is open.</summary>
    CoinView? _coinView;

    /// <summary>
    /// Set from LendCoinView until GiveCoinViewBack. A running loan is returned before the next
    /// begins, so there is at most one.
    /// </summary>
    CoinViewLoan? loan;

    /// <summary>How many times the offer was bought, and how many times it can be.</summary>
    int2 LimitOf(MonthlyCollectionShopPackage offer) =>
        new(_shopModel!.GetCurrentPackageLimit(offer.PackageGuidForLimit).Purchased, offer.Limit.y);

    public void BuyOnClick(MonthlyCollectionShopPackage offer, Node icon, PriceType priceType)
    {
        if (!_acceptInput)
        {
            GameLogger.Info("MC Shop BuyOnClick: input locked");
            return;
        }
        // The next collection may have begun meanwhile, and would not count what it doesn't sell.
        if (_viewModel?.Model is not { MonthlyTasks: { } month, State.CurrentState.ShopStates: { } counted }
            || !counted.Exists(count => count.PackageGuid == offer.PackageGuidForLimit))
        {
            NetworkErrorPopup.CreateAndShow(NetworkErrorType.Unknown);
            return;
        }
        switch (offer.Package.itemType)
        {
            case ItemTag.CoilItem or ItemTag.PatternItem or ItemTag.YarnPack or ItemTag.CurrencyPack:
                ShowYarnPopup(offer, month.CloseTime);
                break;
            case ItemTag.BoosterItem or ItemTag.BoosterPack:
                _boosterPopupUI = ShowOfferPopup(_boosterPopupUI, offer, picture: null, month.CloseTime);
                break;
            case ItemTag.CatItem:
                string pet = offer.Package.GetFirstEntry()?.itemGUID ?? "";
                _catPopupUI = ShowOfferPopup(
                    _catPopupUI, offer, UIConfig.CatPreviewHelper.GetCatPreview(pet), month.CloseTime);
                break;
            // Cloth is the fallback: an item type without a case above opens the cloth popup.
            default:
                ShowClothPopup(offer, month.CloseTime).Forget();
                break;
        }
    }

    /// <summary>A popup's counters take the place of the title.</summary>
    protected override void OnFrame()
    {
        bool isCovered = _coinView.Alive() is { } bar && bar.GetSetupFlags() != CoinView.Setups.None;
        // The share of the fade that fits into this frame. If the fade took 0.2 s, a frame of 0.02
        // s would move alpha by 0.1, and the clamp below stops it at 0 or 1.
        float step = Time.UnscaledDelta / UIConfig.BgFadeInTime;
        _title.Alpha = Math.Clamp(_title.Alpha + (isCovered ? -step : step), 0, 1);
    }

    async Task TakeCoinView()
    {
        if (_coinView.IsAlive()) return;
        // A bar that exists already is shared; the prefab is loaded only when there is none.
        _coinView = CoinView.Current;
        if (_coinView != null) return;
        var bar = await CoinView.GetPrefabAsync();
        // The tab may have been destroyed during the wait, and _coinsRoot with it.
        if (!this.IsAlive()) return;
        _coinView = bar.Instantiate(_coinsRoot);
        // Without counters the bar does not count as covering, so OnFrame leaves the title visible
        // until a popup borrows it.
        _coinView.ApplySetupFlags(CoinView.Setups.None);
    }

    void LendCoinView(BaseUI popup, CoinView.Setups counters)
    {
        // The field holds a single loan, so overwriting a running one would leave nobody to give
        // it back.
        GiveCoinViewBack();
        loan = new CoinViewLoan(popup, popup.Node.AddRect("Currency Bar").Fill().Node, CoinView.Anchor.ShopPopup,
            counters, _coinView);
    }

    void GiveCoinViewBack()
    {
        loan?.GiveBack();
        loan = null;
        _coinView.Alive()?.SetInputEnabled(true);
    }

    /// <summary>Called just before a popup hides.</summary>
    void ResetPopupsAndCoins()
    {
        ResetPopups();
        GiveCoinViewBack();
    }

    /// <summary>
    /// Only forgets the popups, without hiding them, so that the next press creates a new one
    /// instead of reusing one that is closing.
    /// </summary>
    public void ResetPopups() => (_clothItemUI, _catPopupUI, _boosterPopupUI) = (null, null, null);

    void ShowYarnPopup(MonthlyCollectionShopPackage offer, DateTime closeTime)
    {
        if (Helpers.CreateInstance<BuyYarnPackagePopup>(Footprint.PopupBuyYarnPackage) is not { } popup) return;
        // The popup gets the purchases made and the most allowed: (1, 3) after one purchase of an
        // offer that can be bought three times.
        var limit = LimitOf(offer);
        popup.Setup(offer.Package, (limit.x, limit.y), closeTime, BaseTimer.TimerTimeType.ServerTime);
        // The callback keeps the offer that the popup was opened with, and counts under its limit
        // guid, which may differ from the guid of the package sold.
        popup.deliver = () => OnPurchaseCompleted(offer.Package.packageGUID, 1, offer.PackageGuidForLimit);
        popup.OnPurchaseFail += (_, _) => popup.HideAndDestroy();
        popup.OnBeforeHide += ResetPopupsAndCoins;
        popup.Activate();
    }

    /// <summary>
    /// Returns the popup for the caller to keep in its field. If none can be created it returns
    /// null before anything is borrowed or locked.
    /// </summary>
    BaseOfferPackPopupUI? ShowOfferPopup(
        BaseOfferPackPopupUI? open, MonthlyCollectionShopPackage offer, Sprite? picture, DateTime closeTime)
    {
        var popup = open.Alive() ?? Helpers.CreateInstance<BaseOfferPackPopupUI>(Footprint.PopupCat);
        if (popup == null) return null;
        var package = offer.Package;
        // A price type that has no counter falls back to None.
        LendCoinView(popup, CoinView.SetupOf(package.Price.type) ?? CoinView.Setups.None);
        popup.SetAnalyticLocation(AnalyticsIapReasons.Init_MC);
        popup.onDeclineClick += () => popup.HideAndDestroy();
        popup.onApplyClick += () =>
        {
            // Does nothing while the popup is still opening, because _acceptInput is false until
            // the callback of Activate.
            if (_acceptInput) popup.BlockApplyButton(TutorialBlockingType.Block);
        };
        popup.onFailurePurchaise += () => popup.HideAndDestroy();
        popup.deliver = () => OnPurchaseCompleted(package.packageGUID, 1, offer.PackageGuidForLimit);
        // After a success the popup hides only when the moving item has arrived; a failure hides
        // it at once.
        popup.onSuccessPurchase += () => popup.PlayMovingItem(() => popup.HideAndDestroy());
        popup.OnBeforeHide += () =>
        {
            ResetPopupsAndCoins();
            // The popup may close before it is fully open, when its time is up.
            _acceptInput = isShown;
        };

        // Locks the shop while the popup opens, so that another press is turned away in
        // BuyOnClick. The callback of Activate or the hiding of the popup unlocks it, but only if
        // the tab is still shown.
        _acceptInput = false;
        popup.Setup(package, picture, package.GetPrice(PriceContext.Popups).DiscountAmount);
        popup.SetupTimer(closeTime, BaseTimer.TimerTimeType.ServerTime);
        popup.Activate(() => _acceptInput = isShown);
        return popup;
    }

    async Task ShowClothPopup(MonthlyCollectionShopPackage offer, DateTime closeTime)
    {
        var popup = _clothItemUI = _clothItemUI.Alive() ?? Helpers.CreateInstance<ClothItemUI>(Footprint.PopupCloth);
        if (popup == null) return;
        // Ends the previous call, which checks its own token after the wait and then leaves the
        // timer alone.
        _cts?.Cancel();
        _cts?.Dispose();
        var token = (_cts = new CancellationTokenSource()).Token;

        _coinView.Alive()?.SetInputEnabled(false);
        LendCoinView(popup, CoinView.Setups.None);
        popup.OnBeforeHide += ResetPopupsAndCoins;
        var callbacks = new ClothItemUI.ClothItemCallbacks
        {
            onBackClick = static shown => shown.HideAndDestroy(),
            onPurchaseClick = (_, item, view, discount) => BuyCloth(popup, offer, item, view, discount),
        };
        try
        {
            await PackageHelpers.ShowClothPopup(
                popup, offer.Package, loan?.Bar, callbacks, token, DrawLayers.Popup, ClothViewOrder);
        }
        catch (Exception error)
        {
            // Unseen, it would still keep the player from the shop.
            GameLogger.Shop.Error("The collection cannot show {0}: {1}", offer.Package.packageGUID, error);
            // The node is destroyed directly below, not through HideAndDestroy, so the reset does
            // not rely on OnBeforeHide and is called by hand.
            ResetPopupsAndCoins();
            popup.Alive()?.Node.Destroy();
            return;
        }
        // The popup may have been closed, or this call replaced by a later one, while the cloth
        // was loading.
        if (!token.IsCancellationRequested && popup.IsAlive())
            popup.SetupTimer(closeTime, BaseTimer.TimerTimeType.ServerTime);
    }

    void BuyCloth(ClothItemUI popup, MonthlyCollectionShopPackage offer, Item item, ItemView? view, int discount)
    {
        var button = HelpersUI.GetBindView<ButtonBindField>(popup.bindView, "btn-purchase")?.view;
        // Keeps a second press from starting another purchase. Only the branch for too little
        // currency switches the button on again, since a failed purchase hides the popup and a
        // successful one goes on to the sequence.
        button?.Interactable = false;
        if (!offer.Package.CanPay(discount))
        {
            popup.ShowCurrencyGuide(offer.Package, 1, discount);
            AnalyticsIapReasons.Set(AnalyticsIapReasons.Init_MC);
            button?.Interactable = true;
            return;
        }

        AnalyticsIapReasons.Set(AnalyticsIapReasons.Init_MC);
        Core.Get<StoreManager>()?.Purchase(offer.Package.packageGUID, OnBought, (_, _) => popup.HideAndDestroy(),
            count: 1, externalDiscount: discount, locationType: AnalyticsIapReasons.Init_MC, deliver: Deliver);

        // Books the goods without touching the popup, so the delivery does not depend on the
        // sequence that OnBought plays.
        void Deliver()
        {
            Core.Get<Inventory>()?.AddPurchasedFashionPower(item);
            OnPurchaseCompleted(offer.Package.packageGUID, 1, offer.PackageGuidForLimit);
        }

        // The ways out are blocked before the sequence starts, because it takes the reset off
        // OnBeforeHide and has to reach its own end to do it.
        void OnBought()
        {
            popup.BlockWaysOut();
            StartRoutine(PlayItemBoughtSequence(popup, view));
        }
    }

    /// <summary>The pet tries on what was bought.</summary>
    IEnumerator PlayItemBoughtSequence(ClothItemUI popup, ItemView? view)
    {
        const int viewOrder = 50, hintOrder = 10, effectOrder = 15;
        // The sequence hides the popup, and needs the bar until it is over.
        popup.OnBeforeHide -= ResetPopupsAndCoins;
        // Null if there is no loan or its bar is gone; the wait is then skipped and the sequence
        // runs without a bar.
        var bar = loan?.Bar.Alive();
        bar?.SetFashionPowerLiveLabel(false);
        if (bar != null) yield return ShopController.WaitAndHideCoinView(bar);

        if (view.IsAlive())
        {
            Helpers.ChangeRendererSortOrder(view.Node, viewOrder, delta: true);
            // The hint and effect orders are counted from this canvas: at a sorting order of 100
            // they become 110 and 115, and without a canvas they stay 10 and 15.
            int below = canvas?.SortingOrder ?? 0;
            yield return UiDressingCatSequenceController.Create().PlaySequence(new SequenceContext(view)
            {
                coinView = bar,
                clothItemUi = popup,
                iconViewParams = new AbilityViewParams
                {
                    canvasOrder = below + hintOrder,
                    canvasOrderDelta = true,
                    animationOrder = below + effectOrder,
                    animationOrderDelta = true,
                },
            });
        }
        // Runs also when the view was gone and nothing was played, since the hook that would have
        // done it was removed above.
        ResetPopupsAndCoins();
        popup.Alive()?.HideAndDestroy();
    }
}
