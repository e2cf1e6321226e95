/*
 * Opens the popup about a tapped garment, sells the garment if it can be bought, and closes the
 * popup again. OpenStoreItem serves the plates on sale and OpenOtherItem the info cells; both take
 * a popup from OpenPopup, wait for LoadPreview, fill the popup, bind its keys and show it last.
 * _clothItemUI bars a second popup, and _cts cancels a picture still on its way. A purchase runs
 * from Buy to ReplacePlate, which turns the plate into an info cell.
 */
namespace Purlpaws;

// The popup about one thing of the list, and buying it. There is one popup at a time.
public sealed partial class CatInfoWindow
{
    const int PreviewOrder = 30;
    const string PurchaseKey = "btn-purchase";

    CancellationTokenSource _cts = new();
    ClothItemUI? _clothItemUI;
    CoinView? _coinView;

    async Task OpenStoreItem(Package package, PriceType priceType)
    {
        // The item is looked up first, so a package without one leaves no empty popup behind.
        if (package.FirstItem() is not { } item || OpenPopup() is not { } popup) return;
        bool isOwned = Inventory.AlreadyContains(item.guid), isLocked = PackageHelpers.IsLocked(item);
        if (await LoadPreview(item, null, popup) is not { } preview) return;

        popup.SetupTags(item.longClothTag);
        popup.SetupShopColorTags(item.clothColor);
        popup.SetFashionPower(item.FashionPower, isOwned);
        popup.InfoStoreItemSetup(item);
        bool canBuy = !isOwned && !isLocked;
        if (canBuy)
        {
            popup.FillItemInfo(package, true);
            _coinView = popup.BorrowCoinView(
                priceType, CoinView.Anchor.WardrobeItemPopup, place: popup.mainPanel);
        }
        else
        {
            popup.FillItemInfo(null, true);
            popup.SetupForBoughtItem();
        }
        var keys = KeysFor(item, preview, canBuy);
        // The discount is read when the key is tapped, by which time SetDiscount below has run.
        if (canBuy) keys.Add(PurchaseKey, () => Buy(package, item, preview, popup.discount));
        popup.BindPopup(keys);
        if (canBuy) popup.SetDiscount(package);
        popup.Show();
    }

    /// <summary>
    /// Shows a garment that cannot be bought here, so no purchase key is bound. The cloth is null
    /// for an accessory or for what was just bought; the preview then keeps the view's own yarn.
    /// </summary>
    async Task OpenOtherItem(Item item, CatCloth? cloth)
    {
        if (OpenPopup() is not { } popup) return;
        bool isKnitted = item.itemTag == ItemTag.KnittingItem;
        if (await LoadPreview(item, cloth, popup) is not { } preview) return;

        popup.SetFashionPower(Belongings.FashionPowerOf(item), Owns(item));
        popup.InfoNonStoreItemSetup(item);
        if (item is { originType: ItemOriginType.Custom, charSlotType: CharacterSlotType.Wings })
            popup.SetupForWings(item.guid);
        if (isKnitted)
        {
            // Each layer gives its first colour, or None if it has no colours. Without a cloth the
            // list is empty.
            popup.SetupKnittedTags(item, (cloth?.Layers ?? []).Select(
                static layer => (layer.Colors.FirstOrDefault(ChipColor.None), layer.PatternGuid)));
        }
        else
        {
            popup.SetupTags(item.longClothTag);
            popup.SetupShopColorTags(item.clothColor);
        }
        popup.FillItemInfo(null, true);
        popup.BindPopup(KeysFor(item, preview, canBuy: false));
        popup.Show();
    }

    /// <summary>Opens the popup about a garment; null while another one is open, or the list is still out of sight.
    /// </summary>
    ClothItemUI? OpenPopup()
    {
        // A destroyed popup no longer counts as alive, so the next one can open even if the field
        // still refers to it.
        if (!isComplete || _clothItemUI.IsAlive()) return null;
        RenewLoading();
        _clothItemUI = Helpers.CreateInstance<ClothItemUI>(Footprint.PopupCloth);
        return _clothItemUI;
    }

    /// <summary>
    /// A cancelled source cannot be used again, so each popup needs a new one. Cancelling first
    /// ends the loading for the popup before.
    /// </summary>
    void RenewLoading()
    {
        _cts.Cancel();
        _cts.Dispose();
        _cts = new CancellationTokenSource();
    }

