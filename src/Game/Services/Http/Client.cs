using System.Collections;

namespace Purlpaws;

/// <summary>Runs requests to their end and watches over them. Several can be on their way at once.</summary>
public sealed class Client : SingleCoreController
{
    readonly List<IRequest> _requests = new();

    /// <summary>Sends the request; one of the calls follows when it has ended, unless it was aborted.</summary>
    public void Send<T>(Request<T> req, Action<Request<T>>? onSuccess, Action<Request<T>>? onFailure = null) =>
        StartRoutine(SendCor(req, onSuccess, onFailure));

    /// <summary>Sends the request, for a routine that goes on after one of the callbacks has been called.</summary>
    public IEnumerator SendRoutine<T>(Request<T> req, Action<Request<T>>? onSuccess = null,
        Action<Request<T>>? onFailure = null) => SendCor(req, onSuccess, onFailure);

    public IEnumerator SendCor<T>(Request<T> req, Action<Request<T>>? onSuccess, Action<Request<T>>? onFailure)
    {
        yield return Send(req);
        if (!req.wasAborted) FinishRequest(req, onSuccess, onFailure);
    }

    public static void FinishRequest<T>(Request<T> req, Action<Request<T>>? onSuccess, Action<Request<T>>? onFailure) =>
        (req.isError ? onFailure : onSuccess)?.Invoke(req);

    /// <summary>Sends the requests one after the other, up to the first that fails.</summary>
    public void Sequence<T>(IReadOnlyList<Request<T>> requests, Action? onSuccess, Action<Request<T>>? onFailure) =>
        StartRoutine(SequenceCor(requests, onSuccess, onFailure));

    public IEnumerator SequenceCor<T>(IReadOnlyList<Request<T>> requests, Action? onSuccess,
        Action<Request<T>>? onFailure)
    {
        yield return SequenceCor(requests);
        if (requests.FirstOrDefault(static req => req.isError) is { } failed) onFailure?.Invoke(failed);
        else if (!requests.Any(static req => req.wasAborted)) onSuccess?.Invoke();
    }

    public IEnumerator SequenceCor<T>(IReadOnlyList<Request<T>> requests)
    {
        foreach (var req in requests)
        {
            yield return Send(req);
            if (req.isError || req.wasAborted) yield break;
        }
    }

    /// <summary>A routine that runs the request to its end; the request then tells how it went.</summary>
    public IEnumerator Send<T>(Request<T> req)
    {
        _requests.Add(req);
        Trace(req, "Waiting for {0}", req.url);
        bool hasEnded = false;
        try
        {
            while (!IsGivenUp(req) && !req.isSatisfied) yield return null;
            if (IsGivenUp(req)) yield break;

            var operation = req.Send();
            var watchdog = new Watchdog();
            string? timeout = null;
            while (!operation.isDone && timeout == null && !ServesStoredCopy(req))
            {
                yield return null;
                if (IsGivenUp(req)) yield break;
                req.Update();
                if (!operation.isDone) timeout = watchdog.Check(req, operation.progress);
            }
            if (operation.isDone || timeout != null) Finish(req, timeout);
            else FinishFromCache(req);
            hasEnded = true;
        }
        finally
        {
            // Also when the routine that waits here is stopped: nobody wants the answer any more.
            if (!hasEnded) req.Abort();
            req.Dispose();
            _requests.Remove(req);
        }
    }

    protected override void OnRegister() => Node.KeepAcrossScenes();

    protected override void OnUnregister()
    {
        foreach (var req in _requests.ToArray())
        {
            req.Dispose();
            req.Abort();
        }
        _requests.Clear();
    }

    static bool IsGivenUp<T>(Request<T> req) => req.wasAborted || req.wasDisposed;

    /// <summary>The watch checks once more first: before its first check it always says offline.</summary>
    static bool ServesStoredCopy<T>(Request<T> req) =>
        !Connection.IsConnected && req.isCacheExists && !Connection.CheckForInternetConnection();

    static void FinishFromCache<T>(Request<T> req)
    {
        Read(req);
        Trace(req, "Done off-line\nURL: {0}\n\tSize: {1} b\n", req.url, req.downloadedBytes);
    }

    static void Finish<T>(Request<T> req, string? timeout)
    {
        req.Update();
        req.OnSendDone();
        if (timeout != null) req.OnTimeoutError();
        if (!req.isError) Read(req);
        Trace(req, "Done with {0}\n  isError = {1}\n  progress = {2}, {3} bytes\n  timeout = {4}, {5}",
            req.url, req.isError, req.progress, req.downloadedBytes, timeout != null, timeout);
    }

    static void Read(IRequest req)
    {
        try
        {
            req.Done();
        }
        catch (Exception error)
        {
            req.OnParserError(error);
        }
    }

    static void Trace<T>(Request<T> req, string message, params ReadOnlySpan<object?> values)
    {
        if (!req.DebugSilentMode) GameLogger.Backend.Debug(message, values);
    }

    /// <summary>Counts for how many real seconds a transfer has stood still, and for how many it has crept.</summary>
    sealed class Watchdog
    {
        float lastProgress, progressTimer, downloadTimer;
        ulong lastBytes;

        /// <summary>Called once a frame. Why the transfer is given up; null while it may go on.</summary>
        public string? Check<T>(Request<T> req, float progress)
        {
            if (!Floats.AboutEqual(progress, lastProgress)) progressTimer = 0;
            lastProgress = progress;
            if (req.maxTime > 0 && progressTimer >= req.maxTime) return $"Stuck at {progress} / 1 progress";
            progressTimer += Time.UnscaledDelta;

            if (req.downloadedBytes - lastBytes > req.downloadTimeoutThreshold)
                (downloadTimer, lastBytes) = (0, req.downloadedBytes);
            if (req.downloadTimeoutTime > 0 && downloadTimer >= req.downloadTimeoutTime)
            {
                return $"Could not download {req.downloadTimeoutThreshold} bytes in time. " +
                    $"Downloaded only {req.downloadedBytes - lastBytes} bytes";
            }
            downloadTimer += Time.UnscaledDelta;
            return null;
        }
    }
}
