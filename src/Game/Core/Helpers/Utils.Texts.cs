using System.Security.Cryptography;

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

    public static string StringReplaceAt(this string value, int index, char newchar) =>
        index < value.Length ? $"{value[..index]}{newchar}{value[(index + 1)..]}" : value;

#pragma warning disable RS0030 // A key must not follow from the seed.
    /// <summary>Letters and digits that nobody can guess.</summary>
    public static string GenerateKey(int length) =>
        RandomNumberGenerator.GetString("abcdefghijklmnopqrstuvwxyzABCDEFGHIJKLMNOPQRSTUVWXYZ1234567890", length);
#pragma warning restore RS0030
}
