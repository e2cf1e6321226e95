using Purlpaws.Tags;

namespace Purlpaws;

/// <summary>
/// One pet in one outfit, with its name and its owner: what the contest sends, shows and judges. It travels as a short
/// text; see <c>CatLook.Text.cs</c>.
/// </summary>
public sealed partial class CatLook
{
    const string NameKey = "CatName";

    /// <summary>This look is shown in place of another one, whose text <see cref="ToString"/> returns.</summary>
    public bool IsFake;

    public string? CatName, UserId, CatGuid;
    public string[]? AccessoriesGuid;
    public CatCloth? Hat, Sweater, Scarf;

    CatLookDto? _dto;
    string? _fakeLookString;

    /// <summary>The assets that <see cref="UnloadAssets"/> has released already.</summary>
    readonly HashSet<string> _unloadedAssets = new();

    public CatLook(bool isFake) => IsFake = isFake;

    public CatLook(string? fakeLook, bool isFake = false) => (_fakeLookString, IsFake) = (fakeLook, isFake);

    /// <summary>The player's pet as it is dressed now.</summary>
    public CatLook(CharacterData source, Inventory inventory)
    {
        var clothes = inventory.GetClothesItem();
        var pet = inventory.FindPetOrStandIn(source.currentCatGUID);
        string[] accessories = [.. source.equippedAccessories
            .Select(entry => inventory.GetInventoryItemByGUID(entry.guid)?.item?.guid).OfType<string>()];
        FillDataFrom(GetUserId(), pet?.baseGUID ?? source.currentCatGUID, pet?.GetCustomData(NameKey), accessories,
            WornOn(CharacterSlotType.Head), WornOn(CharacterSlotType.Chest), WornOn(CharacterSlotType.Neck));
        FillDto();

        InventoryItem? WornOn(CharacterSlotType slot) =>
            source.equippedItems.Find(entry => entry.slotType == slot) is { } worn
                ? clothes.FirstOrDefault(owned => owned.referenceGUID == worn.guid) : null;
    }

    public CatLook(string? userId, string? catItemGuid, string? catName, string[]? accessoriesGuid,
        InventoryItem? hat, InventoryItem? sweater, InventoryItem? scarf)
    {
        FillDataFrom(userId, catItemGuid, catName, accessoriesGuid, hat, sweater, scarf);
        FillDto();
    }

    /// <param name="realCat">The text of the look that this one stands in for.</param>
    public CatLook(string? userId, string? catItemGuid, string? catName, string[]? accessoriesGuid,
        InventoryItem? hat, InventoryItem? sweater, InventoryItem? scarf, string? realCat)
        : this(userId, catItemGuid, catName, accessoriesGuid, hat, sweater, scarf) =>
        (IsFake, _fakeLookString) = (true, realCat);

    public bool IsNaked => Clothes.All(static cloth => cloth.IsEmpty) && AccessoriesGuid is null or [];

    IEnumerable<CatCloth> Clothes => new[] { Hat, Scarf, Sweater }.OfType<CatCloth>();

    /// <summary>The backend's id of the player; empty as long as it doesn't know the player.</summary>
    public static string GetUserId() => PlayerSave.Find()?.commonData.tovariUserId ?? "";

    public void FillDataFrom(string? userId, string? catItemGuid, string? catName, string[]? accessoriesGuid,
        InventoryItem? hat, InventoryItem? sweater, InventoryItem? scarf)
    {
        (UserId, CatGuid, CatName) = (userId, catItemGuid, catName);
        AccessoriesGuid = accessoriesGuid?.Take(CatLookDto.MostAccessories).ToArray();
        (Hat, Sweater, Scarf) = (new CatCloth(hat), new CatCloth(sweater), new CatCloth(scarf));
        _unloadedAssets.Clear();
    }

    public bool EqualsIgnoreNames(CatLook? other) => other != null && Dto.EqualsIgnoreNames(other.Dto);

    /// <summary>The look is made of things that exist, each in its place.</summary>
    public bool Validate()
    {
        if (Core.Get<ItemDB>() is not { } items) return false;
        return !string.IsNullOrEmpty(CatGuid) && items.GetItem(CatGuid)?.itemTag == ItemTag.CatItem
            && (AccessoriesGuid ?? []).All(guid =>
                string.IsNullOrEmpty(guid) || items.GetItem(guid)?.charSlotType == CharacterSlotType.Accessory)
            && Fits(Hat, CharacterSlotType.Head) && Fits(Scarf, CharacterSlotType.Neck)
            && Fits(Sweater, CharacterSlotType.Chest, CharacterSlotType.Wings);

        bool Fits(CatCloth? cloth, params ReadOnlySpan<CharacterSlotType> slots) =>
            string.IsNullOrEmpty(cloth?.ClothItemGuid) || (items.GetItem(cloth.ClothItemGuid) is { } item
                && slots.Contains(item.charSlotType) && DoesKnittedClothHasValidPatterns(cloth, item, items));
    }

    /// <summary>
    /// This look, or a copy with the kind of pet that the viewer prefers. The copy has the same text.
    /// </summary>
    public CatLook AbSplitIfNecessary(bool? showCats = null, bool? showDogs = null)
    {
        if (CatGuid == null) return this;
        string? pet = showCats is { } cats && showDogs is { } dogs
            ? PetPreferenceHelper.ApplyPetPreference(CatGuid, UserId, cats, dogs) : CatGuid;
        if (pet == CatGuid) pet = ABHelper.GetSplitPetGuidReplacement(AbRule.CatsOnlyGroup, CatGuid);
        if (pet == CatGuid) pet = ABHelper.GetSplitPetGuidReplacement(AbRule.DogsGroupEnabled, CatGuid, UserId);
        if (pet == CatGuid) return this;

        var copy = (CatLook)MemberwiseClone();
        copy.CatGuid = pet;
        return copy;
    }

    /// <summary>Releases the assets of this look, each only once.</summary>
    public void UnloadAssets(bool unloadCat = false)
    {
        if (Core.GetOrDefault<ItemDB>() is not { } items) return;
        string?[] all =
        [
            .. Clothes.SelectMany(static cloth => cloth.Layers).Select(static layer => layer.PatternGuid),
            .. Clothes.Select(static cloth => cloth.ClothItemGuid), .. AccessoriesGuid ?? [],
            unloadCat ? CatGuid : null,
        ];
        foreach (string? guid in all)
            if (!string.IsNullOrEmpty(guid) && _unloadedAssets.Add(guid)) items.UnloadAsset(guid);
    }

    /// <summary>A description for the debug panel.</summary>
    public string ToLookString() => $"{CatName}{Hat?.ToString() ?? "hat empty\n"}{Scarf?.ToString() ?? "scarf empty\n"}"
        + $"{Sweater?.ToString() ?? "sweater empty\n"}Accessories: {AccessoriesString()}";

    public string AccessoriesString() => Core.GetOrDefault<ItemDB>() is not { } items ? ""
        : string.Concat((AccessoriesGuid ?? []).Select(guid => items.GetItem(guid) is not { } item ? "\n"
            : $"Accessory {item.name}:\nitem col: {item.clothColor}\n"
            + $"item tag: {ClothTags.GetTagName(item.longClothTag)}\n"));

    static bool DoesKnittedClothHasValidPatterns(CatCloth cloth, Item item, ItemDB items) =>
        item.itemTag != ItemTag.KnittingItem || (cloth.Patterns is { Length: > 0 } && cloth.Layers.All(layer =>
            string.IsNullOrEmpty(layer.PatternGuid)
                || items.GetItem(layer.PatternGuid)?.itemTag == ItemTag.PatternItem));
}
