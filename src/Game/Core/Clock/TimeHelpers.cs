namespace Purlpaws;

public enum TimeType
{
    Hours = 0,
    Minutes = 1,
    Seconds = 2,
    Days = 3,
}

/// <summary>The room that a countdown needs if its units are long words in the player's language.</summary>
[Flags]
public enum TimerRowFlag
{
    None = 0,
    LargeSingleRow = 1,
    DoubleRow = 2,
}

/// <summary>Countdowns as texts, and times as numbers.</summary>
public static class TimeHelpers
{
    const string SingleRow = "{0:00}{1}";
    const string SingleRowLarge = "<size=+20>{0:00}</size>{1}";
    const string DoubleRow = "<size=+20>{0:00}</size>\n{1}";

    const int SingleRowMaxChars = 2;
    const int MinTotalCharsForDoubleRow = 7;

    static string days = "", hours = "", minutes = "", seconds = "";

    static TimeHelpers()
    {
        UseShortUnits();
        Statics.OnReset(UseShortUnits);
    }

    /// <summary>The separator between the parts of a countdown; some languages write "5時間32分" and need none.</summary>
    public static string Colon { get; private set; } = ":";

    /// <summary>Takes over the units of another language.</summary>
    /// <param name="phrase">Gives the text of a key.</param>
    public static void UpdateTimerStrings(Func<string, string> phrase)
    {
        days = phrase("timer/days");
        hours = phrase("timer/hours");
        minutes = phrase("timer/minutes");
        seconds = phrase("timer/seconds");
        Colon = phrase("timer/colon");
    }

    static void UseShortUnits() =>
        (days, hours, minutes, seconds, Colon) = ("d", "h", "m", "s", ":");

    /// <summary>Which rows a countdown from the given unit down to the seconds needs.</summary>
    public static TimerRowFlag IsDoubleRowTimer(TimeType timeTypeUpTo)
    {
        string[] shown = timeTypeUpTo switch
        {
            TimeType.Seconds => [seconds],
            TimeType.Minutes => [seconds, minutes],
            TimeType.Hours => [seconds, minutes, hours],
            _ => [seconds, minutes, hours, days],
        };
        var rows = TimerRowFlag.None;
        if (shown.Any(unit => unit.Length > SingleRowMaxChars)) rows |= TimerRowFlag.LargeSingleRow;
        if (shown.Sum(unit => unit.Length) >= MinTotalCharsForDoubleRow) rows |= TimerRowFlag.DoubleRow;
        return rows;
    }

    /// <summary>One part of a countdown with its unit: "05h".</summary>
    public static string ToDoubleDigitTimeString(
        this TimeSpan span, TimeType timeType, bool isDoubleRow, bool isLargeSingleRow)
    {
        string format = isDoubleRow ? DoubleRow : isLargeSingleRow ? SingleRowLarge : SingleRow;
        return timeType switch
        {
            TimeType.Days => string.Format(format, (int)span.TotalDays, days),
            TimeType.Hours => string.Format(format, span.Hours, hours),
            TimeType.Minutes => string.Format(format, span.Minutes, minutes),
            TimeType.Seconds => string.Format(format, span.Seconds, seconds),
            _ => $"{(int)span.TotalHours:00}{hours}{Colon}{span.Minutes:00}{minutes}{Colon}{span.Seconds:00}{seconds}",
        };
    }

    /// <summary>Minutes and seconds, such as "4:59"; from an hour on hours and minutes.</summary>
    public static string ToTimerString(this TimeSpan span) => ToTimerString(span, ":");

    /// <summary>Like <see cref="ToTimerString(TimeSpan)"/>, with a colon that is hidden every other second.</summary>
    public static string ToOfferTimerString(this TimeSpan span) =>
        ToTimerString(span, span.Seconds % 2 == 0 ? ":" : "<alpha=#00>:<alpha=#FF>");

    static string ToTimerString(TimeSpan span, string colon) => span.TotalHours < 1
        ? $"{span.Minutes}{colon}{span.Seconds:00}"
        : $"{(int)span.TotalHours}{colon}{span.Minutes:00}";

    /// <summary>
    /// The time of day after that much time. Plain addition is an hour off if summer time begins or ends in between.
    /// </summary>
    public static DateTime Later(this DateTime time, TimeSpan span) => (time.ToUniversalTime() + span).ToLocalTime();

    /// <summary>
    /// The time that has passed between two times of day, also when summer time began or ended in between.
    /// </summary>
    public static TimeSpan Since(this DateTime time, DateTime earlier) =>
        time.ToUniversalTime() - earlier.ToUniversalTime();

    /// <summary>Whole seconds since 1970, whatever the kind of the time.</summary>
    public static long ToLinuxTimestamp(this DateTime time) =>
        (time.Ticks - DateTime.UnixEpoch.Ticks) / TimeSpan.TicksPerSecond;

    public static DateTime ToDateTime(long seconds) => new DateTime(1970, 1, 1).AddSeconds(seconds);

    public static SerializableDateTime ToSerializableDateTime(this DateTime time) => new(time);

    /// <summary>Moves a time of the night to a fixed time of the next morning.</summary>
    public static DateTime ShiftNightTime(
        this DateTime time, TimeSpan nightMax, TimeSpan morningMin, TimeSpan shiftedTime)
    {
        var toTheMinute = new TimeSpan(time.Hour, time.Minute, 0);
        if (toTheMinute >= nightMax) return time.Date.AddDays(1) + shiftedTime;
        return toTheMinute >= morningMin ? time : time.Date + shiftedTime;
    }
}
