using System.Collections;
using Purlpaws.DLC;

namespace Purlpaws;

public interface IInventory
{
    int FashionPowerAmount { get; }
    InventoryItem CoinsItem { get; }
    InventoryItem DiamondsItem { get; }
    IReadOnlyDictionary<ChipColor, InventoryItem> Coils { get; }
    List<InventoryItem> GetInventoryItemsByTag(ItemTag tag);
}

/// <summary>
/// What the player owns. The save document has a record of each piece; the two change together. Things whose kind the
/// game doesn't know stay in the save. Until <see cref="initialized"/> it is empty.
/// </summary>
public sealed partial class Inventory : SingleCoreController, IInventory, IBelongings
{
    static readonly string[] DeletedFromGameItems = ["0d9c18c1-0286-443b-b3ab-09e1dea865cf"];

    /// <summary>All pieces, by reference GUID.</summary>
    readonly OrderedDictionary<string, InventoryItem> _inventoryItems = new();

    public InventoryEventBus eventBus { get; } = new();

    public bool initialized { get; private set; }

    /// <summary>Raised once, when <see cref="initialized"/> turns true.</summary>
    public event Action? onInventoryInitialized;

    static ImportantData Saved => PlayerSave.Important;

    /// <summary>
    /// Adds to a piece's quantity. False, and nothing changes, for a count below 1 or one that the quantity has no room
    /// for.
    /// </summary>
    public bool IncCount(InventoryItem inventoryItem, int count, Payload? analyticsPayload = null)
    {
        GameLogger.Inventory.Log("Inc count {0} by {1}", inventoryItem.item?.name, count);
        if (inventoryItem.quantity < 0 || count < 1 || count > int.MaxValue - inventoryItem.quantity) return false;
        SetQuantity(inventoryItem, inventoryItem.quantity + count);
        ApplyItemTimedAbilities(inventoryItem.item, count);
        eventBus.AddItem(inventoryItem, count, analyticsPayload ?? GetEmptyPayload());
        Save();
        return true;
    }

    /// <summary>
    /// Takes from a piece's quantity. False, and nothing changes, if the player has too few, or the count is negative.
    /// </summary>
    public bool DecCount(InventoryItem inventoryItem, int count, Payload? analyticsPayload = null)
    {
        GameLogger.Inventory.Log("Dec count {0} by {1}", inventoryItem.item?.name, count);
        if (inventoryItem.quantity < 1 || count < 0 || count > inventoryItem.quantity) return false;
        SetQuantity(inventoryItem, inventoryItem.quantity - count);
        eventBus.RemoveItem(inventoryItem, count, analyticsPayload ?? GetEmptyPayload());
        Save();
        return true;
    }

    public void IncCoil(ChipColor color, int count)
    {
        if (GetCoil(color) is { } coil) IncCount(coil, count);
    }

    public void DecCoil(ChipColor color, int count)
    {
        if (GetCoil(color) is { } coil) DecCount(coil, count);
    }

    public void IncToy(ToysType toy, int count)
    {
        if (GetToy(toy) is { } owned) IncCount(owned, count);
    }

    public void DecToy(ToysType toy, int count)
    {
        if (GetToy(toy) is { } owned) DecCount(owned, count);
    }

    /// <summary>
    /// Gives boosters to the player as a gift. Bought ones come through the <see cref="StoreManager"/>.
    /// </summary>
    public void AddBooster(BoosterType boosterType, int count)
    {
        if (GetBooster(boosterType) is not { } booster) EngineLog.Error($"Can't find Booster {boosterType}");
        else if (IncCount(booster, count)) CountAwardedBooster(boosterType, count);
    }

    /// <summary>The first piece of that kind, or else a new one with the quantity 0.</summary>
    /// <exception cref="KeyNotFoundException">There is no such kind.</exception>
    public InventoryItem GetOrCreateInventoryItemByGUID(string baseItemGUID) =>
        GetInventoryItemByBaseGUID(baseItemGUID) ?? CreateNewInventoryItem(KindOf(baseItemGUID));

    /// <summary>Adds a new piece of that kind, with the quantity 0; null for an empty GUID.</summary>
    /// <exception cref="KeyNotFoundException">There is no such kind.</exception>
    public InventoryItem? CreateNewInventoryItemByGUID(string baseItemGUID) =>
        baseItemGUID == "" ? null : CreateNewInventoryItem(KindOf(baseItemGUID));

    /// <summary>
    /// Adds a piece with the quantity 0. It is announced with the amount 1, because the kind is new to the player.
    /// </summary>
    public InventoryItem CreateNewInventoryItem(Item item)
    {
        if (AllInventoryItems.Find(owned => owned.item?.name == item.name) is { } held)
        {
            GameLogger.Inventory.Error("Unexpected behavior! Inventory already contain the created item");
            return held;
        }
        var created = new InventoryItem(item);
        AddInventoryItem(created, 1, forceSave: true);
        return created;
    }

