using System.Text.RegularExpressions;
using System.Xml;
using System.Xml.Linq;

namespace Purlpaws;

/// <summary>A text of one language, and where it stands.</summary>
sealed record Phrase(string Text, Place Place);

/// <summary>Reads the tables of content/texts with their lines, for the <see cref="ContentCheck"/>.</summary>
static partial class TextCheck
{
    /// <summary>The languages that have a folder of texts.</summary>
    public static IEnumerable<string> Languages => ContentFiles.List("texts/**").Select(static path => path.Split('/'))
        .Where(static path => path.Length == 3).Select(static path => path[1]).Distinct();

    /// <summary>Reports where another language has other texts than English, or other placeholders in them.</summary>
    public static void CompareWith(Dictionary<string, Phrase> english, Action<string> report)
    {
        foreach (string language in Languages.Where(static language => language != "English"))
        {
            // A new language lacks hundreds of texts. Its faults stand below them, where they are seen.
            var faults = new List<string>();
            var texts = Read(language, faults.Add);
            foreach (var (key, phrase) in english)
                if (!texts.ContainsKey(key)) report($"{phrase.Place}: '{key}' has no {language} text");
            faults.ForEach(report);
            foreach (var (key, phrase) in texts)
            {
                if (Unbroken().IsMatch(phrase.Text))
                    report($"{phrase.Place}: '{key}' has no marks where its lines may end: tools/texts makes them");
                if (!english.TryGetValue(key, out var original))
                    report($"{phrase.Place}: '{key}' has no English text");
                else if (PlaceholdersOf(phrase.Text) != PlaceholdersOf(original.Text))
                    report($"{phrase.Place}: '{key}' has other placeholders than in {original.Place}");
            }
        }
    }

    /// <summary>The placeholders of a text, such as "{0}" and "%NAME%", sorted so that texts can be compared.</summary>
    public static string PlaceholdersOf(string text) =>
        string.Join(' ', Placeholder().Matches(text).Select(static match => match.Value).Order(StringComparer.Ordinal));

    /// <summary>A language's texts by their keys.</summary>
    public static Dictionary<string, Phrase> Read(string language, Action<string> report)
    {
        var phrases = new Dictionary<string, Phrase>();
        foreach (string path in ContentFiles.List($"texts/{language}/*.xml"))
        {
            try
            {
                var table = XDocument.Parse(ContentFiles.ReadText(path), LoadOptions.SetLineInfo);
                foreach (var phrase in table.Root!.Elements())
                    Add(phrase, new Place(path, ((IXmlLineInfo)phrase).LineNumber));
            }
            catch (XmlException error)
            {
                report($"{new Place(path, error.LineNumber)}: {error.Message}");
            }
        }
        return phrases;

        void Add(XElement phrase, Place place)
        {
            if (phrase.Attribute("key")?.Value is not { } key || phrase.Attribute("text")?.Value is not { } text)
                report($"{place}: a phrase has a 'key' and a 'text'");
            else if (!phrases.TryAdd(key, new Phrase(text, place)))
                report($"{place}: '{key}' has a text already, in {phrases[key].Place}");
            else if (text.Contains('\ufffd'))
                report($"{place}: '{key}' has a letter that can't be read: save the file as UTF-8");
        }
    }

    /// <summary>More Thai or Japanese letters in a row than any word has.</summary>
    [GeneratedRegex(@"[\u0E00-\u0E7F]{26}|[\u3040-\u30FF\u4E00-\u9FFF]{26}")]
    private static partial Regex Unbroken();

    [GeneratedRegex(@"\{\d+[^}]*\}|%[A-Z_]+%")]
    private static partial Regex Placeholder();
}
