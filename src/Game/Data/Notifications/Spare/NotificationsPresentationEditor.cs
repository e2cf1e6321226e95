/*
 * Records a plan in memory, so that it can be read from LocalNotifications once the controller has
 * run. Cancelling empties the list, which therefore holds what was added since the last cancel.
 * Permission is a stored preference: until RegisterForNotifications sets it, a controller using
 * this presentation plans nothing.
 */
namespace Purlpaws;

/// <summary>Keeps notifications in a list and tells no device of them: for looking at a plan.</summary>
public sealed class NotificationsPresentationEditor : INotificationPresentation, ISupportOnDestroy
{
    public const string PERMISSION_KEY = "NOTIFICATION_PERMISSION_KEY";

    readonly List<Notification> _localNotifications = new();

    /// <summary>
    /// A live view, not a copy: the next cancel empties it for whoever holds it.
    /// </summary>
    public IReadOnlyList<Notification> LocalNotifications => _localNotifications;
    public bool HasLocalNotificationsPermision => Preferences.GetInt(PERMISSION_KEY) == 1;
    public string DeviceToken => "";

    /// <summary>
    /// Just logs; the permission stays as it was.
    /// </summary>
    public void RequestPermissions() => GameLogger.Debug("RequestPermissions");

    /// <summary>
    /// Grants the permission without calling the registration back, so null will do.
    /// </summary>
    public void RegisterForNotifications(IPushNotificationsRegistration? notificationsRegistration)
    {
        GameLogger.Debug("RegisterForNotifications");
        Preferences.SetInt(PERMISSION_KEY, 1);
    }

    public void HandleDeliveredNotifications() => GameLogger.Debug("HandleDeliveredNotifications");

    public void CancelAllLocalNotifications()
    {
        GameLogger.Debug("CancelAllLocalNotifications");
        _localNotifications.Clear();
    }

    public void ScheduleLocalNotification(Notification notification)
    {
        GameLogger.Debug("ScheduleLocalNotification: {0}", notification);
        _localNotifications.Add(notification);
    }

    /// <summary>
    /// Leaves FireTime as it came, unlike the Android presentation.
    /// </summary>
    public void PresentLocalNotificationNow(Notification notification)
    {
        GameLogger.Debug("PresentLocalNotificationNow: {0}", notification);
        _localNotifications.Add(notification);
    }

    public void OnDestroy() { }
}
