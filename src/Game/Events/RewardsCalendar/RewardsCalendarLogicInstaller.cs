/*
 * Builds and starts the calendar's logic, and takes it down again. The first instance registers
 * itself and any further one destroys itself; OnStart then runs Install, which waits for its
 * conditions, creates the logic with its helpers, connects analytics and initializes it.
 */
using System.Collections;
using Purlpaws.Analytic;
using Purlpaws.DLC;
using Tools.UnbiasedTimeProvider;

namespace Purlpaws.RewardsCalendar;

/// <summary>
/// Starts the calendar once the clock, the content, the save and the document are there. A newer document counts from
/// the next start of the game.
/// </summary>
public sealed class RewardsCalendarLogicInstaller : Component
{
    RewardsCalendarAnalyticsController? _analyticsController;

    public bool IsInitialized { get; private set; }
    public RewardsCalendarLogic? RewardsCalendarLogic { get; private set; }

    protected override void OnCreate()
    {
        if (Core.Exists<RewardsCalendarLogicInstaller>())
        {
            Destroy();
            return;
        }
        Core.Register(this);
        if (Node.Parent == null) Node.KeepAcrossScenes();
    }

    protected override void OnStart() => StartRoutine(Install());

    protected override void OnDestroy()
    {
        // A duplicate also gets here when it is destroyed, and must not unregister the first
        // instance.
        if (Core.GetOrDefault<RewardsCalendarLogicInstaller>() == this) Core.Unregister(this);
        RewardsCalendarLogic?.Dispose();
        _analyticsController?.Dispose();
    }

    IEnumerator Install()
    {
        // A service that isn't registered yet fails its pattern and counts as not ready, so the
        // wait simply goes on.
        yield return Wait.For(static () => UnbiasedTime.Synced
            && Core.GetOrDefault<Resolver>() is { IsDownloadRequiredContent: true }
            && Core.GetOrDefault<SaveGameAssistant>() is { IsPersistedDataSynchronized: true }
            && Core.GetOrDefault<IRewardsCalendarConfigProvider>() is { IsReady: true });

        RewardsCalendarLogic = new(
            Core.Get<IRewardsCalendarConfigProvider>()!.Config!,
            new StaticUnbiasedTimeProvider(),
            new RewardsCalendarSaves(Core.Get<ProfileAssistant>()!),
            new RewardsCalendarViewsService(Core.GetOrDefault<UIManager>()),
            new RewardsCalendarInventory(Core.Get<Inventory>()));
        // Must come before Initialize, which updates the state at once and may report days missed
        // while the player was away.
        _analyticsController = new(Core.GetOrDefault<IRewardsCalendarLogger>(), RewardsCalendarLogic);
        RewardsCalendarLogic.Initialize();
        // Set last, so whoever sees true finds a running logic.
        IsInitialized = true;
    }
}
