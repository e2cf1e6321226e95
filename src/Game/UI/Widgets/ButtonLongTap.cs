/*
 * Watches each press from pointer down until it is released, moves too far or has lasted longer
 * than LongTapTime. In the last case OnFrame raises onLongPress while the finger is still down,
 * and wasLong holds back the click that follows.
 */
namespace Purlpaws;

/// <summary>A button that also knows a long press. A press is either that or a click, never both.</summary>
public sealed class ButtonLongTap : Button
{
    const float LongTapTime = 0.5f;

    double pressedAt;
    Vector2 pressedPlace;
    bool isChecking, wasLong;

    public Action? onLongPress { get; set; }

    public override void OnPointerDown(PointerEvent pointer)
    {
        base.OnPointerDown(pointer);
        pressedAt = Time.Unscaled;
        pressedPlace = pointer.Position;
        isChecking = true;
        wasLong = false;
    }

    public override void OnPointerUp(PointerEvent pointer)
    {
        base.OnPointerUp(pointer);
        isChecking = false;
    }

    public override void OnPointerClick(PointerEvent pointer)
    {
        if (!wasLong) base.OnPointerClick(pointer);
    }

    protected override void OnFrame()
    {
        if (!isChecking) return;
        // A press that has strayed can't become long again, even if the finger returns.
        if (Vector2.Distance(Input.Position, pressedPlace) > UIEvents.DragThreshold) isChecking = false;
        else if (Time.Unscaled - pressedAt > LongTapTime)
        {
            isChecking = false;
            // An unusable button leaves wasLong false, so the base class decides about the click.
            if (!IsUsable) return;
            wasLong = true;
            onLongPress.SafeInvoke();
        }
    }
}
