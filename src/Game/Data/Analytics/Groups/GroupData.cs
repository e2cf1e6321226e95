using System.Globalization;
using System.Text.Json.Serialization;

namespace Purlpaws.Analytic.Data;

// The typed forms of the groups that count no items; those that do are in InventoryGroupData.cs.

/// <summary>Where in the game's levels the player is.</summary>
public sealed class LocationGroupData : IPayload
{
    public int world;

    /// <summary>The level's number within its world, from 1.</summary>
    public double level;

    public string split = "";

    /// <summary>The level's number through all worlds.</summary>
    public int overall;

    public ELocationLevelType type;
    public ELocationLevelClass locationClass;
    public int max_world_level;

    /// <summary>The difficulty that the level was designed for.</summary>
    public float design;

    public string dbName = "";
    public int attempts;
    public string? levelSessionId, lastLevelSessionId;
    public string levelsVersion = "", levelContentHash = "";

    public Payload ToPayload() => new()
    {
        ["world"] = world,
        ["level"] = level,
        ["split"] = split,
        ["overall"] = overall,
        ["max_world_level"] = max_world_level,
        ["type"] = type.ToString(),
        ["class"] = locationClass.ToString(),
        ["design"] = design.ToString("F1", CultureInfo.InvariantCulture),
        ["dbName"] = dbName,
        ["attempts"] = attempts,
        ["levelSessionId"] = levelSessionId,
        ["lastLevelSessionId"] = lastLevelSessionId,
        ["levelsVersion"] = levelsVersion,
        ["levelHash"] = levelContentHash,
    };
}

public sealed record UserStatsGroupData(
    int max_game_level, int total_worlds, int fashion_power, string fashion_ability, int cats_count) : IPayload
{
    public Payload ToPayload() => new()
    {
        ["max_game_level"] = max_game_level,
        ["total_worlds"] = total_worlds,
        ["fashion_power"] = fashion_power,
        ["fashion_ability"] = fashion_ability,
        ["cats"] = cats_count,
    };
}

public sealed record AchievementData(string award, RewardsGroupData? reward) : IPayload
{
    public Payload ToPayload()
    {
        var group = new Payload { ["award"] = award };
        return reward == null ? group : group.Add("reward", reward);
    }
}

/// <param name="seconds">Since the step before this one.</param>
public sealed record FtueData(long seconds, long order) : IPayload
{
    public Payload ToPayload() => new() { ["seconds"] = seconds, ["order"] = order };
}

public sealed record TutorialGroupData(string name, int order) : IPayload
{
    public Payload ToPayload() => new() { ["name"] = name, ["order"] = order };
}

public sealed record TransactionGroupData(string bundle) : IPayload
{
    public Payload ToPayload() => new() { ["bundle"] = bundle.ToLowerInvariant() };
}

/// <summary>How near a level came to its goal; the keys depend on the goal.</summary>
[JsonConverter(typeof(PayloadJson))]
public sealed class ClosenessGroupData : Payload;
