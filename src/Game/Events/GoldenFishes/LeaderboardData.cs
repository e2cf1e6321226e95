/*
 * Holds the JSON shapes that the game and the backend exchange about a race: the board, its rows,
 * the player's rank and the request to join. The JSON names are the contract between both sides,
 * so renaming a property is harmless but changing its attribute is not.
 */
using System.Text.Json.Serialization;

namespace Purlpaws.GoldenFishes;

/// <summary>The board that a player is put on.</summary>
public sealed class LeaderboardData
{
    [JsonPropertyName("id")] public string? Id { get; set; }
    /// <summary>
    /// Null or empty means that joining failed: the controller then saves no participation.
    /// </summary>
    [JsonPropertyName("lb")] public LeaderboardParticipant[]? Participants { get; set; }
}

public sealed record LeaderboardParticipant
{
    [JsonPropertyName("rank")] public int Rank { get; set; }
    [JsonPropertyName("score")] public int Score { get; set; }
    [JsonPropertyName("isMe")] public bool IsMe { get; set; }
    [JsonPropertyName("cat")] public LeaderboardParticipantsCat Cat { get; set; } = new();

    /// <summary>This player, with the kind of pet that the viewer wants to see.</summary>
    public LeaderboardParticipant AbSplitIfNecessary(bool? showCats, bool? showDogs)
    {
        string own = Cat.CatSkinItemId, guid = own;
        if (showCats is { } cats && showDogs is { } dogs)
            guid = PetPreferenceHelper.ApplyPetPreference(guid, "", cats, dogs);
        // The A/B group has its say only if the viewer's preference is incomplete or left the pet
        // as it was.
        if (guid == own) guid = ABHelper.GetSplitPetGuidReplacement(AbRule.CatsOnlyGroup, own);
        // The change goes into copies, so the row and cat that were received keep their own pet.
        return guid == own ? this : this with { Cat = Cat with { CatSkinItemId = guid } };
    }
}

public sealed record LeaderboardParticipantsCat
{
    [JsonPropertyName("id")] public string CatSkinItemId { get; set; } = "";
    [JsonPropertyName("name")] public string CatName { get; set; } = "";
}

public sealed class UserRank
{
    /// <summary>
    /// Null for a player who isn't in the race, which differs from any real place, as those start
    /// at 1.
    /// </summary>
    [JsonPropertyName("rank")] public int? Rank { get; set; }
}

/// <summary>The player, in a request to join a race.</summary>
sealed class Entrant
{
    [JsonPropertyName("level")] public int Level { get; set; }
    [JsonPropertyName("unlim")] public bool IsLevelUL { get; set; }
    [JsonPropertyName("cat")] public LeaderboardParticipantsCat Cat { get; set; } = new();
}
