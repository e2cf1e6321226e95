using System.Xml;

namespace Purlpaws;

public sealed partial class LocalizationAssistant
{
    /// <summary>The log says whether the texts before a download and those in it have this key.</summary>
    const string TracedKey = "help_me_to_live";

    // Newer texts replace those that came with the game; the merged table has the result.
    readonly Dictionary<string, Dictionary<string, string>> builtIn = new();
    readonly Dictionary<string, string> newer = new();
    readonly Dictionary<string, string> merged = new();

    /// <summary>Reads one table: each phrase's first attribute is the key, the second the text.</summary>
    /// <param name="source">What the log calls it.</param>
    /// <returns>Null for what is no table; the log says why.</returns>
    public static Dictionary<string, string>? Load(string xmlText, string source = "A table of texts")
    {
        var table = new Dictionary<string, string>();
        if (xmlText.Length == 0) return table;
        try
        {
            using var reader = Open(xmlText);
            while (reader.Read())
            {
                if (reader is { NodeType: XmlNodeType.Element, Depth: 1, LocalName: "phrase", AttributeCount: >= 2 })
                    table[reader.GetAttribute(0)] = reader.GetAttribute(1);
                else if (reader is { Depth: 0, LocalName: "language" } && reader.GetAttribute("version") is { } version)
                    DebugPanel.LogVersion("Localization Version:", version);
            }
            return table;
        }
        catch (XmlException error)
        {
            GameLogger.Error("{0} cannot be read: {1}", source, error.Message);
            return null;
        }
    }

    /// <summary>The version of the content that a table belongs to; null if it doesn't say so.</summary>
    static Version? VersionOf(string xmlText)
    {
        using var reader = Open(xmlText);
        reader.MoveToContent();
        return Version.TryParse(reader.GetAttribute("version"), out var version) ? version : null;
    }

    static XmlReader Open(string xmlText)
    {
        // A document type could make the reader fetch files or swell without end.
        var settings = new XmlReaderSettings { DtdProcessing = DtdProcessing.Prohibit, XmlResolver = null };
        return XmlReader.Create(new StringReader(xmlText.TrimStart('\ufeff')), settings);
    }

    /// <summary>The texts that came with the game: all files of the language's folder.</summary>
    public static Dictionary<string, string> LoadLocal(string language)
    {
        var all = new Dictionary<string, string>();
        string folder = Path.Combine(Assets.Folder, "texts", language);
        if (!Directory.Exists(folder)) return all;
        foreach (string file in ContentFiles.In(folder, "*.xml").Order(StringComparer.Ordinal))
        {
            var table = Load(File.ReadAllText(file), file);
            if (table?.Count == 0) GameLogger.Error("{0} has no texts", file);
            foreach (var (key, text) in table ?? []) all[key] = text;
        }
        return all;
    }

    /// <summary>Puts newer texts of the current language over those that are there.</summary>
    public void LoadPhrases(Dictionary<string, string>? table)
    {
        if (table == null) return;
        Trace(step: 1);
        foreach (var (key, text) in table) newer[key] = text;
        JoinPhrases();
        Trace(step: 2);

        void Trace(int step) => GameLogger.Log("{0}. Load {1} vs {2} keys ({3} vs {4})", step,
            merged.Count, table.Count, merged.ContainsKey(TracedKey), table.ContainsKey(TracedKey));
    }

    void JoinPhrases()
    {
        merged.Clear();
        Join(BuiltIn(DEFAULT_LANGUAGE));
        Join(BuiltIn(current_language));
        Join(newer);
        reportedKeys.Clear();
        _currentCulture = null;
        TimeHelpers.UpdateTimerStrings(key => this[key]);
        OnPhrasesChange?.Invoke();
    }

    void Join(Dictionary<string, string> table)
    {
        foreach (var (key, text) in table) merged[key] = text;
    }

    Dictionary<string, string> BuiltIn(string language)
    {
        if (!builtIn.TryGetValue(language, out var table)) builtIn[language] = table = LoadLocal(language);
        return table;
    }
}
