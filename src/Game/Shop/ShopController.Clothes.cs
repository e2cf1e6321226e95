/*
 * Takes one garment from its popup through the purchase to the scene where the pet puts it on.
 * SetupClothPopup hands the popup its callbacks, and a click to buy arrives in
 * ClothPopupDoPurchase, which checks the money, locks the input and asks the StoreManager. Success
 * starts PlayItemBoughtSequence, which closes the popup at its end; a refusal gives the controls
 * back. The steps share _clothItemUI, _coinView and _acceptInput.
 */
using System.Collections;

namespace Purlpaws;

// Buying a garment, which the pet then puts on.
public sealed partial class ShopController
{
    const int ClothViewOrder = 15;

    ClothItemUI? _clothItemUI;

    async Task SetupClothPopup(Package package, CancellationToken token)
    {
        // Prefers the popup kept from before, then one found among the nodes, and loads a new one
        // only if both are missing.
        var popup = _clothItemUI = _clothItemUI.Alive() ?? Nodes.First<ClothItemUI>()
            ?? await Load<ClothItemUI>(Footprint.PopupCloth, token);
        await PackageHelpers.ShowClothPopup(
            popup, package, _coinView, GetClothItemCallbacks(), token, DrawLayers.Popup, ClothViewOrder);
    }

    ClothItemUI.ClothItemCallbacks GetClothItemCallbacks() => new()
    {
        onBackClick = popup => PopupBackOnClick(popup, cb: () => _clothItemUI = null),
        onPurchaseClick = ClothPopupDoPurchase,
        onShow = () =>
        {
            Unlock();
            onClothPopupShow.SafeInvoke();
        },
    };

    void ClothPopupDoPurchase(Package package, Item item, ItemView? view, int discount)
    {
        // Clicks are dropped while the input is locked, so a running purchase can't be started
        // twice.
        if (!_acceptInput || _clothItemUI.Alive() is not { } popup) return;

        bool canPay = package.CanPay(discount);
        if (!canPay) ShowCurrencyGuide(package, discount);
        // Set even when the player can't pay, which is why the method returns only after it.
        AnalyticsIapReasons.Set(AnalyticsIapReasons.Init_BuyClothes);
        if (!canPay) return;

        var button = HelpersUI.GetBindView<ButtonBindField>(popup.bindView, "btn-purchase")?.view;
        _acceptInput = false;
        button?.Interactable = false;
        _coinView.Alive()?.SetFashionPowerLiveLabel(false);
        Core.Get<StoreManager>()?.Purchase(package.packageGUID, OnBought, OnRefused,
            externalDiscount: discount, locationType: AnalyticsIapReasons.Init_BuyClothes,
            deliver: package.CountFashionPower);

        void OnBought()
        {
            SyncUiAfterPurchase(package);
            RegisterShopSuccessfulPurchase(package);
            popup.StartRoutine(PlayItemBoughtSequence(popup, view));
            // Raised once the sequence has been started, not when it is over.
            onClothPurchaseComplete.SafeInvoke();
        }

        void OnRefused(Package? _, PurchaseFailCode code)
        {
            CancelLoads();
            button?.Interactable = true;
            _coinView.Alive()?.SetFashionPowerLiveLabel(true);
            popup.Activate(Unlock);
        }
    }

    IEnumerator PlayItemBoughtSequence(ClothItemUI popup, ItemView? view)
    {
        // Held in a local, so that the finally block destroys this very bar whatever the field
        // holds by then.
        var bar = _coinView.Alive();
        if (bar != null) yield return WaitAndHideCoinView(bar);
        try
        {
            // Without a living view there is nothing to dress, and the popup just closes.
            if (view.IsAlive())
                yield return UiDressingCatSequenceController.Create().PlaySequence(
                    new SequenceContext(view) { coinView = bar, clothItemUi = popup });
        }
        finally
        {
            // Also if the shop is left meanwhile: the bar hangs in no screen by then.
            bar.Alive()?.Destroy();
        }
        _coinView = null;
        PopupBackOnClick(popup, force: true, CheckAchievementsAndQuests);
    }

    /// <summary>The player sees the price taken off first.</summary>
    internal static IEnumerator WaitAndHideCoinView(CoinView bar)
    {
        const float pause = 0.5f, rise = 300, riseTime = 0.2f;
        yield return Wait.Seconds(pause);
        if (bar.IsAlive()) yield return bar.Node.MoveYTo(bar.Node.Position.Y + rise, riseTime);
        // The bar can vanish during either wait, so it is checked again after each. Unhindered,
        // the two take 0.7 seconds.
        if (!bar.IsAlive()) yield break;

        // The bar stays hidden but is already set to fashion power for the dressing sequence,
        // which receives it.
        bar.ApplySetupFlags(CoinView.Setups.FashionPower);
        bar.Node.Active = false;
    }
}
