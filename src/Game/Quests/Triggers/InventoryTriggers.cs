namespace Purlpaws.EventSystem.Triggers;

// What the player gets, spends and buys.

/// <summary>The count of one of these items goes up or down.</summary>
public sealed class InventoryTrigger : BaseTrigger
{
    /// <summary>"Once" is once for each change; "every" is the size of the change.</summary>
    public enum TriggerMode
    {
        /// <summary>Counts once, if the change compares with <see cref="targetDelta"/>.</summary>
        Custom = 0,

        TriggerOnceForAnyIncrease = 1,
        TriggerOnEveryIncrease = 2,
        TriggerOnceForAnyDecrease = 3,
        TriggerOnEveryDecrease = 4,
    }

    public List<ItemDescription>? items = [];
    public TriggerMode mode = TriggerMode.TriggerOnEveryIncrease;
    public int targetDelta;
    public CompOp deltaComp = CompOp.Equal;

    protected override object? KeyFields => (items, mode);

    protected override void OnStart()
    {
        Listen<InventoryEventBus>(bus => bus.onItemAdded += OnItemAdded, bus => bus.onItemAdded -= OnItemAdded);
        Listen<InventoryEventBus>(bus => bus.onItemRemoved += OnItemRemoved, bus => bus.onItemRemoved -= OnItemRemoved);
    }

    void OnItemAdded(InventoryItem owned, int amount, Payload payload) => Check(owned, amount);
    void OnItemRemoved(InventoryItem owned, int amount, Payload payload) => Check(owned, -amount);

    void Check(InventoryItem owned, int change)
    {
        if (owned.item is not { } kind || items?.Exists(wanted => wanted?.Matches(kind) == true) != true) return;
        if (IsOnlyAPlaceholder(kind)) return;
        int amount = mode switch
        {
            TriggerMode.Custom when Compare(change, targetDelta, deltaComp) => 1,
            TriggerMode.TriggerOnceForAnyIncrease => Math.Sign(change),
            TriggerMode.TriggerOnEveryIncrease => change,
            TriggerMode.TriggerOnceForAnyDecrease => -Math.Sign(change),
            TriggerMode.TriggerOnEveryDecrease => -change,
            _ => 0,
        };
        if (amount > 0) Fire(amount);
    }

    /// <summary>The one entry of a garment that the player has none of, or has yet to knit.</summary>
    static bool IsOnlyAPlaceholder(Item kind) =>
        Core.GetOrDefault<Inventory>()?.GetInventoryItemsByBaseGUID(kind.guid) is [var only]
        && (kind.clothesType != ClothesType.NotClothes && only.quantity == 0
            || kind.itemTag == ItemTag.KnittingItem && !only.IsKnitted);
}

/// <summary>The count of one item changes by exactly so much.</summary>
public sealed class InventoryUpdateTrigger : BaseTrigger
{
    public string? itemGuid;

    /// <summary>Negative for a removal.</summary>
    public int amountDelta;

    protected override object? KeyFields => (itemGuid, amountDelta);

    protected override void OnStart()
    {
        Listen<InventoryEventBus>(bus => bus.onItemAdded += OnItemAdded, bus => bus.onItemAdded -= OnItemAdded);
        Listen<InventoryEventBus>(bus => bus.onItemRemoved += OnItemRemoved, bus => bus.onItemRemoved -= OnItemRemoved);
    }

    void OnItemAdded(InventoryItem owned, int amount, Payload payload) => Check(owned, amount);
    void OnItemRemoved(InventoryItem owned, int amount, Payload payload) => Check(owned, -amount);

    void Check(InventoryItem owned, int change) =>
        FireIf(owned.item is { } kind && kind.guid == itemGuid && change == amountDelta);
}

/// <summary>
/// Exactly so many of a thing for one slot of the pet are bought at once, also if it is still to be knitted.
/// </summary>
public sealed class PurchaseTrigger : BaseTrigger
{
    public int amount;
    public CharacterSlotType slotType;

    protected override object? KeyFields => (amount, slotType);

    protected override void OnStart() =>
        Listen<InventoryEventBus>(bus => bus.onItemPurchase += OnPurchase, bus => bus.onItemPurchase -= OnPurchase);

    void OnPurchase(InventoryItem owned, int bought) =>
        FireIf(owned.item is { } kind && kind.charSlotType == slotType && bought == amount);
}

/// <summary>Any package is bought in a shop: the main one, or that of the contest or the collection.</summary>
public sealed class ShopPurchaseTrigger : BaseTrigger
{
    protected override void OnStart() =>
        Listen<InventoryEventBus>(
            bus => bus.onShopPurchase += OnShopPurchaseHandler, bus => bus.onShopPurchase -= OnShopPurchaseHandler);

    void OnShopPurchaseHandler(Package package) => Fire();
}
