using System.Text;

namespace Purlpaws;

public enum RequestErrorType
{
    None = 0,
    Timeout = 1,
    Network = 2,
    Parser = 3,
}

public sealed record RequestError(RequestErrorType type, string message = "")
{
    public override string ToString() => message == "" ? $"RequestError <{type}>" : $"RequestError <{type}>: {message}";
}

/// <summary>Where the text of a cached download came from.</summary>
public enum CachableDownloadResult
{
    None = 0,
    OfflineWithCache = 1,
    OfflineNoCache = 2,
    OnlineNoChanges = 3,

    /// <summary>The server had something new; it is stored now.</summary>
    OnlineWithRedownload = 4,
}

/// <summary>A question to a server and what came of it. <see cref="Client"/> sends it, once.</summary>
public sealed class Request<T>
{
    const char ByteOrderMark = '\uFEFF';

    Func<string, T>? resultParser;
    bool isCached;
    HttpRequest? http;
    Answer? answer;

    Request(string url) => this.url = url;

    public static Request<T> Get(string url) => new(url);

    public string url { get; }

    /// <summary>Seconds for which the transfer may stand still; 0 for any time.</summary>
    public float maxTime { get; private set; } = ServerApi.RequestTimeout;

    public T? result { get; private set; }
    public RequestError? error { get; private set; }
    public bool isError => error != null;
    public CachableDownloadResult cachableDownloadResult { get; private set; }

    /// <summary>What the last download of a cached request brought; null if nothing is stored.</summary>
    public string? CachedText => isCached ? DownloadCache.Text(url) : null;

    public Request<T> SetMaxTime(float seconds)
    {
        maxTime = seconds;
        return this;
    }

    public Request<T> SetResultParser(Func<string, T> parser)
    {
        resultParser = parser;
        return this;
    }

    /// <summary>Keeps the answer, and asks only for what is newer.</summary>
    public Request<T> SetCacheableDownloadHandler()
    {
        isCached = true;
        return this;
    }

    internal bool IsDone => answer != null || http!.IsDone;
    internal float Progress => http?.Progress ?? 1;

    internal void Send()
    {
        string? tag = isCached ? DownloadCache.Load(url)?.Tag : null;
        if (ContentHost.Serves(url))
        {
            answer = ContentHost.Get(url, tag);
            return;
        }
        http = HttpRequest.Get(url);
        http.SetHeader("Cache-Control", "max-age=0, no-cache, no-store");
        if (!string.IsNullOrEmpty(tag)) http.SetHeader("If-None-Match", tag);
        http.Send();
    }

    /// <summary>Ends it for good, whether or not an answer came.</summary>
    internal void Finish()
    {
        answer ??= http!.IsDone ? Answer.Of(http) : Answer.None;
        http?.Dispose();
        if (Read(answer) is not { } text) return;
        try
        {
            if (resultParser != null) result = resultParser(text);
        }
        catch (Exception failure)
        {
            error = new RequestError(RequestErrorType.Parser, failure.Message);
        }
    }

    /// <summary>
    /// The text that the answer gives, by itself or by leaving the stored copy valid; else the error is set.
    /// </summary>
    string? Read(Answer from)
    {
        string? stored = CachedText;
        switch (from.Status)
        {
            case 304 when stored != null:
                cachableDownloadResult = CachableDownloadResult.OnlineNoChanges;
                return stored;
            case >= 200 and < 300:
                string text = Encoding.UTF8.GetString(from.Body).TrimStart(ByteOrderMark);
                if (isCached)
                {
                    DownloadCache.Save(url, from.Tag, text);
                    cachableDownloadResult = CachableDownloadResult.OnlineWithRedownload;
                }
                return text;
            case 0 when stored != null:
                cachableDownloadResult = CachableDownloadResult.OfflineWithCache;
                return stored;
            case 0:
                if (isCached) cachableDownloadResult = CachableDownloadResult.OfflineNoCache;
                error = from == Answer.None ? new RequestError(RequestErrorType.Timeout)
                    : new RequestError(RequestErrorType.Network, from.Error);
                return null;
            default:
                error = new RequestError(RequestErrorType.Network, $"Request failed with status code {from.Status}");
                return null;
        }
    }
}
