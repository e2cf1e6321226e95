/*
 * Leads from a pick of an unowned pet to its purchase. OfferCat finds a package and SetupCatPopup
 * shows it with a coin counter; the popup then ends in one of three local handlers. Success brings
 * the pet and asks for its name, failure explains which money is missing, and declining just
 * returns to the panel. HideBuyCatPopup is the common way out and runs the next step only once the
 * popup has gone.
 */
namespace Purlpaws;

// A pet that is picked but not owned: its offer, and after the purchase its name.
public sealed partial class MainMenu
{
    /// <summary>
    /// Looks for a package that has the pet in it and is itself tagged as a pet; a mixed package
    /// that merely contains the pet isn't offered. If there is none, nothing opens.
    /// </summary>
    void OfferCat(string guid)
    {
        var offers = Core.Get<StoreDB>()?.FindPackagesContainingItem(guid);
        if (offers?.Find(static offer => offer.itemType == ItemTag.CatItem) is { } package)
            SetupCatPopup(package, guid);
    }

    void SetupCatPopup(Package package, string guid)
    {
        if (View is not { } view || Helpers.CreateInstance<BaseOfferPackPopupUI>(Footprint.PopupCat) is not { } popup)
            return;
        view.NameField.HideInputPanel();
        var money = CoinView.Prefab.Instantiate(view.coinAnchor);
        // Only for prices in diamonds or coins is the counter set up for that currency.
        if (package.Price.type is PriceType.Diamonds or PriceType.Coins)
            money.ApplySetupFlags(CoinView.SetupOf(package.Price.type)!.Value);
        money.SetAnchor(CoinView.Anchor.ShopPopup);
        // One above the popup's own order, so that the counter is drawn over it.
        money.SetProperties(new(popup.canvas!, enabled: true) { sortingOrder = popup.canvas!.SortingOrder + 1 });

        // Used for the popup and again in ExplainShortage, so that the missing sum fits the price
        // that was shown.
        int discount = package.GetPrice(PriceContext.Popups).DiscountAmount;
        popup.SetAnalyticLocation(AnalyticsIapReasons.Init_BuyCat);
        popup.onDeclineClick += Decline;
        popup.onFailurePurchaise += Fail;
        popup.onSuccessPurchase += Succeed;
        // Clicks on the home screen are ignored until the popup has finished coming in.
        _acceptInput = false;
        popup.Setup(package, view.catPreviewUiHelper.GetCatPreview(guid), discount);
        popup.Activate(() => _acceptInput = true);

        void Decline()
        {
            EngineLog.Info("onDeclineClick");
            HideBuyCatPopup(popup, money);
        }

        void Fail()
        {
            _acceptInput = true;
            // The counter isn't passed on for destruction here, as the guide to more money goes on
            // using it.
            HideBuyCatPopup(popup, null, () => ExplainShortage(package, discount, money));
            EngineLog.Info("onFailurePurchaise");
        }

        void Succeed()
        {
            _acceptInput = true;
            // Relies on the pet being in the inventory by now; if it weren't, ChangeCatTo would
            // offer it once more.
            ChangeCatTo(guid);
            // Rebuilds the thumbs, so the bought pet loses its locked look and is selected if it
            // is now the current one.
            ReinitCatsList();
            HideBuyCatPopup(popup, money, () => SetupCatShopName(package, guid));
            EngineLog.Info("onSuccessPurchase");
        }
    }

    void HideBuyCatPopup(BaseUI popup, CoinView? money, Action? then = null) => popup.HideAndDestroy(() =>
    {
        money.Alive()?.Destroy();
        // If the screen was left while the popup faded, neither the name field nor the next step
        // may follow.
        if (View == null) return;
        ShowNameField();
        then.SafeInvoke();
    });

    void ExplainShortage(Package package, int discount, CoinView money)
    {
        int missing = Core.Get<StoreManager>()?.GetMissingCurrencyAmount(package, 1, discount) ?? 0;
        var guide = Popups.InstantiateBuyCoins(View?.Node, package.Price.type, missing, money);
        AnalyticsIapReasons.Set(AnalyticsIapReasons.Init_BuyCat);
        // The counter has to go in either case: at once if there is no guide, else when the guide
        // has hidden.
        if (guide == null) money.Destroy();
        else guide.OnAfterHide += () => money.Alive()?.Destroy();
    }

    void SetupCatShopName(Package package, string guid)
    {
        if (Helpers.CreateInstance<ShopChangeCatNameUI>(Footprint.PopupCatName) is not { } popup) return;
        popup.onConfirmButtonClick += (_, name) =>
        {
            Pet.SetCurrentCatName(name);
            NameField?.SetOriginalText(name);
            // Quests are checked when the popup has gone, not while it still covers the screen.
            popup.HideAndDestroy(static () => Core.GetOrDefault<ICompletedTasks>()?.Check(afterPurchase: true));
        };
        popup.Activate(null, package, View?.catPreviewUiHelper.GetCatPreview(guid));
    }
}
