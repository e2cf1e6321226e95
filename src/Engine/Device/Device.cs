namespace Purlpaws.Engine;

/// <summary>What the machine tells the game, and what the game asks of it.</summary>
public static class Device
{
    /// <summary>The window went out of sight (true) or came back.</summary>
    public static event Action<bool>? Paused;

    /// <summary>The window got the keyboard (true) or lost it.</summary>
    public static event Action<bool>? Focused;

    public static event Action? LowMemory;

    /// <summary>The last call before the program ends.</summary>
    public static event Action? Quitting;

    public static bool QuitRequested { get; private set; }

    /// <summary>Ends the game after this frame.</summary>
    public static void Quit() => QuitRequested = true;

    public static void TellPause(bool paused) => Paused?.Invoke(paused);
    public static void TellFocus(bool focused) => Focused?.Invoke(focused);
    public static void TellLowMemory() => LowMemory?.Invoke();
    public static void TellQuit() => Quitting?.Invoke();

    internal static void Clear()
    {
        Paused = null;
        Focused = null;
        LowMemory = null;
        Quitting = null;
        QuitRequested = false;
    }
}
