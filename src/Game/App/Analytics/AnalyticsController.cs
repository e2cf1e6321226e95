namespace Purlpaws.Analytic;

/// <summary>Fills each event with the groups that it asks for, and hands it to the sinks.</summary>
public sealed class AnalyticsController(IAnalyticsService service) : IAnalyticController
{
    readonly List<IAnalyticsExtension> sinks = new();

    public EventWindow Window { get; } = new();

    /// <summary>
    /// The state that was given to <see cref="Init"/>. The loggers use the profile's, which may be newer.
    /// </summary>
    public AnalyticState? State { get; private set; }

    public bool IsInitialized => sinks.Count > 0 && sinks.TrueForAll(static sink => sink.IsInitialized);

    public void Init(AnalyticState? state)
    {
        State = state ?? new AnalyticState();
        // The old sinks may still hold events.
        Uninit();
        sinks.Add(new AnalyticsServiceExtension(service, Core.GetOrDefault<OrvantaController>()?.ProfileId));
        if (Core.Exists<DebugPanel>()) sinks.Add(Window);
        foreach (var sink in sinks) sink.Init();
    }

    public void FlushEvents()
    {
        foreach (var sink in sinks) sink.FlushEvents();
    }

    public void Uninit()
    {
        foreach (var sink in sinks) sink.Dispose();
        sinks.Clear();
    }

    public void LogEvent(string name, Payload payload, PL flags, AnalyticsLayer layers) =>
        LogEvent(name, AnalyticHelper.FillPayload(payload, flags), layers);

    public void LogEvent(string name, Payload payload, AnalyticsLayer layers)
    {
        try
        {
            AnalyticHelper.SerializeGroupData(payload);
            foreach (var sink in sinks)
                if (layers.HasFlag(sink.Layer)) sink.SendEvent(name, payload);
        }
        catch (Exception error)
        {
            EngineLog.Exception(error);
        }
    }
}
