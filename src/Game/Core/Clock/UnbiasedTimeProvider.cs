namespace Tools.UnbiasedTimeProvider;

/// <summary>Who set the game's clock.</summary>
public enum SyncStatus
{
    UnSynced = 0,
    Server = 1,
    Local = 2,
}

/// <summary>The game's clock for features that are handed one.</summary>
public interface IUnbiasedTimeProvider : IDisposable
{
    event Action<SyncStatus> OnSyncStateChanged;
    event Action OnTimeForceUpdated;

    bool Synced { get; }
    DateTime Now { get; }
    DateTime ServerTime { get; }

    /// <summary>Starts it, before anything is asked.</summary>
    void Init();
}

/// <summary>Hands on <see cref="UnbiasedTime"/>.</summary>
public sealed class StaticUnbiasedTimeProvider : IUnbiasedTimeProvider
{
    public event Action<SyncStatus> OnSyncStateChanged
    {
        add => UnbiasedTime.OnSyncStateChanged += value;
        remove => UnbiasedTime.OnSyncStateChanged -= value;
    }

    public event Action OnTimeForceUpdated
    {
        add => UnbiasedTime.OnTimeForceUpdated += value;
        remove => UnbiasedTime.OnTimeForceUpdated -= value;
    }

    public bool Synced => UnbiasedTime.Synced;
    public DateTime Now => UnbiasedTime.Now;
    public DateTime ServerTime => UnbiasedTime.ServerTime;

    // The game's clock runs by itself.
    public void Init() { }
    public void Dispose() { }
}

/// <summary>The machine's own time, which counts as set after a while:
/// to try out how a feature waits for its clock.</summary>
public sealed class FakeUnbiasedTimeProvider(float syncDelaySeconds) : IUnbiasedTimeProvider
{
    Tween? sync;

    public event Action<SyncStatus>? OnSyncStateChanged;
    event Action IUnbiasedTimeProvider.OnTimeForceUpdated { add { } remove { } }

    public bool Synced { get; private set; }
    public DateTime Now => Device.Now;
    public DateTime ServerTime => Device.Now;

    public void Init() => sync = Tweens.After(syncDelaySeconds, () =>
    {
        Synced = true;
        OnSyncStateChanged.SafeInvoke(SyncStatus.Local);
    }, Clock.Unscaled);

    public void Dispose() => sync?.Kill();
}
