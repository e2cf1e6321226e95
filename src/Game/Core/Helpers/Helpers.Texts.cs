using System.Security.Cryptography;
using System.Text;

namespace Purlpaws;

public static partial class Helpers
{
    /// <summary>"Gold Coin Pack" is "gold_coin_pack".</summary>
    public static string ToSnakeCasePattern(this string str) => str.ToLowerInvariant().Replace(' ', '_');

    /// <summary>"MyItemName" is "my_item_name".</summary>
    public static string CamelToSnakePattern(this string str)
    {
        var text = new StringBuilder(str.Length * 3 / 2 + 1);
        foreach (char letter in str)
        {
            if (char.IsUpper(letter) && text.Length > 0) text.Append('_');
            text.Append(letter == '-' ? '_' : char.ToLowerInvariant(letter));
        }
        return text.ToString();
    }

    /// <summary>The text in a colour, by name or code, for a label.</summary>
    public static string Colorify(this string str, string? color) =>
        string.IsNullOrEmpty(color) ? str : $"<color={color}>{str}</color>";

    public static string sha1_hash(string value) =>
        Convert.ToHexStringLower(SHA1.HashData(Encoding.UTF8.GetBytes(value)));

    public static string sha256_hash(string value) =>
        Convert.ToHexStringLower(SHA256.HashData(Encoding.UTF8.GetBytes(value)));
}
