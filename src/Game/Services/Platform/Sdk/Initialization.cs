using Purlpaws.Native;

namespace Orvanta;

/// <summary>Starts the SDK before any service wakes. It outlives a fresh start of the game.</summary>
public static class Initialization
{
    public static void Initialize()
    {
        ResponseManager.StaticInit();
        AndroidSdk.StaticInit();
        MainThreadContext.EnsureInitialized();
        OvLog.Log("OrvantaGamesSdk BeforeSceneLoad Android Initialize");
        InitializationBase.Initialize(CreateSdk());
    }

    static PlatformSdk CreateSdk()
    {
        bool isAndroid = NativeBridge.Platform == RuntimePlatform.Android;
        OvLog.Log(isAndroid
            ? "OrvantaGamesSdk loading with Android APIs." : "OrvantaGamesSdk loading with no-op APIs.");
        return isAndroid ? new AndroidSdk() : new PlatformSdk();
    }
}

public static class InitializationBase
{
    public static void Initialize(PlatformSdk sdk)
    {
        OrvantaGamesSdk.Instance = sdk;
        sdk.SetupCrashReporter();
        var ticker = OrvantaGamesSdkTicker.Create();
        ticker.OnUpdate += sdk.NotifyUpdate;
        OrvantaGamesSdkTicker.Create().OnAppQuit += sdk.NotifyAppQuit;
        EditorPlayModeCleanup.Add(ticker, sdk);
        OvLog.LogF("OrvantaGamesSdk initialized, version: {0}", sdk.GetNativeSdkVersion());
    }
}

/// <summary>Tests and tools run many games in one process: the SDK ends with the game that started it.</summary>
static class EditorPlayModeCleanup
{
    public static void Add(OrvantaGamesSdkTicker ticker, PlatformSdk sdk) => ticker.DestroyToken.Register(() =>
    {
        if (OrvantaGamesSdk.Instance == sdk) OrvantaGamesSdk.Instance = null;
    });
}

/// <summary>Tells the SDK of each frame, and of the game's end.</summary>
public sealed class OrvantaGamesSdkTicker : Component
{
    public const string ObjectName = "OrvantaGamesSdk";

    public event Action? OnUpdate;
    public event Action? OnAppQuit;

    public static OrvantaGamesSdkTicker Create()
    {
        var node = new Node(ObjectName);
        node.KeepAcrossScenes();
        return node.Add(new OrvantaGamesSdkTicker());
    }

    protected override void OnCreate() => Device.Quitting += TellQuit;
    protected override void OnFrame() => OnUpdate?.Invoke();
    protected override void OnDestroy() => Device.Quitting -= TellQuit;

    void TellQuit() => OnAppQuit?.Invoke();
}
