using System.Text.Json;

namespace Purlpaws;

/// <summary>
/// Loads a document that tunes a feature: at once the copy of the last download, or else the one that comes with the
/// game; then the current one.
/// </summary>
public abstract class BaseConfigLoader<T>(string configName, string? localConfig) where T : class
{
    /// <summary>Where the current document is; empty if there is none.</summary>
    protected abstract string GetCdnConfigPath();

    /// <param name="onUpdated">Gets each document; the first one inside this call, null if there is none.</param>
    /// <param name="onRemoteReady">Gets the current one.</param>
    public void LoadDto(Action<T?>? onUpdated, Action<T>? onRemoteReady)
    {
        string url = GetCdnConfigPath();
        onUpdated.SafeInvoke(LoadStored(url) ?? LoadFromJson(localConfig));
        if (string.IsNullOrWhiteSpace(url)) return;

        var host = new Node($"!{configName}_config_loader");
        host.KeepAcrossScenes();
        host.Add<SingleCoroutineBehaviour>().Run(DocumentDownload.Run(url, Take, success =>
        {
            if (success) host.Destroy();
        }));

        bool Take(string text)
        {
            if (LoadFromJson(text) is not { } document) return false;
            onUpdated.SafeInvoke(document);
            onRemoteReady.SafeInvoke(document);
            return true;
        }
    }

    T? LoadStored(string url)
    {
        if (TextCacheableDownloadHandler.LoadText(url) is not { } text) return null;
        var document = LoadFromJson(text);
        if (document == null) CacheableDownloadHandler.RemoveCache(url);
        return document;
    }

    T? LoadFromJson(string? text)
    {
        try
        {
            return string.IsNullOrEmpty(text) ? null : DotNetJsonParser.PolyDeserialize<T>(text);
        }
        catch (JsonException error)
        {
            GameLogger.Warn("The {0} config cannot be read: {1}", configName, error.Message);
            return null;
        }
    }
}
