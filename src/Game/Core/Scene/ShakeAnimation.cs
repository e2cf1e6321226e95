/*
 * Displaces a node by a fresh random offset at each tween step, while a flag turns away further
 * calls until the tween is killed.
 */
namespace Purlpaws;

/// <summary>Shakes an object when asked. It ends where it was.</summary>
public sealed class ShakeAnimation : Component
{
    public required Node _animatedObject { get; init; }
    public float _shakeRadius { get; init; }
    public float _duration { get; init; }

    public bool _isAnimated { get; private set; }

    /// <summary>A shake is not disturbed by the next.</summary>
    public void Shake()
    {
        if (_isAnimated) return;
        _isAnimated = true;
        // Read after the guard, since during a shake the node is already off its place.
        var home = _animatedObject.LocalPosition;
        Tweens.Value(0, 1, _duration, _ => _animatedObject.LocalPosition = home + _shakeRadius * InUnitCircle())
            .LivingWith(_animatedObject)
            .Killed(() =>
            {
                _animatedObject.LocalPosition = home;
                _isAnimated = false;
            });
    }

    static Vector2 InUnitCircle()
    {
        var (sin, cos) = MathF.SinCos(RandomSource.Shared.Next() * MathF.Tau);
        // The root spreads points evenly over the disc: 0.25 gives radius 0.5, a quarter of the
        // area.
        return new Vector2(cos, sin) * MathF.Sqrt(RandomSource.Shared.Next());
    }
}
