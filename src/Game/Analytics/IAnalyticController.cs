namespace Purlpaws;

/// <summary>Takes the game's events for the analysts.</summary>
public interface IAnalyticController
{
    bool IsInitialized { get; }
    void Init(AnalyticState? state);
    void FlushEvents();
    void Uninit();
    void LogEvent(string name, Payload payload);
}

/// <summary>A desktop has nobody to report to: events end here.</summary>
public sealed partial class AnalyticsController : IAnalyticController
{
    public bool IsInitialized { get; private set; }

    public void Init(AnalyticState? state) => IsInitialized = true;
    public void FlushEvents() { }
    public void Uninit() => IsInitialized = false;
    public void LogEvent(string name, Payload payload) { }
}
