/*
 * Creates the crash reporting client and keeps its attributes and scrubbing in line with the
 * configuration. Setup reads the configuration, builds the attributes and the address, and hooks
 * Attach into BeforeSend; a second call does nothing. Subclasses supply configuration and SDK
 * version by overriding the two getters, and call UpdateCrashReporterConfig when the configuration
 * has changed. Scrubbing works on the same BeforeSend event, so it changes a report before it is
 * stored.
 */
namespace Orvanta;

/// <summary>Sets up the platform's crash reports with what the platform knows of player, game and device.</summary>
public class CrashReporter
{
    public sealed record Config
    {
        /// <summary>The project at the crash service.</summary>
        public string? ID { get; init; }

        public string? playerID { get; init; }
        public string? applicationID { get; init; }
        public string? applicationVersion { get; init; }
        public string? applicationBuildVersion { get; init; }
        public string? deviceModel { get; init; }
        public string? deviceOSVersion { get; init; }
        public bool applicationIsInForeground { get; init; }
        public bool isAttachmentEnabled { get; init; }
        public bool shouldScrubData { get; init; }
    }

    /// <summary>
    /// Doubles as the mark that scrubbing is on: null until a configuration first asks for it.
    /// </summary>
    ICrashReporterDataScrubber? dataScrubber;

    public CrashReportingClient? reportingClient { get; private set; }

    /// <summary>The paths that every report lists as attachments. The files stay where they are.</summary>
    public HashSet<string> attachments { get; } = new();

    public virtual void Setup()
    {
        EngineLog.Info("CrashReporter setup");
        if (reportingClient != null) return;
        var config = GetCrashReporterConfig();
        var attributes = ToAttributes(config);
        attributes["orvanta.native_sdk_version"] = GetNativeSdkVersion();
        EngineLog.Info(string.Join(", ", attributes.Select(static pair => $"\"{pair.Key}\": \"{pair.Value}\"")));

        string host = PlatformSettings.CrashSubmissionHost;
        // The id is escaped so that it stays one segment of the path: host "h" and id "a/b" give
        // "h/orvanta/a%2Fb/json". A null id leaves the segment empty.
        string address = host == "" ? "" : $"{host}/orvanta/{Uri.EscapeDataString(config?.ID ?? "")}/json";
        reportingClient = CrashReportingClient.Initialize(address, Path.Combine(Folders.Data, "reports"), attributes);
        reportingClient.BeforeSend += Attach;
        SetScrubbing(config);
    }

    public virtual Config? GetCrashReporterConfig() => new() { ID = "projectId", playerID = "playerId" };

    public virtual string GetNativeSdkVersion() => "unknown";

    public void UpdateCrashReporterConfig()
    {
        var config = GetCrashReporterConfig();
        // Before Setup there is no client to update. Setup reads the configuration itself when it
        // runs.
        if (reportingClient == null) return;
        reportingClient.Attributes = ToAttributes(config);
        SetScrubbing(config);
    }

    /// <summary>
    /// The set is read anew for each report, so paths added after Setup are listed from the next
    /// report on.
    /// </summary>
    void Attach(CrashReport report) => report.Attachments.AddRange(attachments);

    /// <summary>
    /// Keeps personal data out of reports, if the configuration says so. Once it has, this holds for the rest of the
    /// run.
    /// </summary>
    void SetScrubbing(Config? config)
    {
        // With configurations that say false, true and true in turn, only the second subscribes a
        // scrubber. Without the check on dataScrubber, the third would add another.
        if (config is not { shouldScrubData: true } || dataScrubber != null || reportingClient == null) return;
        var scrubber = dataScrubber = new PIICrashReporterDataScrubber();
        reportingClient.BeforeSend += report => scrubber.ScrubReportData(report);
    }

    /// <summary>
    /// A null configuration gives an empty dictionary rather than null, so Setup can still add the
    /// SDK version to it. Flags are stored as the texts "True" and "False".
    /// </summary>
    static Dictionary<string, string?> ToAttributes(Config? config) => config == null ? new() : new()
    {
        ["orvanta.application.foreground"] = config.applicationIsInForeground.ToString(),
        ["orvanta.application.version"] = config.applicationVersion,
        ["orvanta.application.build_version"] = config.applicationBuildVersion,
        ["orvanta.application.id"] = config.applicationID,
        ["orvanta.device.model"] = config.deviceModel,
        ["orvanta.device.os_version"] = config.deviceOSVersion,
        ["orvanta.player.id"] = config.playerID,
        ["orvanta.is_attachment_enabled"] = config.isAttachmentEnabled.ToString(),
    };
}

public interface ICrashReporterDataScrubber
{
    CrashReport? ScrubReportData(CrashReport? report);
}

/// <summary>Environment variables hold names, paths and keys: a report tells only which ones there are.</summary>
public sealed class PIICrashReporterDataScrubber : ICrashReporterDataScrubber
{
    public CrashReport? ScrubReportData(CrashReport? report)
    {
        // A null report, or one without variables, passes through unchanged. Otherwise the
        // report's own dictionary is altered in place, and the same report is returned.
        if (report?.EnvironmentVariables is { } variables) ScrubEnvironmentData(variables);
        return report;
    }

    static void ScrubEnvironmentData(Dictionary<string, string> variables)
    {
        // Loops over a copy of the keys because the body writes to the dictionary. A variable HOME
        // with the value "/x" stays listed as HOME with an empty value.
        foreach (string key in variables.Keys.ToList()) variables[key] = "";
    }
}
