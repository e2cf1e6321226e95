/*
 * Runs the hut's shop: it turns the active week's package ids into goods on the shelves, opens a
 * popup for the one tapped and records what was bought. UpdateUi chooses between closed, sold out
 * and filled shelves. A tap passes through OnPurchaseClick to ShowBuyYarn or ShowItemPopup, and
 * both ways of buying end in MarkSold, which saves the sale and marks the shelves again. The
 * package list, the week last shown, the open popups and one cancellation source are shared
 * between these steps. OnDestroy has to be called at the end, because the constructor subscribes
 * to the model.
 */
namespace Purlpaws;

/// <summary>Sells what a fashion week has on offer, each thing once.</summary>
public sealed class FashionHutShop
{
    const int PreviewOrder = 15;
    const string PurchaseKey = "btn-purchase";

    readonly FashionHutShopUi _ui;
    readonly IFashionHutUiModel _fwController;
    readonly List<Package> _pkgs = [];
    /// <summary>
    /// The week is the one UpdateUi last saw, or null when the shop was closed. The goods are a key
    /// made of that week's id and the package guids, which tells whether the cells can be kept.
    /// </summary>
    string? shownWeek, shownGoods;
    ClothItemUI? _clothItemUI;
    BuyYarnPackagePopup? _yarnPopup;
    CancellationTokenSource? _cts;

    public FashionHutShop(FashionHutShopUi ui, IFashionHutUiModel model)
    {
        (_ui, _fwController) = (ui, model);
        model.DataUpdated += OnFwDataUpdated;
    }

    public void UpdateUi()
    {
        // Written before the early return, so a closed shop is remembered as null.
        shownWeek = _fwController.ActiveWeek?.Id;
        if (_fwController.ActiveWeek is not { } week)
        {
            _ui.SetVisualState(FashionHutShopUi.ShopState.ClosedUntilNewFw);
            return;
        }
        _pkgs.Clear();
        // A week without a list gives no packages, and ids the store can't resolve are dropped
        // here.
        _pkgs.AddRange((week.ShopItems ?? []).Select(static guid => Core.Get<StoreManager>()?.GetPackage(guid))
            .OfType<Package>());
        // An empty list also counts as sold out, since TrueForAll holds for no elements.
        if (ShowIfSoldOut(week.Id)) return;
        _ui.SetVisualState(FashionHutShopUi.ShopState.SomethingAvailableForPurchase);
        // The same goods stay on their shelves, or they would all vanish for a moment after each purchase.
        string goods = string.Join(' ', [week.Id, .. _pkgs.Select(static package => package.packageGUID)]);
        // UpdateItemsState can only add sold marks. That is why the week's id is in the key: the
        // same packages in a new week need fresh cells from Fill.
        if (shownGoods == goods) _ui.UpdateItemsState(package => IsPackageOutOfOrder(package, week.Id));
        else _ui.Fill(_pkgs, OnPurchaseClick, package => IsPackageOutOfOrder(package, week.Id));
        shownGoods = goods;
    }

    /// <summary>
    /// Closes the popups when their week is over: the next one, which a machine may wake up in, sells other things.
    /// While a pet is being dressed, that show closes its popup itself.
    /// </summary>
    public void OnFwDataUpdated()
    {
        // This compares with the week on show before UpdateUi overwrites it, so it has to run
        // first when the data changes. With no active week the pattern fails and the popups close.
        if (_fwController.ActiveWeek is { } week && week.Id == shownWeek) return;
        if (_clothItemUI.Alive() is { } popup && !popup.IsShowingDressingSequence()) PopupBackOnClick(popup);
        if (_yarnPopup.Alive() is { } yarn) PopupBackOnClick(yarn);
    }

    public void OnPurchaseClick(Package package, Node icon, PriceType priceType)
    {
        if (package.itemType == ItemTag.YarnPack) ShowBuyYarn(package);
        else ShowItemPopup(package).Forget();
    }

