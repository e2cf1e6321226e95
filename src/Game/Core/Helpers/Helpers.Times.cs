namespace Purlpaws;

public static partial class Helpers
{
    /// <summary>The servers' times, in UTC.</summary>
    public static DateTime FromEpochMiliseconds(long totalMiliseconds) =>
        new DateTime(1970, 1, 1).AddMilliseconds(totalMiliseconds);
}
