using System.Text.Json;
using System.Text.Json.Serialization;

namespace Purlpaws;

/// <summary>The conditions under which a level becomes easier or harder, and how they are judged.</summary>
public sealed class PlayerTrackerSettings : IJsonOnDeserialized
{
    readonly List<DynamicDifficultyCondition> _ddConditions = new();

    public DynamicDifficultyCondition[] conditions = [];

    /// <summary>
    /// By a level's rounded difficulty: from how many attempts on the level counts as harder than it was meant.
    /// </summary>
    public int[] difficultyTable = [];

    public MoveDeviationValue[] moveMaxDeviationTable = [];

    public bool AnyConditionPassed(ConditionCheckData data) => GetPassedConditions(data).Count > 0;

    /// <summary>
    /// The weightiest comes first, of equals the last one listed. The list is good until the next call. Each condition
    /// in it is tied to the level from now on.
    /// </summary>
    public List<DynamicDifficultyCondition> GetPassedConditions(ConditionCheckData data)
    {
        _ddConditions.Clear();
        var tracker = data.tracker;
        bool isUnlimited = tracker.GetValue(TrackerConditionOption.IsUnlimitedLevel) > 0;
        foreach (var condition in conditions)
        {
            if (!IsValidLevel(
                condition.conditionLevel, data.currentLevel, data.passedLevelsCount, isUnlimited, out int level))
                continue;
            if (tracker.conditionLevels.GetValueOrDefault(condition.guid, level) != level) continue;
            if (!CheckCondition(condition, data) || !tracker.TrySetConditionLevel(condition.guid, level)) continue;

            bool isLighter = _ddConditions.Count > 0 && condition.weight < _ddConditions[0].weight;
            _ddConditions.Insert(isLighter ? _ddConditions.Count : 0, condition);
        }
        return _ddConditions;
    }

    /// <param name="level">The level that a condition of that kind is tied to.</param>
    public static bool IsValidLevel(Sorrel.ConditionLevel conditionLevel, int playingLevelNumber, int passedLevelsCount,
        bool isUnlimitedLevel, out int level)
    {
        level = conditionLevel == Sorrel.ConditionLevel.LastLevel ? passedLevelsCount : playingLevelNumber;
        return level == playingLevelNumber || isUnlimitedLevel;
    }

    public bool CheckCondition(DynamicDifficultyCondition condition, ConditionCheckData data)
    {
        foreach (var test in condition.conditions)
            if (!ConditionPassed(test, data)) return false;
        return true;
    }

    public bool ConditionPassed(TrackerCondition condition, ConditionCheckData data)
    {
        if (data.ignoredConditions?.Contains(condition.option) == true)
        {
            GameLogger.Match3.Log("Condition {0} is ignored", condition.option);
            return false;
        }

        int actual = data.tracker.GetValue(condition.option);
        return condition.option switch
        {
            TrackerConditionOption.Closeness_Deviation_Move =>
                CheckMoveDeviation(condition.Operator, condition.value, actual, data.movesLeft),
            TrackerConditionOption.Level_Difficulty_Differs => CheckLevelDifficulty(actual, data.levelDifficulty),
            TrackerConditionOption.CurrentLevel => Check(condition.Operator, condition.value, data.passedLevelsCount),
            _ => Check(condition.Operator, condition.value, actual),
        };
    }

    public static bool Check(TrackerConditionOperator Operator, int expected, int actual)
    {
        switch (Operator)
        {
            case TrackerConditionOperator.Greater: return actual > expected;
            case TrackerConditionOperator.Equals: return actual == expected;
            case TrackerConditionOperator.Less: return actual < expected;
            default:
                GameLogger.Match3.Error("Condition operator {0} is not supported yet", Operator);
                return false;
        }
    }

    public bool CheckMoveDeviation(TrackerConditionOperator Operator, int expected, int deviation, int movesLeft) =>
        Check(Operator, GetMaxMoveDeviationValue(movesLeft, expected), deviation);

    /// <summary>A distance from the level's curve, cut down to what is possible with so few moves left.</summary>
    public int GetMaxMoveDeviationValue(int movesLeft, int value)
    {
        foreach (var row in moveMaxDeviationTable)
            if (row.movesLeft == movesLeft)
                return value < 0 ? Math.Max(value, row.valueEasier) : Math.Min(value, row.valueHarder);
        return value;
    }

    public bool CheckLevelDifficulty(int attempts, float levelDifficulty) =>
        difficultyTable.Length > 0 && attempts >= GetDifficultyFromTable(levelDifficulty);

    public int GetDifficultyFromTable(float value) =>
        difficultyTable[Math.Clamp((int)MathF.Round(value), 0, difficultyTable.Length - 1)];

    /// <summary>Ends a cycle: its counters start again, and its conditions may hold on other levels.</summary>
    public void ResetConditions(ResetCycle cycle, PlayerTrackerData tracker)
    {
        tracker.ResetData(cycle);
        foreach (var condition in conditions)
            if (condition.resetCycle == cycle) tracker.conditionLevels.Remove(condition.guid);
    }

    void IJsonOnDeserialized.OnDeserialized()
    {
        if (conditions.Length == 0 || Array.Exists(conditions, static condition => condition == null))
            throw new JsonException("The table of conditions is empty, or one of them is.");
    }
}
