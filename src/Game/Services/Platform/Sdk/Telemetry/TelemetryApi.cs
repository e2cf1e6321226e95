/*
 * Hands milestones to the platform's native SDK, or drops them in the no-op variant.
 */
using Purlpaws.Native;

namespace Orvanta;

/// <summary>Tells the platform how far a player has come.</summary>
public interface ITelemetryApi
{
    void LogEvent(InGameEvent inGameEvent);
}

public sealed class NoOpTelemetryApi : ITelemetryApi
{
    public void LogEvent(InGameEvent inGameEvent) { }
}

public sealed class AndroidTelemetryApi(INativeObject platformSdk) : ITelemetryApi
{
    public void LogEvent(InGameEvent inGameEvent)
    {
        OvLog.Log("OrvantaSdkAndroidImpl LogInGameEvent");
        // The name travels as an argument of its own because ToJson leaves it out.
        platformSdk.Call("sendTelemetryEvent", inGameEvent.name, inGameEvent.ToJson());
    }
}
