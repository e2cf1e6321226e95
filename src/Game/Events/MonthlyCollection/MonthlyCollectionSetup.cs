using Purlpaws.MonthlyCollection;

namespace Purlpaws;

/// <summary>Sets up the monthly collection.</summary>
sealed class MonthlyCollectionSetup : Subsystem
{
    public override void AddServices(StartStage stage, Node services)
    {
        if (stage != StartStage.Profile) return;
        services.Add(new MonthlyCollectionConfigProvider());
        services.Add(new MonthlyCollectionLogicInstaller());
    }
}
