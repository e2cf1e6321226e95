using Purlpaws.DLC;

namespace Purlpaws;

/// <summary>Sets up items, the inventory and the shop.</summary>
sealed class EconomySetup : Subsystem
{
    public override void RegisterTemplates()
    {
        CurrencyBubble.Register();
        // TODO(economy): offer the items and their views from their tables
        DataBaseLoader.Offer(Domain.Items, static () => new ItemDB());
        DataBaseLoader.Offer(Domain.ItemViews, static () => new ItemViewDB());
    }

    public override void AddServices(StartStage stage, Node services)
    {
        if (stage != StartStage.Profile) return;
        services.Add(new Inventory());
    }
}
