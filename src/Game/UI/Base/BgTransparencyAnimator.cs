namespace Purlpaws;

/// <summary>Fades a popup's backdrop in and out, also while the game stands still.</summary>
public sealed class BgTransparencyAnimator : Component
{
    float _targetAlpha;

    public required Image Target { get; init; }
    public float AnimTime { get; init; } = UIConfig.BgFadeInTime;

    /// <summary>Fades in by itself as soon as it is there.</summary>
    public bool AutoPlay { get; init; }

    public void Play()
    {
        if (Node.Get<GraphicColorAssigner>() is { } colour)
        {
            colour.AssignColor();
            _targetAlpha = Target.Alpha;
        }
        Target.Alpha = 0;
        Target.Node.Active = true;
        Target.FadeTo(_targetAlpha, AnimTime).On(Clock.Unscaled);
    }

    /// <summary>Changes the colour, for a view that learns late what it is about.</summary>
    public void Become(Color colour)
    {
        (Target.Color, _targetAlpha) = (colour.WithAlpha(Target.Alpha), colour.A);
        Target.FadeTo(_targetAlpha, AnimTime).On(Clock.Unscaled);
    }

    /// <summary>Ends a fade at once, for a view that follows another one in the dark.</summary>
    public void SkipFade() => Tweens.Kill(Target, complete: true);

    public void FadeOut() => Target.FadeTo(0, UIConfig.BgFadeOutTime).On(Clock.Unscaled);

    protected override void OnCreate()
    {
        _targetAlpha = Target.Alpha;
        Target.Alpha = 0;
        if (!AutoPlay && Target.Node != Node) Target.Node.Active = false;
    }

    protected override void OnEnable()
    {
        if (AutoPlay) Play();
    }
}
