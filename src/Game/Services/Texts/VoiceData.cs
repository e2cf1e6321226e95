using System.Text.Json.Serialization;

namespace Purlpaws;

/// <summary>A voice, as the speech service names it.</summary>
public readonly record struct VoiceData(string? languageCode, string? name)
{
    public static VoiceData Empty => default;

    [JsonIgnore] public bool IsValid => !string.IsNullOrEmpty(languageCode) && !string.IsNullOrEmpty(name);
}
