/*
 * Connects the game's life cycle, the presentation and the Orvanta platform. Registering hooks
 * focus changes and quitting to UpdateLocalNotifications, which empties the presentation and the
 * limits' tallies and has PlanAll fill them again. In the other direction the presentation reports
 * events to this class, which forwards them with their payload unchanged to OrvantaController.
 * Exceptions from planning and from forwarding are logged and stop here.
 */
using Orvanta;

namespace Purlpaws;

/// <summary>
/// Keeps the device's notifications in step with the game. It never edits them: whenever the window gains or loses the
/// focus, when one may have become untrue, and when the game ends, all are cancelled and planned anew.
/// </summary>
public sealed partial class NotificationsController
    : SingleCoreController, INotificationEventsConsumer, IPushNotificationsRegistration
{
    public const string DEFAULT_TITLE = "Purlpaws";

    public string soundName { get; init; } = "default";

    /// <summary>
    /// Made on first use, with this controller as its listener. Initialising it with null therefore
    /// also gives the Android presentation.
    /// </summary>
    [AllowNull]
    public INotificationPresentation Presentation
    {
        get => field ??= new NotificationsPresentationAndroid(this);
        init;
    }

    public bool HasLocalNotificationsPermision => Presentation.HasLocalNotificationsPermision;

    /// <summary>
    /// A game without an OrvantaController counts as ready; where there is one, it must be logged
    /// in.
    /// </summary>
    public bool CanUpdateLocalNotifications => HasLocalNotificationsPermision && UnbiasedTime.Synced
        && Core.GetOrDefault<OrvantaController>() is null or { IsLoggedIn: true };

    /// <summary>
    /// Asks and returns: the answer isn't awaited and no plan is made here.
    /// </summary>
    public void RequestPermision()
    {
        EngineLog.Info("NotificationsController.RequestPermission");
        Presentation.RequestPermissions();
    }

    public void HandleDeliveredNotifications() => Presentation.HandleDeliveredNotifications();

    public void UpdateLocalNotifications()
    {
        try
        {
            // Leaving here keeps the previous plan on the device, since nothing has been cancelled
            // yet.
            if (!CanUpdateLocalNotifications) return;
            UnbiasedTime.LookAgain();
            HandleDeliveredNotifications();
            // Must come before PlanAll, or it would wipe the new plan. If planning then fails
            // halfway, what was scheduled up to that point remains.
            CancelAllLocal();
            PlanAll();
        }
        catch (Exception error)
        {
            GameLogger.Warn("Local Notifications: {0}", error);
        }
    }

    public void OnPushNotificationReceived(string jsonPayload) =>
        SendMessagingEvent(NotificationEvent.Received, jsonPayload);

    public void OnPushNotificationPresented(string jsonPayload) =>
        SendMessagingEvent(NotificationEvent.Presented, jsonPayload);

    public void OnPushNotificationAcknowledged(string jsonPayload) =>
        SendMessagingEvent(NotificationEvent.Acknowledged, jsonPayload);

    public void OnPushNotificationDismissed(string jsonPayload) =>
        SendMessagingEvent(NotificationEvent.Dismissed, jsonPayload);

    public void OnLocalNotificationScheduled(string jsonPayload) =>
        SendMessagingEvent(NotificationEvent.Scheduled, jsonPayload);

    // The platform wants to hear of neither.
    public void OnPushNotificationIgnored(string jsonPayload) { }
    public void OnRegistered(string deviceToken) { }

    protected override void OnRegister()
    {
        AddDebug();
        // This wait leads just to the delivered notifications. Planning itself comes with a focus
        // change, quitting or a direct call.
        this.WaitFor(() => CanUpdateLocalNotifications, HandleDeliveredNotifications);
        Device.Focused += OnFocus;
        Device.Quitting += UpdateLocalNotifications;
    }

    /// <summary>
    /// Undoes both subscriptions of OnRegister; a handler added there needs its counterpart here.
    /// The presentation is told only if it implements ISupportOnDestroy, which the Android one
    /// doesn't.
    /// </summary>
    protected override void OnUnregister()
    {
        Device.Focused -= OnFocus;
        Device.Quitting -= UpdateLocalNotifications;
        (Presentation as ISupportOnDestroy)?.OnDestroy();
    }

    void OnFocus(bool focused) => UpdateLocalNotifications();

    static void SendMessagingEvent(NotificationEvent eventType, string jsonPayload)
    {
        try
        {
            // Without an OrvantaController the event is dropped. Scheduled events arrive in the
            // middle of PlanAll, so an exception must not climb back into it.
            Core.GetOrDefault<OrvantaController>()?.OnMessagingEvent(eventType, jsonPayload);
        }
        catch (Exception error)
        {
            EngineLog.Warning($"[Notifications] Exception on messaging event: {error}");
        }
    }
}
