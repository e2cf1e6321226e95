namespace Purlpaws;

/// <summary>Sets up items, the inventory and the shop.</summary>
sealed class EconomySetup : Subsystem
{
    public override void RegisterTemplates() => CurrencyBubble.Register();

    public override void AddServices(StartStage stage, Node services)
    {
        if (stage != StartStage.Profile) return;
        services.Add(new ItemDBLoader());
        services.Add(new Inventory());
    }
}
