/*
 * Keeps the player's pieces as a list in memory beside their records in the save document.
 * OnRegister starts Load, which waits for the profile, seeds a new player's records if asked and
 * then builds the list from the records. Later changes write the quantity to both sides and then
 * ask for a save, because the piece holds its own copy of the number. IncCount also announces the
 * gain on the event bus, and AddNewItem and AddBooster go through it.
 */
using System.Collections;

namespace Purlpaws;

/// <summary>
/// What the player owns. The save document has a record of each piece; the two change together. Things whose kind the
/// game doesn't know stay in the save.
/// </summary>
public sealed partial class Inventory : SingleCoreController
{
    readonly List<InventoryItem> items = new();
    readonly InventoryEventBus eventBus = new();

    public InventoryInitialData initialData { get; init; } = new();

    /// <summary>
    /// This is the live list, not a copy: pieces added or removed later show up in it.
    /// </summary>
    public IReadOnlyList<InventoryItem> AllInventoryItems => items;

    /// <summary>The yarn of each colour.</summary>
    public Dictionary<ChipColor, InventoryItem> inventoryCoils { get; } = new();

    /// <summary>The player is new and needs something to start with.</summary>
    public bool shouldSetFirstEntryData { get; set; }

    public bool FirstEntryComplete { get; private set; }
    /// <summary>
    /// Turns true only at the end of Load; until then a lookup can miss pieces that are in the
    /// save.
    /// </summary>
    public bool initialized { get; private set; }

    /// <summary>
    /// A missing list counts as 0. Entries of 10 and 20 with an extraFp of 5 give 35.
    /// </summary>
    public int FashionPower => (Saved.fpData?.Sum(static entry => entry.fp) ?? 0) + Saved.extraFp;

    static ImportantData Saved => Core.Get<SaveGameAssistant>()!.userProfile.persistedData.importantData;

    protected override void OnRegister()
    {
        Core.Register(eventBus);
        StartRoutine(Load());
    }

    protected override void OnDestroy()
    {
        // Asked before the base teardown, so that the answer can't be changed by it. An instance
        // that isn't the registered one leaves the event bus alone.
        bool wasRegistered = Core.GetOrDefault<Inventory>() == this;
        base.OnDestroy();
        if (wasRegistered) Core.Unregister(eventBus);
    }

    IEnumerator Load()
    {
        yield return Helpers.WaitForSubsystemCor<ProfileAssistant>(static profile => profile.FirstPassSolved);
        // Must come before the loop: seeding writes only records, and the loop turns them into
        // pieces.
        if (shouldSetFirstEntryData) SetFirstEntryData();
        // Records that aren't valid are passed over here but stay in the save.
        foreach (var record in Saved.inventoryData)
            if (record.IsValid()) items.Add(Owned(record));
        initialized = true;
    }

    /// <summary>Writes what a new player has.</summary>
    public void SetFirstEntryData()
    {
        var own = initialData;
        string[] owned =
        [
            own.coinsItem, own.diamondsItem, own.couponsItem,
            own.pinBoosterItem, own.basketBoosterItem, own.pawBoosterItem,
        ];
        // A count of 0 still matters: AddBooster can only raise a booster whose piece exists.
        foreach (string guid in owned) Saved.inventoryData.Add(new InventoryItemData(guid, 0));
        FirstEntryComplete = true;
    }

    /// <summary>
    /// Gives the first match only. Several pieces can share a base GUID, while the reference GUID
    /// tells them apart.
    /// </summary>
    public InventoryItem? GetInventoryItemByBaseGUID(string baseGuid) => items.Find(item => item.baseGUID == baseGuid);

    public List<InventoryItem> GetInventoryItemsByBaseGUID(string baseGuid) =>
        items.FindAll(item => item.baseGUID == baseGuid);

    public InventoryItem? GetInventoryItemByGUID(string referenceGuid) =>
        items.Find(item => item.referenceGUID == referenceGuid);

    public List<InventoryItem> GetClothesItem() =>
        items.FindAll(static owned => owned.item is { clothesType: not ClothesType.NotClothes });

    public bool HaveParams(InventoryItem item) => item.IsKnitted;

    /// <summary>
    /// The piece and its record get the new total before the event goes out, so that a listener
    /// finds both up to date. A piece without a record changes in memory only.
    /// </summary>
    public void IncCount(InventoryItem item, int count, Payload? payload = null)
    {
        GameLogger.Inventory.Log("Inc count {0} by {1}", item.item?.name ?? item.baseGUID, count);
        item.quantity += count;
        Record(item.referenceGUID)?.quantity = item.quantity;
        eventBus.AddItem(item, count, payload ?? Payload.Empty);
        SaveGameAssistant.Save(ESaveCaterogy.Important, force: false);
    }

