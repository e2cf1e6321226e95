namespace Purlpaws;

/// <summary>Answers a label's changes with a leap and a swell.</summary>
public sealed class TargetAnimator : Component
{
    readonly object move = new(), scaling = new();
    Vector2 initialPosition, initialScale;

    public required LiveLabel label { get; init; }
    public float duration { get; init; } = 0.15f;
    public Vector2 position { get; init; }
    public Vector2 scale { get; init; } = Vector2.One;

    protected override void OnCreate() => (initialPosition, initialScale) = (Node.LocalPosition, Node.LocalScale);
    protected override void OnEnable() => label.onUpdate += OnUpdate;
    protected override void OnDisable() => label.onUpdate -= OnUpdate;

    void OnUpdate(LiveLabel label)
    {
        Tweens.Kill(move);
        Tweens.Kill(scaling);
        (Node.LocalPosition, Node.LocalScale) = (initialPosition, initialScale);
        Node.MoveLocalTo(initialPosition + position, duration).Loops(2, yoyo: true).Id(move);
        Node.ScaleTo(scale, duration).Loops(2, yoyo: true).Id(scaling);
    }
}

/// <summary>How a part of a goal answers a new count.</summary>
public enum TargetEffect
{
    None,

    /// <summary>The picture is squashed and sparkles.</summary>
    TargetIconUpdate,

    /// <summary>The number shrinks and comes back.</summary>
    TargetDigitUpdate,

    /// <summary>The mark of a finished goal stamps itself in.</summary>
    CheckMarkAppear,
}

/// <summary>Plays one of the goals' effects whenever its label changes, or on request.</summary>
public sealed class TargetCustomAnimator : Component
{
    /// <summary>Hits that come closer together share their sparks.</summary>
    const float FX_THRESHOLD = 0.1f;

    Vector2 initialScale;
    int _targetUpdateCount;
    Pooling.PooledParticles? _lastFx;
    double _lastFxTime;

    public TargetEffect MethodToCall { get; init; }
    public LiveLabel? label { get; init; }

    public void Play()
    {
        Tweens.Kill(this);
        Node.LocalScale = initialScale;
        switch (MethodToCall)
        {
            case TargetEffect.TargetIconUpdate:
                Bounce(_targetUpdateCount <= 1 ? 0.85f : 0.7f, 0.2f, 0.35f).Completed(() => _targetUpdateCount++);
                Sparkle();
                break;
            case TargetEffect.TargetDigitUpdate:
                Bounce(0.9f, 0.2f, 0.2f);
                break;
            case TargetEffect.CheckMarkAppear:
                if (Node.Get<Drawable>() is { } mark)
                {
                    mark.Alpha = 0;
                    mark.FadeTo(1, 0.1f).Id(this);
                }
                Bounce(2.3f, 0.25f, 0.35f);
                break;
        }
    }

    protected override void OnCreate() => initialScale = Node.LocalScale;

    protected override void OnEnable()
    {
        label?.onUpdate += OnUpdate;
    }

    protected override void OnDisable()
    {
        label?.onUpdate -= OnUpdate;
    }

    void OnUpdate(LiveLabel label) => Play();

    /// <summary>Changes the size of the goal and back.</summary>
    Tween Bounce(float size, float there, float back) => new Sequence()
        .Append(Node.ScaleTo(initialScale * size, there).WithEase(Ease.InOutSine))
        .Append(Node.ScaleTo(initialScale, back).WithEase(Ease.InOutSine))
        .Id(this);

    void Sparkle()
    {
        if (_lastFx is { IsReleased: false } && Time.SinceSceneLoad - _lastFxTime < FX_THRESHOLD) _lastFx.Release();
        _lastFx = PoolManager.GetParticles("fx-target-hit", Node.Position);
        _lastFxTime = Time.SinceSceneLoad;
    }
}
