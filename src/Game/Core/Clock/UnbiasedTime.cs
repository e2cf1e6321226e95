using System.Text.Json;
using Tools.UnbiasedTimeProvider;

namespace Purlpaws;

/// <summary>
/// The game's clock. It is set at each start by the server, or else by the machine, and then follows the time since the
/// machine was started, so that a new date in the machine's settings doesn't move it. As long as the machine runs on, a
/// later date there doesn't count at the next start either, unless the clock itself must be wrong.
/// </summary>
public static partial class UnbiasedTime
{
    const string PERSITENCE_KEY = "_UNBIASED_TIME";

    /// <summary>
    /// Earlier dates must be wrong, as the game is younger. A machine with an empty battery shows one.
    /// </summary>
    static readonly DateTime earliest = new(2026, 1, 1, 0, 0, 0, DateTimeKind.Utc);

    static Context? context;

    // All that is shown in one frame shows the same moment.
    static readonly VersionCache<DateTime> now = new(static () => Time.Frame,
        static () => Anchor.baseTime.Later(TimeSpan.FromSeconds(Timestamp - Anchor.baseElapsedTime)));
    static readonly VersionCache<DateTime> serverNow = new(static () => Time.Frame,
        static () => Anchor.ServerTime.AddSeconds(ServerDebugDelta));

    static UnbiasedTime() => Statics.OnReset(Clear);

    public static event Action<SyncStatus>? OnSyncStateChanged;

    /// <summary>Raised when the time has made a jump: whatever shows or awaits a time has to look again.</summary>
    public static event Action? OnTimeForceUpdated;

    public static SyncStatus Status { get; private set; }

    public static bool Synced => Status != SyncStatus.UnSynced;

    /// <summary>
    /// The player's local time. Rewards and countdowns follow this and not <see cref="Device.Now"/>, which players can
    /// change by setting their machine's date.
    /// </summary>
    public static DateTime Now
    {
        get
        {
            WarnUnlessSynced();
            return now.Value;
        }
    }

    /// <summary>
    /// The time in UTC, the same for all players. Events follow it, as their documents name the dates for everybody.
    /// </summary>
    public static DateTime ServerTime
    {
        get
        {
            WarnUnlessSynced();
            return serverNow.Value;
        }
    }

    /// <summary>
    /// <see cref="ServerTime"/> for the first steps of the start, which can't wait until a server has set the clock.
    /// </summary>
    internal static DateTime PresumedServerTime => serverNow.Value;

    /// <summary>Seconds since the machine was started.</summary>
    public static long ElapsedRealtime => Device.MillisecondsSinceStart / 1000;

    /// <summary>Seconds since the machine was started, and what testers have added to the clock.</summary>
    public static long Timestamp => ElapsedRealtime + DebugDelta;

    public static void SyncWithServerTime(DateTime utc)
    {
        GameLogger.Log("[UnbiasedTime] Synced with server time {0}", utc.ToLocalTime());
        context = Context.At(utc, Anchor.debugDelta);
        (context.isFromServer, context.latest) = (true, utc);
        Store();
        ChangeStatus(SyncStatus.Server);
    }

    /// <summary>Sets the clock without a server: it goes on as before, or takes the machine's date.</summary>
    public static void SyncWithLocalTime()
    {
        context = GoOn(Anchor);
        Store();
        ChangeStatus(SyncStatus.Local);
    }

    static Context Anchor => context ??= Load() is { } last ? GoOn(last) : Context.At(Device.UtcNow, debugDelta: 0);

    /// <summary>The clock for this start, by how it stood at the last one and by the machine's date.</summary>
    static Context GoOn(Context last)
    {
        var (machine, clock) = (Device.UtcNow, last.ServerTime);
        // While the machine runs on, a server's clock holds. Any other does too, unless the machine's date is earlier
        // (a player gains nothing by that), or the clock lags behind its own past (a wrong date has set it).
        bool holds = !last.HasMachineRestarted
            && (last.isFromServer || (clock <= machine && clock >= last.latest));
        bool isLost = !holds && machine < earliest;

        var next = Context.At(holds ? clock : isLost ? Latest(earliest, last.latest) : machine, last.debugDelta);
        next.isFromServer = holds && last.isFromServer;
        next.latest = Latest(last.latest, next.ServerTime);
        // The next start asks the machine again.
        if (isLost) next.machineRun = "";
        return next;
    }

    static DateTime Latest(DateTime one, DateTime other) => one > other ? one : other;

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

    /// <summary>
    /// Lets the next question read the time anew. Between two frames it would else get the last frame's time, which is
    /// hours old if the window was minimised.
    /// </summary>
    internal static void LookAgain()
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

    /// <summary>A moment at which the time was known.</summary>
    sealed class Context
    {
        const long ThousandYears = 1000 * 365 * TimeSpan.SecondsPerDay;

        public long baseElapsedTime;
        public DateTime baseTime;

        /// <summary>The seconds since the machine's start less those since 1970.</summary>
        public long serverTimestampDelta;

        public long debugDelta;

        /// <summary>Changes with each start of the machine; empty where nobody can tell.</summary>
        public string machineRun = "";

        public bool isFromServer;

        /// <summary>The latest time that a start has had since a server last set the clock, in UTC.</summary>
        public DateTime latest;

        internal DateTime ServerTime => TimeHelpers.ToDateTime(ElapsedRealtime - serverTimestampDelta);

        internal bool HasMachineRestarted => machineRun == ""
            || machineRun != Device.Facts.MachineRun || ElapsedRealtime < baseElapsedTime;

        /// <summary>
        /// All times that the clock calculates from this are dates that <see cref="DateTime"/> can hold.
        /// </summary>
        internal bool IsInRange => baseTime.Year is > 1000 and < 7000 && latest.Year < 7000
            && baseElapsedTime is >= 0 and < ThousandYears / 2
            && debugDelta is > -ThousandYears / 2 and < ThousandYears / 2
            && serverTimestampDelta is > -ThousandYears and < ThousandYears;

        public static Context At(DateTime utc, long debugDelta) => new()
        {
            baseElapsedTime = ElapsedRealtime,
            baseTime = utc.ToLocalTime(),
            serverTimestampDelta = ElapsedRealtime - utc.ToLinuxTimestamp(),
            debugDelta = debugDelta,
            machineRun = Device.Facts.MachineRun,
        };
    }
}
