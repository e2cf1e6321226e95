/*
 * Brings the economy into the game in three steps: loaders for the item, view and store databases,
 * a reading of the tables with a check of the offers, and the services of a profile. Items are
 * read before the store in each case, because the store's reader needs them.
 */
using Purlpaws.DLC;

namespace Purlpaws;

/// <summary>Sets up items, the inventory and the shop.</summary>
sealed class EconomySetup : Subsystem
{
    public override void RegisterTemplates()
    {
        CurrencyBubble.Register();
        const string label = ResolverConstants.ITEMS_LABEL;
        DataBaseLoader.Offer(Domain.Items, label, Read, ItemTables.BuildItems);
        DataBaseLoader.Offer(Domain.ItemViews, label, Read, ItemTables.BuildViews);
        DataBaseLoader.Offer(Domain.Store, label, ReadStore, static shelves => new StoreDB { dataList = [.. shelves] });
        StoreFootprint.Register();

        // The items' faults are logged where they are read for their own database.
        static List<StorePackageCollection> ReadStore() =>
            StoreTables.Read(new Tables(), ItemTables.Read(new Tables(report: static _ => { })));

        // Each database that is built reads the tables afresh through its own Tables.
        static List<ItemTables.Entry> Read() => ItemTables.Read(new Tables());
    }

    public override void ReadTables(Tables tables)
    {
        // The order matters: the store is read against these items, and the check of the offers
        // needs both results.
        var sold = ItemTables.Read(tables);
        var store = StoreTables.Read(tables, sold);
        StoreTables.ReadPromotions(tables);
        OfferCheck.Run(tables, sold, store);
    }

    public override void AddServices(StartStage stage, Node services)
    {
        if (stage != StartStage.Profile) return;
        var inventory = services.Add(new Inventory());
        // Handlers run in the order they are added, so the counters refresh before the cheat
        // buttons are made.
        inventory.onInventoryInitialized += ItemCounter.RefreshAll;
        inventory.onInventoryInitialized += new InventoryCheats(inventory).AddButtons;
        services.Add(new StoreManager()).Sold += static () => AudioAssistant.Shot("BuyingItems");
        services.Add(new TimedAbilityController());
        services.Add(new MailBox());
    }
}
