namespace Purlpaws.TimerHelper;

/// <summary>Calls back at a fixed interval of real time.</summary>
public interface IIntervalTimerHelper
{
    bool IsStarted { get; }

    /// <summary>Replaces what was started before.</summary>
    void StartTimer(float updateInterval, Action tickCallback);

    void Stop();
}

/// <summary>Ticks at most once a frame; what was missed in between is one tick.</summary>
public sealed class IntervalTimerHelper : Component, IIntervalTimerHelper
{
    Action? tick;
    double interval;
    double due;

    public bool IsStarted => tick != null;

    public void StartTimer(float updateInterval, Action tickCallback)
    {
        tick = tickCallback;
        interval = updateInterval;
        due = Time.Real + interval;
    }

    public void Stop() => tick = null;

    protected override void OnFrame()
    {
        if (tick == null || Time.Real < due) return;
        due += interval;
        if (due <= Time.Real) due = Time.Real + interval;
        tick();
    }
}

public static class StaticIntervalTimerHelper
{
    /// <summary>A timer that outlives the scene.</summary>
    public static IntervalTimerHelper CreateInstance()
    {
        var node = new Node("IntervalTimerHelper");
        node.KeepAcrossScenes();
        return node.Add(new IntervalTimerHelper());
    }
}
