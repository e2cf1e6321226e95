using System.Collections;
using System.Text.Json;

namespace Orvanta;

/// <summary>One thing that went wrong, with what is known around it.</summary>
public sealed record CrashReport(string Message, string StackTrace)
{
    public Dictionary<string, string?> Attributes { get; init; } = new();
    public Dictionary<string, string>? EnvironmentVariables { get; init; }

    /// <summary>The last lines of the log.</summary>
    public IReadOnlyList<string> Breadcrumbs { get; init; } = [];

    public List<string> Attachments { get; } = new();
    public string? SymbolicationId { get; init; }
    public double SecondsRunning { get; init; }
    public long AllocatedBytes { get; init; }
}

/// <summary>
/// Reports exceptions, low memory and a game that stands still. Reports wait in a folder, the newest few of them, and
/// go to the crash service at the next start if it has an address.
/// </summary>
public sealed class CrashReportingClient : Component
{
    const int MostBreadcrumbs = 50, MostReports = 8;

    static readonly TimeSpan standstill = TimeSpan.FromSeconds(10);

    // Exceptions and log lines come on any thread.
    readonly Lock gate = new();
    readonly Queue<string> breadcrumbs = new();
    readonly HashSet<string> reported = new();
    string address = "", folder = "";
    IDisposable? watchdog;
    int watchedFrame = -1;
    volatile bool isPaused;

    /// <summary>Raised before a report is stored. Listeners may change it.</summary>
    public event Action<CrashReport>? BeforeSend;

    public IReadOnlyDictionary<string, string?> Attributes { get; set; } = new Dictionary<string, string?>();

    /// <summary>The id by which the service turns the platform's obfuscated frames back into names.</summary>
    public string? SymbolicationId { get; set; }

    /// <param name="address">Empty: nothing leaves the machine.</param>
    public static CrashReportingClient Initialize(
        string address, string folder, IReadOnlyDictionary<string, string?> attributes)
    {
        var node = new Node(OrvantaGamesSdkTicker.ObjectName);
        node.KeepAcrossScenes();
        return node.Add(new CrashReportingClient { address = address, folder = folder, Attributes = attributes });
    }

    public void Report(string message, string stackTrace = "")
    {
        lock (gate)
        {
            // An error that comes in every frame is reported once.
            if (!reported.Add(stackTrace == "" ? message : stackTrace)) return;
            var report = new CrashReport(message, stackTrace)
            {
                Attributes = new(Attributes),
                EnvironmentVariables = Environment.GetEnvironmentVariables().Cast<DictionaryEntry>()
                    .ToDictionary(static entry => $"{entry.Key}", static entry => $"{entry.Value}"),
                Breadcrumbs = [.. breadcrumbs],
                SymbolicationId = SymbolicationId,
                SecondsRunning = Time.Real,
                AllocatedBytes = Device.AllocatedBytes,
            };
            BeforeSend?.Invoke(report);
            Keep(report);
        }
    }

    protected override void OnCreate()
    {
        EngineLog.Written += OnLog;
        AppDomain.CurrentDomain.UnhandledException += OnCrash;
        Device.LowMemory += OnLowMemory;
        Device.Paused += OnPaused;
#pragma warning disable RS0030 // Only the machine's clock can tell that the frames have stopped.
        if (Tasks.UsesThreads) watchdog = new System.Threading.Timer(_ => Watch(), null, standstill, standstill);
#pragma warning restore RS0030
        if (address != "") SendKept().Forget();
    }

    protected override void OnDestroy()
    {
        EngineLog.Written -= OnLog;
        AppDomain.CurrentDomain.UnhandledException -= OnCrash;
        Device.LowMemory -= OnLowMemory;
        Device.Paused -= OnPaused;
        watchdog?.Dispose();
    }

    void OnLog(LogEntry entry)
    {
        if (entry.Kind == LogKind.Exception) Report(entry.Text, entry.StackTrace);
        lock (gate)
        {
            if (breadcrumbs.Count == MostBreadcrumbs) breadcrumbs.Dequeue();
            breadcrumbs.Enqueue(entry.Text);
        }
    }

    void OnCrash(object sender, UnhandledExceptionEventArgs crash)
    {
        if (crash.ExceptionObject is Exception error) Report(error.Message, error.StackTrace ?? "");
    }

    void OnLowMemory() => Report("The device is running out of memory");

    void OnPaused(bool paused) => isPaused = paused;

    void Watch()
    {
        bool mayStand = isPaused || Device.IsAlertOpen;
        if (!mayStand && watchedFrame == Time.Frame) Report("The game does not respond");
        watchedFrame = mayStand ? -1 : Time.Frame;
    }

    void Keep(CrashReport report)
    {
        try
        {
            SafeFile.Write(Path.Combine(folder, $"{Guid.CreateVersion7():N}.json"), JsonSerializer.Serialize(report));
            foreach (string old in Kept().SkipLast(MostReports)) File.Delete(old);
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            EngineLog.Warning($"A report could not be kept in {folder}: {error.Message}");
        }
    }

    /// <summary>The stored reports, the oldest first: their names begin with the time.</summary>
    List<string> Kept() => Directory.Exists(folder) ? [.. Directory.GetFiles(folder, "*.json").Order()] : [];

    async Task SendKept()
    {
        foreach (string path in Kept())
        {
            using var request = HttpRequest.Post(address, File.ReadAllBytes(path));
            request.SetHeader("Content-Type", "application/json");
            request.Send();
            await Tasks.Until(() => request.IsDone, DestroyToken);
            if (request.Failure == HttpFailure.Connection) return;
            // One that the service refuses must not keep back the others.
            if (request.Failure == HttpFailure.None) File.Delete(path);
        }
    }
}
