/*
 * Registers itself in Core as the only IGlobalConfig and starts the load as soon as it is created.
 * Apply spreads a document over the properties and passes it on to the FashionWeekDataProvider,
 * whose readiness is part of IsReady. Other code finds the config through Core, or awaits
 * WhenIsRemoteReady.
 */
namespace Purlpaws;

/// <summary>Loads the global config and offers it to the game as <see cref="IGlobalConfig"/>.</summary>
public sealed partial class GlobalConfigHolder : Component, IGlobalConfig
{
    readonly FashionWeekDataProvider fashionWeek = new();
    /// <summary>
    /// Apply sets the first, even for a null document; the loader's second callback sets the other,
    /// whatever its argument.
    /// </summary>
    bool isLoaded, isRemoteLoaded;

    public bool IsReady => isLoaded && fashionWeek.IsReady;
    public bool IsRemoteReady => IsReady && isRemoteLoaded;

    public IFashionWeekDataProvider FashionWeek => fashionWeek;
    public ForceUpdateConfig ForceUpdate { get; private set; }
    public LockedUpdateClientVersions LockedVersions { get; private set; } = new();
    public bool IsTTSEnabled { get; private set; }

    /// <summary>This version gets no new content any more.</summary>
    public static bool IsCurrentVersionLocked
    {
        get
        {
            // With no config registered, no version counts as locked.
            if (Core.GetOrDefault<IGlobalConfig>()?.LockedVersions is not { } locked) return false;
            // Every system but iOS goes by the android list.
            string[] versions = PurlpawsEnvironment.operatingSystem == OperatingSystem.iOS
                ? locked.ios : locked.android;
            return versions.Any(static version => VersionHelpers.IsAppVersionEquals(version));
        }
    }

    /// <summary>Ends when the current global config is there.</summary>
    public static Task WhenIsRemoteReady() =>
        Helpers.WaitFor(static () => Core.Map<IGlobalConfig, bool>(static config => config.IsRemoteReady, false));

    protected override void OnCreate()
    {
        // A second holder removes itself before it registers or loads anything.
        if (Core.Exists<IGlobalConfig>())
        {
            Destroy();
            return;
        }
        Core.Register<IGlobalConfig>(this);
        // Comes before the load, so that stored switches already hold when the first weeks arrive.
        AddDebug();
        new GlobalConfigDataSource().LoadDto(Apply, _ => isRemoteLoaded = true);
    }

    protected override void OnDestroy()
    {
        // The comparison keeps a discarded second holder from unregistering the first.
        if (Core.GetOrDefault<IGlobalConfig>() == this) Core.Unregister<IGlobalConfig>(this);
    }

    /// <summary>
    /// A null document puts everything back to defaults: no update demanded, no version locked,
    /// speech off.
    /// </summary>
    void Apply(GlobalConfigDto? document)
    {
        ForceUpdate = document?.forceUpdate ?? default;
        LockedVersions = document?.lockedVersions ?? new LockedUpdateClientVersions();
        IsTTSEnabled = document?.isTextToSpeechEnabled ?? false;
        isLoaded = true;
        // Follows the assignments above, because Setup raises DataUpdated and its listeners may
        // read them.
        fashionWeek.Setup(document);
        UpdateDebugInfo();
    }

    public void UpdateDebugInfo() => DebugPanel.LogVersion("GlobalConfig Version:", fashionWeek.Version);
}

sealed class GlobalConfigDataSource() : BaseConfigLoader<GlobalConfigDto>("Global", ServerApi.LocalGlobalConfig)
{
    protected override string GetCdnConfigPath() => ServerApi.GlobalConfigUrl.value;
}

/// <summary>The config of a coming release. Nothing loads it: it has neither a copy nor an address.</summary>
sealed class GlobalConfigPreReleaseDataSource() : BaseConfigLoader<GlobalConfigDto>("Global_PreRelease", null)
{
    protected override string GetCdnConfigPath() => "";
}
