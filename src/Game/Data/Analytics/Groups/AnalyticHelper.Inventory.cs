/*
 * Builds the groups that tell what a change cost, what it brought, what the player now owns and
 * what the pet wears. The overloads that take event data read the agreed keys from it, collect
 * amounts in a group object and turn that into a payload; packages are looked up in the store.
 * Balances and clothes are read from the current inventory and profile instead. The clothes data
 * also compares looks between calls through _catLookJson, so a call with the start flag has to
 * come before one with the end flag for a change to be noticed.
 */
namespace Purlpaws;

// What events say of the player's belongings, and of a change in them.
public static partial class AnalyticHelper
{
    /// <summary>The look with which the pet came into the wardrobe.</summary>
    static CatLookJsonDto? _catLookJson;

    public static Payload GetTransactionData(string bundleName) =>
        new TransactionGroupData(bundleName.ToSnakeCasePattern()).ToPayload();

    /// <summary>
    /// Spending nothing gives the empty payload; the collecting counterpart makes no such check.
    /// </summary>
    public static Payload GetInventorySpendData(InventorySpendGroupDataBase spent) =>
        spent.IsEmpty() ? Payload.Empty : spent.ToPayload();

    public static Payload GetInventoryCollectData(InventoryCollectGroupDataBase collected) => collected.ToPayload();

    /// <summary>The price of the package that the data names, and the yarn and patterns that it counts.</summary>
    public static Payload GetInventorySpendData(Payload eventData)
    {
        var spent = new InventorySpendGroupDataBase();
        // Event data that names no package skips the price, and yarn and patterns are still
        // counted.
        if (FindPackage(eventData) is { Price: var price })
        {
            // A price in another kind of currency gives up the whole group, yarn and patterns
            // included.
            if (KindOf(price.type) is not { } currency) return Payload.Empty;
            // A price of 100 with a package count of 3 adds 300.
            spent.AddPremium(currency, PackageCount(eventData) * (int)price.amount);
        }
        foreach (var color in Enum.GetValues<ChipColor>())
            if (eventData.GetInt(RequirementsHelpers.NameOf(color)) is > 0 and var amount) spent.LogReq(color, amount);
        foreach (var owned in Inventory.GetAvailablePatternCoils())
        {
            // The key is the pattern's name in snake case, the same form that GetBalancesData
            // uses.
            if (owned.item is { } pattern && eventData.GetInt(pattern.name.CamelToSnakePattern()) is > 0 and var amount)
                spent.LogReq(pattern, amount);
        }
        return GetInventorySpendData(spent);
    }

    /// <summary>The item that the data names, or else what its package holds.</summary>
    public static Payload GetInventoryCollectData(Payload eventData)
    {
        var collected = new RewardCollectGroupData();
        // Both the item and a positive count are needed; if either is missing, the package
        // decides.
        if (eventData.GetValue<Item>(ITEM_KEY) is { } item && eventData.GetInt(ITEM_COUNT_KEY) is > 0 and var count)
            collected.LogItem(item, count);
        else if (FindPackage(eventData) is { } package)
            LogPackage(collected, package, PackageCount(eventData));
        return collected.ToPayload();
    }

    /// <summary>The package that the data names; null if it names none. Throws if the store doesn't have it.</summary>
    static Package? FindPackage(Payload eventData) => eventData.GetString(PACKAGE_GUID_KEY) is { Length: > 0 } guid
        ? Core.Get<StoreDB>()?.FindPackageByGUID(guid) ?? throw new KeyNotFoundException($"No package {guid}.")
        : null;

    /// <summary>
    /// Data that names a package without a count means one package.
    /// </summary>
    static int PackageCount(Payload eventData) => eventData.GetValueOrDefault(PACKAGE_COUNT_KEY, 1);

    static EPryceType? KindOf(PriceType price) => price switch
    {
        PriceType.Coins => EPryceType.coins,
        PriceType.Diamonds => EPryceType.gems,
        PriceType.Coupons => EPryceType.coupons,
        _ => null,
    };

    static void LogPackage(RewardCollectGroupData collected, Package package, int count)
    {
        foreach (var entry in package.entryData)
        {
            // Entries whose item the database doesn't know are left out. An entry of 5 in 2
            // packages logs 10.
            if (Core.Get<ItemDB>()?.GetItem(entry.itemGUID) is { } item)
                collected.LogItem(item, count * entry.quantity);
        }
        // The table below serves only packages without entries. One that has entries stops here,
        // even if none of their items were found.
        if (package.entryData.Count > 0) return;

        // A package missing from the table gives null, which matches no case, so nothing is
        // logged.
        switch (noEntryPackagesRewards.GetValueOrDefault(package.packageGUID))
        {
            case Item item:
                collected.LogItem(item, count);
                break;
            case IEnumerable<KeyValuePair<InventoryItem, int>> amounts:
                foreach (var (owned, amount) in amounts)
                    if (owned.item != null) collected.LogItem(owned.item, amount);
                break;
            case string booster:
                collected.LogPowerup(booster, count);
                break;
        }
    }

    /// <summary>
    /// A currency that the inventory lacks is reported as 0 rather than left out.
    /// </summary>
    static Payload GetBalancesData()
    {
        if (Core.GetOrDefault<Inventory>() is not { } inventory) return Payload.Empty;
        var balances = new InventoryGroupDataBase();
        foreach (var (color, coil) in inventory.inventoryCoils) balances.LogReq(color, coil.quantity);
        foreach (var owned in inventory.PatternItems)
            if (owned.item is { } pattern) balances.reqs[pattern.name.CamelToSnakePattern()] = owned.quantity;
        balances.AddPremium(EPryceType.coins, inventory.GetCurrencyItem(PriceType.Coins)?.quantity ?? 0);
        balances.AddPremium(EPryceType.gems, inventory.GetCurrencyItem(PriceType.Diamonds)?.quantity ?? 0);
        foreach (var (type, booster) in inventory.boosters) balances.LogPowerup(type, booster.quantity);
        foreach (var owned in inventory.ClothesItems)
        {
            // Garments to be knitted count only once they are knitted; others count at once.
            // Amounts are summed by clothes type, so hats of quantity 1 and 2 give 3 under one
            // key.
            if (owned.item is { } garment && (garment.itemTag != ItemTag.KnittingItem || owned.IsKnitted))
                balances.clothes.Raise(garment.clothesType.ToString().ToSnakeCasePattern(), owned.quantity);
        }
        return balances.ToPayload();
    }

    static Payload GetCurrentClothesData(PlExtra extra)
    {
        if (PrepCurrentLookJson() is not { } look) return Payload.Empty;
        bool isEnd = extra.HasFlag(PlExtra.CheckForClothUserChangeEnd);
        // Compared before the next line replaces the remembered look, or no change would ever
        // show. Without a remembered look the answer is false.
        bool hasChanged = isEnd && _catLookJson != null && look != _catLookJson;
        // An end also becomes the look that the next end is compared with. Calls with neither flag
        // leave the memory alone.
        if (isEnd || extra.HasFlag(PlExtra.CheckForClothUserChangeStart)) _catLookJson = look;
        return look.ToPayload(userChange: hasChanged);
    }

    /// <summary>
    /// Null unless the profile, the inventory and the item database are all there; the caller then
    /// returns an empty payload and keeps the remembered look.
    /// </summary>
    static CatLookJsonDto? PrepCurrentLookJson() => Document is { } saved
        && Core.GetOrDefault<Inventory>() is { } inventory && Core.GetOrDefault<ItemDB>() is { } items
            ? new CatLook(saved.characterData, inventory).ToJsonDto(items)
            : null;
}
