namespace Purlpaws;

// What the pets are called. A name is saved with its pet, in the inventory.
public sealed partial class Character
{
    public const string CAT_NAME_TOKEN = IPet.NameToken;

    /// <summary>The wardrobe puts the title of a fashion week here.</summary>
    public const string PREV_FW_TOKEN = "%PREV_FW%";

    public const string NameKey = "CatName";

    /// <summary>How many letters a player can type. The contest's looks have room for no more.</summary>
    public const int LongestName = CatLookDto.CatNameSize;

    /// <summary>A pet's name has ASCII letters and digits only.</summary>
    public static char ValideteInput(string text, int place, char typed) =>
        char.IsAsciiLetterOrDigit(typed) ? typed : TextInput.Nothing;

    /// <summary>The name to show: nothing in it can be taken for a tag or a placeholder.</summary>
    public string GetCurrentCatName()
    {
        if (CurrentPet is not { } pet) return "Cat";
        string name = GetCatName(pet) is { Length: > 0 } given ? given : $"Purlpaws {UsualName(pet)}";
        // Look-alikes, not escapes: only some of the texts that hold the name are formatted afterwards.
        return name.Replace('<', '‹').Replace('>', '›').Replace('{', '(').Replace('}', ')');
    }

    public string GetTextKey(string key) => ABHelper.GetSplitLocalizationForRule(AbRule.DogPetSelected,
        ABHelper.GetSplitLocalizationForRule(AbRule.DogsGroupEnabled, key));

    public void SetCurrentCatName(string name)
    {
        if (CurrentPet is not { } pet || GetCatName(pet) == name) return;
        StoreName(pet, name);
        LogAnalyticCatNameChange(GetCatId(pet));
    }

    /// <summary>The pet's name. A pet without one gets its usual name.</summary>
    public string FixCatName(InventoryItem pet)
    {
        if (GetCatName(pet) == "") StoreName(pet, UsualName(pet));
        return GetCatName(pet);
    }

    /// <summary>The stored name of a pet; empty if it has none.</summary>
    public string GetCatName(InventoryItem pet) => pet.GetCustomData(NameKey);

    public string GetCatId(InventoryItem pet) => pet.item?.name ?? "";

    /// <summary>Nothing calls this today: texts and tips look for the token by themselves.</summary>
    public static bool StringContainsNameToken(string text) => text.Contains(CAT_NAME_TOKEN);

    public string FormatStringWithCurrentCatName(string text) => text.Replace(CAT_NAME_TOKEN, GetCurrentCatName());

    /// <summary>"Bramble", where the item's own name is "cat_tabby".</summary>
    string UsualName(InventoryItem pet) =>
        pet.item?.localizedName.value is { Length: > 0 } name ? name : GetCatId(pet);

    static void StoreName(InventoryItem pet, string name)
    {
        pet.SetCustomData(NameKey, name, forceOverride: true);
        Core.Get<Inventory>()?.SaveInventoryItem(pet);
    }
}
