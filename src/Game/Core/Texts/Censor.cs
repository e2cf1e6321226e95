using System.Text.RegularExpressions;

namespace Purlpaws;

/// <summary>
/// Masks bad words in the names that other players gave. The words stand in <c>content/censor</c>, a file a
/// language; a star is any ending.
/// </summary>
public static class Censor
{
    static readonly Lazy<Regex> badWords = new(ReadWords);

    public static string CheckWithCensor(string text) => badWords.Value.Replace(text, word => new string('*', word.Length));

    static Regex ReadWords()
    {
        var words = Directory.EnumerateFiles(Path.Combine(Assets.Folder, "censor"), "*.txt")
            .SelectMany(File.ReadLines)
            .Where(word => word != "")
            .Select(word => Regex.Escape(word).Replace(@"\*", @"\w*"));

        // Whole words only: many an innocent name has a bad one inside.
        return new Regex($@"\b(?:{string.Join('|', words)})\b", RegexOptions.IgnoreCase | RegexOptions.CultureInvariant);
    }
}
