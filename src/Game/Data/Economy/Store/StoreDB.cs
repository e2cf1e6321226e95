using Purlpaws.DLC;

namespace Purlpaws;

/// <summary>The packages of one table.</summary>
public sealed class StorePackageCollection : IDBItem
{
    public string collectionGuid = "";
    public List<Package> Packages = new();

    public string guid { get => collectionGuid; set => collectionGuid = value; }
}

/// <summary>All that the game sells. A search gives the first that fits, or all in the tables' order.</summary>
public class StoreDB : DataBase<StorePackageCollection>
{
    Package[]? _allPackages;

    /// <summary>Collections that come later are seen only after <see cref="ResetCache"/>.</summary>
    public Package[] AllPackages => _allPackages ??= [.. dataList.SelectMany(static collection => collection.Packages)];

    public void ResetCache() => _allPackages = null;

    public virtual Package? FindPackageByGUID(string? guid) =>
        Array.Find(AllPackages, package => package.packageGUID == guid);

    public virtual List<Package> FindPackageByItemTag(ItemTag tag) =>
        [.. AllPackages.Where(one => one.itemType == tag)];

    /// <summary>The package of exactly one piece of that item.</summary>
    public virtual Package? FindSingeItemPackage(string itemGuid) =>
        Array.Find(AllPackages, package => package.entryData is [{ quantity: 1 } only] && only.itemGUID == itemGuid);

    /// <summary>The package of nothing but that item, in any quantity.</summary>
    public virtual Package? FindSingeItemPackageWithItemTag(string itemGuid, ItemTag tag) => Array.Find(AllPackages,
        package => package.itemType == tag && package.entryData is [var only] && only.itemGUID == itemGuid);

    public virtual Package? FindAnyPackageContainingItem(string itemGuid) =>
        Array.Find(AllPackages, package => package.IsContain(itemGuid));

    public virtual List<Package> FindPackagesContainingItem(string itemGuid)
    {
        var found = new List<Package>();
        FindPackagesContainingItemNonAlloc(itemGuid, found);
        return found;
    }

    /// <param name="found">Is emptied first.</param>
    public void FindPackagesContainingItemNonAlloc(string itemGuid, List<Package> found)
    {
        found.Clear();
        foreach (var package in AllPackages)
            if (package.IsContain(itemGuid)) found.Add(package);
    }

    public static bool AnyEntryDataHasGuid(List<PackageEntryData> entries, string itemGuid)
    {
        foreach (var entry in entries)
            if (entry.itemGUID == itemGuid) return true;
        return false;
    }
}

public sealed class StoreDBLoader() : DataBaseLoader<StoreDB, StorePackageCollection>(Domain.Store);
