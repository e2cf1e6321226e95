using System.Collections;

namespace Purlpaws;

/// <summary>
/// Brings the current <see cref="Configuration"/>: at once the copy of the last download, then the fresh one.
/// </summary>
public sealed class ConfigurationAssistent : SingleCoreController
{
    /// <summary>A download has ended, or takes long. Whoever can use the present configuration may go on.</summary>
    public bool IsReady { get; private set; }

    /// <summary>A download has succeeded.</summary>
    public bool IsRemoteReady { get; private set; }

    Routine? download;

    /// <summary>Fetches the configuration again. Both flags stay as they are meanwhile.</summary>
    public void UpdateConfiguration() => LoadRemote();

    protected override void OnRegister()
    {
        LoadRemote();
        StartRoutine(StopWaiting());
    }

    /// <summary>A download that creeps must not hold the start: the copy here serves until it has come.</summary>
    IEnumerator StopWaiting()
    {
        yield return Wait.RealSeconds(ServerApi.RequestTimeout);
        IsReady = true;
    }

    void LoadRemote()
    {
        string url = ServerApi.ConfigurationUrl.value;
        if (TextCacheableDownloadHandler.LoadText(url) is { } stored && !Configuration.LoadFromJson(stored))
            CacheableDownloadHandler.RemoveCache(url);

        download?.Stop();
        download = StartRoutine(Download(url));
    }

    IEnumerator Download(string url)
    {
        while (!Core.Exists<Client>()) yield return null;

        var pauses = new RetryPauses();
        while (true)
        {
            var request = Request<string>.Get(url).SetTextParser(static text => text).SetCacheableDownloadHandler();
            yield return Core.Get<Client>()!.SendRoutine(request);

            bool success = !request.isError && Configuration.LoadFromJson(request.result);
            IsReady = true;
            IsRemoteReady |= success;
            if (success) yield break;

            if (!request.isError) request.ForgetAnswer();
            int pause = pauses.GetRetrySecondsAndIncrement();
            GameLogger.Backend.Warn("{0} could not be had ({1}); next try in {2} seconds",
                url, request.error?.ToString() ?? "unreadable", pause);
            yield return Wait.RealSeconds(pause);
        }
    }
}