    public void ShowBuyYarn(Package package)
    {
        // A second tap while the yarn popup lives is ignored.
        if (_yarnPopup.IsAlive()) return;
        if (Helpers.CreateInstance<BuyYarnPackagePopup>(Footprint.PopupBuyYarnPackage) is not { } popup) return;
        _yarnPopup = popup;
        popup.Setup(package);
        // The week is looked up at delivery, not when the popup opens. If none is active by then,
        // nothing is marked as sold.
        popup.deliver = () =>
        {
            if (_fwController.ActiveWeek is { } week) MarkSold(package, week.Id);
        };
        popup.OnPurchaseComplete += () => popup.HideAndDestroy();
        popup.OnPurchaseFail += (_, _) =>
        {
            popup.HideAndDestroy();
            SetupPurchaseFailPopup(package);
        };
        popup.Show();
    }

    public async Task ShowItemPopup(Package package)
    {
        if (package.FirstItem() is not { } item) return;
        CancelLoad();
        // Each call stops the load before it. The token is kept in a local, because a later call
        // may have replaced the field by the time the await returns.
        var token = (_cts = new CancellationTokenSource()).Token;
        // A popup that is still alive is used again, so quick taps on several goods don't stack
        // popups.
        var popup = _clothItemUI = _clothItemUI.Alive()
            ?? Helpers.CreateInstance<ClothItemUI>(Footprint.PopupCloth)!;
        var bar = popup.BorrowCoinView(
            package.Price.type, CoinView.Anchor.WardrobeItemPopup, place: popup.mainPanel);
        // The fashion power doesn't change until the crowns have flown there.
        bar.SetFashionPowerLiveLabel(false);

        var view = await PackageHelpers.SetupItemViewForClothPopup(item, popup, token, DrawLayers.Popup, PreviewOrder);
        if (view == null || token.IsCancellationRequested || !popup.IsAlive())
        {
            // After a cancellation only the view is destroyed. The popup may already belong to a
            // newer call, or be closing through PopupBackOnClick.
            view?.Node.Destroy();
            // A popup that isn't shown yet would lie over the hut unseen.
            if (!token.IsCancellationRequested) popup.Alive()?.Node.Destroy();
            return;
        }
        bool isOwned = Inventory.AlreadyContains(item.guid);
        bool isKnitting = item.itemTag == ItemTag.KnittingItem;
        popup.SetupTags(item.longClothTag);
        popup.SetupShopColorTags(item.clothColor);

        var binds = new BindParams();
        // Knitting items show their stats whether owned or not, shop items only once owned. Other
        // tags never ask for them here.
        PackageHelpers.SetupBindsForClothPopup(
            popup, package, binds, showStats: isKnitting || (isOwned && item.itemTag == ItemTag.ShopItem));
        popup.BindPopup(binds
            .Add("txt-caption", PackageHelpers.CaptionFor(item))
            .Add("obj-preview", view.Node)
            .Add("btn-back", () => PopupBackOnClick(popup))
            .Add("btn-crossSmall", () => PopupBackOnClick(popup))
            .Add(PurchaseKey, () => ClothPopupDoPurchase(package, item, view, bar)));
        popup.SetDiscount(package);
        popup.Show();
    }

    /// <summary>
    /// Buys with the popup's current discount. The week's id is taken at the click and kept for
    /// Deliver, so the sale is booked under that week even if another begins while the purchase
    /// runs.
    /// </summary>
    public void ClothPopupDoPurchase(Package package, Item item, ItemView view, CoinView bar)
    {
        if (_clothItemUI.Alive() is not { } popup) return;
        if (_fwController.ActiveWeek is not { Id: { Length: > 0 } week })
        {
            PopupBackOnClick(popup);
            return;
        }
        var (store, button) = (Core.Get<StoreManager>()!, popup.bindView.GetField<ButtonBindField>(PurchaseKey)?.view);
        // Off while the purchase runs, so a second click can't start another. A failure turns it
        // on again; success leaves it off, as the dressing sequence follows.
        button?.Interactable = false;
        int discount = popup.discount;
        if (store.CanPurchase(package, 1, discount))
        {
            store.Purchase(package.packageGUID, OnBought, (_, _) => button?.Interactable = true, 1, discount,
                locationType: AnalyticsIapReasons.Init_FWShop, deliver: Deliver);
            return;
        }
        // The player can't pay, so the popup for buying currency opens with the missing amount,
        // and the button works again for another try.
        Core.Get<UIManager>()?.InstantiateBuyCoins(
            _ui.Node, package.Price.type, store.GetMissingCurrencyAmount(package, 1, discount), bar);
        button?.Interactable = true;
        AnalyticsIapReasons.Set(AnalyticsIapReasons.Init_FWShop, clearDeficit: false);

        // Does the bookkeeping of a sale, while OnBought only plays what the player sees.
        void Deliver()
        {
            Core.Get<Inventory>()?.AddPurchasedFashionPower(item);
            MarkSold(package, week);
        }

        void OnBought()
        {
            popup.BlockWaysOut();
            popup.StartRoutine(popup.FashionWeekPlaySequence(view, bar, isVoting: false,
                static () => Core.Get<SceneManager>()?.GetScene<FashionHut>()?.UpdateData()));
        }
    }

