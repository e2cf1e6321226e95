namespace Purlpaws;

/// <summary>
/// Brings the current <see cref="Configuration"/>: at once the copy of the last download, then the fresh one.
/// </summary>
public sealed class ConfigurationAssistent : SingleCoreController
{
    /// <summary>A download was tried: whoever can do with what there is need not wait longer.</summary>
    public bool IsReady { get; private set; }

    /// <summary>A download has succeeded.</summary>
    public bool IsRemoteReady { get; private set; }

    Routine? download;

    /// <summary>Fetches it again; both flags stay as they are meanwhile.</summary>
    public void UpdateConfiguration() => LoadRemote();

    protected override void OnRegister() => LoadRemote();

    void LoadRemote()
    {
        string url = ServerApi.ConfigurationUrl.value;
        if (TextCacheableDownloadHandler.LoadText(url) is { } stored && !Configuration.LoadFromJson(stored))
            CacheableDownloadHandler.RemoveCache(url);

        download?.Stop();
        download = StartRoutine(DocumentDownload.Run(url, Configuration.LoadFromJson, success =>
        {
            IsReady = true;
            IsRemoteReady |= success;
        }));
    }
}
