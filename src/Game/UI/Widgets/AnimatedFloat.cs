namespace Purlpaws;

/// <summary>A number that is shown on its way to its real value.</summary>
/// <param name="tweenId">As a rule its owner: two with one id stop each other.</param>
/// <param name="onUpdate">Is told each value to show.</param>
public sealed class AnimatedFloat(object tweenId, Action<float> onUpdate)
{
    public object id => tweenId;

    /// <summary>The value that the shown one moves towards.</summary>
    public float realValue { get; private set; }

    public float visibleValue { get; private set; }

    /// <summary>Shows a value at once, without running to it.</summary>
    public void Set(float value)
    {
        Tweens.Kill(id);
        realValue = value;
        Show(value);
    }

    public void MoveTo(float value, float secondsPerUnit, Ease ease = default)
    {
        Tweens.Kill(id);
        realValue = value;
        Tweens.Value(visibleValue, value, Math.Abs(value - visibleValue) * secondsPerUnit, Show).WithEase(ease).Id(id);
    }

    void Show(float value)
    {
        visibleValue = value;
        onUpdate(value);
    }
}
