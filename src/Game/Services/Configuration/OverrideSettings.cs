using System.Text.Json;

namespace Purlpaws;

/// <summary>A tester's file beside the player's data that leads a development build to other content.</summary>
public static class OverrideSettings
{
    static OverrideData? _data;

    static OverrideSettings() => Statics.OnReset(static () => _data = null);

    /// <summary>A complete address of the content map; goes before <see cref="ContentMapFile"/>.</summary>
    public static string ContentMapUrl { get => Data.ContentMapUrl; set => Data.ContentMapUrl = value; }

    /// <summary>The file of another content map on the usual host.</summary>
    public static string ContentMapFile => Data.ContentMapFile;

    public static string ConfigurationUrl => Data.ConfigurationUrl;
    public static string BuildNumber => Data.BuildNumber;

    /// <summary>The sampling rate of the analytics; -1 for the usual one. Nothing samples events yet.</summary>
    public static int SamplingRate => Data.SamplingRate;

    static OverrideData Data
    {
        get
        {
            Init();
            return _data!;
        }
    }

    /// <summary>Reads the file, once.</summary>
    public static void Init()
    {
        if (_data != null) return;
        string path = Path.Combine(Folders.Data, "overrideSettings.json");
        if (PurlpawsEnvironment.IsSwitchable && File.Exists(path))
        {
            GameLogger.Log("Try load {0}", path);
            try
            {
                LoadFromJson(File.ReadAllText(path));
            }
            catch (Exception error) when (error is IOException or UnauthorizedAccessException)
            {
                GameLogger.Error("{0} cannot be read and is left out: {1}", path, error.Message);
            }
        }
        _data ??= new OverrideData();
    }

    /// <summary>Replaces the overrides by those of a text. False, and nothing changes, if it cannot be read.</summary>
    public static bool LoadFromJson(string json)
    {
        GameLogger.Log("OverrideSettings: {0}", json);
        try
        {
            _data = DotNetJsonParser.Deserialize<OverrideData>(json) ?? new OverrideData();
            return true;
        }
        catch (JsonException error)
        {
            GameLogger.Error("The override settings cannot be read: {0}", error.Message);
            return false;
        }
    }

    public static string SaveToJson() => _data == null ? "" : DotNetJsonParser.Serialize(_data);

    public sealed class OverrideData
    {
        public string ContentMapFile = "";
        public string ContentMapUrl = "";
        public string ConfigurationUrl = "";
        public string BuildNumber = "";
        public int SamplingRate = -1;
    }
}
