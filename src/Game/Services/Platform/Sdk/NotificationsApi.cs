/*
 * Passes the push token and news of each push message on to the platform. The Android
 * implementation forwards both to Java methods, while the no-op one only writes a log line.
 * Neither reports back whether the platform accepted them.
 */
using Purlpaws.Native;

namespace Orvanta;

/// <summary>
/// These numbers cross the bridge as plain ints, so renumbering a member would report a different
/// event to the platform.
/// </summary>
public enum NotificationEvent
{
    Received = 0,
    Presented = 1,
    Acknowledged = 2,
    Dismissed = 3,
    Ignored = 4,
    Scheduled = 5,
}

/// <summary>Tells the platform where push messages go, and what became of each message.</summary>
public interface INotificationsApi
{
    /// <param name="notificationToken">A secret: it stays out of the log.</param>
    void RegisterNotificationToken(string notificationToken);

    void HandleNotificationEvent(NotificationEvent notificationEvent, string? jsonData);
}

public sealed class NoOpNotificationsApi : INotificationsApi
{
    public void RegisterNotificationToken(string notificationToken) => OvLog.Log("RegisterNotificationToken: ");

    public void HandleNotificationEvent(NotificationEvent notificationEvent, string? jsonData) =>
        OvLog.Log("HandleNotificationEvent: " + notificationEvent);
}

public sealed class AndroidNotificationsApi(INativeObject platformSdk) : INotificationsApi
{
    public void RegisterNotificationToken(string notificationToken)
    {
        OvLog.Log("Android RegisterNotificationToken:");
        platformSdk.Call("registerMessagingToken", notificationToken);
    }

    /// <summary>
    /// The enum goes over as its int, so Dismissed arrives as 3; jsonData is handed on unread, null
    /// included.
    /// </summary>
    public void HandleNotificationEvent(NotificationEvent notificationEvent, string? jsonData)
    {
        OvLog.Log($"Android HandleNotificationEvent: {notificationEvent} intVal={(int)notificationEvent}");
        platformSdk.Call("notifyMessagingEvent", (int)notificationEvent, jsonData);
    }
}
