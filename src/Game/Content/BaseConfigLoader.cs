using System.Collections;
using GameLogging;

namespace Purlpaws;

/// <summary>
/// Loads a document that tunes a feature: at once the copy of the last download, or else the one that comes with the
/// game; then the current one, trying until it has come.
/// </summary>
/// <param name="_configNamePrefix">The document's name in the log, such as "Global".</param>
/// <param name="_localConfig">The text that comes with the game; null if there is none.</param>
public abstract class BaseConfigLoader<T>(string _configNamePrefix, string? _localConfig) where T : class
{
    const float SecondsUntilHostGoes = 1;

    readonly RetryPauses pauses = new();

    public string PathInProject => $"Data/{Name}Config/{_configName}";
    public string ConfigLocalPath => Path.Combine(Assets.Folder, PathInProject);

    protected Category LogCategory => field ??= new Category($"{Name} config");

    string Name => _configNamePrefix;
    string _configName => $"{Name.ToLowerInvariant()}_config.json";
    CatLogger Log => GameLogger.GetLogger(LogCategory);

    /// <summary>The address of the current document; empty if there is none.</summary>
    protected abstract string GetCdnConfigPath();

    /// <param name="onUpdated">Gets each document; the first one inside this call, null if there is none.</param>
    /// <param name="onRemoteReady">Gets the current one.</param>
    public void LoadDto(Action<T?>? onUpdated, Action<T?>? onRemoteReady)
    {
        var host = new Node($"!{Name}_config_loader").Add<SingleCoroutineBehaviour>();
        host.Node.KeepAcrossScenes();
        LoadFromCacheSafe(onUpdated);
        host.Run(Load(host, onUpdated, onRemoteReady));
    }

    void LoadFromCacheSafe(Action<T?>? onUpdated)
    {
        try
        {
            var document = LoadLocal(CacheableDownloadHandler.GetCacheDataPath(GetCdnConfigPath()));
            if (document != null) Log.Info("{0} config loaded from Cache", Name);
            else Log.Info("No cache for {0} loading local config:\n{1}", Name, ConfigLocalPath);
            onUpdated?.Invoke(document ?? LoadLocal(""));
        }
        catch (Exception error)
        {
            Log.Warn("Unable to load {0} config from Cache: {1}.\n{2}", Name, error.Message, error.StackTrace);
        }
    }

    /// <summary>Reads a copy of the document on this machine; null, with a message, if it cannot be read.</summary>
    /// <param name="jsonPath">Empty for the copy that comes with the game.</param>
    T? LoadLocal(string jsonPath)
    {
        if (jsonPath == "")
        {
            EngineLog.Info($"Using local config: {_configName}");
        }
        else if (!File.Exists(jsonPath))
        {
            // No warning: every first start is without a stored copy.
            EngineLog.Info($"Can't load {Name} config from {jsonPath}");
            return null;
        }
        try
        {
            string? text = jsonPath == "" ? _localConfig : File.ReadAllText(jsonPath);
            if (string.IsNullOrEmpty(text)) return Refuse(text == null ? ". None comes with the game." : "");
            Log.Info("Loading {0} config", Name);
            return LoadFromJson(text);
        }
        catch (Exception error)
        {
            return Refuse($". {error}");
        }

        T? Refuse(string reason)
        {
            EngineLog.Warning($"Can't load {Name} config{reason}");
            return null;
        }
    }

    IEnumerator Load(SingleCoroutineBehaviour host, Action<T?>? onUpdated, Action<T?>? onRemoteReady)
    {
        T? document;
        while (true)
        {
            while (!Core.Exists<Client>()) yield return null;
            string address = GetCdnConfigPath();
            if (string.IsNullOrWhiteSpace(address))
            {
                Log.Info("CDN path is not set for {0} config. Skip loading", Name);
                yield break;
            }

            Log.Info("Begin loading {0} config from {1}", Name, address);
            var request = Request<string>.Get(address).SetTextParser(static text => text)
                .SetMaxTime(ServerApi.RequestTimeout).SetCacheableDownloadHandler();
            yield return Core.Get<Client>()!.SendRoutine(request);
            // The client has gone, and has taken the request with it.
            if (request.wasAborted) continue;
            if (TryRead(request, address, out document, out int pause)) break;
            yield return Wait.Seconds(pause);
        }

        pauses.Reset();
        // What goes wrong in a caller is no fault of the document.
        onUpdated.SafeInvoke(document);
        onRemoteReady.SafeInvoke(document);
        yield return Wait.Seconds(SecondsUntilHostGoes);
        host.Node.Destroy();
    }

    /// <param name="pause">After a failure, the seconds until the next try.</param>
    bool TryRead(Request<string> request, string address, out T? document, out int pause)
    {
        (document, pause) = (null, 0);
        if (request.isError)
        {
            pause = pauses.GetRetrySecondsAndIncrement();
            Log.Warn("Error while loading {0} config: {1}.\nWill retry in {2} seconds.", Name, request.error, pause);
            return false;
        }
        try
        {
            document = ReadDownload(request.result, address);
            return true;
        }
        catch (Exception error)
        {
            pause = pauses.GetRetrySecondsAndIncrement();
            Log.Warn("Error while parsing {0} config: {1}.\nWill retry in {2} seconds.\nCleaning cache for: {3}{4}",
                Name, error.Message, pause, request.url, error.StackTrace);
            request.ForgetAnswer();
            return false;
        }
    }

    T? ReadDownload(string? text, string address)
    {
        Log.Info("{0} config loaded from {1}", Name, address);
        if (string.IsNullOrEmpty(text))
            throw new InvalidDataException($"Unexpected empty config JSON for: {Name} config");
        if (LoadFromJson(text) is { } document) return document;

        GameLogger.Error("Downloaded empty config {0} - loading local version", address);
        return LoadLocal("");
    }

    static T? LoadFromJson(string jsonString) => DotNetJsonParser.PolyDeserialize<T>(jsonString);
}
