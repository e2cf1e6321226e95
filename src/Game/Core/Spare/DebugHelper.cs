namespace Purlpaws;

public static class DebugHelper
{
    /// <summary>Logs the message if the condition doesn't hold, and goes on, also in a release.</summary>
    public static void Assert(bool bInCondition, string InErrorMessage = "")
    {
        if (!bInCondition) EngineLog.Error(InErrorMessage);
    }
}
