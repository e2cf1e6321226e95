namespace Purlpaws;

/// <summary>The store itself gives only None, for a purchase that makes no sense, and NotEnoughMoney.</summary>
public enum PurchaseFailCode
{
    None = 0,
    NoConnection = 1,
    CantFindSKU = 2,
    PreviousNotComplete = 3,
    RequestFailed = 4,
    NotEnoughMoney = 5,
}

/// <summary>
/// Sells packages for the game's currencies. A purchase happens whole or not at all, and exactly one of its two
/// callbacks has run when the call returns. The store grants no discount by itself: the buyer passes the one it showed.
/// </summary>
public sealed partial class StoreManager : SingleCoreController
{
    /// <summary>The package whose units finish a timed knitting early.</summary>
    public const string ONE_MINUTE_GUID = "428bb522-52a7-4ddc-9b21-ef3d772f9469";

    public string storeFootprintURI { get; init; } = StoreFootprint.Path;

    /// <summary>Raised after each purchase.</summary>
    public event Action? Sold;

    public StoreDB? storeDB => Core.Get<StoreDB>();
    public Inventory? inventory => Core.Get<Inventory>();

    public StoreFootprint? Footprint => Helpers.GetPrefab(storeFootprintURI)?.Original.Get<StoreFootprint>();

    /// <summary>
    /// Looks up a package and sells it. <see cref="DoRegularPurchase"/> is for callers who have the package already.
    /// </summary>
    /// <param name="externalDiscount">Per cent.</param>
    /// <param name="giftPackageGuid">Changes nothing.</param>
    /// <param name="locationType">For analytics, such as "Init_Shop".</param>
    /// <param name="deliver">Gives or counts what else belongs to the purchase: it is saved with the payment.</param>
    public void Purchase(string packageGuid, Action? onComplete, Action<Package?, PurchaseFailCode>? onFail,
        int count = 1, int externalDiscount = 0, string? giftPackageGuid = null, string? locationType = null,
        Action? deliver = null)
    {
        if (!string.IsNullOrEmpty(packageGuid) && GetPackage(packageGuid) is { } package)
        {
            DoRegularPurchase(package, onComplete, onFail, count, externalDiscount, locationType, deliver);
            return;
        }
        GameLogger.Shop.Error("Store db has no product {0}", packageGuid);
        onFail.SafeInvoke(null, PurchaseFailCode.None);
    }

    /// <summary>Sells a package. The parameters are those of <see cref="Purchase"/>.</summary>
    public void DoRegularPurchase(Package package, Action? onComplete, Action<Package?, PurchaseFailCode>? onFail,
        int count = 1, int externalDiscount = 0, string? locationType = null, Action? deliver = null)
    {
        if (FindFault(package, count) is { } fault)
        {
            GameLogger.Shop.Error("The package {0} cannot be bought: {1}", package.packageGUID, fault);
            onFail.SafeInvoke(package, PurchaseFailCode.None);
            return;
        }
        if (inventory is not { } owner || WalletFor(package) is not { } wallet
            || !CanPurchase(package, count, externalDiscount))
        {
            onFail.SafeInvoke(package, PurchaseFailCode.NotEnoughMoney);
            return;
        }

        int price = package.GetPriceWithExternalDiscount(externalDiscount, count);
        var payload = DescribePurchase(package, count, locationType);
        foreach (var entry in package.entryData)
        {
            var bought = owner.GetOrCreateInventoryItemByGUID(entry.itemGUID);
            int amount = entry.quantity * count;
            owner.IncCount(bought, amount, payload);
            owner.eventBus.PurchaseItem(bought, amount);
            if (owner.GetBoosterType(entry.itemGUID) != BoosterType.None) CountPurchased(bought, amount);
        }
        DescribePayment(payload, package, locationType);
        owner.DecCount(wallet, price, payload);
        CountSpent(package.Price.type, price);
        deliver.SafeInvoke();
        SaveGameAssistant.Save(ESaveCaterogy.Important, force: true);

        onComplete.SafeInvoke();
        Sold.SafeInvoke();
    }

    /// <summary>The player has enough of its currency.</summary>
    public bool CanPurchase(Package package, int count = 1, int externalDiscount = 0) =>
        WalletFor(package)?.quantity >= package.GetPriceWithExternalDiscount(externalDiscount, count);

    /// <summary>Negative if the player has more than enough; 0 if it isn't sold for a currency of the game.</summary>
    public int GetMissingCurrencyAmount(Package package, int count = 1, int externalDiscount = 0) =>
        package.GetPriceWithExternalDiscount(externalDiscount, count) - WalletFor(package)?.quantity ?? 0;

    public Package? GetPackage(string packageGuid) => storeDB?.FindPackageByGUID(packageGuid);

    /// <summary>
    /// The package's name in the analytics: that of the item that stands for it, or else its text's key.
    /// </summary>
    public string GetPackageName(Package package)
    {
        var items = Core.GetOrDefault<ItemDB>();
        var item = package.entryData switch
        {
            [] => null,
            [var only] => items?.GetItem(only.itemGUID),
            _ => items?.GetItemByViewGUID(package.itemViewGUID),
        };
        return item?.name ?? package.localizedName.localizationKey;
    }

    public List<Package> GetCoinSinglePackages() => SinglePackagesOf(GuidHelper.GetCoinsGuid);
    public List<Package> GetGemSinglePackages() => SinglePackagesOf(GuidHelper.GetGemsGuid);

    public Sprite? GetPriceSprite(PriceType type) => PriceViewsOf(type).FirstOrDefault()?.priceSprite;

    /// <summary>The largest pile that the amount reaches, or else the smallest.</summary>
    public Sprite? GetCurrencySpriteByAmount(PriceType type, int amount) =>
        PriceViewsOf(type).LastOrDefault(step => amount >= step.quantity)?.priceSprite ?? GetPriceSprite(type);

    /// <summary>
    /// For anything that the store may have to do after a purchase. It is empty, and nobody calls it yet.
    /// </summary>
    public void AfterBuyPackage(Package package) { }

    /// <summary>
    /// Checks that a purchase can't fail halfway or pay the buyer; null if it is sound, else the reason why not.
    /// </summary>
    string? FindFault(Package package, int count)
    {
        if (count < 1) return $"the count is {count}";
        if (WalletFor(package) == null) return $"there is nothing to pay {package.Price} with";
        if (package.Price.amount is not >= 0) return $"its price is {package.Price}";
        foreach (var entry in package.entryData)
        {
            if (Core.Get<ItemDB>()?.GetItemSafe(entry.itemGUID) == null) return $"there is no item {entry.itemGUID}";
            if (entry.quantity < 1) return $"it holds {entry.quantity} of {entry.itemGUID}";

            long bought = package.GetAllByGUID(entry.itemGUID).Sum(static same => (long)same.quantity) * count;
            int held = inventory?.GetInventoryItemByBaseGUID(entry.itemGUID)?.quantity ?? 0;
            if (bought + held > int.MaxValue) return $"there is no room for {bought} more of {entry.itemGUID}";
        }
        return null;
    }

    InventoryItem? WalletFor(Package package) => inventory?.GetCurrencyItem(package.Price.type);

    List<Package> SinglePackagesOf(string? itemGuid) => [.. (storeDB?.AllPackages ?? [])
        .Where(package => package.entryData is [var only] && only.itemGUID == itemGuid && package.available)];

    IEnumerable<StoreFootprint.PriceEntry> PriceViewsOf(PriceType type) =>
        Footprint?.priceViews.Where(view => view.priceType == type) ?? [];
}
