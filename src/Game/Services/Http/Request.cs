namespace Purlpaws;

/// <summary>
/// One exchange with a server and what came of it. A builder makes it, the setters refine it, and <see cref="Client"/>
/// runs it, once. The outcome stays readable after it is disposed.
/// </summary>
public sealed partial class Request<T> : IRequest
{
    public const float default_maxTime = 20;
    public const ulong default_downloadTimeoutThreshold = 0;
    public const float default_downloadTimeoutTime = 0;

    bool isFakeRequest;
    string? fakeHandlerData;
    Func<DownloadHandler?, T?>? resultParser;
    Func<bool>? requirement;
    DownloadHandler? downloadHandler;

    Request() { }

    Request(Method method, HttpRequest webRequest)
    {
        this.method = method;
        this.webRequest = webRequest;
        url = webRequest.Address;
        if (method != Method.Delete) downloadHandler = new BufferDownloadHandler(webRequest);
    }

    public Method method { get; }
    public string url { get; private init; } = "";

    /// <summary>The exchange itself; null once the request is disposed or aborted.</summary>
    public HttpRequest? webRequest { get; private set; }

    /// <summary>Seconds for which the transfer may stand still; 0 for any time.</summary>
    public float maxTime { get; private set; } = default_maxTime;

    /// <summary>
    /// The fewest bytes that have to come within <see cref="downloadTimeoutTime"/>; a slower transfer fails.
    /// </summary>
    public ulong downloadTimeoutThreshold { get; private set; } = default_downloadTimeoutThreshold;

    /// <summary>
    /// The seconds that <see cref="downloadTimeoutThreshold"/> is measured over; 0 lets a transfer be as slow as it
    /// likes.
    /// </summary>
    public float downloadTimeoutTime { get; private set; } = default_downloadTimeoutTime;

    /// <summary>Keeps the client from writing debug lines about this request.</summary>
    public bool DebugSilentMode { get; set; }

    public DownloadGroupData? downloadGroupData { get; private set; }

    public bool isDone { get; private set; }
    public float progress { get; private set; }
    public ulong downloadedBytes { get; private set; }
    public bool wasDisposed { get; private set; }
    public bool wasAborted { get; private set; }

    public long responseCode { get; private set; }

    /// <summary>The headers of the answer, by name, whatever its case.</summary>
    public IReadOnlyDictionary<string, string> responseHeaders { get; private set; } = new Dictionary<string, string>();

    public string? rawResult { get; private set; }
    public T? result { get; private set; }
    public RequestError? error { get; private set; }
    public bool isError => error != null;

    public bool isSatisfied => requirement?.Invoke() ?? true;

    /// <summary>The body of the answer, which for a failure is the server's own word on it.</summary>
    public string downloadHadlerMessage => downloadHandler?.text ?? "";

    public string uploadHandlerMessage => webRequest?.UploadDescription ?? "";

    public CacheableDownloadHandler? cacheableDownloadHandler => downloadHandler as CacheableDownloadHandler;

    /// <summary>The request uses the cache, and that has an answer for its address.</summary>
    public bool isCacheExists => CachedText != null;

    /// <summary>What the last download of a cached request brought; null if nothing is stored.</summary>
    public string? CachedText => (downloadHandler as TextCacheableDownloadHandler)?.CachedText;

    public void RemoveCache() => CacheableDownloadHandler.RemoveCache(url);

    /// <summary>
    /// Removes an unreadable document from the cache, or the server would only say again that nothing has changed. The
    /// copy that it has just replaced stays in use.
    /// </summary>
    public void ForgetAnswer()
    {
        if (cacheableDownloadHandler is { cachableDownloadResult: CachableDownloadResult.OnlineWithRedownload } fresh)
            fresh.RestoreFormerCopy();
        else RemoveCache();
    }

    public RequestOperation Send()
    {
        if (isFakeRequest) return new FakeRequestOperation();
        var http = webRequest ?? throw new InvalidOperationException($"The request for {url} is over already");

        ReportStart();
        http.SetHeader("Cache-Control", "max-age=0, no-cache, no-store");
        http.SetHeader("Pragma", "no-cache");
        Addresses.Send(http);
        return new RequestOperation(http);
    }

    public void Update()
    {
        if (isFakeRequest)
            (isDone, progress, downloadedBytes) = (true, 1, 0);
        else if (webRequest is { } http)
            (isDone, progress, downloadedBytes) = (http.IsDone, http.DownloadProgress, (ulong)http.ReceivedBytes);
    }

    /// <summary>
    /// Takes over the status and headers of the answer. A transfer that broke off is an error, whatever its status.
    /// </summary>
    public void OnSendDone()
    {
        progress = 1;
        if (webRequest is not { } http) return;

        responseCode = http.Status;
        responseHeaders = http.ResponseHeaders;
        if (http.Failure is HttpFailure.Connection or HttpFailure.Data) OnNetworkError();
        else if (responseCode is > 399 or < 0) OnNetworkError(responseCode);
    }

    public void OnTimeoutError() => error = new RequestError(RequestErrorType.Timeout);

    public void OnNetworkError() => error = new RequestError(RequestErrorType.Network, webRequest?.Error ?? "");

    public void OnNetworkError(long code) =>
        error = new RequestError(RequestErrorType.Network, $"Request failed with status code {code}");

    public void OnParserError(Exception exception)
    {
        error = new RequestError(RequestErrorType.Parser, exception.Message);
        cacheableDownloadHandler?.RestoreFormerCopy();
    }

    /// <summary>Reads the answer. Throws what the parser throws.</summary>
    public void Done()
    {
        var handler = isFakeRequest ? new FakeDownloadHandler(fakeHandlerData) : downloadHandler;
        if (!isFakeRequest) rawResult = handler?.text;
        if (resultParser != null) result = resultParser(handler);
    }

    public void Dispose()
    {
        if (wasDisposed) return;
        wasDisposed = true;
        Drop();
        ReportEnd();
    }

    /// <summary>Ends the transfer; neither of the client's callbacks follows.</summary>
    public void Abort()
    {
        wasAborted = true;
        Drop();
    }

    void Drop()
    {
        webRequest?.Dispose();
        webRequest = null;
        fakeHandlerData = null;
    }

    void ReportStart()
    {
        if (downloadGroupData is not { } step || Core.GetOrDefault<ISessionAnalyticsLogger>() is not { } log) return;
        step.order = DownloadGroupData.globalOrder++;
        log.LogGameDownloadStepStarts(PayloadOf(step));
    }

    void ReportEnd()
    {
        if (downloadGroupData is not { } step || Core.GetOrDefault<ISessionAnalyticsLogger>() is not { } log) return;
        step.seconds = (long)Math.Ceiling((Device.UtcNow - step.startTime).TotalSeconds);
        log.LogGameDownloadStepCompletes(
            PayloadOf(step).Add("resultType", isError ? ELevelResultName.fail : ELevelResultName.complete));
    }

    static Payload PayloadOf(DownloadGroupData step) =>
        Payload.Empty.Add("downloadType", EAnalyticDowloadType.content).Add("downloadGroupData", step);
}
