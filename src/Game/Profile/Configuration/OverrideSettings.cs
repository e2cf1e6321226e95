using System.Text.Json;

namespace Purlpaws;

/// <summary>A tester's file beside the player's data that leads a development build to other content.</summary>
public static class OverrideSettings
{
    static OverrideData? data;

    static OverrideSettings() => Statics.OnReset(static () => data = null);

    /// <summary>A complete address of the content map; goes before <see cref="ContentMapFile"/>.</summary>
    public static string ContentMapUrl => Data.ContentMapUrl ?? "";

    /// <summary>Another content map on the usual host.</summary>
    public static string ContentMapFile => Data.ContentMapFile ?? "";

    static OverrideData Data => data ??= Load() ?? new OverrideData();

    static OverrideData? Load()
    {
        string path = Path.Combine(Folders.Data, "overrideSettings.json");
        if (!PurlpawsEnvironment.IsSwitchable || !File.Exists(path)) return null;
        try
        {
            string text = File.ReadAllText(path);
            GameLogger.Log("OverrideSettings: {0}", text);
            return DotNetJsonParser.Deserialize<OverrideData>(text);
        }
        catch (Exception error) when (error is JsonException or IOException or UnauthorizedAccessException)
        {
            GameLogger.Error("{0} cannot be read and is left out: {1}", path, error.Message);
            return null;
        }
    }

    sealed record OverrideData
    {
        public string? ContentMapFile { get; init; }
        public string? ContentMapUrl { get; init; }
    }
}
