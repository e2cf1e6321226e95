using System.Text;

namespace Purlpaws;

/// <summary>Where the data of a cached download came from.</summary>
public enum CachableDownloadResult
{
    None = 0,
    OfflineWithCache = 1,
    OfflineNoCache = 2,
    OnlineNoChanges = 3,

    /// <summary>The server had a newer version, which is stored now.</summary>
    OnlineWithRedownload = 4,
}

/// <summary>
/// Keeps the last copy of a downloaded document with the ETag that its server gave it, so that only news travel and a
/// start without a network still has it. Reading the data decides between the answer and that copy.
/// </summary>
public class CacheableDownloadHandler : DownloadHandler, IDisposable
{
    public const string DATA_POSTFIX = "_d", ETAG_POSTFIX = "_e";

    readonly HttpRequest webRequest;

    /// <summary>Guards <see cref="stream"/>, which the exchange's thread fills.</summary>
    readonly Lock receiving = new();

    MemoryStream? stream;
    byte[]? buffer;
    (string? Etag, byte[] Data)? formerCopy;

    /// <summary>Becomes the receiver of the request's answer.</summary>
    /// <param name="capacity">How long a body is expected; a longer one fits too.</param>
    public CacheableDownloadHandler(HttpRequest webRequest, int capacity)
    {
        this.webRequest = webRequest;
        stream = new MemoryStream(capacity);
        webRequest.Receiver = ReceiveData;
        webRequest.BodyCompleted = CompleteContent;
    }

    public CachableDownloadResult cachableDownloadResult { get; private set; }

    /// <summary>
    /// The stored copy has changed. Many servers send the same document once more after its file was written anew.
    /// </summary>
    public bool HasNews => cachableDownloadResult == CachableDownloadResult.OnlineWithRedownload
        && formerCopy?.Data.AsSpan().SequenceEqual(buffer) != true;

    /// <summary>The whole body has come.</summary>
    public bool isDone { get; private set; }

    protected string Url => webRequest.Address;

    static string webCachePath => Path.Combine(Folders.Cache, "ConfigCache");

    /// <summary>The path of an address's cached answer, without the extension of either file.</summary>
    public static string GetCachePath(string url) => Path.Combine(webCachePath,
        Helpers.sha1_hash(Convert.ToBase64String(Encoding.UTF8.GetBytes(Addresses.Escape(url)))));

    public static string GetCacheDataPath(string url) => GetCachePath(url) + DATA_POSTFIX;

    /// <summary>There is a stored copy. It needs both files; one of them alone is none.</summary>
    public static bool isCacheExists(string url) => File.Exists(GetCacheDataPath(url)) && File.Exists(EtagPath(url));

    /// <summary>The tag of the stored copy; null if there is none.</summary>
    public static string? GetCacheEtag(string url) => Read(url, EtagPath(url)) is { } etag ? Decode(etag) : null;

    /// <summary>The body of the stored copy; null if there is none.</summary>
    public static byte[]? LoadCache(string url) => Read(url, GetCacheDataPath(url));

    /// <summary>Throws what the file system throws.</summary>
    public static void SaveCache(string url, string? etag, byte[] datas)
    {
        // The ETag last: beside older data it would have the server confirm those for ever.
        SafeFile.Write(GetCacheDataPath(url), datas);
        SafeFile.Write(EtagPath(url), etag ?? "");
    }

    public static void RemoveCache(string url) => Try(url, "removed", () =>
    {
        foreach (string path in new[] { EtagPath(url), GetCacheDataPath(url) }.Where(File.Exists)) File.Delete(path);
    });

    /// <summary>The new document is of no use: the copy that it has replaced serves on.</summary>
    public void RestoreFormerCopy()
    {
        if (cachableDownloadResult != CachableDownloadResult.OnlineWithRedownload) return;
        if (formerCopy is var (etag, former)) Try(Url, "kept", () => SaveCache(Url, etag, former));
        else RemoveCache(Url);
    }

    public void Dispose() => TakeReceived();

