namespace Purlpaws;

public static partial class Helpers
{
    /// <summary>The servers' times, in UTC.</summary>
    public static DateTime FromEpochMiliseconds(long totalMiliseconds) =>
        new DateTime(1970, 1, 1).AddMilliseconds(totalMiliseconds);

    /// <summary>Whether the settings leave the time open.</summary>
    public static bool IsUninited(this SerializableDateTime dateTime) => dateTime == default;

    /// <summary>A length of time for the log: " 2d 3h ".</summary>
    public static string GetReadableString(this TimeSpan ts)
    {
        if (ts.TotalSeconds < 1) return " 0 seconds";
        return Part(ts.Days, "d") + Part(ts.Hours, "h ") + Part(ts.Minutes, "m ") + Part(ts.Seconds, "s ");

        static string Part(int count, string unit) => count > 0 ? $" {count}{unit}" : "";
    }
}
