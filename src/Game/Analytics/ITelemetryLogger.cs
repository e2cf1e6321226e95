namespace Purlpaws;

/// <summary>Milestones that the platform wants to hear of. Desktops have no one to tell.</summary>
public interface ITelemetryLogger
{
    void LogNewGameStart();
}
