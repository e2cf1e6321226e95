namespace Purlpaws;

/// <summary>Starts and ends the reporting of events.</summary>
public static partial class AppAnalyticsInstaller
{
    public static void InitAnalyticController(AnalyticState? state)
    {
        Core.RegisterIfNotExist<IAnalyticController>(new AnalyticsController());
        Core.Get<IAnalyticController>()!.Init(state);
    }

    public static void UninitAnalyticController()
    {
        if (Core.GetOrDefault<IAnalyticController>() is not { } controller) return;
        controller.Uninit();
        Core.Unregister(controller);
    }

    public static void FlushEvents() => Core.Map<IAnalyticController>(static controller => controller.FlushEvents());
}

/// <summary>Reports when people play, and what they look at.</summary>
public partial interface ISessionAnalyticsLogger
{
    void LogNewProfileCreated();

    /// <param name="force">Reported even after a pause that was too short to count.</param>
    void LogPlayerSessionStart(bool force);

    void LogPlayerSessionEnd(string location);
    void LogPlayerEnterScreen(Scene scene, float time);
    void LogPlayerExitScreen(Scene scene, float time);

    /// <summary>A new player has drawn <see cref="ABGroup.Group"/>.</summary>
    void LogAbGroupAdded();
}

public partial interface IShopAnalyticsLogger
{
    void LogShopVisit(string previousScreen);
}

public partial interface IWardrobeAnalyticsLogger
{
    void LogWardrobeEnter(string previousScreen);
    void LogWardrobeExit(string nextScreen);
}
