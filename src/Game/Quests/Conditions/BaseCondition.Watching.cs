namespace Purlpaws;

// How a kind of condition hears of the game. A service may register later; Stop withdraws whatever was attached here.
public abstract partial class BaseCondition
{
    Subscriptions? subscriptions;

    /// <summary>
    /// Attaches the condition to whichever service of that type is registered, until the condition stops.
    /// </summary>
    protected void Watch<T>(Action<T> attach, Action<T> detach) where T : class
    {
        if (state == State.Started) (subscriptions ??= new()).Add(attach, detach);
    }

    /// <summary>Runs <see cref="ForceCheck"/> for each such service: at once if it is ready, else when it is.</summary>
    protected void CheckWhenReady<T>(Func<T, bool> isReady, Action<T, Action> add, Action<T, Action> remove)
        where T : class
    {
        T? awaited = null;
        Watch<T>(service =>
        {
            if (isReady(service)) ForceCheck();
            else add(awaited = service, OnReady);
        }, service => remove(service, OnReady));

        void OnReady()
        {
            if (awaited != null) remove(awaited, OnReady);
            ForceCheck();
        }
    }

    /// <summary>Runs <see cref="ForceCheck"/> when the profile is ready, and with each new level.</summary>
    protected void CheckOnEachLevel()
    {
        CheckWhenReady<ProfileAssistant>(static profile => profile.isReady,
            static (profile, check) => profile.onProfileReady += check,
            static (profile, check) => profile.onProfileReady -= check);
        Watch<ProfileAssistant>(
            profile => profile.onLevelUpdate += ForceCheck, profile => profile.onLevelUpdate -= ForceCheck);
    }

    /// <summary>Runs <see cref="ForceCheck"/> when the inventory is ready, and as such items come or go.</summary>
    protected void CheckOnEachItem(Func<Item, bool> isConcerned)
    {
        Watch<InventoryEventBus>(bus => bus.onItemAdded += OnChange, bus => bus.onItemAdded -= OnChange);
        Watch<InventoryEventBus>(bus => bus.onItemRemoved += OnChange, bus => bus.onItemRemoved -= OnChange);
        CheckWhenReady<Inventory>(static inventory => inventory.initialized,
            static (inventory, check) => inventory.onInventoryInitialized += check,
            static (inventory, check) => inventory.onInventoryInitialized -= check);

        void OnChange(InventoryItem owned, int amount, Payload payload)
        {
            if (owned.item is { } item && isConcerned(item)) ForceCheck();
        }
    }
}
