using System.Collections;

namespace Purlpaws;

/// <summary>Tells the scenery whether it is night, as soon as the level is known.</summary>
public sealed class LoadNight : Component
{
    /// <summary>
    /// Raised with true at night, and with false by day; the second event has it the other way round.
    /// </summary>
    public event Action<bool>? OnNightModeChange, OnNightModeChangeReversed;

    protected override void OnStart() => StartRoutine(Tell());

    IEnumerator Tell()
    {
        while (LevelInPlay.Profile == null) yield return null;
        bool isNight = LevelInPlay.Profile.IsNightMode();
        OnNightModeChange?.Invoke(isNight);
        OnNightModeChangeReversed?.Invoke(!isNight);
    }
}
