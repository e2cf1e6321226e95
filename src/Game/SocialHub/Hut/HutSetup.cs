namespace Purlpaws;

/// <summary>Sets up the fashion hut, and the services that tell whether it is open.</summary>
sealed class HutSetup : Subsystem
{
    public override void RegisterTemplates()
    {
        FashionHutLobbyUI.Register();
        FashionWeekAnnouncementPopup.Register();
    }

    public override void AddServices(StartStage stage, Node services)
    {
        if (stage != StartStage.Profile) return;
        services.Add(new SocialHubController());
        services.Add(new SocialHubUIController());
    }

    public override void AddScreens(ScreenList screens) => screens.Add<FashionHut>("Fashion Hut");
}
