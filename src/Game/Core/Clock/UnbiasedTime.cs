using System.Text.Json;
using Tools.UnbiasedTimeProvider;

namespace Purlpaws;

/// <summary>
/// The game's clock. It is set once by the server, or else by the machine, and then follows the time since the
/// machine was started, so that a new date in the machine's settings doesn't move it.
/// </summary>
public static partial class UnbiasedTime
{
    const string PERSITENCE_KEY = "_UNBIASED_TIME";

    static Context? context;

    // All that is shown in one frame shows the same moment.
    static readonly VersionCache<DateTime> now = new(static () => Time.Frame,
        static () => Anchor.baseTime.AddSeconds(Timestamp - Anchor.baseElapsedTime));
    static readonly VersionCache<DateTime> serverNow = new(static () => Time.Frame,
        static () => TimeHelpers.ToDateTime(ElapsedRealtime + ServerDebugDelta - Anchor.serverTimestampDelta));

    static UnbiasedTime() => Statics.OnReset(Clear);

    public static event Action<SyncStatus>? OnSyncStateChanged;

    /// <summary>The time made a jump: whatever shows or awaits a time has to look again.</summary>
    public static event Action? OnTimeForceUpdated;

    public static SyncStatus Status { get; private set; }

    public static bool Synced => Status != SyncStatus.UnSynced;

    /// <summary>The player's own time of day.</summary>
    public static DateTime Now
    {
        get
        {
            WarnUnlessSynced();
            return now.Value;
        }
    }

    /// <summary>The same moment for all players, in UTC.</summary>
    public static DateTime ServerTime
    {
        get
        {
            WarnUnlessSynced();
            return serverNow.Value;
        }
    }

    /// <summary>Seconds since the machine was started.</summary>
    public static long ElapsedRealtime => Device.MillisecondsSinceStart / 1000;

    /// <summary>The same with what testers have added to the clock.</summary>
    public static long Timestamp => ElapsedRealtime + DebugDelta;

    public static void SyncWithServerTime(DateTime utc)
    {
        GameLogger.Log("[UnbiasedTime] Synced with server time {0}", utc.ToLocalTime());
        SetAnchor(utc);
        ChangeStatus(SyncStatus.Server);
    }

    /// <summary>Without a server: an earlier setting holds as long as the machine has run on since.</summary>
    public static void SyncWithLocalTime()
    {
        bool holds = IsStored && !HasRestarted(Anchor);
        // Set anew in any case: the player's time of day has another hour if summer time has begun since.
        SetAnchor(holds ? TimeHelpers.ToDateTime(ElapsedRealtime - Anchor.serverTimestampDelta) : Device.UtcNow);
        ChangeStatus(SyncStatus.Local);
    }

    static Context Anchor => context ??= Load() ?? Context.At(Device.UtcNow);

    static bool IsStored => Preferences.Has(PERSITENCE_KEY);

    static bool HasRestarted(Context anchor) =>
        ElapsedRealtime < anchor.baseElapsedTime || anchor.machineRun != Device.Facts.MachineRun;

    static void SetAnchor(DateTime utc)
    {
        long debugDelta = Anchor.debugDelta;
        context = Context.At(utc);
        context.debugDelta = debugDelta;
        Store();
    }

    static void ChangeStatus(SyncStatus status)
    {
        Status = status;
        OnSyncStateChanged?.Invoke(status);
    }

    static void Store()
    {
        Preferences.SetText(PERSITENCE_KEY, DotNetJsonParser.Serialize(Anchor));
        LookAgain();
    }

    static void LookAgain()
    {
        now.InvalidateCache();
        serverNow.InvalidateCache();
    }

    static Context? Load()
    {
        string text = Preferences.GetText(PERSITENCE_KEY);
        try
        {
            var stored = DotNetJsonParser.Deserialize<Context>(text);
            return stored is { IsInRange: false } ? throw new JsonException("Its times are out of range.") : stored;
        }
        catch (JsonException error)
        {
            GameLogger.Error(
                "[UnbiasedTime] The stored clock cannot be read and is set anew: {0}\n{1}", error.Message, text);
            Preferences.Delete(PERSITENCE_KEY);
            return null;
        }
    }

    static void WarnUnlessSynced()
    {
        if (!Synced) GameLogger.Error("[UnbiasedTime] Trying to access UnbiasedTime before it was synced");
    }

    static void Clear()
    {
        context = null;
        LookAgain();
        Status = SyncStatus.UnSynced;
        OnSyncStateChanged = null;
        OnTimeForceUpdated = null;
    }

    /// <summary>A moment at which the true time was known.</summary>
    sealed class Context
    {
        const long ThousandYears = 1000 * 365 * TimeSpan.SecondsPerDay;

        public long baseElapsedTime;
        public DateTime baseTime;

        /// <summary>The seconds since the machine's start less those since 1970.</summary>
        public long serverTimestampDelta;

        public long debugDelta;

        /// <summary>Changes with each start of the machine.</summary>
        public string machineRun = "";

        /// <summary>Whatever the clock works out from it is a date that <see cref="DateTime"/> can hold.</summary>
        internal bool IsInRange => baseTime.Year is > 1000 and < 7000
            && baseElapsedTime is >= 0 and < ThousandYears / 2
            && debugDelta is > -ThousandYears / 2 and < ThousandYears / 2
            && serverTimestampDelta is > -ThousandYears and < ThousandYears;

        public static Context At(DateTime utc) => new()
        {
            baseElapsedTime = ElapsedRealtime,
            baseTime = utc.ToLocalTime(),
            serverTimestampDelta = ElapsedRealtime - utc.ToLinuxTimestamp(),
            machineRun = Device.Facts.MachineRun,
        };
    }
}
