namespace Purlpaws;

public sealed partial class ShopUI
{
    /// <summary>What is left of today's deals.</summary>
    /// <param name="MoreAvailable">Tomorrow will bring others.</param>
    public readonly record struct DailyShopItemUiModel(
        List<Package> Packages, DateTime ExpiresAt, int RestrictionLevel, bool MoreAvailable);
}

/// <summary>
/// The daily shop: a few packages, drawn at the day's first visit to the shop, each with the discount of its slot. From
/// then on they cost that everywhere.
/// </summary>
public static class CommonDataExtensions
{
    /// <summary>
    /// How many levels early a thing may be a deal, as deals are never locked. The price of later ones is out of reach.
    /// </summary>
    const int LevelsAhead = 20;

    /// <summary><see cref="GetOrGenerateDailyShopPackages"/> for the player of this game.</summary>
    public static ShopUI.DailyShopItemUiModel? GetOrDrawDeals() =>
        PlayerSave.Find() is { } saved && Core.GetOrDefault<Inventory>() is { initialized: true } inventory
            ? saved.commonData.GetOrGenerateDailyShopPackages(inventory.AllInventoryItems,
                Core.GetOrDefault<StoreDB>()?.AllPackages, Configuration.DailyShopConfig,
                saved.importantData.currentLevel)
            : null;

    /// <summary>Today's draw, also of what has been bought since; null if there is none yet.</summary>
    public static DailyShopItemsData? Today =>
        PlayerSave.Find()?.commonData.dailyShopItemsData is { IsValid: true } today ? today : null;

    /// <summary>Today's deals that the player can still use; null if there is no daily shop to show.</summary>
    public static ShopUI.DailyShopItemUiModel? GetOrGenerateDailyShopPackages(this CommonData? commonData,
        IEnumerable<InventoryItem>? ownedItems, IEnumerable<Package>? allPackages, DailyShopConfig? config,
        int currentLevel)
    {
        if (commonData == null || ownedItems == null || allPackages == null || config == null) return null;
        if (config.minLevel > currentLevel) return null;

        var owned = ownedItems.Where(static piece => piece.item is { IsOneOfAKind: true })
            .Select(static piece => piece.baseGUID).ToHashSet<string?>();
        var listed = (config.items ?? []).Select(static item => item.packageGuid).ToHashSet();
        var candidates = allPackages.Where(package =>
            listed.Contains(package.packageGUID) && !owned.Contains(package.GetFirstEntry()?.itemGUID)).ToList();

        if (commonData.dailyShopItemsData is not { IsValid: true } today)
        {
            // What runs as the deal of the day is cheaper there.
            var deals = Core.GetOrDefault<DailyDealsController>();
            commonData.dailyShopItemsData = today = GenerateDailyShopItems(
                candidates.FindAll(package => deals?.FindRunning(package) == null
                    && !(package.FirstItem()?.RestrictionLevel > currentLevel + LevelsAhead)), config.shopSlots);
            SaveGameAssistant.Save(ESaveCaterogy.Common, force: false);
        }

        var offered = today.items.Select(deal => candidates.Find(package => package.packageGUID == deal.packageGuid))
            .OfType<Package>().ToList();
        // What was left for tomorrow may have been bought at its usual price since.
        bool isMoreLeft = today.moreAvailable && candidates.Count > offered.Count;
        if (offered.Count == 0 && !isMoreLeft) return null;
        // A deal is never locked, whatever the level of its item.
        return new ShopUI.DailyShopItemUiModel(offered, today.expiresAt, int.MaxValue, isMoreLeft);
    }

    /// <summary>A draw that lasts until midnight. It takes what it draws out of the candidates.</summary>
    public static DailyShopItemsData GenerateDailyShopItems(
        List<Package> candidates, IReadOnlyList<DailyShopConfig.ShopSlot?>? slots)
    {
        var deals = new List<DailyShopItemsData.Item>();
        foreach (var slot in (slots ?? []).Take(candidates.Count))
        {
            int drawn = RandomSource.Shared.Range(0, candidates.Count);
            deals.Add(new() { packageGuid = candidates[drawn].packageGUID, discount = slot?.discount ?? 0 });
            candidates.RemoveAt(drawn);
        }
        return new DailyShopItemsData(deals, UnbiasedTime.Now.Date.AddDays(1), moreAvailable: candidates.Count > 0);
    }
}
