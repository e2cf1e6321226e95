namespace Purlpaws;

// Testers can travel in time, with the server's clock or without it. Without a debug panel that has no effect.
public static partial class UnbiasedTime
{
    const string DEBUG_SERVER_DELTA_KEY = "SERVER_DEBUG_DELTA";
    const string DEBUG_USE_SERVER_DELTA = "DEBUG_USER_SERVER_DELTA";

    /// <summary>By how many seconds testers have moved <see cref="ServerTime"/>.</summary>
    public static long ServerDebugDelta => Core.Exists<DebugPanel>() ? Preferences.GetInt(DEBUG_SERVER_DELTA_KEY) : 0;

    /// <summary>By how many seconds testers have moved <see cref="Now"/>.</summary>
    static long DebugDelta => Core.Exists<DebugPanel>() ? Anchor.debugDelta : 0;

    internal static bool UsesServerDelta => Preferences.GetInt(DEBUG_USE_SERVER_DELTA) == 1;

    /// <summary>Moves <see cref="Now"/>, and the server's time if that is wanted.</summary>
    public static void AddDebugTime(long seconds)
    {
        Anchor.debugDelta += seconds;
        ApplyDebugDelta();
    }

    /// <summary>Whether the server's time moves along.</summary>
    public static void DebugUseServerDelta(bool on)
    {
        if (!Core.Exists<DebugPanel>()) return;
        Preferences.SetInt(DEBUG_USE_SERVER_DELTA, on ? 1 : 0);
        ApplyDebugDelta();
    }

    public static void ToggleUseServerDelta() => DebugUseServerDelta(!UsesServerDelta);

    public static void ResetDebugDelta()
    {
        Anchor.debugDelta = 0;
        Preferences.Delete(DEBUG_USE_SERVER_DELTA);
        ApplyDebugDelta();
    }

    static void ApplyDebugDelta()
    {
        if (UsesServerDelta) Preferences.SetInt(DEBUG_SERVER_DELTA_KEY, (int)Anchor.debugDelta);
        else Preferences.Delete(DEBUG_SERVER_DELTA_KEY);
        Store();
        Preferences.Flush();
        OnTimeForceUpdated.SafeInvoke();
    }

    /// <summary>Shows testers what the clock is made of.</summary>
    internal static void ShowState()
    {
        DebugPanel.Log("Unbiased now:", "System", Now);
        DebugPanel.Log("Unbiased timestamp:", "System", Timestamp);
        DebugPanel.Log("ServerTime now:", "System", ServerTime);
        DebugPanel.Log("Unbiased Status:", "System", Status);
        DebugPanel.Log("Base time:", "System", Anchor.baseTime);
        DebugPanel.Log("Server time delta:", "System", Anchor.serverTimestampDelta);
        DebugPanel.Log("Base elapsed time:", "System", Anchor.baseElapsedTime);
        DebugPanel.Log("Debug delta:", "System", Anchor.debugDelta);
        DebugPanel.Log("Server Debug delta:", "System", ServerDebugDelta);
    }
}
