namespace Purlpaws;

/// <summary>Two knitting needles that click against each other now and then.</summary>
public sealed class SpokesUI : Component
{
    float _deviation;

    public required Node spoke1 { get; init; }
    public required Node spoke2 { get; init; }
    public bool playOnStart { get; init; } = true;
    public float spike1Rotation { get; init; } = 5;
    public float spike2Rotation { get; init; } = -5;

    /// <summary>Seconds for one way.</summary>
    public float playTime { get; init; } = 0.5f;

    public int loopsCount { get; init; } = 4;

    /// <summary>A pause lasts this many seconds, and up to <see cref="deviationBaseTime"/> more.</summary>
    public float delayTime { get; init; } = 2;

    public float deviationBaseTime { get; init; } = 3;

    /// <summary>Swings the first needle after a pause. At its end both needles start again.</summary>
    public void RotateSpoke1() => Swing(spoke1, spike1Rotation).After(delayTime + _deviation).Completed(() =>
    {
        UpdateDeviationTime();
        RotateSpoke1();
        RotateSpoke2();
    });

    public void RotateSpoke2() => Swing(spoke2, spike2Rotation).After(delayTime + _deviation);

    public void UpdateDeviationTime() => _deviation = RandomSource.Shared.Range(0, deviationBaseTime);

    /// <summary>Plays the animation at once, and only once.</summary>
    public void PlayOnce()
    {
        Tweens.Kill(spoke1, complete: true, tells: false);
        Tweens.Kill(spoke2, complete: true, tells: false);
        Swing(spoke1, spike1Rotation);
        Swing(spoke2, spike2Rotation);
    }

    protected override void OnStart()
    {
        if (!playOnStart) return;
        RotateSpoke1();
        RotateSpoke2();
    }

    Tween Swing(Node spoke, float degrees) => spoke.TurnTo(degrees, playTime).Loops(loopsCount, yoyo: true);
}
