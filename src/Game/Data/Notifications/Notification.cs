namespace Purlpaws;

/// <summary>A message that the device shows some time from now; a desktop only while the game runs.</summary>
public sealed class Notification
{
    /// <summary>The delay from the moment at which it is scheduled.</summary>
    public TimeSpan FireTime { get; set; }

    public string Title { get; init; } = NotificationsController.DEFAULT_TITLE;
    public string Body { get; init; } = "";
    public string SoundName { get; init; } = "";
    public string guid { get; init; } = "";
    public NotificationKind Idx { get; init; }

    public override string ToString() => $"[Notification] guid: {(guid == "" ? "/no guid/" : guid)}, "
        + $"FireTime: {UnbiasedTime.Now + FireTime} (delay = {FireTime}), Body: {Body}";
}

public enum NotificationKind
{
    KnittingComplete = 1005,
    FashionWeekStart = 1200,
    FashionWeekEnd = 1201,
    CollectionStart = 1300,
    CollectionWeek = 1310,
    CollectionEnd = 1320,
    CalendarStart = 1400,
    CalendarEnd = 1410,
    CalendarNewReward = 1420,
    CalendarExpire = 1430,
    Test = 9999,
}

/// <summary>A value that can travel with a notification.</summary>
public sealed record CustomDataParams(string key, string value)
{
    public CustomDataParams(CustomDataParams other) => (key, value) = (other.key, other.value);
}
