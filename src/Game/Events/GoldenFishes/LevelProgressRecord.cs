using System.Text.Json.Serialization;

namespace Purlpaws.GoldenFishes;

/// <summary>The fishes caught in a level.</summary>
public sealed class LevelProgressRecord
{
    [JsonPropertyName("score")] public int Score { get; set; }
    [JsonPropertyName("level")] public int Level { get; set; }

    /// <summary>One of the levels after the last of the map.</summary>
    [JsonPropertyName("unlim")] public bool IsLevelUL { get; set; }
}
