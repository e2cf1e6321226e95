using System.Collections;

namespace Purlpaws;

/// <summary>Tells the scenery whether it is night, as soon as the level is known.</summary>
public sealed class LoadNight : Component
{
    /// <summary>True at night; and the opposite, for what is seen by day.</summary>
    public event Action<bool>? OnNightModeChange, OnNightModeChangeReversed;

    protected override void OnStart() => StartRoutine(Tell());

    IEnumerator Tell()
    {
        while (Game.CurrentLevel == null) yield return null;
        bool isNight = Game.CurrentLevel.IsNightMode();
        OnNightModeChange?.Invoke(isNight);
        OnNightModeChangeReversed?.Invoke(!isNight);
    }
}
