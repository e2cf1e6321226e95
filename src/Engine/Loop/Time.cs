namespace Purlpaws.Engine;

/// <summary>Which time something follows.</summary>
public enum Clock
{
    /// <summary>Game time: stands still while the time scale is 0.</summary>
    Scaled,

    /// <summary>Frame time, whatever the time scale.</summary>
    Unscaled,
}

/// <summary>The game's clocks, in seconds. A step is always 1/60 s of
/// unscaled time, whatever the monitor does.</summary>
public static class Time
{
    public const float Step = 1f / 60;

    static double fixedDue;
    static double sceneStart;
    static float scale = 1;

    /// <summary>How fast game time runs: 0 stops it, 3 triples it.</summary>
    public static float Scale
    {
        get => scale;
        set => scale = Math.Max(0, value);
    }

    /// <summary>The length of this frame in game time.</summary>
    public static float Delta { get; private set; }

    /// <summary>The length of this frame without the time scale: always 1/60 s.</summary>
    public static float UnscaledDelta => Step;

    /// <summary>Game time since the start.</summary>
    public static double Now { get; private set; }

    /// <summary>Time since the start, whatever the time scale.</summary>
    public static double Unscaled { get; private set; }

    /// <summary>Real time since the start. It moves with the steps, so that a
    /// stepped game never waits for a clock.</summary>
    public static double Real => Unscaled;

    /// <summary>Game time since the current scene was loaded.</summary>
    public static double SinceSceneLoad => Now - sceneStart;

    /// <summary>Grows by one each frame.</summary>
    public static int Frame { get; private set; }

    /// <summary>The length of the fixed step in game time.</summary>
    public static float FixedStep { get; set; } = Step;

    public static double Read(Clock clock) => clock == Clock.Scaled ? Now : Unscaled;
    public static float DeltaOf(Clock clock) => clock == Clock.Scaled ? Delta : UnscaledDelta;

    internal static void Advance()
    {
        Frame++;
        Delta = Step * scale;
        Now += Delta;
        Unscaled += Step;
    }

    /// <summary>True if one more fixed step is due in this frame.</summary>
    internal static bool TakeFixedStep()
    {
        // Half a microsecond of slack keeps "once a frame" exact in spite of rounding.
        if (fixedDue + FixedStep > Now + 0.0000005) return false;
        fixedDue += FixedStep;
        return true;
    }

    internal static void SceneLoaded() => sceneStart = Now;

    internal static void Clear()
    {
        Scale = 1;
        Delta = 0;
        Now = Unscaled = fixedDue = sceneStart = 0;
        Frame = 0;
        FixedStep = Step;
    }
}
