namespace Purlpaws;

/// <summary>Sets up the screen on which the pet lives, and the places that it can live in.</summary>
sealed class HomeSetup : Subsystem
{
    public override void RegisterTemplates()
    {
        MainMenuUI.Register();
        MainMenuSelectorUI.Register();
        ToyStorageUI.Register();
    }

    public override void AddServices(StartStage stage, Node services)
    {
        if (stage == StartStage.Profile) services.Add(new ToyStorageController());
    }

    public override void AddScreens(ScreenList screens) => screens.Add<MainMenu>("Home");
}
