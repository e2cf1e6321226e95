using Purlpaws.Tags;

namespace Purlpaws;

/// <summary>What the shop shows on one visit, in its order. The daily deals are drawn apart from it.</summary>
/// <param name="Featured">One pet, by chance, if any is left to buy.</param>
/// <param name="NewlyUnlocked">The clothes that have opened last.</param>
/// <param name="Items">All other clothes and pets.</param>
public sealed record ShopCatalogue(List<Package> Featured, List<Package> NewlyUnlocked, List<Package> Items,
    List<Package> BoosterPacks, List<Package> Specials)
{
    public static ShopCatalogue Gather(IEnumerable<Package> store, ItemDB items, Inventory inventory, int level)
    {
        inventory.UpdateLastUnlockedClothes();
        var owned = inventory.AllInventoryItems.Select(static piece => piece.baseGUID).ToHashSet<string?>();
        var byKind = store.Where(static package => package.available).ToLookup(static package => package.itemType);
        int highest = ProfileHelpers.ReachedClothDownloadLevel()
            ? int.MaxValue : ProjectParameters.ShopClothesLevelToDisplayBeforeReachingMinLevelToDownload;

        var pets = byKind[ItemTag.CatItem].Where(pet => !owned.Contains(GuidOf(pet)))
            .Where(static pet => ABHelper.IsDogsOn || !GuidHelper.IsDog(GuidOf(pet))).ToList();
        var clothes = byKind[ItemTag.ShopItem].Where(IsShown).ToList();
        var pins = Take(clothes, cloth => cloth.FirstItem()?.HasClothTag(ClothTags.Pin) == true)
            .OrderBy(static pin => pin.FirstItem()?.name, StringComparer.InvariantCultureIgnoreCase);
        var locked = Sorted(Take(clothes, cloth => cloth.GetRestrictionLevel(items) >= level));
        var open = Sorted(clothes);

        var featured = GetSomeRandom(pets, 1);
        var news = Take(open, cloth => inventory.ItemHasLastUnlockedDiscount(GuidOf(cloth) ?? ""));

        // Clothes fill the rows that are seen at first; the other pets come after those.
        int front = ShopUI.ItemRowsVisible * ShopUI.MaxItemsInRaw - featured.Count - news.Count;
        List<Package> rest = [.. open.Take(front), .. pets, .. open.Skip(front), .. pins, .. locked];
        return new ShopCatalogue(
            featured, news, rest, Sorted(byKind[ItemTag.BoosterPack]),
            Sorted(byKind[ItemTag.Special].Where(pack =>
                !pack.HoldsOwned() && pack.GetRestrictionLevelBasedOnAllItems(items) < level)));

        bool IsShown(Package cloth) => cloth.FirstItem() is { } item
            && item.RestrictionLevel <= highest && !owned.Contains(item.guid)
            && !(inventory.IsItemLoadSuspendable(item.guid) && item.RestrictionLevel > level);

        List<Package> Sorted(IEnumerable<Package> packages) => SortItemsByPriceAndLevel(packages, items, level);
    }

    /// <summary>
    /// Sorts packages: those up to the player's level come first, by their price; then the rest by their level, clothes
    /// last.
    /// </summary>
    public static List<Package> SortItemsByPriceAndLevel(IEnumerable<Package> packages, ItemDB items, int level) =>
    [
        .. packages.OrderBy(package => package.GetRestrictionLevel(items) is var restriction && restriction <= level
            ? (0, package.Price.amount)
            : (package.itemType == ItemTag.ShopItem ? 2 : 1, restriction)),
    ];

    /// <summary>Draws packages at random, and removes them from the list.</summary>
    public static List<Package> GetSomeRandom(List<Package> packages, int count)
    {
        if (packages.Count <= count) return Take(packages, static _ => true);

        var drawn = new HashSet<Package>();
        while (drawn.Count < count) drawn.Add(packages[RandomSource.Shared.Range(0, packages.Count)]);
        return Take(packages, drawn.Contains);
    }

    static string? GuidOf(Package package) => package.GetFirstEntry()?.itemGUID;

    static List<Package> Take(List<Package> packages, Predicate<Package> wanted)
    {
        var taken = packages.FindAll(wanted);
        packages.RemoveAll(wanted);
        return taken;
    }
}
