using System.Text.Json.Serialization;

namespace Purlpaws;

/// <summary>A time to the minute, as people write it in settings.</summary>
public readonly record struct SerializableDateTime(
    [property: JsonPropertyName("_year")] int Year,
    [property: JsonPropertyName("_month")] int Month,
    [property: JsonPropertyName("_day")] int Day,
    [property: JsonPropertyName("_hour")] int Hour,
    [property: JsonPropertyName("_minute")] int Minute)
{
    public SerializableDateTime(DateTime time) : this(time.Year, time.Month, time.Day, time.Hour, time.Minute) { }

    [JsonIgnore]
    public DateTime DateTime => new(Year, Month, Day, Hour, Minute, 0);
}

/// <summary>A length of time to the minute, as people write it in settings.</summary>
public readonly record struct SerializableTimeSpan(
    [property: JsonPropertyName("_days")] int Days,
    [property: JsonPropertyName("_hours")] int Hours,
    [property: JsonPropertyName("_minutes")] int Minutes)
{
    public SerializableTimeSpan(TimeSpan span) : this(span.Days, span.Hours, span.Minutes) { }

    [JsonIgnore]
    public TimeSpan TimeSpan => new(Days, Hours, Minutes, 0);
}
