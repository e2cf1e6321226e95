/*
 * Moves two sliders towards one target: Setup puts both at the start value and stores the target,
 * then Slide sends the back one off at once and the front one, if wanted, after a delay.
 */
namespace Purlpaws;

/// <summary>A bar whose new stretch lights up first, before the filling follows.</summary>
public sealed class DoubleSlider : Component
{
    float _targetValue;

    public required Slider _sliderBack { get; init; }
    public required Slider _sliderFront { get; init; }
    public float _bgFillTime { get; init; } = 0.5f;
    public bool _fillFrontSlider { get; init; }
    public float _frontSliderFillDelay { get; init; } = 0.5f;
    public Ease _fillEase { get; init; } = Ease.InOutBack;

    /// <summary>Shares of the bar, from 0 to 1.</summary>
    public void Setup(float initial, float target)
    {
        _targetValue = target;
        SetSlidersValues(initial);
    }

    public void SetSlidersValues(float value) => _sliderBack.Value = _sliderFront.Value = value;

    public void Slide()
    {
        // Without this, a repeated call would leave two tweens writing to one slider.
        Tweens.Kill(this);
        Fill(_sliderBack);
        // Without the flag the front bar stays where Setup put it.
        if (_fillFrontSlider) Fill(_sliderFront).After(_frontSliderFillDelay);
    }

    Tween Fill(Slider slider) => Tweens.Value(slider.Value, _targetValue, _bgFillTime, value => slider.Value = value)
        .WithEase(_fillEase).LivingWith(this);
}
