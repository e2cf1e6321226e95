namespace Purlpaws;

/// <summary>The counters of the player tracker, as they are saved.</summary>
public sealed partial class PlayerTrackerData
{
    public DateTime trackStartTime;

    /// <summary>The last start that began a new day.</summary>
    public DateTime trackedDay;

    public Dictionary<TrackerConditionOption, int> mainData = new();

    /// <summary>By condition: the level at which it last held.</summary>
    public Dictionary<string, int> conditionLevels = new();

    /// <summary>Forgets the counters that start again then.</summary>
    public void ResetData(ResetCycle cycle)
    {
        foreach (var option in mainData.Keys)
            if (option.CycleType() == cycle) mainData.Remove(option);
    }

    public void Reset()
    {
        trackStartTime = trackedDay = default;
        mainData.Clear();
        conditionLevels.Clear();
    }
}
