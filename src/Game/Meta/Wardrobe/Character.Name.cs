/*
 * Finds the current pet's name and puts it into texts that contain the name token.
 */
namespace Purlpaws;

public sealed partial class Character
{
    const string NameToken = "%CAT_NAME%", NameKey = "CatName";

    /// <summary>The name that the player gave, else one after its kind.</summary>
    public string GetCurrentCatName()
    {
        var saved = Core.GetOrDefault<SaveGameAssistant>()?.userProfile.persistedData;
        var cat = saved?.importantData.inventoryData.Find(entry => entry.guid == saved.characterData.currentCatGUID);
        // Also the answer when there is no save yet or the chosen pet isn't in the inventory.
        if (cat?.guid == null) return "Cat";
        // An empty saved name counts as none.
        if (cat.customData.GetValueOrDefault(NameKey) is { Length: > 0 } given) return given;
        // If the item or its name is missing, only the first word and a space remain, and the trim
        // removes that space.
        return $"Purlpaws {Core.GetOrDefault<ItemDB>()?.GetItemSafe(cat.guid)?.name}".TrimEnd();
    }

    public static bool StringContainsNameToken(string text) => text.Contains(NameToken);

    public string FormatStringWithCurrentCatName(string text) => text.Replace(NameToken, GetCurrentCatName());
}
