/*
 * Connects the game to the platform's own SDK on Android. The constructor records the instance,
 * and the first read of platformSdk creates the native entry object, initialises it and registers
 * an AndroidCallback with it. Pushed events then go from that callback to the API they belong to,
 * which queues them until it is ticked by OnUpdate. The static fields are shared, so an instance
 * must exist before platformSdk is first read.
 */
using Purlpaws.Native;

namespace Orvanta;

/// <summary>The SDK that speaks with the platform's own, across the <see cref="NativeBridge"/>.</summary>
public sealed class AndroidSdk : PlatformSdk
{
    static AndroidCallback? _gCallback;
    static INativeObject? platformSdkImpl;
    static AndroidSdk? _instance;

    public AndroidSdk()
    {
        OvLog.Log("AndroidSdk constructor");
        _instance = this;
    }

    /// <summary>The entry object of the platform's SDK; the first request starts it.</summary>
    public static INativeObject platformSdk => platformSdkImpl ??= StartPlatformSdk();

    /// <summary>
    /// Forgets the entry object, the callback and the instance together. After this, a new
    /// AndroidSdk must be constructed before platformSdk is read again, or StartPlatformSdk throws.
    /// </summary>
    public static void StaticInit()
    {
        OvLog.Log("AndroidSdk StaticInit");
        (_gCallback, platformSdkImpl, _instance) = (null, null, null);
    }

    public override void SetupCrashReporter()
    {
        OvLog.Log("AndroidSdk SetupCrashReporter");
        CrashReporter = new AndroidCrashReporter(platformSdk);
        CrashReporter.Setup();
    }

    public override string GetNativeSdkVersion() => platformSdk.Call<string>("getSdkVersion");

    protected override ITelemetryApi CreateTelemetryApi() => new AndroidTelemetryApi(platformSdk);
    protected override IProfilesApi CreateProfilesApi() => Ticking(new AndroidProfilesApi(platformSdk));
    protected override IAccessApi CreateAccessApi() => Ticking(new AndroidAccessApi(platformSdk));
    protected override INotificationsApi CreateNotificationsApi() => new AndroidNotificationsApi(platformSdk);
    protected override ISocialApi CreateSocialApi() => Ticking(new AndroidSocialApi(platformSdk));

    /// <summary>
    /// APIs that queue events have to be made through here, since this ties their Tick to the SDK's
    /// updates. Telemetry and notifications are created without it.
    /// </summary>
    T Ticking<T>(T api) where T : QueuedApi
    {
        OnUpdate += api.Tick;
        return api;
    }

    static INativeObject StartPlatformSdk()
    {
        var entry = NativeBridge.Current.New(NativeBridge.SdkClass);
        var context = NativeBridge.CurrentActivity.Call<INativeObject>("getApplicationContext");
        OvLog.Log("SdkBridge calling init");
        entry.Call("init", context);
        // The callback needs the instance as its way to the APIs. If there is none, the exception
        // leaves platformSdkImpl null, so the next read of platformSdk starts over.
        _gCallback = new AndroidCallback(_instance ?? throw new InvalidOperationException("The SDK has not started"));
        entry.Call("registerOrvantaCallback", _gCallback);
        OvLog.Log("SdkBridge init called");
        return entry;
    }
}

/// <summary>Takes the events that the platform pushes, on its own threads, and queues each with its API.</summary>
public sealed class AndroidCallback : NativeObject
{
    readonly PlatformSdk _sdk;

    public AndroidCallback(PlatformSdk sdk)
    {
        _sdk = sdk;
        Offer(nameof(onOvEvent), onOvEvent);
        Offer(nameof(onSocialEvent), onSocialEvent);
        Offer(nameof(onProfileEvent), onProfileEvent);
    }

    void onOvEvent(string message)
    {
        OvLog.Log("OrvantaAndroidCallback onOvEvent " + message);
        // The type test also fails for an access API that is not a mobile one, such as
        // NoOpAccessApi. The event is then logged and dropped.
        if (_sdk.AccessApi is MobileAccessApi api) api.AddOrvantaEvent(message);
        else OvLog.Log("onOvEvent failed due to null access client");
    }

    void onSocialEvent(string message)
    {
        OvLog.Log("OrvantaAndroidCallback onSocialEvent " + message);
        if (_sdk.SocialApi is SocialApi api) api.AddSocialEvent(message);
        else OvLog.Log("onSocialEvent failed due to null social client");
    }

    void onProfileEvent(string message)
    {
        OvLog.Log("OrvantaAndroidCallback onProfileEvent " + message);
        if (_sdk.ProfilesApi is ProfilesApi api) api.AddProfileEvent(message);
        else OvLog.Log("profilesApi failed due to null Profile client");
    }
}
