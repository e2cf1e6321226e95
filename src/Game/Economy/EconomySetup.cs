/*
 * Registers the loaders for items and their views, reads the item tables and adds the inventory to
 * the services.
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
        // Both domains get the same label and the same Read, but build different things from the
        // entries.
        DataBaseLoader.Offer(Domain.Items, label, Read, ItemTables.BuildItems);
        DataBaseLoader.Offer(Domain.ItemViews, label, Read, ItemTables.BuildViews);

        static List<ItemTables.Entry> Read() => ItemTables.Read(new Tables());
    }

    public override void ReadTables(Tables tables) => ItemTables.Read(tables);

    public override void AddServices(StartStage stage, Node services)
    {
        // Without this check each stage that is started would add another Inventory.
        if (stage != StartStage.Profile) return;
        services.Add(new Inventory());
    }
}
