using System.Text.Json;
using System.Text.Json.Serialization;

namespace Sorrel;

/// <summary>A reason to make a level easier or harder: tests of the player's counters that must all hold.</summary>
public sealed class DynamicDifficultyCondition : IJsonOnDeserialized
{
    public string name = "";

    /// <summary>Under this key the profile keeps the level at which it held.</summary>
    public string guid = "";

    /// <summary>If several conditions hold, the one with the highest weight counts.</summary>
    public int weight;

    public TrackerConditionType type;

    /// <summary>When the condition may hold on another level again, after it has held on one.</summary>
    public ResetCycle resetCycle;

    public ConditionLevel conditionLevel;
    public TrackerCondition[] conditions = [];

    void IJsonOnDeserialized.OnDeserialized()
    {
        if (Array.Exists(conditions, static test => test == null))
            throw new JsonException($"A test of the condition \"{name}\" is empty.");
    }
}

public sealed record TrackerCondition(TrackerConditionOption option, TrackerConditionOperator Operator, int value);

public enum TrackerConditionOperator
{
    Greater = 0,
    Equals = 1,
    Less = 2,
}

/// <summary>On which levels a condition is looked at.</summary>
public enum ConditionLevel
{
    /// <summary>The one whose number is that of the levels passed, and endless ones.</summary>
    LastLevel = 0,
    CurrentlyPlayingLevel = 1,
}

public enum TrackerConditionType
{
    Easier = 0,
    Harder = 1,
}

public readonly record struct ConditionResult(TrackerConditionType type);

/// <summary>All that conditions are judged by.</summary>
public readonly record struct ConditionCheckData(PlayerTrackerData tracker, int passedLevelsCount, int currentLevel,
    float levelDifficulty, int movesLeft, List<TrackerConditionOption>? ignoredConditions = null);
