namespace Purlpaws;

/// <summary>The counters of the player tracker, as they are saved.</summary>
public sealed class PlayerTrackerData
{
    public DateTime trackStartTime;

    /// <summary>The last start that began a new day.</summary>
    public DateTime trackedDay;

    public Dictionary<TrackerConditionOption, int> mainData = new();

    /// <summary>The level at which each condition last held.</summary>
    public Dictionary<string, int> conditionLevels = new();

    public int GetValue(TrackerConditionOption option) => mainData.GetValueOrDefault(option);

    /// <param name="increment">Adds to the counter; otherwise sets it.</param>
    public void Track(TrackerConditionOption option, int value, bool increment) =>
        mainData[option] = increment ? GetValue(option) + value : value;

    /// <summary>Ties a condition to a level; false if it is tied to another one, or has no GUID.</summary>
    public bool TrySetConditionLevel(string guid, int level) =>
        guid != "" && (conditionLevels.TryAdd(guid, level) || conditionLevels[guid] == level);

    /// <summary>Resets the counters that start again with that cycle.</summary>
    public void ResetData(ResetCycle cycle)
    {
        foreach (var option in mainData.Keys)
            if (option.CycleType() == cycle) mainData.Remove(option);
    }

    public override string ToString() =>
        string.Join(", ", mainData.Select(static counter => $"{counter.Key} {counter.Value}"));

    public void Reset()
    {
        trackStartTime = trackedDay = default;
        mainData.Clear();
        conditionLevels.Clear();
    }
}
