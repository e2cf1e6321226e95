namespace Sorrel.Utils;

public static partial class Utils
{
    /// <summary>The text of a counter that waits for its number.</summary>
    public const string waitingStatus = "";

    /// <summary>Seconds as "01:16", rounded up.</summary>
    public static string ToTimerFormat(float _t)
    {
        int seconds = (int)MathF.Ceiling(_t);
        return $"{seconds / 60:00}:{seconds % 60:00}";
    }
}
