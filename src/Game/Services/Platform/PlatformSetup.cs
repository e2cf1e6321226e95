namespace Purlpaws;

/// <summary>Sets up what speaks with the games platform and the device.</summary>
sealed class PlatformSetup : Subsystem
{
    public override void AddServices(StartStage stage, Node services)
    {
        if (stage != StartStage.Profile) return;
        services.Add(new DiskSpaceChecker());
        services.Add(new OrvantaController());
    }
}
