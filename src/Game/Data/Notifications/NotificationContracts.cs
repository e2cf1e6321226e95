/*
 * Splits local notifications into a presentation, which schedules and cancels them, and a
 * consumer, which hears of events as JSON payloads. NotificationsController drives the first and
 * implements the second, so the presentation that it creates reports straight back to it. Push
 * messages have interfaces of their own, which PushNotificationsAndroid fills with a null token
 * and empty methods.
 */
namespace Purlpaws;

/// <summary>The device's side of local notifications.</summary>
public interface INotificationPresentation
{
    bool HasLocalNotificationsPermision { get; }

    void RequestPermissions();
    void HandleDeliveredNotifications();
    void CancelAllLocalNotifications();
    void ScheduleLocalNotification(Notification notification);
    /// <summary>
    /// May overwrite the notification's FireTime: the Android presentation sets it to five seconds.
    /// </summary>
    void PresentLocalNotificationNow(Notification notification);
}

/// <summary>Hears what became of a notification.</summary>
public interface INotificationEventsConsumer
{
    void OnPushNotificationReceived(string jsonPayload);
    void OnPushNotificationPresented(string jsonPayload);
    void OnPushNotificationAcknowledged(string jsonPayload);
    void OnPushNotificationDismissed(string jsonPayload);
    void OnPushNotificationIgnored(string jsonPayload);
    void OnLocalNotificationScheduled(string jsonPayload);
}

public interface IPushNotificationsRegistration
{
    void OnRegistered(string deviceToken);
}

public interface IPushNotifications
{
    string? DeviceToken { get; }

    void RequestPermissions(IPushNotificationsRegistration registration);
}

public interface ISupportOnDestroy
{
    void OnDestroy();
}

/// <summary>Push messages are the platform's affair: the game asks for no token of its own.</summary>
public sealed class PushNotificationsAndroid : IPushNotifications, ISupportOnDestroy
{
    public string? DeviceToken => null;

    /// <summary>
    /// Returns without calling OnRegistered, so nothing may wait for that callback.
    /// </summary>
    public void RequestPermissions(IPushNotificationsRegistration registration) { }
    public void InitializeFirebase(IPushNotificationsRegistration registration) { }
    public void OnDestroy() { }
}
