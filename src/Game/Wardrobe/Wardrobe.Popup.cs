/*
 * Opens the popup about one garment and fills it according to the state of its shelf entry.
 * ShowItemPopup checks that nothing else is in progress, then OpenPopup creates the popup, loads
 * the preview and collects button actions in one BindParams. OfferForOwnOrKnitted and
 * OfferPurchase add their keys to it before it is bound and shown. _clothPopup and popupItem
 * outlive the opening, because the purchase and the back key work on them.
 */
using Purlpaws.Tutorial;

namespace Purlpaws;

// What the popup about a garment offers, for each state that an entry can be in.
public sealed partial class Wardrobe
{
    const int PreviewOrder = 15;

    /// <summary>
    /// Not reset to null on closing, so ask IsAlive or Alive before use.
    /// </summary>
    ClothItemUI? _clothPopup;
    /// <summary>
    /// The preview in the open popup. A successful purchase takes it out of the popup and hands it
    /// to the dressing sequence.
    /// </summary>
    ItemView? popupItem;

    public void ShowItemPopup(WardrobeItemView view)
    {
        if (_clothPopup.IsAlive()) EngineLog.Info("Can not show new item popup since another one is showing.");
        else if (_acceptInput && _btmController is not { IsButtonPressed: true }) OpenPopup(view).Forget();
    }

    /// <summary>
    /// Does nothing without a living popup, so callers need not check. Input stays off until the
    /// hiding has ended, which also holds back a new popup and the back key. The bottom panel was
    /// blocked by OpenPopup and is released here.
    /// </summary>
    public void DestroyClothPopup()
    {
        if (!_clothPopup.IsAlive()) return;
        _acceptInput = false;
        // The preview gives its asset back when it goes with the popup.
        _clothPopup.HideAndDestroy(() => _acceptInput = true);
        _btmController?.BlockBottomPanel(TutorialBlockingType.Unblock);
    }

    /// <summary>
    /// A shop garment has its tags on the item itself. A knitted one is described by the colour and
    /// pattern of each part of the player's own piece; a pattern that has no piece yet yields an
    /// empty list.
    /// </summary>
    static void SetupTags(ClothItemUI popup, WardrobeItemData data)
    {
        if (!data.IsKnittingItem)
        {
            popup.SetupTags(data.Item.longClothTag);
            popup.SetupShopColorTags(data.Item.clothColor);
            return;
        }
        var parts = data.InventoryItem?.itemViewParams.partParams ?? [];
        popup.SetupKnittedTags(data.Item, parts.Select(static part => (part.color, part.patternGUID)));
    }

    async Task OpenPopup(WardrobeItemView view)
    {
        var (data, item) = (view.Data, view.Data.Item);
        HideTooltip();
        _btmController?.BlockBottomPanel(TutorialBlockingType.Block);

        // The field is set before the preview is awaited, so a second tap during the loading finds
        // a living popup and is turned away.
        var popup = _clothPopup = Helpers.CreateInstance<ClothItemUI>(Footprint.PopupCloth)!;
        if (data.IsPattern) popup.SetupKnitting();
        SetupTags(popup, data);
        popup.SetFashionPower(Belongings.FashionPowerOf(item), contains: Belongings.GetWearable(item.guid) != null);

        popupItem = await popup.LoadPreview(
            item, _ => data.IsKnittingItem ? data.InventoryItem?.itemViewParams : null, PreviewOrder, _cts.Token);
        // The wait above leaves time for the popup to be closed or input to be switched off. In
        // that case nothing more is bound or shown.
        if (!popup.IsAlive() || !_acceptInput) return;
        // Without a preview the popup is closed again, which also releases the bottom panel.
        if (popupItem == null)
        {
            DestroyClothPopup();
            return;
        }

        var keys = new BindParams()
            .Add("txt-caption", item.localizedName.value).Add("txt-name", "").Add("obj-preview", popupItem.Node)
            .Add("btn-back", DestroyClothPopup).Add("btn-crossSmall", DestroyClothPopup);
        // True for a shop garment of which the player has no piece. Knitting items take the other
        // branch even when they are not owned, since they are offered for knitting there.
        bool isStoreEntry = !data.IsKnittingItem && Belongings.GetInventoryItemByBaseGUID(item.guid) == null;
        if (isStoreEntry) popup.FillItemInfo(data.StoreData, data.IsAvalable);
        else OfferForOwnOrKnitted(popup, view, keys);
        OfferPurchase(popup, view, keys);
        popup.BindPopup(keys);

        if (isStoreEntry && data is { IsAvalable: true, StoreData: { } sold }) popup.SetDiscount(sold);
        popup.Show();
    }