    /// <summary>
    /// Stops the load first, so a view that arrives late can't be put into a popup that is closing.
    /// </summary>
    public void PopupBackOnClick(BaseUI popup, bool force = false, Action? callback = null)
    {
        CancelLoad();
        popup.HideAndDestroy(callback);
    }

    /// <summary>Remembers that a package was bought in that week. In another week it is for sale again.</summary>
    public void SetPkgOutOfOrder(string packageGuid, string weekId)
    {
        // An entry is the week's id directly followed by the package's guid: week "w7" and package
        // "p1" give "w7p1". IsPackageOutOfOrder has to build it the same way. The list is created
        // at the first sale, and the game is saved only for a new entry.
        var sold = GetFwSaveData().outOfOrderItems ??= [];
        if (!sold.Contains(weekId + packageGuid))
        {
            sold.Add(weekId + packageGuid);
            SaveGameAssistant.Save(ESaveCaterogy.Important, force: true);
        }
        // Asked even for a known entry, so the sale of the last package brings up the sold-out
        // sign.
        ShowIfSoldOut(weekId);
    }

    /// <summary>
    /// A package is out of order when its sale in that week is on record, or when the player
    /// already owns its first item, wherever that came from.
    /// </summary>
    public static bool IsPackageOutOfOrder(Package package, string weekId) =>
        PlayerSave.Important.fashionWeekParticipation?.outOfOrderItems?.Contains(weekId + package.packageGUID) == true
        || Inventory.AlreadyContains(package.GetFirstEntry()?.itemGUID ?? "");

    public void OnDestroy()
    {
        CancelLoad();
        _fwController.DataUpdated -= OnFwDataUpdated;
    }

    static FashionWeekParticipation GetFwSaveData() => PlayerSave.Important.fashionWeekParticipation ??= new();

    static void SetupPurchaseFailPopup(Package package)
    {
        if (Helpers.CreateInstance<PurchaseFailPopupUI>(Footprint.PopupPurchaseFailIAP) is not { } popup) return;
        // False until the popup has called back from Activate, and again after the first click, so
        // the button works once and not too early.
        bool acceptsInput = false;
        popup.onOkButtonClick = () =>
        {
            if (!acceptsInput) return;
            acceptsInput = false;
            popup.HideAndDestroy();
        };
        popup.Activate(() => acceptsInput = true, PurchaseFailPopupUI.Describe(package));
    }

    /// <summary>
    /// The sale is recorded first, because the marks on the shelves are worked out from that
    /// record.
    /// </summary>
    void MarkSold(Package package, string weekId)
    {
        SetPkgOutOfOrder(package.packageGUID, weekId);
        Core.Get<Inventory>()?.eventBus.FireShopPurchase(package);
        _ui.UpdateItemsState(other => IsPackageOutOfOrder(other, weekId));
    }

    /// <summary>
    /// Only ever switches to the sold-out sign. When something is left it changes nothing, and the
    /// caller decides what to show.
    /// </summary>
    bool ShowIfSoldOut(string weekId)
    {
        if (!_pkgs.TrueForAll(package => IsPackageOutOfOrder(package, weekId))) return false;
        _ui.SetVisualState(FashionHutShopUi.ShopState.OutOfOrder);
        return true;
    }

    void CancelLoad()
    {
        _cts?.Cancel();
        _cts = null;
    }
}
