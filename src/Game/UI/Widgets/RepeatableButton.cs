/*
 * Turns a press into one action or a series, through a state that the pointer events and OnFrame
 * share. A press only starts the wait; a release during the wait fires once if the pointer is
 * still over the button, and a longer hold fires from OnFrame. Release or disabling ends the hold.
 */
namespace Purlpaws;

/// <summary>Repeats its action while it is held, as a plus or minus beside a number does.</summary>
public sealed class RepeatableButton : Control
{
    enum Holding { No, Waiting, Repeating }

    const float _repeatAfterTime = 0.7f, _repeatInterval = 0.1f;

    Holding _state;
    float _timeSinceLastAction;

    public event Action? OnTrigger;

    public void Trigger() => OnTrigger?.Invoke();

    public override void OnPointerDown(PointerEvent pointer)
    {
        base.OnPointerDown(pointer);
        if (!IsUsable) return;
        _timeSinceLastAction = 0;
        _state = Holding.Waiting;
    }

    public override void OnPointerUp(PointerEvent pointer)
    {
        base.OnPointerUp(pointer);
        bool wasTap = _state == Holding.Waiting && IsHovered;
        _state = Holding.No;
        if (wasTap) Trigger();
    }

    protected override void OnDisable()
    {
        base.OnDisable();
        _state = Holding.No;
    }

    protected override void OnFrame()
    {
        if (_state == Holding.No) return;
        _timeSinceLastAction += Time.UnscaledDelta;
        if (_timeSinceLastAction <= (_state == Holding.Waiting ? _repeatAfterTime : _repeatInterval)) return;

        _timeSinceLastAction = 0;
        // The end of the wait fires nothing, so the first repeat comes after about 0.7 + 0.1 = 0.8
        // seconds.
        if (_state == Holding.Waiting) _state = Holding.Repeating;
        else if (IsHovered) Trigger();
    }
}
