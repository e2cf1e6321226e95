/*
 * Keeps one analytics controller in Core between start and stop: Init starts whichever one is
 * registered there, and Uninit stops it before taking it out.
 */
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
        // Without a registered controller there is nothing to stop, so a second call does nothing.
        if (Core.GetOrDefault<IAnalyticController>() is not { } controller) return;
        controller.Uninit();
        Core.Unregister(controller);
    }

    public static void FlushEvents() => Core.Map<IAnalyticController>(static controller => controller.FlushEvents());
}