    /// <summary>
    /// The first matching state wins. WasKnitted is asked before CanBeKnitted, so a finished piece
    /// gets the button for knitting again and not the one for a first knitting.
    /// </summary>
    void OfferForOwnOrKnitted(ClothItemUI popup, WardrobeItemView view, BindParams keys)
    {
        var (data, item) = (view.Data, view.Data.Item);
        popup.FillItemInfo(null, true);
        AnalyticHelper.LogFtue(
            data.WasKnitted ? FTUEEventType.tap_knitted_clothes : FTUEEventType.tap_not_knitted_clothes);
        if (data.WasKnitted)
        {
            popup.SetupForReknit();
            if (data.IsKnittingItem)
            {
                // Knitting a garment that takes time replaces the old piece.
                popup.SetupInfoOrigin(LocalizedString.Of(
                    TimeKnittingManager.TakesTime(item) ? "cloth/origin/reknit" : "cloth/origin/knit_another"));
                Offer("btn-reknit", () => ReknitButtonClick(view));
            }
        }
        else if (data.CanBeKnitted)
        {
            Offer("btn-knit", () => KnitButtonClick(view));
            keys.Add("img-pattern-active", true);
        }
        else if (item.IsSpecialOrigin)
        {
            popup.SetupInfoOrigin(ClothItemUI.EventOriginOf(item));
            popup.SetupForWings(item.guid);
            Offer("btn-info", DestroyClothPopup);
        }
        else if (IsBought(data))
        {
            popup.SetupForBoughtItem();
            Offer("btn-info", DestroyClothPopup);
        }
        else
        {
            popup.InfoNonStoreItemSetup(item);
        }

        // Binds the action and switches on the button's holder: "btn-knit" also sets
        // "btn-knit-holder" to true.
        void Offer(string button, Action action) => keys.Add(button, action).Add($"{button}-holder", true);
    }

    /// <summary>
    /// Runs for every entry, since the holders of the purchase and back buttons have to be switched
    /// off where nothing is sold. An unowned shop garment that is still locked has a package but
    /// canBuy is false: its action is bound, its holder stays off and the coin bar is not borrowed.
    /// </summary>
    void OfferPurchase(ClothItemUI popup, WardrobeItemView view, BindParams keys)
    {
        var data = view.Data;
        // What is yet to be knitted is sold by its event alone; here the button would have no price.
        var package = IsBought(data) || data.IsKnittingItem ? null : data.StoreData;
        bool canBuy = package != null && data.IsAvalable;
        keys.Add("btn-back-holder", canBuy).Add("btn-purchase-holder", canBuy);
        if (package == null)
        {
            if (data.IsShopItem) AnalyticHelper.LogFtue(FTUEEventType.tap_bought_clothes);
            return;
        }
        keys.Add("btn-purchase", () => SetupPurchase(view));
        AnalyticHelper.LogFtue(FTUEEventType.tap_not_bought_clothes);
        if (!canBuy) return;

        // The popup borrows the bar, so there has to be a living one first; CreateCoins leaves an
        // existing bar as it is.
        CreateCoins();
        popup.BorrowCoinView(package.Price.type, CoinView.Anchor.WardrobeItemPopup, _coinView);
    }

    static bool IsBought(WardrobeItemData data) => data.IsInvetoryItem && (data.IsShopItem || data.IsAccessory);
}
