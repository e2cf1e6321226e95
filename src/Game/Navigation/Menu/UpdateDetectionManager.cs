using System.Collections;
using Purlpaws.DLC;

namespace Purlpaws;

/// <summary>
/// Finds out whether there is new content or a new document while the game runs. It only tells: everything new is
/// loaded at the next start.
/// </summary>
public sealed class UpdateDetectionManager : SingleCoreController
{
    BaseUpdateDetector[]? updateDetectors;
    bool isCheckingUpdates;

    /// <summary>There is new content or a new document. Once true, this stays so.</summary>
    public bool isUpdateAvailable { get; private set; }

    protected override void OnStart() => StartRoutine(Begin());

    IEnumerator Begin()
    {
        yield return Wait.For(static () => UnbiasedTime.Synced);
        Init();
        StartUpdatesCheckAsync();
    }

    /// <summary>Asks the sources one after the other, up to the first that has news.</summary>
    public void StartUpdatesCheckAsync()
    {
        if (updateDetectors != null && !isCheckingUpdates) CheckUpdatesTask(updateDetectors).Forget();
    }

    protected override void OnDestroy()
    {
        base.OnDestroy();
        foreach (var detector in updateDetectors ?? []) detector.Dispose();
    }

    void Init()
    {
        int catalogs = ProjectParameters.IncomingUpdateCheckInterval;
        int documents = ProjectParameters.ConfigsUpdateCheckIntervalMinutes;
        updateDetectors =
        [
            // A restart while tables are still on their way would begin their download anew.
            new CatalogUpdateDetector("catalog_last_update_check_date", catalogs, static () => UnbiasedTime.Synced
                && IsReady<Resolver>(static resolver => resolver is { IsInited: true, IsFetchingTables: false })),
            new ConfigurationUpdateDetector(ServerApi.ConfigurationUrl.value, "configuration_last_update_check_date",
                documents, static () => IsReady<ConfigurationAssistent>(static assistant => assistant.IsRemoteReady)),
            new ConfigurationUpdateDetector(ServerApi.GlobalConfigUrl.value, "global_config_last_update_check_date",
                documents, static () => IsReady<IGlobalConfig>(static config => config.IsRemoteReady)),
            new ConfigurationUpdateDetector(ServerApi.GoldenFishesConfigUrl.value,
                "golden_fish_config_last_update_check_date",
                documents, static () => IsReady<IGoldenFishesSchedule>(static fishes => fishes.IsRemoteReady)),
        ];

        static bool IsReady<T>(Func<T, bool> ask) where T : class => Core.Map(ask, false);
    }

    async Task CheckUpdatesTask(BaseUpdateDetector[] detectors)
    {
        isCheckingUpdates = true;
        try
        {
            foreach (var detector in detectors)
            {
                if (isUpdateAvailable) break;
                isUpdateAvailable = await detector.CheckUpdate(DestroyToken);
                if (isUpdateAvailable)
                    GameLogger.Log("[Check Updates Manager] detector type: {0}", detector.GetType().Name);
            }
        }
        catch (Exception error) when (error is not OperationCanceledException)
        {
            GameLogger.Error("Exception thrown during updates task: '{0}'", error.Message);
        }
        finally
        {
            isCheckingUpdates = false;
        }
        GameLogger.Log("[Check Updates Manager] Update available: {0}", isUpdateAvailable);
        CurtainMenuUI.Current?.StartShowBadge(isUpdateAvailable);
    }
}
