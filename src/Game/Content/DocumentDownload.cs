using System.Collections;

namespace Purlpaws;

/// <summary>Fetches a document until one comes that can be read, with growing pauses between the tries.</summary>
static class DocumentDownload
{
    static readonly int[] pauses = [1, 2, 4, 8, 16, 30];

    /// <param name="read">Takes the text; false if it is of no use.</param>
    /// <param name="tried">Called after each try, with its success.</param>
    public static IEnumerator Run(string url, Func<string, bool> read, Action<bool>? tried = null)
    {
        while (!Core.Exists<Client>()) yield return null;

        for (int failures = 0; ; failures++)
        {
            var request = Request<string>.Get(url).SetTextParser(static text => text).SetCacheableDownloadHandler();
            yield return Core.Get<Client>()!.SendRoutine(request);

            bool success = !request.isError && read(request.result!);
            tried?.Invoke(success);
            if (success) yield break;

            // Or the server would only say again that nothing has changed.
            if (!request.isError) CacheableDownloadHandler.RemoveCache(url);
            int pause = pauses[Math.Min(failures, pauses.Length - 1)];
            GameLogger.Backend.Warn("{0} could not be had ({1}); next try in {2} seconds",
                url, request.error?.ToString() ?? "unreadable", pause);
            yield return Wait.RealSeconds(pause);
        }
    }
}