    /// <summary>Takes in a piece that was made elsewhere, as a knitted one is.</summary>
    /// <param name="count">Only announced: the piece keeps its quantity.</param>
    /// <param name="forceSave">Without it, the piece has no record until <see cref="SaveInventoryItem"/>.</param>
    public void AddInventoryItem(InventoryItem item, int count, bool forceSave, Payload? eventData = null)
    {
        if (_inventoryItems.TryAdd(item.referenceGUID, item))
        {
            eventBus.AddItem(item, count, eventData ?? GetEmptyPayload());
        }
        else
        {
            GameLogger.Inventory.Error(
                "Unexpected behavior! Inventory already contain this item! Old item will be replaced");
            _inventoryItems[item.referenceGUID] = item;
        }
        if (forceSave) SaveInventoryItem(item);
    }

    /// <summary>Call it after changing a piece's custom data or its parts.</summary>
    public void SaveInventoryItem(InventoryItem item)
    {
        if (RecordOf(item.referenceGUID) is { } record) record.SetData(item.GetSaveData());
        else Append(item.GetSaveData());
        Save();
    }

    /// <summary>
    /// Removes a piece without telling anybody. It is saved after the frame, together with what the player gets in its
    /// place.
    /// </summary>
    public void RemoveInventoryItemByGUID(string referenceGuid)
    {
        if (_inventoryItems.Remove(referenceGuid))
            Saved.inventoryData.RemoveAll(record => record.refItemGUID == referenceGuid);
        Save();
    }

    /// <summary>An empty payload for an event. It is a new one each time, because listeners write into it.</summary>
    public Payload GetEmptyPayload() => new();

    protected override void OnRegister()
    {
        Core.Register(eventBus);
        Core.Register<IBelongings>(this);
        StartRoutine(Initialize());
    }

    protected override void OnUnregister()
    {
        eventBus.onItemAdded -= OnItemAdded;
        eventBus.onItemRemoved -= ReportSpent;
        Core.Unregister(eventBus);
        Core.Unregister<IBelongings>(this);
    }

    IEnumerator Initialize()
    {
        yield return Helpers.WaitForSubsystemCor<ProfileAssistant>(static profile => profile.FirstPassSolved);
        if (shouldSetFirstEntryData)
        {
            yield return Helpers.WaitForSubsystemCor<ItemDBLoader>(static loader => loader.IsDataBaseLoaded());
            SetFirstEntryData();
        }
        yield return Helpers.WaitForSubsystemCor<Resolver>(static resolver => resolver.IsDownloadRequiredContent);

        LoadPersistedData();
        SetupInitialInventory();
        initialized = true;
        GameLogger.Inventory.Log("Inventory was initialized");
        onInventoryInitialized.SafeInvoke();
        eventBus.onItemAdded += OnItemAdded;
        eventBus.onItemRemoved += ReportSpent;
    }

    void LoadPersistedData()
    {
        GameLogger.Inventory.Log("Load Persisted Data");
        var spareBlanks = new List<InventoryItemData>();
        foreach (var record in Saved.inventoryData)
        {
            if (!record.IsValid() || DeletedFromGameItems.Contains(record.guid)) continue;
            // A quantity below 0 could never grow again.
            record.quantity = Math.Max(record.quantity, 0);
            var owned = new InventoryItem(record);
            if (owned.item == null) continue;

            bool isBlank = owned is { item.itemTag: ItemTag.KnittingItem, IsKnitted: false };
            if (isBlank && GetItemWithoutParamsByBaseGUIDCount(owned.baseGUID) > 0) spareBlanks.Add(record);
            else _inventoryItems[owned.referenceGUID] = owned;
        }
        if (Saved.inventoryData.RemoveAll(spareBlanks.Contains) > 0) Save();
    }

    void OnItemAdded(InventoryItem added, int amount, Payload payload)
    {
        if (added.item is not { } item) return;
        if (item.itemTag == ItemTag.Location)
        {
            PlayerSave.Character.currentlocationLevel = LocationItems.Count;
            PlayerSave.Character.currentLocationName = item.name;
            SaveGameAssistant.Save(ESaveCaterogy.Character, force: false);
        }
        ReportCollected(item, amount, payload);
    }

    static void ApplyItemTimedAbilities(Item? item, int count)
    {
        if (item is not { timedAbility: not TimedAbilityTypes.None }) return;
        var controller = Core.Get<TimedAbilityController>();
        for (int i = 0; i < count; i++) controller?.RegisterAbility(item);
    }

    static void SetQuantity(InventoryItem item, int quantity)
    {
        item.quantity = quantity;
        RecordOf(item.referenceGUID)?.quantity = quantity;
    }

    static Item KindOf(string guid) => Core.Get<ItemDB>()?.GetItemSafe(guid)
        ?? throw new KeyNotFoundException($"Item guid {guid} not found in ItemDB!");

    /// <summary>The save's record of a piece. If there are two, the later one is loaded.</summary>
    static InventoryItemData? RecordOf(string referenceGuid) =>
        Saved.inventoryData.FindLast(record => record.refItemGUID == referenceGuid);

    static void Append(InventoryItemData record)
    {
        if (record.IsValid()) Saved.inventoryData.Add(record);
        else EngineLog.Error("Suggested 'InventoryItemData' is not valid!");
    }

    static void Save(bool force = false) => SaveGameAssistant.Save(ESaveCaterogy.Important, force);
}
