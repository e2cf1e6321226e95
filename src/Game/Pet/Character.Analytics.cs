/*
 * Passes the pet's events on to the analytics logger, and drops them while none is registered.
 */
namespace Purlpaws;

// What analytics hears of the pet.
public sealed partial class Character
{
    public ICatAnalyticsLogger? GetCatAnalytics() => Core.GetOrDefault<ICatAnalyticsLogger>();

    public void LogAnalyticSelectCat(InventoryItem pet) => LogAnalyticSelectCat(GetCatId(pet));
    public void LogAnalyticSelectCat(string id) => GetCatAnalytics()?.LogPlayerSetCatAsActive(id);

    /// <summary>
    /// Turns the id into snake case here, while selecting and renaming pass it on unchanged.
    /// </summary>
    public void LogAnalyticUnselectCat(string id) =>
        GetCatAnalytics()?.LogPlayerSetCatAsInactive(id.ToSnakeCasePattern());

    public void LogAnalyticCatNameChange(string id) => GetCatAnalytics()?.LogPlayerCatNameChange(id);

    void LogAnalyticWearCloth(string itemName)
    {
        // CatIsDressing is true while PutOnDressOnGameStart restores the saved clothes, so nothing
        // is reported as put on then.
        if (!CatIsDressing) GetCatAnalytics()?.LogPlayerPlacesClothingItemOnCat(itemName.ToSnakeCasePattern());
    }

    void LogAnalyticUnwearCloth(string itemName)
    {
        if (!CatIsDressing) GetCatAnalytics()?.LogPlayerRemovesClothingItemFromCat(itemName.ToSnakeCasePattern());
    }
}
