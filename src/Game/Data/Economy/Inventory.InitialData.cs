namespace Purlpaws;

// What every player has, if only as an empty stack, and what the game's makers add to it.
public sealed partial class Inventory
{
    /// <summary>The base GUIDs of the items that the code itself has to know.</summary>
    public sealed record InventoryInitialData
    {
        public string coinsItem { get; init; } = GuidHelper.CoinsGUID;
        public string diamondsItem { get; init; } = GuidHelper.GemsGUID;
        public string couponsItem { get; init; } = GuidHelper.COUPON_GUID;

        public string pinBoosterItem { get; init; } = GuidHelper.PinBoosterGUID;
        public string basketBoosterItem { get; init; } = GuidHelper.MulticolorBoosterGUID;
        public string crossBoosterItem { get; init; } = Tables.DerivedGuid("item/booster_cross");
        public string pawBoosterItem { get; init; } = GuidHelper.PawBoosterGUID;

        public string redCoilItem { get; init; } = Tables.DerivedGuid("item/coil_red");
        public string greenCoilItem { get; init; } = Tables.DerivedGuid("item/coil_green");
        public string blueCoilItem { get; init; } = Tables.DerivedGuid("item/coil_blue");
        public string yellowCoilItem { get; init; } = Tables.DerivedGuid("item/coil_yellow");
        public string purpleCoilItem { get; init; } = Tables.DerivedGuid("item/coil_purple");
        public string pinkCoilItem { get; init; } = Tables.DerivedGuid("item/coil_pink");
        public string lemonCoilItem { get; init; } = Tables.DerivedGuid("item/coil_lemon");
        public string darkBlueCoilItem { get; init; } = Tables.DerivedGuid("item/coil_dark_blue");
        public string darkGreenCoilItem { get; init; } = Tables.DerivedGuid("item/coil_dark_green");

        public string toyBowItem { get; init; } = Tables.DerivedGuid("item/toy_bow");
        public string toyCombItem { get; init; } = Tables.DerivedGuid("item/toy_comb");
        public string toyRattleItem { get; init; } = Tables.DerivedGuid("item/toy_rattle");

        /// <summary>The GUIDs of all yarns, in the order of <see cref="ChipColor"/>.</summary>
        public IEnumerable<string> AllCoilGuids => CoilsByColor.Select(static coil => coil.Guid);

        internal (ChipColor Color, string Guid)[] CoilsByColor =>
        [
            (ChipColor.Red, redCoilItem), (ChipColor.Green, greenCoilItem), (ChipColor.Blue, blueCoilItem),
            (ChipColor.Yellow, yellowCoilItem), (ChipColor.Purple, purpleCoilItem), (ChipColor.Pink, pinkCoilItem),
            (ChipColor.Lemon, lemonCoilItem), (ChipColor.DarkBlue, darkBlueCoilItem),
            (ChipColor.DarkGreen, darkGreenCoilItem),
        ];
    }

    static readonly string[] basicPatterns =
    [
        GuidHelper.BlackPatternGuid, GuidHelper.WhitePatternGuid,
        GuidHelper.HEART_PATTERN_GUID, GuidHelper.AQUA_PATTERN_GUID, GuidHelper.GREENDOTS_PATTERN_GUID,
    ];

    readonly Dictionary<PriceType, InventoryItem> currencies = new();

    public InventoryInitialData initialData { get; init; } = new();

    // These throw until the inventory is initialized; GetCurrencyItem gives null.
    public InventoryItem CoinsItem => currencies[PriceType.Coins];
    public InventoryItem DiamondsItem => currencies[PriceType.Diamonds];
    public InventoryItem CouponsItem => currencies[PriceType.Coupons];

    public Dictionary<ChipColor, InventoryItem> inventoryCoils { get; } = new();
    public Dictionary<ToysType, InventoryItem> inventoryToys { get; } = new();
    public Dictionary<BoosterType, InventoryItem> boosters { get; } = new();
    public IReadOnlyDictionary<ChipColor, InventoryItem> Coils => inventoryCoils;

    /// <summary>The player is new and needs something to start with.</summary>
    public bool shouldSetFirstEntryData { get; set; }

    public bool FirstEntryComplete { get; private set; }

