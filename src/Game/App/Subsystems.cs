namespace Purlpaws;

/// <summary>Puts the game together from its subsystems.</summary>
static class Subsystems
{
    /// <summary>Within a stage, services start in this order: the profile comes after all that it loads into.</summary>
    static readonly Subsystem[] all =
    [
        new UISetup(),
        new CurtainSetup(),
        new AppSetup(),
        new BackendSetup(),
        new ContentSetup(),
        new PlatformSetup(),
        new AnalyticsSetup(),
        new EconomySetup(),
        new HudSetup(),
        new ShopSetup(),
        new PetSetup(),
        new PhotoBoothSetup(),
        new HomeSetup(),
        new WardrobeSetup(),
        new QuestsSetup(),
        new QuestScreensSetup(),
        new QuestPopupsSetup(),
        new AchievementsSetup(),
        new Match3Setup(),
        new LevelDesignSetup(),
        new BoostersSetup(),
        new AbilitiesSetup(),
        new ProfileSetup(),
        new LevelScreensSetup(),
        new WinSetup(),
        new KnittingSetup(),
        new KnittingPopupsSetup(),
        new MapSetup(),
        new MapViewSetup(),
        new GoldenFishesSetup(),
        new EventsSetup(),
        new SurveysSetup(),
        new RewardsCalendarSetup(),
        new MonthlyCollectionSetup(),
        new SocialHubSetup(),
        new VotingSetup(),
        new HutSetup(),
        new TutorialSetup(),
        new AccessibilitySetup(),
        new DebugSetup(),
    ];

    public static void RegisterTemplates()
    {
        foreach (var subsystem in all) subsystem.RegisterTemplates();
    }

    public static void ReadTables(Tables tables)
    {
        foreach (var subsystem in all) subsystem.ReadTables(tables);
    }

    /// <summary>The object with all services of one stage; it lives as long as the game.</summary>
    public static Node BuildServices(StartStage stage)
    {
        var services = new Node($"{stage} Services");
        services.KeepAcrossScenes();
        foreach (var subsystem in all) subsystem.AddServices(stage, services);
        return services;
    }

    /// <summary>All screens, and the manager that changes between them.</summary>
    public static void BuildScreens()
    {
        var root = new Node("Screens").Fill();
        var screens = new ScreenList(root);
        foreach (var subsystem in all) subsystem.AddScreens(screens);
        root.Add(new SceneController());
        root.Add(new FadeController());
        root.Add(new MapBackgroundTextureHolder());
        var manager =
            new SceneManager { scenes = [.. screens.All], startScene = screens.All.OfType<Splash>().Single() };
        // The bar of tabs comes first: whoever hears of a new screen finds it ready for taps.
        manager.SceneLoading += static (_, to) => Core.Map<UIBottomPanelManager>(bar =>
        {
            if (bar.ShouldChangeLayerOnLoading(to.GetSceneName())) bar.SetupForLoading();
        });
        manager.SceneLoaded += static _ => Core.Map<UIBottomPanelManager>(static bar => bar.SetupAfterLoading());
        root.Add(manager);
        root.Add(new PlaySessions());
    }
}
