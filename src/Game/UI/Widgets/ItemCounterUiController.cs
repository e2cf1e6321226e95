/*
 * Lets the player step a number up and down within limits and shows it with the word for one or
 * for many. Both buttons lead to Change, which moves the value, clamps and shows it, and then
 * raises the event. Creation takes the start value through the same clamping, but raises no event.
 */
namespace Purlpaws;

/// <summary>A number of things to buy, between a minus and a plus.</summary>
public sealed class ItemCounterUiController : Component
{
    public required RepeatableButton _minusButton { get; init; }
    public required RepeatableButton _plusButton { get; init; }
    public required TextProxy _counterText { get; init; }
    public required LocalizedString _oneItemLocalizedString { get; init; }
    public required LocalizedString _manyItemsLocalizedString { get; init; }

    public int _startValue { get; init; } = 1;
    public int _minValue { get; init; } = 1;
    public int _maxValue { get; init; } = 99;

    /// <summary>The chosen number. Setting it shows nothing and raises no event; the next step does both.</summary>
    public int Value { get; set; }

    public event Action? OnValueChanged;

    public void IncValue() => Change(1);
    public void DecValue() => Change(-1);
    public void ValueChanged() => OnValueChanged?.Invoke();

    protected override void OnCreate()
    {
        Value = _startValue;
        _minusButton.OnTrigger += DecValue;
        _plusButton.OnTrigger += IncValue;
        ClampAndShow();
    }

    void Change(int by)
    {
        Value += by;
        ClampAndShow();
        // Raised even if clamping undid the step: at a maximum of 99, a plus makes 100, which goes
        // back to 99, and listeners still hear of it.
        ValueChanged();
    }

    void ClampAndShow()
    {
        // The minimum must not exceed the maximum, or Clamp throws.
        Value = Math.Clamp(Value, _minValue, _maxValue);
        _counterText.text = $"{Value} {(Value == 1 ? _oneItemLocalizedString : _manyItemsLocalizedString).value}";
        ShowEnd(_minusButton, Value == _minValue);
        ShowEnd(_plusButton, Value == _maxValue);

        // Only the picture changes; a grey button still triggers.
        static void ShowEnd(RepeatableButton step, bool isAtEnd) =>
            step.Node.Get<Image>()?.Sprite = Art.Get(isAtEnd ? "ui/button_grey_square" : "ui/button_second_square");
    }
}
