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
    bool Synced { get; }
    DateTime Now { get; }
    DateTime ServerTime { get; }

    void SubscribeOnSyncStateChanged(Action<SyncStatus> callback);
    void UnSubscribeOnSyncStateChanged(Action<SyncStatus> callback);

    /// <summary>Adds a callback for jumps of the time.</summary>
    void SubscribeOnTimeForceUpdated(Action callback);
    void UnSubscribeOnTimeForceUpdated(Action callback);

    /// <summary>Starts a clock that doesn't run by itself. Nothing calls this yet.</summary>
    void Init();
}

/// <summary>Hands on <see cref="UnbiasedTime"/>.</summary>
public sealed class StaticUnbiasedTimeProvider : IUnbiasedTimeProvider
{
    public bool Synced => UnbiasedTime.Synced;
    public DateTime Now => UnbiasedTime.Now;
    public DateTime ServerTime => UnbiasedTime.ServerTime;

    public void SubscribeOnSyncStateChanged(Action<SyncStatus> callback) => UnbiasedTime.OnSyncStateChanged += callback;
    public void UnSubscribeOnSyncStateChanged(Action<SyncStatus> callback) =>
        UnbiasedTime.OnSyncStateChanged -= callback;
    public void SubscribeOnTimeForceUpdated(Action callback) => UnbiasedTime.OnTimeForceUpdated += callback;
    public void UnSubscribeOnTimeForceUpdated(Action callback) => UnbiasedTime.OnTimeForceUpdated -= callback;

    // The game's clock runs by itself.
    public void Init() { }
    public void Dispose() { }
}

/// <summary>The machine's own time, which counts as set after a while:
/// to try out how a feature waits for its clock.</summary>
public sealed class FakeUnbiasedTimeProvider(float syncDelaySeconds) : IUnbiasedTimeProvider
{
    Tween? sync;
    Action<SyncStatus>? syncStateChanged;

    public bool Synced { get; private set; }
    public DateTime Now => Device.Now;
    public DateTime ServerTime => Device.Now;

    public void SubscribeOnSyncStateChanged(Action<SyncStatus> callback) => syncStateChanged += callback;
    public void UnSubscribeOnSyncStateChanged(Action<SyncStatus> callback) => syncStateChanged -= callback;

    // Nobody makes this clock jump.
    public void SubscribeOnTimeForceUpdated(Action callback) { }
    public void UnSubscribeOnTimeForceUpdated(Action callback) { }

    public void Init() => sync = Tweens.After(syncDelaySeconds, () =>
    {
        EngineLog.Info("FakeUnbiasedTimeProvider tick!");
        Synced = true;
        syncStateChanged.SafeInvoke(SyncStatus.Local);
    }, Clock.Unscaled);

    public void Dispose() => sync?.Kill();
}
