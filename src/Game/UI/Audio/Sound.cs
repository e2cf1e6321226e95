using System.Text.Json;
using System.Text.Json.Serialization;

namespace Purlpaws;

/// <summary>A sound that the game plays by name; the list of them is <c>content/sounds/sounds.json</c>.</summary>
public sealed class Sound
{
    const float DippedMusic = 0.25f;

    [JsonRequired]
    public string name { get; init; } = "";

    public float volume { get; init; } = 1;
    public bool enabled { get; init; } = true;

    /// <summary>The music gets quieter while the sound plays.</summary>
    [JsonPropertyName("dip")]
    public bool fadeMusic { get; init; }

    public float fadeMusicVolume { get; init; } = DippedMusic;

    /// <summary>A sound with one is important: it is heard even when all sources of the pool are busy.</summary>
    public string? mixerGroup { get; init; }

    /// <summary>
    /// The clips of the sound, one of which is played at random. They are opened when they are first needed.
    /// </summary>
    [JsonIgnore]
    public IReadOnlyList<SoundClip> clips { get => field ??= OpenClips(); init; }

    [JsonPropertyName("clips")]
    public string[] ClipNames { get; init; } = [];

    [JsonIgnore]
    public bool IsImportant => !string.IsNullOrEmpty(mixerGroup);

    public static List<Sound> ReadAll()
    {
        string path = Path.Combine(Assets.Folder, "sounds", "sounds.json");
        try
        {
            return JsonSerializer.Deserialize<List<Sound>>(File.ReadAllText(path)) ?? [];
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException or JsonException)
        {
            GameLogger.Error("The game has no sounds, {0} cannot be read: {1}", path, error.Message);
            return [];
        }
    }

    List<SoundClip> OpenClips()
    {
        var opened = new List<SoundClip>();
        foreach (string clip in ClipNames.Length > 0 ? ClipNames : [name])
        {
            if (Assets.Get<SoundClip>($"sounds/{clip}") is { } found)
            {
                opened.Add(found);
                continue;
            }
            GameLogger.Warn("There is no sound file for '{0}'", clip);
            MissingContent.Tell("sound file", clip);
        }
        return opened;
    }
}
