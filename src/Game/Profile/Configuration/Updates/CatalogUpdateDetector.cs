/*
 * Asks the content Resolver for updates and tells the base class whether there are some; null or
 * an empty list means none.
 */
using Purlpaws.DLC;

namespace Purlpaws;

/// <summary>Watches the lists of the game's content.</summary>
public sealed class CatalogUpdateDetector(string updateCheckDateKey, int checkIntervalMinutes, Func<bool> isReady)
    : BaseUpdateDetector(updateCheckDateKey, checkIntervalMinutes, isReady)
{
    protected override async Task<bool?> DoUpdate(CancellationToken token)
    {
        try
        {
            return await Core.Get<Resolver>()!.CheckForUpdates(token) is { Count: > 0 };
        }
        catch (Exception error) when (error is not OperationCanceledException)
        {
            // With null the base class doesn't note the time, so the next call asks again; a
            // cancellation goes on to the caller.
            GameLogger.Warn("Catalog Check update error: {0}", error);
            return null;
        }
    }
}
