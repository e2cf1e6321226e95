using System.Text.Json.Serialization;

namespace Purlpaws;

/// <summary>A piece of music, and how it is played.</summary>
public sealed record MusicFile
{
    /// <summary>The name of the file, without folder and extension.</summary>
    [JsonPropertyName("file")]
    public required string filename { get; init; }

    /// <summary>The clip, which is opened when it is first needed.</summary>
    [JsonIgnore]
    public SoundClip? clip { get => field ??= Assets.Get<SoundClip>($"music/{filename}"); init; }

    public float volume { get; init; } = 1;

    /// <summary>Seconds from the file's end to the start of the next one; less than 0 lets them overlap.</summary>
    public float offset { get; init; }

    /// <summary>Beats a minute.</summary>
    public double tempo { get; init; } = 120;

    [JsonIgnore]
    public double BeatLength => 60 / tempo;
}

/// <summary>The music of some screens: first a sequence, once, then a loop without end.</summary>
public sealed record Playlist
{
    [JsonPropertyName("name")]
    public required string listName { get; init; }

    /// <summary>Of the loop, only one file is played: it is chosen at random when the list starts.</summary>
    public bool loopRandomSingleFile { get; init; }

    [JsonPropertyName("scenes")]
    public Scene[] relatedScenes { get; init; } = [];

    public MusicFile[] sequence { get; init; } = [];
    public MusicFile[] loop { get; init; } = [];

    /// <summary>This list with what another one of its name adds or replaces.</summary>
    public Playlist Merge(Playlist other)
    {
        if (other.sequence.Length > 0 && other.sequence.Length < sequence.Length)
            GameLogger.Warn("Warning! replacing music sequence list with shorter list! Playlist: {0}", listName);
        return this with
        {
            loopRandomSingleFile = loopRandomSingleFile || (other.loopRandomSingleFile && other.loop.Length > 0),
            relatedScenes = [.. relatedScenes.Union(other.relatedScenes)],
            sequence = other.sequence.Length > 0 ? other.sequence : sequence,
            loop = [.. loop.Select(own => Changed(own, other)), .. other.loop.Where(file => Find(loop, file) == null)],
        };
    }

    static MusicFile Changed(MusicFile own, Playlist other) =>
        Find(other.loop, own) is { } change ? own with { volume = change.volume } : own;

    static MusicFile? Find(MusicFile[] files, MusicFile like) =>
        Array.Find(files, file => file.filename == like.filename);
}
