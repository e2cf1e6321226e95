/*
 * Passes news about the player's items from the code that raises it to the listeners that have
 * subscribed. Each trigger method hands its arguments unchanged to one event of the bus. The bus
 * keeps no items and changes no quantities, so calling a trigger doesn't by itself give or take
 * anything, and a listener that subscribes late doesn't hear what came before. One interface
 * offers the events to listeners, the other the methods to those who raise them; the class joins
 * both and adds a few pairs of its own.
 */
namespace Purlpaws.EventSystem;

public interface IInventoryEvents : IEvents
{
    event Action<InventoryItem, int, Payload>? onItemAdded;
    event Action<InventoryItem, int, Payload>? onItemRemoved;
    event Action<InventoryItem, int>? onItemPurchase;
    event Action<Package>? onShopPurchase;
    event Action<InventoryItem>? onItemKnitted;
    event Action<InventoryItem>? onItemReKnitted;
    event Action<InventoryItem>? onItemTimeKnitStarted;
    event Action<InventoryItem>? onNewItemWearOn;
    event Action<InventoryItem>? onItemWearOn;
    event Action<InventoryItem>? onItemWearOff;
    event Action<int>? onFashionPowerAdd;
}

public interface IInventoryTriggers : ITriggers
{
    void AddItem(InventoryItem item, int amount, Payload payload);
    void RemoveItem(InventoryItem item, int amount, Payload payload);
    void PurchaseItem(InventoryItem it, int amount);
    void FireShopPurchase(Package package);
    void KnitItem(InventoryItem item);
    void ReKnitItem(InventoryItem item);
    void StartTimeKnitting(InventoryItem item);
    void NewItemWearOn(InventoryItem item);
    void ItemWearOn(InventoryItem item);
    void ItemWearOff(InventoryItem item);
    void AddFashionPower(int count);
}

/// <summary>What the player gets, spends, knits and puts on the pet.</summary>
public sealed class InventoryEventBus : EventBus, IInventoryEvents, IInventoryTriggers
{
    public event Action<InventoryItem, int, Payload>? onItemAdded;
    public event Action<InventoryItem, int, Payload>? onItemRemoved;
    /// <summary>
    /// Neither interface declares this event or its trigger DestroyItem, so both sides need the
    /// class itself. The same holds for onItemTimeKnitted and onPetChange.
    /// </summary>
    public event Action<InventoryItem, int, Payload>? onItemDestroyed;
    public event Action<InventoryItem, int>? onItemPurchase;
    public event Action<Package>? onShopPurchase;

    public event Action<InventoryItem>? onItemKnitted;
    public event Action<InventoryItem>? onItemReKnitted;
    public event Action<InventoryItem>? onItemTimeKnitStarted;
    public event Action<InventoryItem>? onItemTimeKnitted;

    public event Action<InventoryItem>? onNewItemWearOn;
    public event Action<InventoryItem>? onItemWearOn;
    public event Action<InventoryItem>? onItemWearOff;
    public event Action<int>? onFashionPowerAdd;
    public event Action<string>? onPetChange;

    // These come in the middle of a purchase: a listener that throws must not leave it half done.
    public void AddItem(InventoryItem item, int amount, Payload payload) =>
        onItemAdded.SafeInvoke(item, amount, payload);
    public void RemoveItem(InventoryItem item, int amount, Payload payload) =>
        onItemRemoved.SafeInvoke(item, amount, payload);
    public void PurchaseItem(InventoryItem it, int amount) => onItemPurchase.SafeInvoke(it, amount);
    public void FireShopPurchase(Package package) => onShopPurchase.SafeInvoke(package);

    /// <summary>
    /// From here on the events are raised with a plain Invoke: listeners run one after another in
    /// the order of subscribing, and one that throws keeps the later ones from hearing and passes
    /// its exception to the caller. Without listeners nothing happens.
    /// </summary>
    public void DestroyItem(InventoryItem item, int amount, Payload payload) =>
        onItemDestroyed?.Invoke(item, amount, payload);

    public void KnitItem(InventoryItem item) => onItemKnitted?.Invoke(item);
    public void ReKnitItem(InventoryItem item) => onItemReKnitted?.Invoke(item);
    public void StartTimeKnitting(InventoryItem item) => onItemTimeKnitStarted?.Invoke(item);
    public void TimeKnitItem(InventoryItem item) => onItemTimeKnitted?.Invoke(item);

    public void NewItemWearOn(InventoryItem item) => onNewItemWearOn?.Invoke(item);
    public void ItemWearOn(InventoryItem item) => onItemWearOn?.Invoke(item);
    public void ItemWearOff(InventoryItem item) => onItemWearOff?.Invoke(item);
    public void AddFashionPower(int count) => onFashionPowerAdd?.Invoke(count);
    /// <summary>
    /// Takes a GUID rather than an item, so a listener has to look the pet up by itself.
    /// </summary>
    public void PetChange(string petGuid) => onPetChange?.Invoke(petGuid);
}
