/*
 * Owns the one analytics controller and the loggers that write to it, and publishes them in Core
 * under their interfaces. Init builds the list of services once and registers it;
 * InitAnalyticController registers the list again and then gives the controller its sinks.
 * Stopping only takes the sinks away, so the same loggers work again after the next start.
 */
namespace Purlpaws;

/// <summary>Makes the controller and the topic loggers, and starts and stops the reporting of events.</summary>
public sealed class AppAnalyticsInstaller : Singleton<AppAnalyticsInstaller>
{
    readonly AnalyticsController controller = new(new EventFile(Path.Combine(Folders.Data, EventFile.FileName)));

    /// <summary>The services with the interface of each, in the order of registration.</summary>
    readonly List<(Type Type, object Service)> services = new();

    public void InitAnalyticController(AnalyticState? state)
    {
        // Puts back the services that have left Core since Init; the tracker below is looked up
        // there.
        Register();
        controller.Init(state);
        // Comes after the controller's Init, since an event logged before it would find no sinks.
        Core.Get<IOnboardingAnalyticsTracker>()?.TrackAppOpen();
    }

    public void FlushEvents() => controller.FlushEvents();

    /// <summary>The loggers stay registered; what they log goes nowhere until the next start.</summary>
    public void UninitAnalyticController() => controller.Uninit();

    protected override void Init()
    {
        Add<IAnalyticController>(controller);
        Add<ITutorialAnalyticsLogger>(new TutorialAnalyticsLogger(controller));
        Add<IOnboardingAnalyticsTracker>(new OnboardingAnalyticsTracker(controller));
        Add<ILevelAnalyticsLogger>(new LevelAnalyticsLogger(controller));
        // Kept in a variable because the monthly and calendar loggers below are built on the same
        // economy logger.
        var economy = Add<IEconomyAnalyticsLogger>(new EconomyAnalyticsLogger(controller));
        Add<IFashionAnalyticsLogger>(new FashionAnalyticsLogger(controller));
        Add<ICatAnalyticsLogger>(new CatAnalyticsLogger(controller));
        Add<ISessionAnalyticsLogger>(new SessionAnalyticsLogger(controller));
        Add<IGoldenFishAnalyticsLogger>(new GoldenFishAnalyticsLogger(controller));
        Add<IQuestsAnalyticsLogger>(new QuestsAnalyticsLogger(controller));
        Add<ISocialAnalyticsLogger>(new SocialAnalyticsLogger());
        Add<IMonthlyAnalyticsLogger>(new MonthlyAnalyticsLogger(controller, economy));
        Add<ISpecialAbilitieslAnalyticsLogger>(new SpecialAbilitieslAnalyticsLogger(controller));
        Add<IAccountAnalyticsLogger>(new AccountAnalyticsLogger(controller));
        Add(ITelemetryLogger.Logger);
        Add<IRewardsCalendarLogger>(new RewardsCalendarLogger(controller, economy));
        Add<IShopAnalyticsLogger>(new ShopAnalyticsLogger(controller));
        Add<IWardrobeAnalyticsLogger>(new WardrobeAnalyticsLogger(controller));
        Add<IRateUsAnalyticsLogger>(new RateUsAnalyticsLogger(controller));
        Register();
        DebugPanel.AddDelegate("Show Events", "Analytics", controller.Window.Toggle);
    }

    protected override void UnInit() => controller.Uninit();

    /// <summary>
    /// The type argument becomes the key in Core, so callers name the interface; inferred from a
    /// new logger, it would be the class instead.
    /// </summary>
    T Add<T>(T service) where T : class
    {
        services.Add((typeof(T), service));
        return service;
    }

    /// <summary>A type that is registered already keeps its object.</summary>
    void Register()
    {
        foreach (var (type, service) in services) Core.Register(type, service, strict: false);
    }
}
