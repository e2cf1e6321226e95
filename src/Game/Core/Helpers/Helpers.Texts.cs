using System.Security.Cryptography;
using System.Text;
using System.Xml;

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

    /// <summary>"hello World" is "hello_world".</summary>
    /// <param name="separators">What stands between the words; a blank unless given.</param>
    public static string ToLowerSnakeCase(this string str, params char[] separators) =>
        str.Rejoin("_", static word => word.ToLowerInvariant(), separators);

    /// <summary>"hello World" is "Hello_World".</summary>
    public static string ToUpperSnakeCase(this string str, params char[] separators) =>
        str.Rejoin("_", MakeFirstUpper, separators);

    /// <summary>"hello World" is "Hello World".</summary>
    public static string ToTitleCase(this string str, params char[] separators) =>
        str.Rejoin(" ", MakeFirstUpper, separators);

    /// <summary>The text with a capital at its start, and small letters after it.</summary>
    public static string MakeFirstUpper(this string str) =>
        str == "" ? "" : char.ToUpperInvariant(str[0]) + str[1..].ToLowerInvariant();

    static string Rejoin(this string str, string joint, Func<string, string> recase, char[] separators) =>
        string.Join(joint, str.Split(separators is [] ? [' '] : separators).Select(recase));

    public static string TrimPrefix(this string str, string prefix) =>
        str.StartsWith(prefix, StringComparison.Ordinal) ? str[prefix.Length..] : str;

    public static string TrimSuffix(this string str, string suffix) =>
        str.EndsWith(suffix, StringComparison.Ordinal) ? str[..^suffix.Length] : str;

    /// <summary>A part of the text, or as much of it as there is.</summary>
    public static string SafeSubstring(this string str, int startIndex, int length) =>
        startIndex >= str.Length ? "" : str.Substring(startIndex, Math.Min(length, str.Length - startIndex));

    /// <summary>The text in a colour, by name or code, for a label.</summary>
    public static string Colorify(this string str, string? color) =>
        string.IsNullOrEmpty(color) ? str : $"<color={color}>{str}</color>";

    /// <summary>The entries of a map as one text; <see cref="string.Join{T}(string,
    /// IEnumerable{T})"/> does it for lists.</summary>
    public static string ToString<TKey, TValue>(
        this IEnumerable<KeyValuePair<TKey, TValue>> dic, string delimiter, string kvDelimiter) =>
        string.Join(delimiter, dic.Select(entry => $"{entry.Key}{kvDelimiter}{entry.Value}"));

    /// <summary>The document's first line, which it gets now if it has none.</summary>
    public static XmlDeclaration GetOrCreateXmlDeclaration(this XmlDocument xmlDocument)
    {
        if (xmlDocument.FirstChild is XmlDeclaration present) return present;
        var declaration = xmlDocument.CreateXmlDeclaration("1.0", encoding: null, standalone: null);
        xmlDocument.PrependChild(declaration);
        return declaration;
    }

    public static string sha1_hash(string value) =>
        Convert.ToHexStringLower(SHA1.HashData(Encoding.UTF8.GetBytes(value)));

    public static string sha256_hash(string value) =>
        Convert.ToHexStringLower(SHA256.HashData(Encoding.UTF8.GetBytes(value)));
}
