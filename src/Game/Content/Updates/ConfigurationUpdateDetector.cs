namespace Purlpaws;

/// <summary>
/// Watches a document. A new one goes into the download cache, where the next start of the game finds it; the running
/// game keeps what it has.
/// </summary>
public sealed class ConfigurationUpdateDetector(
    string configURL, string updateCheckDateKey, int checkIntervalMinutes, Func<bool> isReady)
    : BaseUpdateDetector(updateCheckDateKey, checkIntervalMinutes, isReady)
{
    protected override async Task<bool> DoUpdate(CancellationToken token)
    {
        var request = Request<string>.Get(configURL).SetCacheableDownloadHandler();
        bool isDone = false;
        Core.Get<Client>()!.Send(request, _ => isDone = true, _ => isDone = true);
        // At once: by the next frame the answer could be in the cache.
        using var aborting = token.Register(request.Abort);
        try
        {
            await Tasks.Until(() => isDone, token);
        }
        catch (OperationCanceledException)
        {
            GameLogger.Log("{0} Update Check was cancelled", GetType().Name);
            return false;
        }
        isUpdateAvailable = request.cacheableDownloadHandler is { HasNews: true };
        OnCheckCompleted();
        return isUpdateAvailable;
    }
}
