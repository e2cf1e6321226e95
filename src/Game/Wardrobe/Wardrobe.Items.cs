namespace Purlpaws;

// What stands on the shelves, and in which order.
public sealed partial class Wardrobe
{
    static Inventory Belongings => Core.Get<Inventory>()!;
    static ItemDB Items => Core.Get<ItemDB>()!;
    static StoreDB Store => Core.Get<StoreDB>()!;
    static int CurrentLevel => PlayerSave.Important.currentLevel;

    /// <summary>The piece counts as owned. Of several pieces of one kind, only the knitted ones do.</summary>
    public static bool IsOwnedItem(InventoryItem piece, Inventory? inventory = null)
    {
        inventory ??= Belongings;
        return inventory.GetBaseItemsCount(piece.baseGUID) <= 1 || inventory.HaveParams(piece);
    }

    public static bool IsVisibleItem(InventoryItem piece) => piece.item is { } item
        && (item.itemTag != ItemTag.KnittingItem || (item.RestrictionLevel >= 0 && IsOwnedItem(piece)));

    public static bool IsLoadSuspendableItem(Inventory inventory, string itemGuid) =>
        inventory.IsItemLoadSuspendable(itemGuid);

    /// <summary>Clothes, newest first; then patterns to knit, newest first; then what is not owned.</summary>
    public static List<WardrobeItemData> GetWardrobeItems() =>
    [
        .. Enumerable.Reverse(GetAllOwned()).OrderBy(static data => data.IsPattern),
        .. GetUnavailableItems(),
    ];

    public static List<WardrobeItemData> GetAllOwned() =>
        [.. Belongings.GetItemWithCharSlotFilled().Where(IsVisibleItem).Select(GetWardrobeItemData)];

    /// <param name="piece">Of a known kind.</param>
    public static WardrobeItemData GetWardrobeItemData(InventoryItem piece) => new()
    {
        Item = piece.item!,
        InventoryItem = piece,
        WasKnitted = piece.IsKnitted,
        IsKnitting = TimeKnittingManager.ItemIsKnitting(piece.referenceGUID),
        IsKnittingReady = TimeKnittingManager.ItemIsReady(piece.referenceGUID),
    };

    /// <summary>All there is to wear that the player lacks and could come by.</summary>
    public static List<Item> GetPackItems()
    {
        var owned = GetAllOwned();
        return
        [
            .. Items.allItems.Where(item =>
                item.itemTag is ItemTag.ShopItem or ItemTag.KnittingItem or ItemTag.Accessory
                && item.RestrictionLevel >= 0 && !ItemIsInList(owned, item.guid)
                && (item.itemTag != ItemTag.ShopItem || IsForSale(item))),
        ];
    }

    /// <summary>The entries that are not owned, by their level, but the locked ones last.</summary>
    public static List<WardrobeItemData> GetUnavailableItems()
    {
        int shownBelow = ProfileHelpers.ReachedClothDownloadLevel() ? int.MaxValue
            : ProjectParameters.ShopClothesLevelToDisplayBeforeReachingMinLevelToDownload;
        return
        [
            .. GetPackItems()
                .Where(item => item.itemTag != ItemTag.Accessory && item.RestrictionLevel < shownBelow)
                .Where(static item =>
                    !IsLoadSuspendableItem(Belongings, item.guid) || item.RestrictionLevel <= CurrentLevel)
                .OrderBy(static item => item.RestrictionLevel)
                .Select(static item => new WardrobeItemData
                {
                    Item = item,
                    StoreData = Store.FindSingeItemPackage(item.guid),
                    RequiredLevel = item.RestrictionLevel,
                })
                .OrderByDescending(static data => data.IsAvalable),
        ];
    }

    public static bool ItemIsInList(List<WardrobeItemData> entries, string itemGuid) =>
        entries.Exists(data => data.Item.guid == itemGuid);

    /// <summary>
    /// The cheapest item that the player could buy for a slot now; of equals, the first in the store.
    /// </summary>
    public static Item? GetCheapestItem(CharacterSlotType slot) => Store.FindPackageByItemTag(ItemTag.ShopItem)
        .Where(static package => package.available).OrderBy(static package => package.Price.amount)
        .Select(static package => Items.GetItemSafe(package.GetFirstEntry()?.itemGUID))
        .FirstOrDefault(item => item?.charSlotType == slot && !PackageHelpers.IsLocked(item)
            && Belongings.GetInventoryItemByBaseGUID(item.guid) == null);

    /// <summary>The level whose envelope holds the accessory; 0 if none does.</summary>
    public static int GetAccessoryUnlockLevel(string itemGuid) => AllQuests
        .Where(quest => quest.questType == QuestType.Envelope
            && quest.GetItemRewards().Exists(reward => reward.ItemGuid == itemGuid))
        .SelectMany(static quest => quest.EnableConditions.OfType<ConditionLevel>())
        .FirstOrDefault()?.levelNumber ?? 0;

    /// <summary>The level after which the garment has to be knitted; 0 if it bars no way.</summary>
    public static int GetKnittedUnlockLevel(string itemGuid) => AllQuests
        .Where(quest => quest.questType is QuestType.Unspecified or QuestType.KnitCloth
            && quest.KnitTriggers.Any(trigger => trigger.itemGuid == itemGuid))
        .Select(static quest => quest.PayloadNumber(Quest.BlocksTransitionFromKey))
        .FirstOrDefault(static level => level != null) ?? 0;

    public static bool HasPins(List<WardrobeItemData> entries) =>
        entries.Exists(static data => WardrobeTab.IsItemPin(data.Item));

    public static bool HasAccessories() => Belongings.AllInventoryItems.Exists(static piece =>
        piece.item is { charSlotType: CharacterSlotType.Accessory } or { clothesType: ClothesType.Wings });

    static IEnumerable<Quest> AllQuests => Core.Get<QuestDB>()?.All ?? [];

    /// <summary>
    /// A package has the item. If the shop has one for the item itself, that is neither free nor withdrawn.
    /// </summary>
    static bool IsForSale(Item item) => Store.FindPackagesContainingItem(item.guid) is { Count: > 0 } packages
        && packages.Find(package => package.GetFirstEntry()?.itemGUID == item.guid)
            is null or { Price.amount: > 0, available.Value: true };
}
