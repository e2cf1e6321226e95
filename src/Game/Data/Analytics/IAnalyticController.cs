namespace Purlpaws.Analytic;

/// <summary>Which sinks an event is meant for.</summary>
[Flags]
public enum AnalyticsLayer
{
    Undef = 0,
    Service = 1,
}

/// <summary>Takes every event from the topic loggers to the sinks.</summary>
public interface IAnalyticController
{
    bool IsInitialized { get; }
    void Init(AnalyticState? state);
    void FlushEvents();
    void Uninit();
    void LogEvent(string name, Payload payload, AnalyticsLayer layers);

    /// <summary>Adds the shared groups first.</summary>
    void LogEvent(string name, Payload payload, PL flags, AnalyticsLayer layers);
}

/// <summary>A sink: where events go.</summary>
public interface IAnalyticsExtension : IDisposable
{
    AnalyticsLayer Layer { get; }
    bool IsInitialized { get; }
    void Init();
    void FlushEvents();
    void SendEvent(string name, Payload payload);
}
