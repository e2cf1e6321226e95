using Purlpaws.DLC;

namespace Purlpaws;

/// <summary>The mark on a cell of the shop.</summary>
public enum BadgeType
{
    None = 0,
    Hot = 1,
    Off = 2,
    New = 3,
    YouNeed = 4,
    MostPopular = 5,
    BestValue = 6,
}

/// <summary>One line of a package.</summary>
public sealed class PackageEntryData
{
    public string itemGUID = "";
    public int quantity;

    public PackageEntryData Clone() => new() { itemGUID = itemGUID, quantity = quantity };
}

/// <summary>Something the game sells: items, or nothing but the price of a service.</summary>
public sealed class Package
{
    /// <summary>The discount in per cent that makes a package free.</summary>
    public const int MostDiscount = 100;

    public LocalizedString localizedName = new();
    public LocalizedString localizedDescription = new();
    public ConfigPrice configPrice = new();

    /// <summary>Whether the package is for sale. Lists leave out those that aren't.</summary>
    public ConfigBool available = new("", true);

    public ItemTag itemType;
    public BadgeType badgeType;
    public ConfigInt discountPerCent = new();
    public string packageGUID = "";
    public List<PackageEntryData> entryData = new();

    /// <summary>The view that stands for the whole package.</summary>
    public string itemViewGUID = "";

    public string guid { get => packageGUID; set => packageGUID = value; }

    /// <summary>The price before any discount; of the type None if the package has no price.</summary>
    public Price Price => configPrice.Value ?? new Price(0);

    public PackageEntryData? GetFirstEntry() => entryData.FirstOrDefault();
    public PackageEntryData? GetByGUID(string itemGuid) => entryData.Find(entry => entry.itemGUID == itemGuid);
    public List<PackageEntryData> GetAllByGUID(string guid) => entryData.FindAll(entry => entry.itemGUID == guid);
    public bool IsContain(string itemGuid) => StoreDB.AnyEntryDataHasGuid(entryData, itemGuid);
    public void AddEntryData(PackageEntryData entry) => entryData.Add(entry);

    /// <summary>The last level at which the first item of the package is locked; 0 for an empty package.</summary>
    public int GetRestrictionLevel(ItemDB itemDB) =>
        GetFirstEntry() is { } first ? itemDB.GetItemRestrictionLevel(first.itemGUID) : 0;

    public int GetRestrictionLevelBasedOnAllItems(ItemDB itemDB)
    {
        int highest = 0;
        foreach (var entry in entryData)
            highest = Math.Max(highest, itemDB.GetItemRestrictionLevel(entry.itemGUID));
        return highest;
    }

    public bool IsPackageAvailable(ItemDB itemDB) => GetRestrictionLevel(itemDB) < CurrentLevel;

    public bool IsPackageAvailableBasedOnAllItems(ItemDB itemDB) =>
        GetRestrictionLevelBasedOnAllItems(itemDB) < CurrentLevel;

    /// <summary>
    /// The price of that many packages after a discount, as the purchase takes it. Price tags round in the same way.
    /// </summary>
    /// <param name="discount">The discount in per cent. Above 100 the package is still only free.</param>
    public int GetPriceWithExternalDiscount(int discount, int count = 1) =>
        Helpers.CalculatePriceWithDiscount(Price.amount * count, Math.Min(discount, MostDiscount));

    /// <summary>A draft under a new GUID: unless the configuration says so, it has no price and isn't sold.</summary>
    public Package Clone() => new()
    {
        localizedName = new LocalizedString { localizationKey = localizedName.localizationKey },
        localizedDescription = new LocalizedString { localizationKey = localizedDescription.localizationKey },
        configPrice = new ConfigPrice(configPrice.Key, null),
        available = new ConfigBool(available.Key, false),
        itemType = itemType,
        badgeType = badgeType,
        discountPerCent = new ConfigInt(discountPerCent.Key, discountPerCent.DefaultValue),
        packageGUID = DataBase.NewGuid(),
        entryData = entryData.ConvertAll(static entry => entry.Clone()),
        itemViewGUID = itemViewGUID,
    };

    static int CurrentLevel => Core.Get<ProfileAssistant>()?.CurrentLevel ?? 1;
}

/// <summary>A package as a record by itself.</summary>
public sealed class PackageAsset : IDBItem
{
    public Package package = new();

    public string guid { get => package.packageGUID; set => package.packageGUID = value; }
}
