/*
 * Turns a Notification's delay into a time on the device's clock, sends the result to
 * NotificationCenter under a new id, then reports it as JSON to the consumer from the constructor.
 * Limits are the caller's business: whatever arrives is sent. Ids are not kept, so notifications
 * can't be withdrawn one by one, just all together.
 */
using System.Globalization;
using System.Text.Json;
using Purlpaws.Native;

namespace Purlpaws;

/// <summary>Hands notifications to the device, and reports each one back for the platform to count.</summary>
public sealed class NotificationsPresentationAndroid : INotificationPresentation
{
    public const string ChannelId = "PurlpawsDefault", NOTIFICATION_ICON = "ic_notification_sign";

    static readonly TimeSpan atOnce = TimeSpan.FromSeconds(5);

    static readonly NotificationChannel channel = new(ChannelId, Name: "Purlpaws", Description: "Purlpaws")
    {
        Importance = ChannelImportance.Default,
        CanShowBadge = true,
        EnableLights = true,
        EnableVibration = true,
        LockScreenVisibility = LockScreenVisibility.Public,
    };

    readonly INotificationEventsConsumer _notificationEvents;
    /// <summary>
    /// Grows for as long as this object lives; cancelling doesn't reset it.
    /// </summary>
    int scheduled;

    public NotificationsPresentationAndroid(INotificationEventsConsumer notificationEvents)
    {
        _notificationEvents = notificationEvents;
        NotificationCenter.Initialize();
    }

    /// <summary>The device drops by itself what it may not show.</summary>
    public bool HasLocalNotificationsPermision => true;

    /// <summary>
    /// Delays planned from UnbiasedTime are added to the device's own clock, so a wrong clock does
    /// no harm. If it is 12:00 and the device says 13:00, an event at 14:00 has a delay of two
    /// hours and is set for 15:00, when it is really 14:00.
    /// </summary>
    public static DateTime CalculateDateTime(TimeSpan span) => Device.Now + span;

    public void RequestPermissions() => NotificationCenter.RequestPermission();

    /// <summary>Does nothing: the device clears delivered notifications away by itself.</summary>
    public void HandleDeliveredNotifications() { }

    public void CancelAllLocalNotifications() => NotificationCenter.CancelAll();

    /// <summary>
    /// Overwrites the FireTime of the caller's object, whatever it was.
    /// </summary>
    public void PresentLocalNotificationNow(Notification notification)
    {
        notification.FireTime = atOnce;
        ScheduleLocalNotification(notification);
    }

    public void ScheduleLocalNotification(Notification notification)
    {
        // Has to precede Send, because Android doesn't show a notification whose channel doesn't
        // exist.
        NotificationCenter.Register(channel);
        var delay = notification.FireTime;
        var shown = new DeviceNotification(notification.Title, notification.Body, CalculateDateTime(delay),
            NOTIFICATION_ICON, NotificationStyle.BigText);
        EngineLog.Info($"Notification to appear in: {delay.TotalSeconds} sec., at: {shown.FireTime}");
        int id = NewId();
        NotificationCenter.Send(id, shown, ChannelId);
        // Comes after Send, so a notification whose sending throws is not reported as scheduled.
        OnLocalNotificationScheduled(id, shown, delay);
    }

    /// <summary>The count keeps two of one instant apart: the second would replace the first.</summary>
    int NewId()
    {
        string now = Device.Now.ToString("yyMMddHHmmssffffff", CultureInfo.InvariantCulture);
        // The mask clears the sign bit, so the id is never negative, even if the sum wraps around:
        // -1 becomes 2147483647. String hashes differ from one run to the next, so an id means
        // nothing after a restart.
        return (now.GetHashCode() + scheduled++) & int.MaxValue;
    }

    void OnLocalNotificationScheduled(int id, DeviceNotification notification, TimeSpan duration)
    {
        // The notification is already with the device, so a failed report is logged and changes
        // nothing there. The duration is rounded to whole seconds, halves to the even one: 2.5
        // gives 2. localTrackingGuid carries the id used for Send.
        try
        {
            _notificationEvents.OnLocalNotificationScheduled(JsonSerializer.Serialize(new
            {
                localTrackingGuid = id.ToString(CultureInfo.InvariantCulture),
                duration = Convert.ToInt32(duration.TotalSeconds),
                payload = new { title = notification.Title, body = notification.Text, rawData = notification },
            }));
        }
        catch (Exception error)
        {
            EngineLog.Warning($"[Notifications] error on Local Notification scheduled: {error}");
        }
    }
}
