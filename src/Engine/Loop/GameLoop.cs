namespace Purlpaws.Engine;

/// <summary>
/// One frame from top to bottom. The desktop program steps it sixty times a second; tests and tools step it as fast
/// as they like, without a window, a GPU or a sound device.
/// </summary>
public static class GameLoop
{
    /// <summary>Makes the calling thread the game's thread.</summary>
    public static void Start() => MainThread.Adopt();

    /// <summary>Plays 1/60 s.</summary>
    /// <param name="draw">Draws the picture; left out for steps that share one with the next.</param>
    public static void Step(Action? draw = null)
    {
        MainThread.Adopt();
        Time.Advance();
        Screen.Step();
        Input.Step();
        UIEvents.Step();

        while (Time.TakeFixedStep()) Callbacks.RunFixedStep();
        Callbacks.RunFrame();

        Routines.Step();
        Tasks.Step();
        MainThread.RunPosted();

        Tweens.Step();
        Animations.Step();
        Audio.Step();

        UILayout.Step();
        draw?.Invoke();

        Routines.EndOfFrame();
        Graveyard.Bury();
        Scenes.RunPending();
    }

    /// <summary>Plays that many frames without drawing.</summary>
    public static void Step(int frames)
    {
        for (int i = 0; i < frames; i++) Step();
    }

    /// <summary>Forgets everything: all objects, clocks, waits and registrations. For
    /// a new game in the same process.</summary>
    public static void Reset()
    {
        Scenes.Clear();
        Graveyard.Clear();
        Templates.Clear();
        Callbacks.Clear();
        Routines.Clear();
        Tasks.Clear();
        Art.Clear();
        MainThread.Clear();
        Tweens.Clear();
        Animations.Clear();
        Audio.Clear();
        Input.Clear();
        UIEvents.Clear();
        UILayout.Clear();
        DrawOrder.Clear();
        Screen.Clear();
        Time.Clear();
        Device.Clear();
        Assets.Clear();
        Preferences.Clear();
        Folders.Clear();
        EngineLog.Clear();
        MainThread.Adopt();
    }

    /// <summary>Forgets everything and gives the thread back to whoever ran the game on it.</summary>
    public static void End()
    {
        Reset();
        MainThread.Leave();
    }
}
