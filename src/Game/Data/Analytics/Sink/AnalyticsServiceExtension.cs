/*
 * Holds events in a queue while the service is not initialised or has no user id, and otherwise
 * passes them straight on. Init starts the service without waiting for it; queued events leave
 * only through FlushEvents, in the order they came.
 */
namespace Purlpaws.Analytic;

/// <summary>The sink that hands events to the service, and holds them back until that knows the player.</summary>
public sealed class AnalyticsServiceExtension(IAnalyticsService service, string? userId) : IAnalyticsExtension
{
    readonly Queue<CustomEvent> waiting = new();

    public AnalyticsLayer Layer => AnalyticsLayer.Service;
    public bool IsInitialized => service.IsInitialized;

    bool IsCollecting => IsInitialized && !string.IsNullOrEmpty(service.ExternalUserId);

    public void Init() => StartAsync().Forget();

    public void SendEvent(string name, Payload payload)
    {
        // Copies the pairs now, so a later addition to the payload doesn't change a waiting event.
        var customEvent = new CustomEvent(name, [.. payload]);
        if (IsCollecting) service.RecordEvent(customEvent);
        else waiting.Enqueue(customEvent);
    }

    public void FlushEvents()
    {
        if (!IsCollecting) return;
        while (waiting.TryDequeue(out var customEvent)) service.RecordEvent(customEvent);
        service.Flush();
    }

    public void Dispose()
    {
        // Must come before the id is cleared: without an id IsCollecting is false, and the queue
        // would stay unsent.
        FlushEvents();
        service.ExternalUserId = null;
    }

    async Task StartAsync()
    {
        if (service.ExternalUserId != userId)
        {
            // What can already go out is recorded under the old id before that changes.
            FlushEvents();
            service.ExternalUserId = userId;
        }
        try
        {
            await service.InitializeAsync(PurlpawsEnvironment.envType == EnvType.Release ? "production" : "dev");
            service.StartDataCollection();
        }
        catch (Exception error)
        {
            EngineLog.Exception(error);
        }
        if (!IsInitialized) EngineLog.Warning("The analytics service is not initialised.");
    }
}
