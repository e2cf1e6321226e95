using System.Text.Json;

namespace Purlpaws;

/// <summary>
/// All music of the game: <c>content/music/playlists.json</c>, and further files <c>playlists_….json</c> that add to
/// its lists or bring new ones.
/// </summary>
public static class MusicPlayerSettings
{
    static readonly JsonSerializerOptions form = new()
    {
        PropertyNameCaseInsensitive = true,
        AllowTrailingCommas = true,
        ReadCommentHandling = JsonCommentHandling.Skip,
        Converters = { new JsonEnums() },
    };

    public static float MusicVolume => 0.1f;

    public static Playlist[] BuiltInList => Read(Path.Combine(Folder, "playlists.json"));

    /// <summary>Playlists that were added later, in the order in which they are merged.</summary>
    public static IEnumerable<Playlist[]> AddedLists => Directory.Exists(Folder)
        ? Directory.GetFiles(Folder, "playlists_*.json").Order(StringComparer.Ordinal).Select(Read)
        : [];

    static string Folder => Path.Combine(Assets.Folder, "music");

    static Playlist[] Read(string path)
    {
        try
        {
            return JsonSerializer.Deserialize<Playlist[]>(File.ReadAllText(path), form) ?? [];
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException or JsonException)
        {
            GameLogger.Error("The playlists in {0} cannot be read: {1}", path, error.Message);
            return [];
        }
    }
}
