namespace Purlpaws.Match3;

/// <summary>An effect that runs by itself as long as it is on, and can be asked to come to its end.</summary>
public abstract class StoppableBehavior : Component
{
    public abstract void Stop();
}

public sealed class ParticlesEnabler : StoppableBehavior
{
    public required Particles _particles { get; init; }

    protected override void OnEnable() => _particles.Play();

    public override void Stop() => _particles.Stop();
}

/// <summary>Shows a picture for a while. Its object is off afterwards.</summary>
public sealed class SpriteFaderTimed : StoppableBehavior
{
    public required SpriteRenderer _spriteRenderer { get; init; }
    public float _fadeInDuration { get; init; } = 0.25f;
    public float _visibilityDuration { get; init; } = 2.45f;
    public float _fadeOutDuration { get; init; } = 0.25f;

    protected override void OnEnable()
    {
        _spriteRenderer.Alpha = 0;
        _spriteRenderer.FadeTo(1, _fadeInDuration);
        FadeOut().After(_fadeInDuration + _visibilityDuration);
    }

    protected override void OnDisable() => Tweens.Kill(_spriteRenderer);

    public override void Stop()
    {
        Tweens.Kill(_spriteRenderer);
        if (_spriteRenderer.Alpha > 0) FadeOut();
    }

    Tween FadeOut() => _spriteRenderer.FadeTo(0, _fadeOutDuration).Completed(() => _spriteRenderer.Node.Active = false);
}