    /// <summary>Takes a piece of the body; false refuses the rest.</summary>
    protected virtual bool ReceiveData(ReadOnlySpan<byte> piece)
    {
        lock (receiving)
        {
            if (stream == null) EngineLog.Warning("Stream is access after it's disposed");
            if (stream == null || stream.Length + piece.Length > HttpRequest.MaxBodyBytes) return false;
            stream.Write(piece);
            return true;
        }
    }

    protected virtual void CompleteContent() => isDone = true;

    protected override byte[]? GetData()
    {
        Connection.CheckForInternetConnection();
        if (buffer != null) return buffer;

        bool isOnline = Connection.IsConnected || webRequest.IsInProcess;
        if (!isOnline && LoadCache(Url) is { } stored)
            Decide(CachableDownloadResult.OfflineWithCache, stored, $"Offline cache used\n$Path: {DataPath}");
        else if (isDone && webRequest.Status == 200 && TakeReceived() is { } received)
            Store(received);
        else if (!isOnline)
            Decide(CachableDownloadResult.OfflineNoCache, null, "Offline with no cache:");
        else if (webRequest.Status == 304)
            Decide(CachableDownloadResult.OnlineNoChanges, LoadCache(Url), $"Cache hit!\n$Path: {DataPath}");

        // A body that is still coming may yet be the answer.
        if (buffer != null || webRequest.IsDone) TakeReceived();
        return buffer;
    }

    string DataPath => GetCacheDataPath(Url);

    void Store(byte[] received)
    {
        if (LoadCache(Url) is { } former) formerCopy = (GetCacheEtag(Url), former);
        Try(Url, "kept", () => SaveCache(Url, webRequest.ResponseHeaders.GetValueOrDefault("Etag"), received));
        Decide(CachableDownloadResult.OnlineWithRedownload, received,
            $"Download is completed successfully.\nPath: {DataPath}");
    }

    void Decide(CachableDownloadResult result, byte[]? data, string why)
    {
        (cachableDownloadResult, buffer) = (result, data);
        EngineLog.Info($"CacheableDownloadHandler: {why}\nURL: {Url}");
    }

    /// <summary>Returns what has come so far, and keeps nothing; null if that was done before.</summary>
    byte[]? TakeReceived()
    {
        lock (receiving)
        {
            byte[]? received = stream?.ToArray();
            stream = null;
            return received;
        }
    }

    static string EtagPath(string url) => GetCachePath(url) + ETAG_POSTFIX;

    static byte[]? Read(string url, string path)
    {
        byte[]? content = null;
        if (isCacheExists(url)) Try(url, "read", () => content = File.ReadAllBytes(path));
        return content;
    }

    /// <summary>A cache that fails costs a download, never the document.</summary>
    static void Try(string url, string done, Action action)
    {
        try
        {
            action();
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            GameLogger.Backend.Warn("The copy of {0} cannot be {1}: {2}", url, done, error.Message);
        }
    }
}

/// <summary>The cache for documents of text.</summary>
public sealed class TextCacheableDownloadHandler(HttpRequest webRequest)
    : CacheableDownloadHandler(webRequest, MAX_BUFFER_SIZE)
{
    public const int MAX_BUFFER_SIZE = 1024 * 1024;

    string? json;

    /// <summary>The text, read once.</summary>
    public string? JSON => json ??= text;

    /// <summary>The stored copy, whatever the answer is; null if there is none.</summary>
    public string? CachedText => LoadText(Url);

    /// <summary>The stored copy of that address; null if there is none, or an empty one.</summary>
    public static string? LoadText(string url) => LoadCache(url) is { Length: > 0 } stored ? Decode(stored) : null;

    /// <summary>Lets a request ask only for what is newer than the stored copy.</summary>
    public static TextCacheableDownloadHandler SetupHandler(HttpRequest webRequest)
    {
        if (GetCacheEtag(webRequest.Address) is { Length: > 0 } etag) webRequest.SetHeader("If-None-Match", etag);
        return new TextCacheableDownloadHandler(webRequest);
    }
}
