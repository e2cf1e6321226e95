namespace Purlpaws.SaveData;

/// <summary>Calls back when enough time has been fed to it; a looped one again and again.</summary>
public sealed class Timer
{
    readonly float _frequency;
    readonly bool _isLooped;
    float _time;

    /// <summary>Called with false when the time is up, and by <see cref="OnTimer"/> with its argument.</summary>
    Action<bool>? onTimer;

    /// <param name="frequency">Seconds from one call to the next.</param>
    public Timer(float frequency, Action<bool>? callback, bool looped)
    {
        _frequency = frequency;
        onTimer = callback;
        _isLooped = looped;
    }

    public bool IsActive { get; private set; }

    public void Start() => IsActive = true;
    public void Stop() => IsActive = false;
    public void Reset() => _time = 0;

    public void Update(float dt)
    {
        if (!IsActive) return;
        _time += dt;
        if (_time < _frequency) return;

        _time = 0;
        // First: the callback may start it again.
        IsActive = _isLooped;
        onTimer?.Invoke(false);
    }

    public void OnTimer(bool force) => onTimer?.Invoke(force);

    /// <summary>The end comes now.</summary>
    public void ForceComplete()
    {
        if (!IsActive) return;
        IsActive = false;
        onTimer?.Invoke(false);
    }

    public void Destroy()
    {
        IsActive = false;
        onTimer = null;
    }
}
