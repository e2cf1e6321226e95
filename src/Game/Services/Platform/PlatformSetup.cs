using Orvanta;

namespace Purlpaws;

/// <summary>Sets up what speaks with the games platform and the device.</summary>
sealed class PlatformSetup : Subsystem
{
    public override void RegisterTemplates() => RateUsPopupUI.Register();

    public override void AddServices(StartStage stage, Node services)
    {
        // While the first scene is being built, so before any service wakes.
        if (OrvantaGamesSdk.Instance == null) Initialization.Initialize();
        if (stage != StartStage.Profile) return;
        services.Add(new EasyAlert());
        services.Add(new DiskSpaceChecker());
        services.Add(new OrvantaController());
        services.Add(new NotificationsController());
        services.Add(new DynamicAppIconsService());
        services.Add(new RateUsService());
        services.Add(new ServiceAssistant());
        // On an object of its own: policy screens would call it by that name.
        new Node(nameof(ContestPolicyListener), services).Add(new ContestPolicyListener());
    }
}