    /// <summary>Writes the records of a new player. Coins and diamonds come later, with the first lessons.</summary>
    public void SetFirstEntryData()
    {
        var (own, start) = (initialData, InitialDataSettings.Data.inventory);
        int[] coils =
        [
            start.redCoils, start.greenCoils, start.blueCoils, start.yellowCoils, start.purpleCoils, start.pinkCoils,
            start.lemonCoils, start.darkBlueCoils, start.darkGreenCoils,
        ];
        (string Guid, int Count)[] stacks =
        [
            (own.coinsItem, 0), (own.diamondsItem, 0), (own.couponsItem, 0),
            .. own.AllCoilGuids.Zip(coils),
            (own.pinBoosterItem, start.pinPoosters),
            (own.basketBoosterItem, start.basketBoosters),
            (own.pawBoosterItem, start.pawBoosters),
        ];

        var items = Core.Get<ItemDB>();
        foreach (var (guid, count) in stacks) AppendFirstRecord(items?.GetItemSafe(guid), count);
        foreach (var entry in start.initialItems)
            if (entry is { count: > 0 } && items?.GetItemSafe(entry.item) is { } item)
                AppendFirstRecord(item, entry.count);

        FirstEntryComplete = true;
        this.WaitFor(() => initialized, CountStartingAmounts);
    }

    /// <summary>Finds the stacks that every player has, and makes those that are missing.</summary>
    public void SetupInitialInventory()
    {
        var own = initialData;
        Bind(currencies,
            (PriceType.Coins, own.coinsItem),
            (PriceType.Diamonds, own.diamondsItem),
            (PriceType.Coupons, own.couponsItem));
        Bind(boosters,
            (BoosterType.Basket, own.basketBoosterItem),
            (BoosterType.Pin, own.pinBoosterItem),
            (BoosterType.PawBooster, own.pawBoosterItem));
        Bind(inventoryCoils, own.CoilsByColor);
        foreach (string pattern in basicPatterns) GetOrCreateIfKnown(pattern);
        Bind(inventoryToys,
            (ToysType.BowTie, own.toyBowItem), (ToysType.Comb, own.toyCombItem), (ToysType.Rattle, own.toyRattleItem));
    }

    /// <summary>
    /// Applies the corrections of the game's makers. No quantity falls below 0, and only a new piece raises events.
    /// </summary>
    public void ApplyAdminPatchData(AdminPatchData patches)
    {
        foreach (var (key, change) in patches.GetUpdatedItems())
        {
            // The key is a piece's GUID; for somebody who doesn't know the player's pieces, a kind will do.
            string kind = string.IsNullOrEmpty(change.guid) ? key : change.guid;
            if ((GetInventoryItemByGUID(key) ?? GetInventoryItemByBaseGUID(kind)) is { } held)
            {
                SetQuantity(held, (int)Math.Clamp((long)held.quantity + change.quantity, 0, int.MaxValue));
                GameLogger.Backend.Info("Update {0} to value {1}", held.baseGUID, held.quantity);
                continue;
            }

            // To own a garment is to have its piece, whatever the quantity: taking one away must not give it.
            if (change.quantity < 0)
            {
                GameLogger.Backend.Warn("A patch takes {0}, which the player doesn't have: it is left out", kind);
                continue;
            }
            GameLogger.Backend.Info("Item was not found  guid {0}. Adding new item", kind);
            if (GetOrCreateIfKnown(kind) is not { } created) continue;
            SetQuantity(created, change.quantity);
            if (created.item is { itemTag: ItemTag.ShopItem or ItemTag.Accessory }) AddFashionPower(created.item);
        }
        Save(force: true);
    }

    static void AppendFirstRecord(Item? item, int count)
    {
        if (item == null) EngineLog.Error("Item is null!");
        else if (!Saved.inventoryData.Exists(record => record.guid == item.guid))
            Append(new InventoryItemData(item, count));
    }

    void Bind<T>(Dictionary<T, InventoryItem> map, params (T Key, string Guid)[] stacks) where T : notnull
    {
        map.Clear();
        foreach (var (key, guid) in stacks)
            if (GetOrCreateIfKnown(guid) is { } stack) map[key] = stack;
    }

    /// <summary>
    /// The player's item of that kind, made if there is none. Null, with a message, for an unknown kind: one faulty row
    /// must not stop the others.
    /// </summary>
    internal InventoryItem? GetOrCreateIfKnown(string guid)
    {
        try
        {
            return GetOrCreateInventoryItemByGUID(guid);
        }
        catch (KeyNotFoundException unknown)
        {
            GameLogger.Inventory.Error("{0}", unknown.Message);
            return null;
        }
    }
}
