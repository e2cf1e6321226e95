namespace Purlpaws;

/// <summary>Adds the placements' service. Loggers come later, from the <see cref="AppAnalyticsInstaller"/>.</summary>
sealed class AnalyticsSetup : Subsystem
{
    public override void AddServices(StartStage stage, Node services)
    {
        if (stage == StartStage.Profile) new Node("Placements", services).Add<PlacementAssistant>();
    }
}
