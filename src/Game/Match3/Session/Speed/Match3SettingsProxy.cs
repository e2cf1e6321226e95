using System.Text.Json.Serialization;

namespace Purlpaws;

/// <summary>How fast the board is: one choice of the player's.</summary>
public readonly record struct TimeScaleSettings(float chipAccel, float chipMaxVelocity, float swapDuration,
    float bowlTimeScale, float abilityTimeScale, float multichipMatchSpeedKoef, float flyToUiKoef, float yarnFlyKoef,
    float fishAnimKoef, float animationTimescaleKoef, float birdFlyKoef, float chipDestroySpeed, float blockAnimSpeed)
{
    public static readonly TimeScaleSettings Default = new(400, 4000, 0.18f, 1, 1,
        ProjectParameters.MultichipMatchSpeedKoef, ProjectParameters.FlyToUiKoef, ProjectParameters.YarnFlyKoef,
        ProjectParameters.FishAnimKoef, ProjectParameters.AnimationTimescaleKoef, ProjectParameters.BirdFlyKoef,
        ProjectParameters.ChipDestroySpeed, ProjectParameters.BlockAnimSpeed);

    [JsonIgnore]
    public bool IsValid =>
        chipAccel > 0 && chipMaxVelocity > 0 && bowlTimeScale > 0 && abilityTimeScale > 0;

    [JsonIgnore] public float BowlTimeScale => bowlTimeScale > 0 ? bowlTimeScale : 1;
    [JsonIgnore] public float AbilityTimeScale => abilityTimeScale > 0 ? abilityTimeScale : 1;
}

/// <summary>The speeds in force on the board.</summary>
public static class Match3SettingsProxy
{
    static TimeScaleSettings preset;

    static Match3SettingsProxy()
    {
        Statics.OnReset(Reset);
        Reset();
    }

    /// <summary>A new choice is in force.</summary>
    public static event Action? OnMatch3SettingsChanged;

    /// <summary>Added to a falling chip's speed at each frame.</summary>
    public static float ChipAcceleration { get; private set; }

    /// <summary>The highest speed of falling chips, in units a second.</summary>
    public static float ChipMaxVelocity { get; private set; }

    /// <summary>How long a swap takes, in seconds.</summary>
    public static float SwapDuration { get; private set; }

    // Factors on the times or speeds of animations.
    public static float MultichipMatchSpeedKoef =>
        ProjectParameters.MultichipMatchSpeedKoef * Chosen(preset.multichipMatchSpeedKoef);
    public static float FlyToUiKoef => ProjectParameters.FlyToUiKoef * Chosen(preset.flyToUiKoef);
    public static float YarnFlyKoef => ProjectParameters.YarnFlyKoef * Chosen(preset.yarnFlyKoef);
    public static float FishAnimKoef => ProjectParameters.FishAnimKoef * Chosen(preset.fishAnimKoef);
    public static float AnimationSpeed =>
        ProjectParameters.AnimationTimescaleKoef * Chosen(preset.animationTimescaleKoef);
    public static float BirdFlyKoef => ProjectParameters.BirdFlyKoef * Chosen(preset.birdFlyKoef);
    public static float ChipDestroySpeed => ProjectParameters.ChipDestroySpeed * Chosen(preset.chipDestroySpeed);
    public static float BlockAnimSpeed => ProjectParameters.BlockAnimSpeed * Chosen(preset.blockAnimSpeed);

    public static void SetSettings(TimeScaleSettings settings)
    {
        preset = settings.IsValid ? settings : default;
        if (!settings.IsValid)
        {
            EngineLog.Error("Looks like settings not valid!");
            return;
        }
        (ChipAcceleration, ChipMaxVelocity, SwapDuration) =
            (settings.chipAccel, settings.chipMaxVelocity, settings.swapDuration);
        OnMatch3SettingsChanged?.Invoke();
    }

    /// <summary>The player's choice counts only where the project lets it, and only once there is one.</summary>
    static float Chosen(float factor) => ProjectParameters.HasM3SpeedControl && preset.IsValid ? factor : 1;

    static void Reset()
    {
        preset = default;
        OnMatch3SettingsChanged = null;
        var start = TimeScaleSettings.Default;
        (ChipAcceleration, ChipMaxVelocity, SwapDuration) =
            (start.chipAccel, start.chipMaxVelocity, start.swapDuration);
    }
}
