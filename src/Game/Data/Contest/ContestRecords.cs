using System.Globalization;
using System.Text.Json.Serialization;

namespace Purlpaws;

/// <summary>A row of the contest's ranking.</summary>
/// <param name="Index">The backend's number of the row.</param>
public sealed record Participant(int Index, string CatLookString, int Score)
{
    /// <summary>Reads rows like <c>{ "0": ["look", "12"] }</c>, in their order; short ones are left out.</summary>
    public static List<Participant> FromRangeJson(string json)
    {
        var participants = new List<Participant>();
        foreach (var (index, row) in DotNetJsonParser.Deserialize<OrderedDictionary<int, string?[]?>>(json) ?? [])
        {
            if (row is not [{ } look, var score, ..]) continue;
            participants.Add(new Participant(index, look,
                int.TryParse(score, CultureInfo.InvariantCulture, out int points) ? points : 0));
        }
        return participants;
    }

    public override string ToString() => $"Index: {Index}  Score: {Score} CatLook: {CatLookString}";
}

/// <summary>How one look has done in a week.</summary>
public sealed class CatLookStats
{
    [JsonPropertyName("look")] public string CatLook = "";
    [JsonPropertyName("voted")] public float Voted;
    [JsonPropertyName("score")] public int Score;
    [JsonPropertyName("rank")] public int Rank;
    [JsonPropertyName("of")] public int RankOf;

    /// <summary>Reads the figures of a look; null for an empty text.</summary>
    public static CatLookStats? FromJson(string json) => DotNetJsonParser.Deserialize<CatLookStats>(json);

    public override string ToString() => $"Look: {CatLook}  Voted: {Voted} Score: {Score} Rank: {Rank} of {RankOf}";
}
