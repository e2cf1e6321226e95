using System.Text.Json;
using System.Text.Json.Serialization;

namespace Purlpaws;

/// <summary>
/// What can be tuned without a new build. One document at a time: the built-in copy, the copy of the last download or
/// the fresh download, whichever was loaded last. It holds single values by key, and sections for whole subsystems.
/// </summary>
public static partial class Configuration
{
    static Document? document;
    static string? loadedText;
    static bool isEdited;
    static Dictionary<string, Param> parameters = new();

    static Configuration() => Statics.OnReset(Clear);

    /// <summary>Grows with each change, so that whoever keeps a value knows when to read it again.</summary>
    public static int UpdateVersion { get; set; }

    static Document Loaded
    {
        get
        {
            Init();
            return document!;
        }
    }

    /// <summary>Loads the built-in copy if nothing is loaded yet.</summary>
    public static void Init()
    {
        if (document != null) return;
        if (Helpers.EditorFastMode || !LoadFromJson(ServerApi.LocalConfiguration)) LoadFromJson("");
    }

    /// <summary>Puts a document in the place of the current one. One that cannot be read changes nothing.</summary>
    public static bool LoadFromJson(string? json)
    {
        if (document != null && !isEdited && json == loadedText) return true;
        try
        {
            var read = string.IsNullOrEmpty(json)
                ? new Document { Params = [] } : DotNetJsonParser.Deserialize<Document>(json);
            if (read?.Params == null) throw new JsonException("It has no 'Params'.");

            parameters = read.Params
                .ToDictionary(static param => param?.Key ?? throw new JsonException("A value has no key."));
            document = read;
        }
        catch (Exception error) when (error is JsonException or ArgumentException)
        {
            GameLogger.Error("The configuration cannot be read, the last one stays: {0}", error.Message);
            return false;
        }
        loadedText = json;
        isEdited = false;
        LogVersion();
        sections.Clear();
        keysByType.Clear();
        UpdateVersion++;
        return true;
    }

    public static void LogVersion()
    {
        if (document is { version: not "" }) DebugPanel.LogVersion("Configuration Version:", document.version);
    }

    /// <summary>Forgets what was loaded or changed, and goes back to the built-in copy.</summary>
    public static void Refresh()
    {
        Clear();
        Init();
    }

    /// <summary>The document with all changes, as its next version; empty if none is loaded.</summary>
    public static string SaveToJson()
    {
        if (document == null) return "";
        document.version = VersionHelpers.IncrementVersion(document.version);
        document.Params = parameters.Values.OrderBy(static param => param.Key, StringComparer.Ordinal).ToArray();
        return DotNetJsonParser.Serialize(document, indented: true);
    }

    /// <summary>Saves this configuration as the built-in copy. Only tools may do that, never the game itself.</summary>
    public static bool SaveLocal()
    {
        if (Core.Exists<ConfigurationAssistent>())
        {
            GameLogger.Warn("Can't save configuration when application is playing");
            return false;
        }
        string text = SaveToJson();
        if (text == "") return false;
        SafeFile.Write(ServerApi.LocalConfigurationPath, text);
        return true;
    }

    /// <summary>
    /// Makes all settings read their values again, for a player who now belongs to other test groups.
    /// </summary>
    public static void MarkChachesOutdated()
    {
        ForgetKeys();
        UpdateVersion++;
    }

    static void Changed()
    {
        isEdited = true;
        UpdateVersion++;
    }

    static void Clear()
    {
        document = null;
        parameters = new();
        sections.Clear();
        keysByType.Clear();
        MarkChachesOutdated();
    }

    sealed class Document
    {
        public string version = "";
        public Param[]? Params;

        [JsonExtensionData]
        public Dictionary<string, JsonElement>? Sections { get; set; }
    }
}
