namespace Purlpaws;

// Questions that change nothing. Each list is a new one, in the order in which the player got the things.
public sealed partial class Inventory
{
    /// <summary>The level that has to be won before a colour of yarn opens.</summary>
    internal static readonly IReadOnlyDictionary<ChipColor, int> CoilUnlockLevels = new Dictionary<ChipColor, int>
    {
        [ChipColor.Purple] = 1,
        [ChipColor.Green] = 3,
        [ChipColor.Blue] = 3,
        [ChipColor.Red] = 5,
        [ChipColor.Pink] = 6,
        [ChipColor.Yellow] = 7,
        [ChipColor.Lemon] = 71,
        [ChipColor.DarkBlue] = 130,
        [ChipColor.DarkGreen] = 189,
    };

    public List<InventoryItem> AllInventoryItems => [.. _inventoryItems.Values];
    public List<InventoryItem> Boosters => GetInventoryItemsByTag(ItemTag.BoosterItem);
    public List<InventoryItem> Cats => GetInventoryItemsByTag(ItemTag.CatItem);
    public List<InventoryItem> PatternItems => GetInventoryItemsByTag(ItemTag.PatternItem);
    public List<InventoryItem> LocationItems => GetInventoryItemsByTag(ItemTag.Location);
    public List<InventoryItem> ClothesItems => GetClothesItem();

    public List<InventoryItem> WardrobeItems =>
        [.. GetPurchasedClothes(), .. GetInventoryItemsByTag(ItemTag.KnittingItem)];

    public int PinBoostersCount => GetBoostersCount(BoosterType.Pin);
    public int MulticolorBoostersCount => GetBoostersCount(BoosterType.Basket);
    public int PawBoostersCount => GetBoostersCount(BoosterType.PawBooster);

    public IItemFilter ItemFilter =>
        field ??= new ItemFilter(ItemFilterConfigSO.GetInstance(), GetInventoryItemByGUID, GetEquippedItems);

    public InventoryItem? GetInventoryItemByGUID(string? itemReferenceGUID) =>
        _inventoryItems.GetValueOrDefault(itemReferenceGUID ?? "");

    public InventoryItem? GetInventoryItemByBaseGUID(string? baseItemGUID)
    {
        // Live labels ask several times a second: no closure.
        foreach (var owned in _inventoryItems.Values)
            if (owned.baseGUID == baseItemGUID) return owned;
        return null;
    }

    /// <summary>The owned pet with that GUID, or the first one if there is none.</summary>
    public InventoryItem? FindPetOrStandIn(string? guid) =>
        Cats.Find(pet => pet.baseGUID == guid) ?? Cats.FirstOrDefault();

    public List<InventoryItem> GetInventoryItemsByBaseGUID(string? guid) => Where(item => item.guid == guid);
    public List<InventoryItem> GetInventoryItemsByTag(ItemTag tag) => Where(item => item.itemTag == tag);
    public List<InventoryItem> GetPurchasedClothes() => GetInventoryItemsByTag(ItemTag.ShopItem);
    public List<InventoryItem> GetClothesItem() => Where(static item => item.clothesType != ClothesType.NotClothes);
    public List<InventoryItem> GetClothesItem(ClothesType type) => Where(item => item.clothesType == type);

    public List<InventoryItem> GetItemWithCharSlotFilled() =>
        Where(static item => item.charSlotType != CharacterSlotType.None);

    /// <summary>
    /// The owned amount of a currency; null for price types that are no currency of the game, and until the inventory
    /// is initialized.
    /// </summary>
    public InventoryItem? GetCurrencyItem(PriceType priceType) => currencies.GetValueOrDefault(priceType);

    public InventoryItem? GetCoil(ChipColor color) => inventoryCoils.GetValueOrDefault(color);
    public InventoryItem? GetToy(ToysType toy) => inventoryToys.GetValueOrDefault(toy);
    public InventoryItem? GetBooster(BoosterType boosterType) => boosters.GetValueOrDefault(boosterType);

    public BoosterType GetBoosterType(string? guid) => boosters.FirstOrDefault(pair => pair.Value.baseGUID == guid).Key;

    public int GetBoostersCount(BoosterType type) => GetBooster(type)?.quantity ?? 0;
    public int GetColorYarnsCount() => inventoryCoils.Values.Sum(static coil => coil.quantity);
    public int GetPatternYarnsCount() => PatternItems.Sum(static pattern => pattern.quantity);

    /// <summary>How many copies of an item the player has; their quantities don't matter.</summary>
    public int GetBaseItemsCount(string? baseGuid) => GetInventoryItemsByBaseGUID(baseGuid).Count;

    public int GetItemWithoutParamsByBaseGUIDCount(string? baseGuid) =>
        GetInventoryItemsByBaseGUID(baseGuid).Count(static copy => !copy.IsKnitted);

    /// <summary>The garment has its colours: it is no blank pattern, but perhaps still on the needles.</summary>
    public bool HaveParams(InventoryItem? item) => item is { IsKnitted: true };

    public InventoryItem? GetItemWithParamsByBaseGUID(string? baseGuid) =>
        GetInventoryItemsByBaseGUID(baseGuid).Find(HaveParams);

    /// <summary>The first copy that the pet may put on.</summary>
    public InventoryItem? GetWearable(string? baseGuid) =>
        GetInventoryItemsByBaseGUID(baseGuid).Find(static copy => copy.CanBeWorn);

    /// <summary>A garment of yarn that the player has at best as a pattern or on the needles.</summary>
    public bool IsYetToBeKnitted(Item item) => item.itemTag == ItemTag.KnittingItem && GetWearable(item.guid) == null;

    /// <summary>The player has bought a garment that takes no yarn.</summary>
    public bool HasPurchasedFreeClothes() => Where(static item => item.itemTag == ItemTag.ShopItem
        && item.knittingSettings.values.Exists(static layer => layer.layerCost == 0)).Count > 0;

    /// <summary>The reference GUIDs of the worn pieces of a slot, in the order in which they were put on.</summary>
    public List<string> GetEquippedItems(CharacterSlotType slot) => PlayerSave.Character.GetEquipedItemsForSlot(slot);

    /// <summary>The player has the item, and it is a ready-made garment or an accessory.</summary>
    public static bool AlreadyContains(string itemGuid) => Core.Get<Inventory>()?.GetInventoryItemByBaseGUID(itemGuid)
        is { item.itemTag: ItemTag.ShopItem or ItemTag.Accessory };

    /// <summary>The game knows the item, and its view is on this machine.</summary>
    public static bool ItemIsReady(string? itemGuid) => Core.Get<ItemDB>() is { } items
        && items.GetItemSafe(itemGuid) is { } item && items.IsItemDownloadedByItem(item.guid);

    public static bool IsCoilColorUnlocked(ChipColor color) =>
        CoilUnlockLevels.TryGetValue(color, out int level) && level < Saved.currentLevel;

    /// <summary>
    /// The yarns that the player can use: those of open colours, and others of which there is some all the same.
    /// </summary>
    public static Dictionary<ChipColor, InventoryItem> GetAvailableColorCoils() =>
        (Core.Get<Inventory>()?.inventoryCoils ?? [])
        .Where(static coil => IsCoilColorUnlocked(coil.Key) || coil.Value.quantity != 0).ToDictionary();

    public static List<InventoryItem> GetAvailablePatternCoils() => Core.Get<Inventory>()?.PatternItems ?? [];

    List<InventoryItem> Where(Func<Item, bool> fits) =>
        [.. _inventoryItems.Values.Where(owned => owned.item is { } item && fits(item))];
}
