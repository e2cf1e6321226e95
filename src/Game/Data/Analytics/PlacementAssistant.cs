namespace Purlpaws;

/// <summary>What a native service for placements would call, by method name. It only logs.</summary>
public sealed class PlacementAssistant : SingleCoreController
{
    public static bool drawDebug = true;

    public void NOTIFICATION_PlacementShow(string data) => Print($"NOTIFICATION_PlacementShow -> {data}");
    public void NOTIFICATION_PlacementHide(string data) => Print($"NOTIFICATION_PlacementHide -> {data}");
    public void NOTIFICATION_PlacementError(string data) => Print($"NOTIFICATION_PlacementError -> {data}");

    public void ReportLevelWin(int level) => Print($"The previous level, {level}, was won");

    // Calls by name need no delegates.
    public void RegisterPlacementDelegates() { }
    public void ClearDelegates() { }

    static void Print(string message)
    {
        if (drawDebug) EngineLog.Info($"[Placement Assistant] :: {message}");
    }
}
