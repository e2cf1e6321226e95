/*
 * Waits in a coroutine until time, content, save, config, inventory and the two managers are
 * there, then builds the collection's logic and starts it. Install keeps a strict order: logic
 * first, then the analytics that listen to it, then Initialize, and last the registration of the
 * running model. OnUnregister takes this back, and may come while the wait still runs and the
 * fields are null.
 */
using System.Collections;
using Purlpaws.Analytic;
using Purlpaws.DLC;
using Purlpaws.MonthlyCollection.Impl;
using Purlpaws.MonthlyCollection.Views;
using Purlpaws.TimerHelper;
using Tools.UnbiasedTimeProvider;

namespace Purlpaws.MonthlyCollection;

/// <summary>
/// Starts the monthly collection once all that it needs is there. A newer document counts from the next start of the
/// game.
/// </summary>
public sealed class MonthlyCollectionLogicInstaller : SingleCoreController
{
    MonthlyAnalyticsController? _analyticsController;
    IntervalTimerHelper? _intervalTimer;

    /// <summary>
    /// Turns true only after Initialize has returned, so CollectionLogic can be set while this is
    /// still false.
    /// </summary>
    public bool IsInitialized { get; private set; }
    public MonthlyCollectionLogic? CollectionLogic { get; internal set; }

    protected override void OnRegister()
    {
        // Only a root node is kept by itself; under a parent, the node lives as long as that
        // parent does.
        if (Node.Parent == null) Node.KeepAcrossScenes();
        EventReflection.Setup();
    }

    protected override void OnStart() => StartRoutine(Install());

    protected override void OnUnregister()
    {
        // The logic's Dispose only stops the timer. Its node was created here, so it is destroyed
        // here.
        _intervalTimer.Alive()?.Node.Destroy();
        if (CollectionLogic != null) Core.Unregister<IMonthlyCollectionSchedule>(CollectionLogic);
        Core.Unregister<IRunningCollection>();
        CollectionLogic?.Dispose();
        _analyticsController?.Dispose();
    }

    IEnumerator Install()
    {
        // The inventory, too: coupons that were earned before are paid at once.
        yield return Wait.For(static () => UnbiasedTime.Synced
            && Core.GetOrDefault<Resolver>() is { IsDownloadRequiredContent: true }
            && Core.GetOrDefault<SaveGameAssistant>() is { IsPersistedDataSynchronized: true }
            && Core.GetOrDefault<IMonthlyCollectionConfigProvider>() is { IsReady: true }
            && Core.GetOrDefault<Inventory>() is { initialized: true }
            && Core.Exists<UIManager>() && Core.Exists<SceneManager>());

        CollectionLogic = CreateLogic();
        // A collection may be new at this very start, and analytics wants to hear of it.
        _analyticsController = new(
            Core.GetOrDefault<IMonthlyAnalyticsLogger>(), CollectionLogic, Core.GetOrDefault<SceneManager>());
        CollectionLogic.Initialize();
        _analyticsController.UpdateLoggerMonthlyCollectionId();
        // This doesn't mean that the collection runs: below the required level, Initialize only
        // subscribes to level updates and activates later.
        IsInitialized = true;
        Core.Register<IRunningCollection>(CollectionLogic.Model);
    }

    MonthlyCollectionLogic CreateLogic()
    {
        // Read once and handed over; the config may be null, and the logic then takes 0 as the
        // required level.
        var config = Core.Get<IMonthlyCollectionConfigProvider>()?.Config;
        _intervalTimer = StaticIntervalTimerHelper.CreateInstance();
        // The logic owns the saves, the views and the time provider from here on, and disposes
        // them in its own Dispose.
        var logic = new MonthlyCollectionLogic(config,
            new MonthlyCollectionSaves(Core.Get<SaveGameAssistant>(), Core.Get<ProfileAssistant>()),
            new MonthlyCollectionViewsService(Core.Get<UIManager>()!),
            new StaticUnbiasedTimeProvider(), _intervalTimer,
            new MonthlyCollectionInventoryService(Core.Get<Inventory>()!));
        Core.Register<IMonthlyCollectionSchedule>(logic);
        if (PurlpawsEnvironment.envType != EnvType.Release) _ = new MonthlyCollectionDebug(logic, config);
        return logic;
    }
}
