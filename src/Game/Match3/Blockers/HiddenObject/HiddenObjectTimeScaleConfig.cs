namespace Purlpaws;

/// <summary>How long a sock flies to the goal, for each speed of the board.</summary>
public sealed class HiddenObjectTimeScaleConfig : ScriptableSettings<HiddenObjectTimeScaleConfig>
{
    List<HiddenObjectTimeScaleData> data = [new(1)];

    /// <summary>The seconds for a speed of the board; 0 for a speed that isn't listed.</summary>
    public static float GetTimeScaleData(int id)
    {
        if (id >= 0 && id < GetInstance().data.Count) return GetInstance().data[id].flyDuration;
        GameLogger.Match3.Error("Id '{0}' not valid", id);
        return 0;
    }
}

public readonly record struct HiddenObjectTimeScaleData(float flyDuration);

/// <summary>Has a sock's flight keep up with the board.</summary>
public sealed class HiddenObjectTimeScaleInitializer : BaseTimeScaleObserver
{
    public required HiddenObject _hiddenObject { get; init; }

    protected override void OnSettingIdChanged(int settingId)
    {
        float seconds = HiddenObjectTimeScaleConfig.GetTimeScaleData(settingId);
        if (seconds > 0) _hiddenObject.SetFlyDuration(seconds);
        else GameLogger.Match3.Error("The flight of a sock at speed {0} should last longer than 0", settingId);
    }
}
