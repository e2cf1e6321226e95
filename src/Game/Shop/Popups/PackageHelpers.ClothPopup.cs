namespace Purlpaws;

// Fills the cloth popup for a garment that is on sale. Buying it is left to the caller.
public static partial class PackageHelpers
{
    public const string startKnittingLocalizationKey = "ui/fashion_week/shop/start_knitting";

    const float PreviewScale = 1.4f;

    /// <summary>Ends when the popup has been told to show. A cancelled call shows nothing.</summary>
    public static async Task ShowClothPopup(ClothItemUI popup, Package storeData, CoinView? coinView,
        ClothItemUI.ClothItemCallbacks callbacks, CancellationToken token, string sortingLayer, int sortingOrder)
    {
        var item = storeData.FirstItem()
            ?? throw new KeyNotFoundException($"The package {storeData.packageGUID} holds no known item");

        if (coinView.IsAlive()) popup.BorrowCoinView(storeData.Price.type, CoinView.Anchor.ShopPopup, coinView);

        var view = await SetupItemViewForClothPopup(item, popup, token, sortingLayer, sortingOrder);
        if (token.IsCancellationRequested || !popup.IsAlive())
        {
            view?.Node.Destroy();
            return;
        }

        popup.Node.Active = true;
        popup.SetupTags(item.longClothTag);
        popup.SetupShopColorTags(item.clothColor);

        bool isKnitting = item.itemTag == ItemTag.KnittingItem;
        bool isOwned = item.itemTag == ItemTag.ShopItem && Core.Get<Inventory>()?.GetBaseItemsCount(item.guid) > 0;
        var binds = new BindParams();
        SetupBindsForClothPopup(popup, storeData, binds, showStats: isKnitting || isOwned);
        popup.BindPopup(binds
            .Add("txt-caption", CaptionFor(item))
            .Add("obj-preview", view?.Node)
            .Add("btn-back", Back)
            .Add("btn-crossSmall", Back)
            .Add("btn-purchase", () => callbacks.onPurchaseClick?.Invoke(storeData, item, view, popup.discount)));

        popup.SetDiscount(storeData);
        popup.Show(callbacks.onShow);

        void Back() => callbacks.onBackClick?.Invoke(popup);
    }

    /// <summary>"Start knitting" for a garment whose pattern the player lacks; the name of any other item.</summary>
    public static string CaptionFor(Item item) => GarmentWay.Find(item.guid) is { HasPattern: false }
        ? LocalizedString.Of(startKnittingLocalizationKey) : item.localizedName.value;

    /// <returns>Null if the load is cancelled or fails.</returns>
    public static async Task<ItemView?> SetupItemViewForClothPopup(
        Item item, ClothItemUI popup, CancellationToken token, string sortingLayer, int sortingOrder)
    {
        var view = await ShopViews.CopyOf(item, token);
        var inventory = Core.Get<Inventory>()!;
        if (popup.IsAlive())
            popup.SetFashionPower(inventory.FashionPowerOf(item), inventory.GetWearable(item.guid) != null);
        if (view == null) return null;

        await view.SetupViewParams(new ItemViewParams());
        view.SetScaleOffset(PreviewScale);
        Helpers.SetRendererLayerAndOrder(view.Node, sortingLayer, sortingOrder, delta: true);
        return view;
    }

    /// <param name="showStats">It shows a garment that the player has, or one to knit.</param>
    public static void SetupBindsForClothPopup(ClothItemUI popup, Package package, BindParams binds, bool showStats)
    {
        // A garment to knit has no button "Find", and shows its price before it is paid.
        var way = GarmentWay.Find(package.GetFirstEntry()?.itemGUID);
        bool isKnitting = way != null;
        // A second pattern would be of no use.
        bool isKnown = way is { HasPattern: true };
        if (isKnown) popup.InfoNonStoreItemSetup(way!.Garment);
        if (showStats) binds.Add("img-description-active", false).Add("img-buy-active", isKnitting);
        else popup.FillItemInfo(package, true);

        binds.Add("btn-reknit-holder", false).Add("btn-knit-holder", false).Add("btn-info-holder", false)
            .Add("btn-find-holder", showStats && !isKnitting).Add("img-pattern-active", showStats)
            .Add("btn-back-holder", true).Add("btn-purchase-holder", !isKnown)
            .Add("txt-name", "");
    }

    /// <summary>Sold out: the player has it, and one is all that anybody can have.</summary>
    public static bool IsOutOfOrder(Item item, Inventory inventory) =>
        item.itemTag is ItemTag.ShopItem or ItemTag.Special && inventory.GetInventoryItemByBaseGUID(item.guid) != null;

    /// <summary>Part of it is a pet or a garment that the player has.</summary>
    public static bool HoldsOwned(this Package package) => package.entryData.Exists(static entry =>
        Core.Get<Inventory>()?.GetInventoryItemByBaseGUID(entry.itemGUID) is { item.IsOneOfAKind: true });

    public static bool HasAnyPackageItem(Package? package, IEnumerable<InventoryItem> owned) =>
        package != null && package.entryData.Exists(entry => HasItem(entry.itemGUID, owned));

    public static bool HasItem(string itemGuid, IEnumerable<InventoryItem> owned) =>
        owned.Any(piece => piece.baseGUID == itemGuid);
}
