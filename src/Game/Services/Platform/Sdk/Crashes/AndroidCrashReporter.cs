/*
 * Feeds the crash reporter with configuration read from the platform's native object. Setup lets
 * the base class create the reporting client, which asks GetCrashReporterConfig for the first
 * configuration, then adds the symbolication id and registers a listener. Each later change
 * replaces the cached configuration and is passed on to the client.
 */
using Purlpaws.Native;

namespace Orvanta;

/// <summary>Takes the crash reports' configuration from the platform, and follows its changes.</summary>
public sealed class AndroidCrashReporter : CrashReporter
{
    readonly AndroidConfigChangeListener _configChangeListener = new();
    readonly INativeObject platformSdk;
    Config? config;

    public AndroidCrashReporter(INativeObject platformSdk)
    {
        EngineLog.Info("Constructing AndroidCrashReporter");
        this.platformSdk = platformSdk;
    }

    public override void Setup()
    {
        EngineLog.Info("AndroidCrashReporter Setup");
        // Repeated here although the base class checks too: without it, a second Setup would
        // subscribe and register the listener again.
        if (reportingClient != null) return;
        base.Setup();
        string symbolicationId = platformSdk.Call<string>("getSymbolicationId");
        EngineLog.Info("UseProguard with symbolicationId " + symbolicationId);
        reportingClient?.SymbolicationId = symbolicationId;
        _configChangeListener.OnConfigChanged += changed =>
        {
            // Stored first, because UpdateCrashReporterConfig reads it back through
            // GetCrashReporterConfig and would otherwise apply the old values. Both steps run on
            // the thread that raised the event.
            config = changed;
            UpdateCrashReporterConfig();
        };
        platformSdk.Call("registerCrashReporterConfigChangeListener", _configChangeListener);
    }

    /// <summary>
    /// Asks the platform only while nothing is cached. After that, the listener alone brings newer
    /// values.
    /// </summary>
    public override Config GetCrashReporterConfig() =>
        config ??= ToCrashReporterConfig(platformSdk.Call<INativeObject>("getCrashReporterConfig"));

    public override string GetNativeSdkVersion() => platformSdk.Call<string>("getSdkVersion");

    /// <summary>
    /// The first read and the listener both convert through here, so a field added to Config needs
    /// its native name in this one place.
    /// </summary>
    internal static Config ToCrashReporterConfig(INativeObject from)
    {
        var read = new Config
        {
            ID = from.Get<string?>("projectId"),
            playerID = from.Get<string?>("playerId"),
            applicationID = from.Get<string?>("applicationId"),
            applicationVersion = from.Get<string?>("applicationVersion"),
            applicationBuildVersion = from.Get<string?>("applicationBuildVersion"),
            deviceModel = from.Get<string?>("deviceModel"),
            deviceOSVersion = from.Get<string?>("deviceOSVersion"),
            applicationIsInForeground = from.Get<bool>("applicationIsInForeground"),
            isAttachmentEnabled = from.Get<bool>("isAttachmentEnabled"),
            shouldScrubData = from.Get<bool>("shouldScrubData"),
        };
        OvLog.Log($"AndroidCrashReporter playerID={read.playerID}, "
            + $"applicationIsInForeground={read.applicationIsInForeground}, shouldScrubData={read.shouldScrubData}");
        return read;
    }
}

public sealed class AndroidConfigChangeListener : NativeObject
{
    public AndroidConfigChangeListener() => Offer("onConfigChanged",
        (INativeObject configObject) => OnConfigChanged?.Invoke(
            AndroidCrashReporter.ToCrashReporterConfig(configObject)));

    /// <summary>Raised on the platform's thread.</summary>
    public event Action<CrashReporter.Config>? OnConfigChanged;
}
