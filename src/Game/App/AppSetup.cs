namespace Purlpaws;

/// <summary>Sets up the splash, the ways between screens, the bar of tabs and the update popups.</summary>
sealed class AppSetup : Subsystem
{
    public override void RegisterTemplates()
    {
        ForceUpdateUI.Register();
        LoadingSceneUI.Register();
        CatPaw.Register();
        BottomPanelUI.Register();
        BottomPanelPopupUI.Register();
        StartTroublePopup.Register();
    }

    public override void AddServices(StartStage stage, Node services)
    {
        if (stage != StartStage.UI) return;
        services.Add(new HintController());
        services.Add(new UIBottomPanelManager());
    }

    public override void AddScreens(ScreenList screens) => screens.Add<Splash>("Splash");
}
