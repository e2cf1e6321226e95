using Orvanta;

namespace Purlpaws;

/// <summary>
/// The game's service over the platform's SDK: who plays and in which language, the platform's overlay and its
/// menu button, and the news of notifications.
/// </summary>
public sealed partial class OrvantaController : SingleCoreController
{
    public enum OverlayState
    {
        None = 0,
        Locked = 1,
        Unlocked = 2,
    }

    bool _orvantaButtonLocked;

    /// <summary>The platform's overlay has come (true) or gone.</summary>
    public event Action<bool>? OnUiVisibilityChange;

    public bool UiVisible { get; private set; }
    public bool IsMenuButtonVisible { get; private set; }

    static IOrvantaGamesSdk? Sdk => OrvantaGamesSdk.Instance;

    /// <summary>
    /// After a call with <see cref="OverlayState.Locked"/>, the button stays as it is until one with
    /// <see cref="OverlayState.Unlocked"/>.
    /// </summary>
    /// <returns>Whether the button was visible before.</returns>
    public bool ShowMenuButton(bool doShow, OverlayState state)
    {
        EngineLog.Info($"ShowMenuButton: Show={doShow} state={state} isLocked={_orvantaButtonLocked}");
        bool wasVisible = IsMenuButtonVisible;
        if (_orvantaButtonLocked && state != OverlayState.Unlocked) return wasVisible;
        _orvantaButtonLocked = state == OverlayState.Locked;
        if (doShow == wasVisible) return wasVisible;

        IsMenuButtonVisible = doShow;
        if (doShow) Sdk?.AccessApi.ShowOrvantaAccessButton();
        else Sdk?.AccessApi.HideOrvantaAccessButton();
        EngineLog.Info($"ShowMenuButton: doShow={doShow}");
        return wasVisible;
    }

    public void SetPushDeviceToken(string deviceToken)
    {
        EngineLog.Info("OrvantaController: setting deviceToken");
        Sdk?.NotificationsApi.RegisterNotificationToken(deviceToken);
    }

    public void OnMessagingEvent(NotificationEvent notificationEvent, string? jsonMessagePayload) =>
        Sdk?.NotificationsApi.HandleNotificationEvent(notificationEvent, jsonMessagePayload);

    protected override void OnRegister()
    {
        EngineLog.Info($"[{GetHashCode()}] OrvantaController: Initializing controller");
        if (Sdk?.AccessApi is not { } overlay) return;
        overlay.OnOrvantaUIShown += OnOverlayShown;
        overlay.OnOrvantaUIHidden += OnOverlayHidden;
        overlay.OnPlayerChanged += OnPlayerChanged;
    }

    // Not before all services are there: with the save not loaded yet, anybody would pass for its first player.
    protected override void OnStart() => CheckProfileUntilAnswered().Forget();

    protected override void OnUnregister()
    {
        if (Sdk?.AccessApi is not { } overlay) return;
        overlay.OnOrvantaUIShown -= OnOverlayShown;
        overlay.OnOrvantaUIHidden -= OnOverlayHidden;
        overlay.OnPlayerChanged -= OnPlayerChanged;
    }

    void OnOverlayShown()
    {
        EngineLog.Info("OrvantaController: OnOrvantaUIVisible");
        UiVisible = true;
        OnUiVisibilityChange?.Invoke(true);
    }

    void OnOverlayHidden()
    {
        EngineLog.Info("OrvantaController: OnOrvantaUIHidden");
        UiVisible = false;
        OnUiVisibilityChange?.Invoke(false);
        // The overlay is where players change their profile.
        CheckProfileUntilAnswered().Forget();
    }
}
