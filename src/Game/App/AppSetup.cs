namespace Purlpaws;

/// <summary>Sets up the splash, the ways between screens and the update popups.</summary>
sealed class AppSetup : Subsystem
{
    public override void RegisterTemplates()
    {
        ForceUpdateUI.Register();
        LoadingSceneUI.Register();
        CatPaw.Register();
        StartTroublePopup.Register();
    }

    public override void AddServices(StartStage stage, Node services)
    {
        if (stage != StartStage.UI) return;
        services.Add(new HintController());
        ForceUpdateHelper.AddDebug();
    }

    public override void AddScreens(ScreenList screens) => screens.Add<Splash>("Splash");
}
