/*
 * Puts the static UnbiasedTime behind an interface, so that a feature can take its clock as an
 * argument. The wrapper holds no state: reads and subscriptions go straight through, so its
 * instances all show the same clock.
 */
namespace Tools.UnbiasedTimeProvider;

/// <summary>Who set the game's clock.</summary>
public enum SyncStatus
{
    UnSynced = 0,
    Server = 1,
    Local = 2,
}

/// <summary>The game's clock for features that are handed one.</summary>
public interface IUnbiasedTimeProvider
{
    event Action<SyncStatus> OnSyncStateChanged;
    event Action OnTimeForceUpdated;

    bool Synced { get; }
    DateTime Now { get; }
    DateTime ServerTime { get; }
}

/// <summary>Hands on <see cref="UnbiasedTime"/>.</summary>
public sealed class StaticUnbiasedTimeProvider : IUnbiasedTimeProvider
{
    /// <summary>
    /// Handlers land on the static event, so they outlive this object until removed, which any
    /// instance can do.
    /// </summary>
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
}
