using System.Text.Json.Serialization;

namespace Purlpaws.GoldenFishes;

/// <summary>The fishes caught in a level.</summary>
public sealed class LevelProgressRecord
{
    [JsonPropertyName("score")] public int Score { get; set; }
    [JsonPropertyName("level")] public int Level { get; set; }

    /// <summary>The level belongs to the endless play after the map's last level.</summary>
    [JsonPropertyName("unlim")] public bool IsLevelUL { get; set; }
}
