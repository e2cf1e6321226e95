namespace Orvanta;

/// <summary>The SDK where there is no platform: every API does nothing. Also the base of the real one.</summary>
public class PlatformSdk : IOrvantaGamesSdk
{
    // An event from one of the platform's threads may be the first to ask for an API.
    static readonly Lock ApiInitializationLock = new();

    IAccessApi? _accessApi;
    IProfilesApi? _profilesApi;
    INotificationsApi? _notificationsApi;
    ITelemetryApi? _telemetryApi;
    ISocialApi? _socialApi;

    /// <summary>Raised once a frame: the APIs empty their event queues here.</summary>
    public event Action? OnUpdate;

    public event Action? OnApplicationQuit;

    public virtual IAccessApi AccessApi => GetApi(ref _accessApi, static sdk => sdk.CreateAccessApi());
    public virtual IProfilesApi ProfilesApi => GetApi(ref _profilesApi, static sdk => sdk.CreateProfilesApi());
    public virtual INotificationsApi NotificationsApi =>
        GetApi(ref _notificationsApi, static sdk => sdk.CreateNotificationsApi());
    public virtual ITelemetryApi TelemetryApi => GetApi(ref _telemetryApi, static sdk => sdk.CreateTelemetryApi());
    public virtual ISocialApi SocialApi => GetApi(ref _socialApi, static sdk => sdk.CreateSocialApi());
    public virtual string SdkVersion => GetNativeSdkVersion();

    public CrashReporter? CrashReporter { get; protected set; }

    public virtual void SetupCrashReporter() => CrashReporter = new CrashReporter();

    public virtual string GetNativeSdkVersion() => "unversioned";

    public void NotifyUpdate()
    {
        ResponseManager.DispatchResponseOnUiThread();
        OnUpdate?.Invoke();
    }

    public void NotifyAppQuit()
    {
        OvLog.Log("Notifying application quit...");
        OnApplicationQuit?.Invoke();
    }

    protected virtual ITelemetryApi CreateTelemetryApi() => new NoOpTelemetryApi();
    protected virtual IProfilesApi CreateProfilesApi() => new NoOpProfilesApi();
    protected virtual IAccessApi CreateAccessApi() => new NoOpAccessApi();
    protected virtual INotificationsApi CreateNotificationsApi() => new NoOpNotificationsApi();
    protected virtual ISocialApi CreateSocialApi() => new NoOpSocialApi();

    T GetApi<T>(ref T? api, Func<PlatformSdk, T> create) where T : class
    {
        if (api != null) return api;
        lock (ApiInitializationLock) return api ??= create(this);
    }
}
