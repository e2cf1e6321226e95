/*
 * Brings up the game's services stage by stage and sets what holds for the whole process: culture,
 * screen dimming, remote console and debug entries. OnRegister turns all stages off and switches
 * on the first; after that each StepFinished of the splash passes an index to InitPart, which
 * activates that stage. The external event bus is registered in OnRegister and removed in
 * OnDestroy. OnFrame only keeps the environment shown in the debug panel up to date.
 */
using System.Globalization;

namespace Purlpaws;

/// <summary>Starts the game's services in stages: the first picture is there before the slow ones begin.</summary>
public sealed class Bootstrap : SingleCoreController
{
    /// <summary>
    /// Starts as Unknown, so the first known environment counts as a change and is logged.
    /// </summary>
    EnvType _debug_PrevEnvType = EnvType.Unknown;

    /// <summary>The stages, in order. The first starts at once, the others when the splash says so.</summary>
    public IReadOnlyList<Node?> entriesToLoad { get; init; } = [];

    /// <summary>The screen never dims while the game runs.</summary>
    public bool disableSleepTimer { get; init; }

    /// <summary>Whether the log can be read in a browser.</summary>
    public EnvBool enableRemoteConsole { get; init; } = new();

    public ExternalEventBus EventBus { get; } = new();

    public void InitPart(int index)
    {
        // An index past the end or an empty entry is passed over, so the splash may have more
        // steps than there are stages. A negative index would throw.
        if (index < entriesToLoad.Count && entriesToLoad[index] is { } entry) entry.Active = true;
    }

    protected override void OnRegister()
    {
        // Threads that set no culture of their own then format and parse alike on every device:
        // 1.5 is written "1.5", never "1,5".
        CultureInfo.DefaultThreadCurrentCulture = CultureInfo.InvariantCulture;
        CultureInfo.DefaultThreadCurrentUICulture = CultureInfo.InvariantCulture;
        Node.KeepAcrossScenes();
        Core.Register(EventBus);
        Device.LowMemory += OnLowMemory;
        // Every stage goes off before the first goes on, so no later one begins ahead of its step.
        foreach (var entry in entriesToLoad) entry?.Active = false;
        InitPart(0);
        AndroidHelpers.CacheAndroidSpecificData();
        GameLogger.Info("Android version: {0}", AndroidHelpers.GetAndroidSKDVersion());
        GameLogger.Info("Build Version code: {0}", AndroidHelpers.GetVersionCode());
        if (enableRemoteConsole.value) RemoteConsole.StartOnce();
        EngineLog.Info(disableSleepTimer ? "NeverSleep" : "Sleep by device settings");
        Device.KeepScreenOn(disableSleepTimer);
        Censor.PrepareCensorResources();
        this.WaitForSubsystem<SplashScreen>(splash => splash.StepFinished += InitPart);
        this.WaitForSubsystem<DebugPanel>(_ => AddDebug());
    }

    protected override void OnFrame()
    {
        // While the panel is missing the remembered value stays as it is, so the environment is
        // logged once the panel appears.
        if (PurlpawsEnvironment.envType == _debug_PrevEnvType || !Core.Exists<DebugPanel>()) return;
        _debug_PrevEnvType = PurlpawsEnvironment.envType;
        DebugPanel.Log("Environment: ", "System", _debug_PrevEnvType);
    }

    protected override void OnDestroy()
    {
        Device.LowMemory -= OnLowMemory;
        // Only the registered Bootstrap takes the bus away; destroying another instance leaves it
        // in place.
        if (Core.GetOrDefault<Bootstrap>() == this) Core.Unregister(EventBus);
        base.OnDestroy();
    }

    static void OnLowMemory() => GameLogger.Error("LOW MEMORY", "!Application Received Memory Warning!");

    static void AddDebug()
    {
        // The cast comes before the division, which would otherwise drop the fraction: 1920 x 1080
        // gives 1.78, not 1.
        float aspect = (float)Screen.WindowWidth / Screen.WindowHeight;
        DebugPanel.Log("Resolution: ", "System", $"{Screen.WindowWidth} x {Screen.WindowHeight}");
        DebugPanel.Log("Screen aspect: ", "System", aspect.ToString("F", CultureInfo.InvariantCulture));
        DebugPanel.Log("DPI: ", "System", Device.Facts.ScreenDensity);
        DebugPanel.Log("Player IPv4 address: ", "System", IPManager.GetIP(ADDRESSFAM.IPv4));
        // Adds no entry if there is no console or it has no address.
        if (Nodes.First<RemoteConsole>()?.Address is { } console) DebugPanel.Log("Console: ", "System", console);
        DebugPanel.Log("Device country: ", "System", LocalizationHelper.GetDeviceCountryCode());
        DebugPanel.Log("Device language: ", "System", LocalizationHelper.GetDeviceLanguage());
        DebugPanel.AddDelegate("Simulate exception", "Delegates",
            static () => throw new InvalidOperationException("Test exception"));
        // Adds one button for each environment. The loop variable is new in each round, so each
        // button keeps its own value.
        foreach (var environment in Enum.GetValues<EnvType>())
        {
            DebugPanel.AddDelegate($"Set EnvType to {environment}", "Delegates",
                () => PurlpawsEnvironment.CustomEnvType = environment);
        }
    }
}

/// <summary>What the <see cref="Bootstrap"/> sets for the whole program.</summary>
public sealed class BootstrapSettings : ScriptableSettings<BootstrapSettings>
{
    /// <summary>
    /// Read from outside only through the static properties, which ask GetInstance on each call.
    /// </summary>
    bool disableSleepTimer = false;
    EnvBool remoteConsole = new();

    public static bool DisableSleepTimer => GetInstance().disableSleepTimer;
    public static EnvBool RemoteConsole => GetInstance().remoteConsole;
}
