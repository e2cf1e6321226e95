/*
 * Asks the Resolver for changed content lists when the base class finds a check due; any entry in
 * the answer counts as an update.
 */
using Purlpaws.DLC;

namespace Purlpaws;

/// <summary>Watches the lists of the game's content.</summary>
public sealed class CatalogUpdateDetector(string updateCheckDateKey, int checkIntervalMinutes, Func<bool> isReady)
    : BaseUpdateDetector(updateCheckDateKey, checkIntervalMinutes, isReady)
{
    protected override async Task<bool> DoUpdate(CancellationToken token)
    {
        try
        {
            isUpdateAvailable = await Core.Get<Resolver>()!.CheckForUpdates(token) is { Count: > 0 };
        }
        catch (Exception error)
        {
            bool isCancelled = error is OperationCanceledException;
            GameLogger.Log("Catalog Check updates was {0}", isCancelled ? "cancelled" : "failed");
            if (!isCancelled) GameLogger.Warn("Catalog Check update error: {0}", error);
            // The earlier answer stays in isUpdateAvailable, and as OnCheckCompleted is skipped,
            // the next check doesn't have to wait out the interval.
            return false;
        }
        OnCheckCompleted();
        return isUpdateAvailable;
    }
}