    /// <summary>Gives the player a thing of a kind that the inventory doesn't hold yet.</summary>
    public void AddNewItem(string baseGuid, int count)
    {
        // The record starts at 0 because IncCount adds the amount: for a count of 3 it goes from 0
        // to 3 and the event reports 3. Starting at 3 would end at 6.
        var record = new InventoryItemData(baseGuid, 0);
        Saved.inventoryData.Add(record);
        items.Add(Owned(record));
        IncCount(items[^1], count);
    }

    public int PinBoostersCount => GetBoostersCount(BoosterType.Pin);
    public int MulticolorBoostersCount => GetBoostersCount(BoosterType.Basket);

    public int GetBoostersCount(BoosterType type) => FindBooster(type)?.quantity ?? 0;

    public void AddBooster(BoosterType type, int count)
    {
        // A booster without a piece isn't created here; the call logs an error and changes
        // nothing.
        if (FindBooster(type) is { } booster) IncCount(booster, count);
        else EngineLog.Error($"Can't find Booster {type}");
    }

    InventoryItem? FindBooster(BoosterType type) => GetInventoryItemByBaseGUID(type switch
    {
        BoosterType.Pin => initialData.pinBoosterItem,
        BoosterType.Basket => initialData.basketBoosterItem,
        BoosterType.PawBooster => initialData.pawBoosterItem,
        _ => "",
    });

    /// <summary>Counts the power of a kind of thing once; a pattern doubles it.</summary>
    public void AddFashionPower(Item item, bool withPattern)
    {
        var all = Saved.fpData ??= new List<FashionPowerEntry>();
        // Entries go by kind, so a second piece of the same kind adds nothing. With a power of 10,
        // the first call stores 10, the first one with a pattern makes it 20, and patternUsed
        // keeps later ones at 20.
        var entry = all.Find(entry => entry.guid == item.guid);
        if (entry == null) all.Add(entry = new FashionPowerEntry { guid = item.guid, fp = item.FashionPower });
        if (withPattern && !entry.patternUsed) (entry.fp, entry.patternUsed) = (entry.fp * 2, true);
        eventBus.AddFashionPower(FashionPower);
        SaveGameAssistant.Save(ESaveCaterogy.Important, force: false);
    }

    /// <summary>
    /// Takes away one piece, not its kind, and from both lists; left in the save, it would return
    /// at the next load.
    /// </summary>
    public void RemoveInventoryItemByGUID(string referenceGuid)
    {
        items.RemoveAll(item => item.referenceGUID == referenceGuid);
        Saved.inventoryData.RemoveAll(record => record.refItemGUID == referenceGuid);
        SaveGameAssistant.Save(ESaveCaterogy.Important, force: false);
    }

    /// <summary>Gives or takes what the game's makers say.</summary>
    public void ApplyAdminPatchData(AdminPatchData patches)
    {
        foreach (var (reference, change) in patches.GetUpdatedItems())
        {
            string guid = string.IsNullOrEmpty(change.guid) ? reference : change.guid;
            // The reference may name a piece or a kind. The GUID in the change, if there is one,
            // only decides which kind is added when nothing matches.
            var item = items.Find(item => item.referenceGUID == reference || item.baseGUID == reference);
            if (item == null)
            {
                GameLogger.Backend.Info("Item was not found  guid {0}. Adding new item", guid);
                var record = new InventoryItemData(guid, 0);
                Saved.inventoryData.Add(record);
                items.Add(item = Owned(record));
                if (item.item is { itemTag: ItemTag.ShopItem or ItemTag.Accessory } kind)
                    AddFashionPower(kind, withPattern: false);
            }
            // Runs for a piece just added as well, which starts at 0: a change of 5 leaves it with
            // 5.
            item.quantity += change.quantity;
            Record(item.referenceGUID)?.quantity = item.quantity;
            GameLogger.Backend.Info("Update {0} to value {1}", item.baseGUID, item.quantity);
        }
        // One forced save covers all patches, after the loop.
        SaveGameAssistant.Save(ESaveCaterogy.Important, force: true);
    }

    static InventoryItemData? Record(string referenceGuid) =>
        Saved.inventoryData.Find(record => record.refItemGUID == referenceGuid);

    /// <summary>
    /// The item is null if its kind or the whole ItemDB can't be found, but the GUIDs are kept. The
    /// view parameters are copied, so changing the piece's look doesn't touch the record.
    /// </summary>
    static InventoryItem Owned(InventoryItemData record) => new()
    {
        item = Core.GetOrDefault<ItemDB>()?.GetItemSafe(record.guid!),
        baseGUID = record.guid!,
        referenceGUID = record.refItemGUID!,
        quantity = record.quantity,
        itemViewParams = new ItemViewParams(record.viewParams),
    };
}
