/*
 * Runs the pattern store panel and the popup in which a pattern is bought. PurchasePatternOnClick
 * builds the popup, DoPurchase asks StoreManager to take the payment, and after a success
 * PutOnWheel shows the pattern among the yarns. _currentMode tells BackButtonOnClick whether to
 * close the store or leave the screen, and _coinView is shared with the reward sequence of a
 * finished garment.
 */
using Purlpaws.DLC;

namespace Purlpaws;

// Buying a pattern at the table. The screen has no button for it: patterns are sold with the yarn that is missing, in
// the wardrobe and in the collection.
public sealed partial class Knitting
{
    const float CoinViewLinger = 0.7f;

    void TraceriesShopButtonOnClick()
    {
        _currentMode = EScreenMode.PatternStore;
        _knittingUI.DisableExtraPriceTag();
        _knittingUI.CheckCompleteButton(false);
        _knittingUI.EnablePatternShopCoil(false);
        _knittingUI.MoveToScreen(EScreenMode.PatternStore, animate: true);
        AnalyticHelper.LogFtue(FTUEEventType.tap_add_tracery_button);
    }

    void ClosePatternShop()
    {
        // The mode changes in the callback of the move, so CanBackMore stays true until then.
        _knittingUI.MoveToScreen(EScreenMode.Knitting, animate: true, () => _currentMode = EScreenMode.Knitting);
        _knittingUI.CheckCompleteButton(IsAllowFinishKnitting());
        _knittingUI.UpdateExtraPriceTag(CalculateCoilsDebtsPriceWithDiscount());
        _knittingUI.EnablePatternShopCoil(true);
    }

    async Task PurchasePatternOnClick(Package package)
    {
        // Only the package's first entry is sold here; an empty package or an unknown item opens
        // no popup.
        if (package.GetFirstEntry() is not { } entry || Core.Get<ItemDB>()?.GetItem(entry.itemGUID) is not { } pattern)
            return;
        var view = await ItemLease.Borrow(pattern, _knittingUI.Node, _cts.Token);
        if (!_coinView.IsAlive())
        {
            _coinView = CoinView.Prefab.Instantiate(_knittingUI.mainPanel);
            _coinView.ApplySetupFlags(CoinView.Setups.Coins);
        }

        var popup = Helpers.CreateInstance<BuyPatternUI>(Footprint.PopupPattern)!;
        popup.Price = package.Price.amount;
        popup.Show(null, new BindParams()
            .Add("txt-title", package.localizedName.value)
            .Add("txt-description", package.localizedDescription.value)
            .Add("txt-count", entry.quantity)
            .Add("obj-priceTag", package.Price)
            .Add("img-preview", view?.GetItemPart(PartNames.Main)?.itemPartSprite)
            .Add("btn-cross", () => DoClosePatternPopup(popup, null, withDelay: false))
            .Add("btn-purchase", () => DoPurchase(package, entry, popup))
            .Add("btn-plus", () => ChangeCount(1))
            .Add("btn-minus", () => ChangeCount(-1)));
        // A step of zero sets the purchase button's state for the starting count, before plus or
        // minus is pressed.
        ChangeCount(0);

        void ChangeCount(int step)
        {
            popup.ChangeCount(step);
            HelpersUI.SetPurchasable(
                HelpersUI.GetBindView<ButtonBindField>(popup.bindView, "btn-purchase")?.Node.Get<Button>(),
                Core.Get<StoreManager>()!.CanPurchase(package, popup.Count));
        }
    }

    void DoPurchase(Package package, PackageEntryData entry, BuyPatternUI popup)
    {
        var store = Core.Get<StoreManager>()!;
        // If the money falls short, the popup stays open with its listeners, so the player can buy
        // coins and press purchase again.
        if (!store.CanPurchase(package, popup.Count))
        {
            Core.Get<UIManager>()?.InstantiateBuyCoins(
                _knittingUI.Node, package.Price.type, store.GetMissingCurrencyAmount(package, popup.Count), _coinView);
            AnalyticsIapReasons.Set(AnalyticsIapReasons.Init_BuyYarn);
            return;
        }
        // Must come before Purchase, so that a second press cannot buy the same package twice
        // while the first is under way.
        popup.RemoveListeners();
        store.Purchase(package.guid, () =>
        {
            Core.GetOrDefault<ICompletedTasks>()?.Check(afterPurchase: true);
            DoClosePatternPopup(popup, () => PutOnWheel(entry.itemGUID).Forget(), withDelay: true);
        }, (_, _) => DoClosePatternPopup(popup, null, withDelay: true), popup.Count);
    }

    async Task PutOnWheel(string patternGuid)
    {
        // The count of 0 is only a start: FillKnittingButtons overwrites it from the inventory. A
        // pattern already on the wheel gets no second entry, just its new count.
        if (GetPattern(patternGuid) == null)
            Coils.Add(await CreatePatternEntry(patternGuid, 0, _knittingUI.Node, _cts.Token));
        FillKnittingButtons(updateCounters: true);
        if (_knittingUI.GetKnittingButton(patternGuid) is { } button) _knittingUI.SetFocusOn(button);
    }

    /// <summary>
    /// Without delay the coin view goes at once; with delay it goes after 0.7 seconds. In a first
    /// knitting with delay it stays, and TakeOffNeedles uses it again if it is still alive.
    /// </summary>
    void DoClosePatternPopup(BuyPatternUI popup, Action? closed, bool withDelay)
    {
        popup.HideAndDestroy(closed);
        if (!withDelay) _coinView.Alive()?.Destroy();
        else if (!_firstTimeKnitting) _coinView.Alive()?.Node.DestroyAfter(CoinViewLinger);
    }
}
