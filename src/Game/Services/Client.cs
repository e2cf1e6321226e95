using System.Collections;

namespace Purlpaws;

/// <summary>Sends requests and watches over them. Several can be on their way at once.</summary>
public sealed class Client : SingleCoreController
{
    /// <summary>Sends the request; one of the calls follows when it has ended.</summary>
    public void Send<T>(Request<T> req, Action<Request<T>>? onSuccess = null, Action<Request<T>>? onFailure = null) =>
        StartRoutine(SendRoutine(req, onSuccess, onFailure));

    /// <summary>The same, for a routine that waits for the end.</summary>
    public IEnumerator SendRoutine<T>(Request<T> req, Action<Request<T>>? onSuccess = null,
        Action<Request<T>>? onFailure = null)
    {
        GameLogger.Backend.Debug("Waiting for {0}", req.url);
        req.Send();

        float reached = 0, standing = 0;
        while (!req.IsDone && (req.maxTime <= 0 || standing < req.maxTime))
        {
            yield return null;
            standing = Floats.AboutEqual(req.Progress, reached) ? standing + Time.UnscaledDelta : 0;
            reached = req.Progress;
        }

        req.Finish();
        GameLogger.Backend.Debug("Done with {0}: {1}", req.url, req.error?.ToString() ?? "success");
        (req.isError ? onFailure : onSuccess)?.Invoke(req);
    }
}
