namespace Orvanta;

/// <summary>The games platform, as the game sees it.</summary>
public interface IOrvantaGamesSdk
{
    IAccessApi AccessApi { get; }
    IProfilesApi ProfilesApi { get; }
    INotificationsApi NotificationsApi { get; }
    ITelemetryApi TelemetryApi { get; }
}

public static class OrvantaGamesSdk
{
    /// <summary>The SDK; null until <see cref="Initialization"/> has run.</summary>
    public static IOrvantaGamesSdk? Instance { get; internal set; }
}

/// <summary>The SDK's lines in the log.</summary>
public static class OvLog
{
    public static void Log(string message) => EngineLog.Info(message);
    public static void LogF(string format, params object?[] arguments) => Log(string.Format(format, arguments));
}
