namespace Tools.Timers;

/// <summary>Calls back at a fixed interval of real time, on the main thread, until it is stopped.</summary>
public sealed class IntervalTimer(float secondsInterval, Action onTickCallback)
{
    Tween? next;

    /// <summary>The first tick comes one interval from now.</summary>
    public void Start()
    {
        Stop();
        next = Tweens.After(secondsInterval, Tick, Clock.Unscaled);
    }

    public void Stop() => next?.Kill();

    void Tick()
    {
        // First, so that the callback can stop it.
        Start();
        onTickCallback();
    }
}