    /// <summary>Loads the garment's picture. If that fails, the popup closes.</summary>
    async Task<ItemView?> LoadPreview(Item item, CatCloth? cloth, ClothItemUI popup)
    {
        var preview = await popup.LoadPreview(item, YarnOf, PreviewOrder, _cts.Token);
        // The popup may already be gone, since closing it cancels this very load.
        if (preview == null) popup.Alive()?.Node.Destroy();
        return preview;

        ItemViewParams YarnOf(ItemView view)
        {
            var yarn = view.GetViewParams();
            if (cloth != null) yarn.ApplyClothParams(cloth, item.itemTag);
            return yarn;
        }
    }

    /// <summary>
    /// Exactly one of the two ways back shows: btn-back-holder beside the purchase button if
    /// canBuy, otherwise btn-info-holder alone. The action of the purchase button is not bound
    /// here; OpenStoreItem adds it.
    /// </summary>
    BindParams KeysFor(Item item, ItemView preview, bool canBuy) => new BindParams()
        .Add("txt-caption", item.localizedName.value).Add("txt-name", "").Add("obj-preview", preview.Node)
        .Add("btn-info", ClosePopup).Add("btn-info-holder", !canBuy)
        .Add("btn-back", ClosePopup).Add("btn-back-holder", canBuy).Add("btn-crossSmall", ClosePopup)
        .Add("btn-purchase-holder", canBuy).Add("img-buy-active", canBuy)
        .Add("btn-reknit-holder", false).Add("btn-knit-holder", false).Add("btn-find-holder", false)
        .Add("img-pattern-active", false);

    /// <summary>The preview gives its asset back as it goes with the popup.</summary>
    void ClosePopup()
    {
        RenewLoading();
        // The field is cleared only when the popup has finished hiding, so a tap during that time
        // opens no other.
        _clothItemUI.Alive()?.HideAndDestroy(() => _clothItemUI = null);
    }

    void Buy(Package package, Item item, ItemView preview, int discount)
    {
        if (_clothItemUI.Alive() is not { } popup || Core.Get<StoreManager>() is not { } store) return;
        var button = popup.bindView.GetField<ButtonBindField>(PurchaseKey)?.view;
        // Off before the store is asked, so that a second tap cannot buy twice. It comes back on
        // if money is short or the purchase fails, and stays off after a success.
        button?.Interactable = false;
        if (!store.CanPurchase(package, 1, discount))
        {
            // The shortfall is reckoned with the same count and discount as the check, so the
            // offer of coins matches the price asked.
            int missing = store.GetMissingCurrencyAmount(package, 1, discount);
            Core.Get<UIManager>()?.InstantiateBuyCoins(null, package.Price.type, missing, _coinView);
            button?.Interactable = true;
            AnalyticsIapReasons.Set(AnalyticsIapReasons.Init_BuyClothes);
            return;
        }
        store.Purchase(
            package.packageGUID, OnBought, (_, _) => button?.Interactable = true, 1, discount, deliver: Deliver);

        void Deliver()
        {
            // The counter waits for the crowns that fly to it.
            _coinView.Alive()?.SetFashionPowerLiveLabel(false);
            Belongings.AddPurchasedFashionPower(item);
        }

        void OnBought()
        {
            // The ways out are blocked before the sequence starts, because it still uses the
            // popup, the preview and the coin view. The plate is replaced through the callback
            // handed to it.
            popup.BlockWaysOut();
            popup.StartRoutine(popup.FashionWeekPlaySequence(
                preview, _coinView, isVoting: _mode == ScreenMode.Voting, () => ReplacePlate(package, item)));
        }
    }

    /// <summary>Marks a garment as bought: it stays in its place, but is no longer for sale.</summary>
    void ReplacePlate(Package package, Item item)
    {
        // The window may have closed meanwhile. Remove also makes a repeated call harmless: it
        // finds no plate and adds no second cell.
        if (!this.IsAlive() || !_shopPlates.Remove(package.packageGUID, out var plate)) return;
        // The new cell goes into the plate's own slot, not one from NewSlot, so the rows keep
        // their order and count. The parent must be read before the plate is destroyed.
        AddInfoRow(item, null, plate.Node.Parent!);
        plate.Node.Destroy();
    }
}
