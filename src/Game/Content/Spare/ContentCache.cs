using System.Collections;
using System.Text.Json;
using Purlpaws.DLC;

namespace Purlpaws;

/// <summary>
/// This machine's copy of a <see cref="ContentMap"/>, checked against what is really cached, and which of its entries
/// are loaded. The game's own content comes by catalogs, so no scene holds one.
/// </summary>
public sealed class ContentCache : SingleCoreController
{
    /// <summary>
    /// A content map's bundles have their version in their address, and are all cached under this hash.
    /// </summary>
    public const string BundleHash = "00000001000000010000000100000001";

    /// <summary>The loaded content by address.</summary>
    readonly Dictionary<string, ContentDownloadInfo> loadedContent = new();

    bool isRunningResetCor;

    /// <summary>The check at the start has run.</summary>
    public bool isCacheReady { get; private set; }

    public bool isCacheInfoLoaded { get; private set; }
    public ContentMap cacheInfo { get; private set; } = new();

    static string CacheInfoPath => Folders.Data + "/contentCache.json";

    public static bool IsCached(ContentMapEntry entry) => entry.type switch
    {
        ContentType.JSON => FileCache.Contains(entry.url),
        ContentType.AssetBundle => BundleCache.Has(Path.GetFileNameWithoutExtension(entry.url), BundleHash),
        _ => true,
    };

    public void RememberLoadedContent(ContentMapEntry entry, object content) =>
        loadedContent[entry.url] = new ContentDownloadInfo(entry, content);

    /// <summary>Tells the databases that its records go, and unloads it.</summary>
    public void ForgetLoadedContent(string url)
    {
        if (!loadedContent.TryGetValue(url, out var loaded)) return;
        Core.GetOrDefault<DLCEventBus>()?.TriggerBeforeLoadedContentRelease(
            loaded.entry.domain, ContentLocation.Cache, loaded.entry.content);
        (loaded.content as AssetBundle)?.Unload();
        loadedContent.Remove(url);
    }

    /// <summary>Forgets what that entry replaces: all of its domain and tag that deliver one of its records.</summary>
    public void ForgetLoadedContent(ContentMapEntry entry)
    {
        var entries = cacheInfo.GetSafe(entry.domain).content;
        for (int i = entries.Count - 1; i >= 0; i--)
        {
            if (entries[i].tag != entry.tag || !entries[i].content.Exists(entry.Contains)) continue;
            ForgetLoadedContent(entries[i].url);
            entries.RemoveAt(i);
        }
        SaveCacheInfoToDisk();
    }

    public void AddToCacheInfo(ContentMapEntry entry, string version)
    {
        var map = cacheInfo[entry.domain] = cacheInfo.GetSafe(entry.domain);
        map.version = version;
        map.content.Add(entry);
        SaveCacheInfoToDisk();
    }

    public void SetCacheInfoVersion(string version)
    {
        cacheInfo.version = version;
        SaveCacheInfoToDisk();
    }

    public void ClearCache(Domain domain) => ClearCacheInfo(domain);

    public void ClearCache() => ClearCacheInfo();

    public void ClearCacheInfo(Domain domain)
    {
        cacheInfo[domain] = new DomainContentMap();
        SaveCacheInfoToDisk();
    }

    public void ClearCacheInfo()
    {
        cacheInfo = new ContentMap();
        SaveCacheInfoToDisk();
    }

    public void SaveCacheInfoToDisk() => SafeFile.Write(CacheInfoPath, DotNetJsonParser.Serialize(cacheInfo));

    public void LoadCacheInfoFromDisk()
    {
        cacheInfo = ReadCacheInfo() ?? new ContentMap();
        string expected = ServerApi.DlcVersion.value;
        if (cacheInfo.formatVersion != expected)
        {
            GameLogger.Resolver.Warn(
                "Cached DLC format version doesn't match expected ({0} vs {1}). Updateing version.",
                cacheInfo.formatVersion, expected);
            cacheInfo.formatVersion = expected;
            SaveCacheInfoToDisk();
        }
        isCacheInfoLoaded = true;
    }

    /// <summary>Drops the entries whose content is no longer cached.</summary>
    public void CheckIntegrity()
    {
        int missing = cacheInfo.content.Values.Sum(static map =>
            map.content.RemoveAll(static entry => !IsCached(entry)));
        if (missing > 0) SaveCacheInfoToDisk();
    }

    /// <summary>Forgets all that is loaded, and checks the cache again.</summary>
    public void Reset()
    {
        if (isRunningResetCor)
        {
            EngineLog.Info("ContentCache: cant' reset since another reset is in progress");
            return;
        }
        EngineLog.Info("ContentCache.Reset");
        (isCacheReady, isRunningResetCor) = (false, true);
        StartRoutine(ResetCor());
        ForgetAllLoadedContent();
    }

    protected override void OnRegister()
    {
        FileCache.Init();
        Node.KeepAcrossScenes();
    }

    protected override void OnStart()
    {
        LoadCacheInfoFromDisk();
        Reset();
        DebugPanel.AddDelegate("Nuke cache", "Delegates", () =>
        {
            ClearCacheInfo();
            BundleCache.Clear();
        });
    }

    protected override void OnUnregister() => ForgetAllLoadedContent();

    IEnumerator ResetCor()
    {
        while (!FileCache.ready || !isCacheInfoLoaded) yield return null;
        isCacheReady = true;
        CheckIntegrity();
        yield return Helpers.WaitForSubsystemCor<Resolver>();
        isRunningResetCor = false;
        EngineLog.Info("Done ResetCor");
    }

    void ForgetAllLoadedContent()
    {
        foreach (string url in loadedContent.Keys.ToList()) ForgetLoadedContent(url);
    }

    static ContentMap? ReadCacheInfo()
    {
        try
        {
            return DotNetJsonParser.Deserialize<ContentMap>(File.ReadAllText(CacheInfoPath));
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException or JsonException)
        {
            // It only lists what can be fetched again.
            return null;
        }
    }
}
