namespace Purlpaws.Engine;

/// <summary>All running tweens. What can be moved is said on the things
/// themselves; see <see cref="TweenVerbs"/>.</summary>
public static class Tweens
{
    // In the order of their start: of two that move the same thing, the later one has the last word.
    static readonly List<Tween?> running = new();
    static int gaps;

    /// <summary>Runs a number from one value to another and hands over each step.</summary>
    public static Tween Value(float from, float to, float seconds, Action<float> step) =>
        Run(new ValueTween(from, to, seconds, step));

    /// <summary>Like <see cref="Value"/>, in whole numbers.</summary>
    public static Tween Count(int from, int to, float seconds, Action<int> step) =>
        Value(0, 1, seconds, way => step((int)Math.Round(from + ((double)to - from) * way)));

    /// <summary>Makes a call after some seconds of a clock, unless the tween is killed before.</summary>
    public static Tween After(float seconds, Action call, Clock clock = Clock.Scaled) =>
        Run(new PauseTween(seconds)).On(clock).Completed(call);

    /// <summary>Ends all tweens of that thing, and all with that id, whoever started them, but none within a sequence.
    /// An object's places, turns and sizes are its own; colours and alphas belong to the component that has them.
    /// </summary>
    /// <param name="complete">Whether they are brought to their ends first.</param>
    /// <param name="tells">Whether those brought to their ends tell that they completed.</param>
    /// <returns>How many there were.</returns>
    public static int Kill(object targetOrId, bool complete = false, bool tells = true)
    {
        targetOrId = Moved(targetOrId);
        int killed = 0;
        for (int i = 0, count = running.Count; i < count && i < running.Count; i++)
        {
            if (running[i] is not { IsDone: false } tween || !Concerns(tween, targetOrId)) continue;
            if (complete && tween.Legs != Tween.Endless) tween.Complete(tells);
            else tween.Kill();
            killed++;
        }
        return killed;
    }

    /// <summary>Does anything run for that thing or under that id?</summary>
    public static bool IsRunning(object targetOrId)
    {
        targetOrId = Moved(targetOrId);
        foreach (var tween in running)
            if (tween is { IsDone: false } && Concerns(tween, targetOrId)) return true;
        return false;
    }

    internal static T Run<T>(T tween) where T : Tween
    {
        Forget(tween);
        tween.Place = running.Count;
        running.Add(tween);
        return tween;
    }

    internal static void Forget(Tween tween)
    {
        if (tween.Place < 0) return;
        running[tween.Place] = null;
        tween.Place = -1;
        gaps++;
    }

    internal static void Step()
    {
        // Tweens that are started by a call take their first step in the next frame, so that a chain of calls keeps
        // exact time.
        int count = running.Count;
        for (int i = 0; i < count && i < running.Count; i++)
        {
            if (running[i] is not { } tween) continue;
            try
            {
                tween.Step();
            }
            catch (Exception error)
            {
                EngineLog.Exception(error, tween);
                tween.Kill();
            }
        }
        if (gaps > running.Count / 4) CloseGaps();
    }

    internal static void Clear()
    {
        foreach (var tween in running)
            if (tween != null) tween.Place = -1;
        running.Clear();
        gaps = 0;
    }

    /// <summary>The object that a tween counts as moving: moving a rectangle moves its object.</summary>
    static object Moved(object thing) => thing is UIRect { IsAttached: true } rect ? rect.Node : thing;

    static bool Concerns(Tween tween, object targetOrId) =>
        ReferenceEquals(tween.Target, targetOrId) || (tween.Id != null && tween.Id.Equals(targetOrId));

    static void CloseGaps()
    {
        int place = 0;
        for (int i = 0; i < running.Count; i++)
        {
            if (running[i] is not { } tween) continue;
            tween.Place = place;
            running[place++] = tween;
        }
        running.RemoveRange(place, running.Count - place);
        gaps = 0;
    }
}

/// <summary>A number on its way, told to whoever wants it.</summary>
sealed class ValueTween : Tween
{
    readonly float from, to;
    readonly Action<float> step;

    public ValueTween(float from, float to, float seconds, Action<float> step)
    {
        this.from = from;
        this.to = to;
        this.step = step;
        Length = seconds;
    }

    private protected override float Distance => MathF.Abs(to - from);

    private protected override void Show(float way, bool tells) => step(way == 1 ? to : from + (to - from) * way);
}

/// <summary>A tween that changes nothing, and only takes time.</summary>
sealed class PauseTween : Tween
{
    public PauseTween(float seconds) => Length = seconds;

    private protected override void Show(float way, bool tells) { }
}
