namespace Purlpaws.Analytic;

/// <summary>An event as the service gets it; its groups are JSON texts by now.</summary>
public sealed record CustomEvent(string Name, IReadOnlyList<KeyValuePair<string, object?>> Parameters);

/// <summary>Whoever keeps the events in the end. On a desktop that is the <see cref="EventFile"/>.</summary>
public interface IAnalyticsService
{
    bool IsInitialized { get; }

    /// <summary>The player whose events are recorded.</summary>
    string? ExternalUserId { get; set; }

    Task InitializeAsync(string environment);
    void StartDataCollection();
    void RecordEvent(CustomEvent customEvent);
    void Flush();
}
