using System.Collections;

namespace Purlpaws;

/// <summary>Follows the speed that the player has chosen for the board, as soon as that is known.</summary>
public abstract class BaseTimeScaleObserver : Component
{
    protected M3TimeScaleService? M3TimeScaleService { get; private set; }

    protected override void OnStart() => StartRoutine(Connect());

    protected override void OnDestroy()
    {
        if (M3TimeScaleService != null) M3TimeScaleService.OnM3ScaleIndexChanged -= Follow;
    }

    protected abstract void OnSettingIdChanged(int settingId);

    IEnumerator Connect()
    {
        M3TimeScaleService? service;
        while ((service = M3TimeScaleService.Current) == null) yield return null;
        M3TimeScaleService = service;
        service.OnM3ScaleIndexChanged += Follow;
        Follow();
    }

    void Follow() => OnSettingIdChanged(M3TimeScaleService!.CurrentM3SettingIndex);
}

/// <summary>Shows the speed of the board and changes it.</summary>
public sealed class M3TimeScaleButton : BaseTimeScaleObserver
{
    public required Button Button { get; init; }
    public required Label Info { get; init; }
    public required Image Icon { get; init; }

    protected override void OnStart()
    {
        Button.Clicked += Next;
        base.OnStart();
    }

    protected override void OnDestroy()
    {
        Button.Clicked -= Next;
        base.OnDestroy();
    }

    protected override void OnSettingIdChanged(int settingId)
    {
        var data = M3TimeScaleService.GetTimeScaleData(settingId);
        Info.Text = string.Format(M3TimeScaleConfig.InfoFormat, data.digitScaleView);
        if (data.icon != null) Icon.Sprite = Art.Get(data.icon);
    }

    void Next() => M3TimeScaleService?.SetNextM3Setting();
}

/// <summary>How fast figures and sparks move, for each speed of the board.</summary>
public sealed class SkeletonTimeScaleConfig : ScriptableSettings<SkeletonTimeScaleConfig>
{
    List<float> data = [1];

    /// <summary>The factor for a speed of the board; 1 for a speed that isn't listed.</summary>
    public static float GetTimeScaleData(int id)
    {
        if (GetInstance().data.ElementAtOrDefault(id) is > 0 and var scale) return scale;
        GameLogger.Match3.Error("Id '{0}' not valid", id);
        return 1;
    }
}

/// <summary>Has a figure of the board keep up with it.</summary>
public sealed class SkeletonAnimationTimeScaleInitializer : BaseTimeScaleObserver
{
    public required Skeleton Figure { get; init; }

    protected override void OnSettingIdChanged(int settingId) =>
        Figure.TimeScale = SkeletonTimeScaleConfig.GetTimeScaleData(settingId);
}

/// <summary>Has the sparks of an effect keep up with the board.</summary>
public sealed class SparksTimeScaleInitializer : BaseTimeScaleObserver
{
    protected override void OnSettingIdChanged(int settingId)
    {
        float speed = SkeletonTimeScaleConfig.GetTimeScaleData(settingId);
        foreach (var particles in Node.GetAllBelow<Particles>(inactive: true)) particles.SimulationSpeed = speed;
    }
}

/// <summary>Plays an effect at the project's pace for animations, whichever speed the player has chosen.</summary>
public sealed class ParticlesTimeScaleIntiailizer : BaseTimeScaleObserver
{
    public IReadOnlyList<Particles> _particles { get; set; } = [];

    /// <summary>If no list is given, all particles on and below this object are used.</summary>
    public bool _autoAssignWhenEmpty { get; init; } = true;

    protected override void OnCreate()
    {
        if (_particles.Count == 0 && _autoAssignWhenEmpty) _particles = Node.GetAllBelow<Particles>(inactive: true);
        SetSpeeds();
    }

    protected override void OnSettingIdChanged(int settingId) => SetSpeeds();

    void SetSpeeds()
    {
        foreach (var particles in _particles) particles.SimulationSpeed = ProjectParameters.AnimationTimescaleKoef;
    }
}

/// <summary>
/// Gives clips the board's pace for animations. Only once: they belong to effects that are soon over.
/// </summary>
public sealed class ClipAnimationTimeScaleInitializer : BaseTimeScaleObserver
{
    public required ClipPlayer _animation { get; init; }
    public required string[] _animationNames { get; init; }

    protected override void OnStart() => SetSpeeds();

    protected override void OnSettingIdChanged(int settingId) => SetSpeeds();

    void SetSpeeds()
    {
        foreach (string name in _animationNames) _animation[name]?.Speed = Match3SettingsProxy.AnimationSpeed;
    }
}
