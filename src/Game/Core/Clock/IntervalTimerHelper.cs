using Tools.Timers;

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
    IntervalTimer? _intervalTimer;
    Action? _tickCallback;
    bool _shouldUpdate;

    public bool IsStarted => _intervalTimer != null;

    public void StartTimer(float updateInterval, Action tickCallback)
    {
        Stop();
        _tickCallback = tickCallback;
        _intervalTimer = new IntervalTimer(updateInterval, () => _shouldUpdate = true);
        _intervalTimer.Start();
    }

    public void Stop()
    {
        _intervalTimer?.Stop();
        _intervalTimer = null;
        _shouldUpdate = false;
    }

    protected override void OnFrame()
    {
        if (!_shouldUpdate) return;
        _shouldUpdate = false;
        _tickCallback?.Invoke();
    }

    protected override void OnDestroy() => Stop();
}

public static class StaticIntervalTimerHelper
{
    public const string GO_NAME = "IntervalTimerHelper";

    /// <summary>A timer that outlives the scene, and a fresh start of the game: its owner has to stop it.</summary>
    public static IntervalTimerHelper CreateInstance()
    {
        var node = new Node(GO_NAME);
        node.KeepAcrossScenes();
        return node.Add(new IntervalTimerHelper());
    }
}
