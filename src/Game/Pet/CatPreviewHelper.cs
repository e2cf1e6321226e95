namespace Purlpaws;

/// <summary>Finds a pet's portrait by the pet, by its view, or by a package that has it.</summary>
public sealed record CatPreviewHelper(CatPackageEntry[] catsView)
{
    /// <summary>The previews of the tables' pets and packages; empty until those are loaded.</summary>
    public static CatPreviewHelper OfAllPets()
    {
        var (items, store) = (Core.GetOrDefault<ItemDB>(), Core.GetOrDefault<StoreDB>());
        var pets = items?.allItems.Where(static item => item.itemTag == ItemTag.CatItem) ?? [];
        return new([.. pets.Select(pet => new CatPackageEntry(
            [.. store?.FindPackagesContainingItem(pet.guid).Select(static package => package.guid) ?? []],
            pet.guid, pet.viewGuid, Art.Get(ItemLooks.PictureOf(pet))))]);
    }

    public Sprite? GetCatPreview(string guid) => Array.Find(catsView, entry => entry.ContainsGuid(guid))?.spr;
}

public sealed record CatPackageEntry(string[] packages, string itemGuid, string viewGuid, Sprite spr)
{
    public bool ContainsGuid(string guid) => packages.Contains(guid) || guid == itemGuid || guid == viewGuid;
}

public static partial class UIConfig
{
    public static CatPreviewHelper CatPreviewHelper => CatPreviewHelper.OfAllPets();
}
