/*
 * Decides whether and when a wished notification reaches the presentation.
 * SetupNotificationForLocalTime turns a local time into a delay, and ScheduleLocalNotification may
 * shift that delay, asks TakeRoomFor and passes the notification on. Room goes to whoever asks
 * first, by two tallies that describe the current plan, so CancelAllLocal has to run before a new
 * plan starts.
 */
namespace Purlpaws;

// Nobody is to be pestered: few a day, hours apart, none at night.
public sealed partial class NotificationsController
{
    public const int MaxDaysToScheduleAnnouncedEvents = 60, MAX_NOTIFICATIONS_PER_DAY = 2, MIN_MINS_INTERVAL = 180;

    static readonly TimeSpan nightTimeMax = new(22, 0, 0), morningTimeMin = new(10, 0, 0), targetTime = new(10, 15, 0);
    static readonly TimeSpan shortestDelay = TimeSpan.FromMinutes(10);

    /// <summary>
    /// Delays from the moment of planning, not times of day. They can be compared because one plan
    /// is made in one go.
    /// </summary>
    readonly HashSet<TimeSpan> _registeredTime = new();
    /// <summary>
    /// Planned notifications by the device's date. Those with allowSameTime are not counted, though
    /// their delays are registered.
    /// </summary>
    readonly Dictionary<DateTime, int> _dayNotifications = new();

    public static string GetNewNotificationGuid() => Guid.NewGuid().ToString();

    /// <summary>
    /// The tallies must go together with the notifications, or the cancelled plan would still take
    /// room from the next one.
    /// </summary>
    public void CancelAllLocal()
    {
        _registeredTime.Clear();
        _dayNotifications.Clear();
        Presentation.CancelAllLocalNotifications();
    }

    public void SetupNotificationForLocalTime(DateTime localTime, string localizedBody,
        NotificationKind notificationId, bool shiftCheck, bool allowSameTime) => SetupNotificationForLocalTime(
        localTime, DEFAULT_TITLE, localizedBody, notificationId, shiftCheck, allowSameTime);

    /// <summary>Plans a notification. Does nothing for a time that is past or too far ahead.</summary>
    public void SetupNotificationForLocalTime(DateTime localTime, string localizedTitle, string localizedBody,
        NotificationKind notificationId, bool shiftCheck, bool allowSameTime)
    {
        // The night is dealt with first, so both bounds apply to the moved time. A delay of
        // exactly zero or exactly 60 days still passes.
        var delay = OutOfTheNight(localTime) - UnbiasedTime.Now;
        if (delay < TimeSpan.Zero || delay.TotalDays > MaxDaysToScheduleAnnouncedEvents) return;
        ScheduleLocalNotification(New(notificationId, delay, localizedTitle, localizedBody), allowSameTime, shiftCheck);
    }

    /// <param name="allowSameTime">It is too important for the limits. Later ones still keep their distance.</param>
    /// <param name="shiftCheck">It waits for the shortest delay, and for the morning if need be.</param>
    public void ScheduleLocalNotification(Notification notification, bool allowSameTime, bool shiftCheck)
    {
        // Has to precede TakeRoomFor, which must judge the final time. It changes the caller's
        // object.
        if (shiftCheck) notification.FireTime = ShiftIfIneed(notification.FireTime);
        var delay = notification.FireTime;
        if (!allowSameTime && !TakeRoomFor(delay)) return;
        _registeredTime.Add(delay);
        Presentation.ScheduleLocalNotification(notification);
    }

    /// <summary>
    /// Counts the notification only after both checks, so a refused one uses up nothing. Planned at
    /// noon with 3 hours registered, a delay of 5 hours is refused, being 120 minutes away; 6 hours
    /// is exactly 180 and passes. A third at 9 hours then fails on the day's count of two.
    /// </summary>
    bool TakeRoomFor(TimeSpan delay)
    {
        var day = (Device.Now + delay).Date;
        int planned = _dayNotifications.GetValueOrDefault(day);
        if (planned >= MAX_NOTIFICATIONS_PER_DAY) return false;
        if (_registeredTime.Any(other => (other - delay).Duration().TotalMinutes < MIN_MINS_INTERVAL)) return false;
        _dayNotifications[day] = planned + 1;
        return true;
    }

    static TimeSpan ShiftIfIneed(TimeSpan delay)
    {
        // One reading of the clock serves both the sum and the difference, so a time that isn't
        // moved gives its delay back exactly. Delays under ten minutes, even negative ones, become
        // ten.
        var now = Device.Now;
        return OutOfTheNight(now + (delay < shortestDelay ? shortestDelay : delay)) - now;
    }

    static DateTime OutOfTheNight(DateTime time) => time.ShiftNightTime(nightTimeMax, morningTimeMin, targetTime);

    Notification New(NotificationKind kind, TimeSpan delay, string title, string body) => new()
    {
        FireTime = delay,
        Title = title,
        Body = body,
        SoundName = soundName,
        guid = GetNewNotificationGuid(),
        Idx = kind,
    };
}
