/*
 * Turns the press, drag and release of a pointer handler into one slide direction or a cancel.
 * Press stores the start and clears the speed, Drag records the last step, and Release judges both
 * the whole way and that step. Drag and Release measure through OffsetOf, so movement across the
 * chosen axis doesn't count. Dispose lets the handler go.
 */
namespace Purlpaws;

public enum SwipeType { Horizontal = 0, Vertical = 1 }

public enum SlideDirection { Left = 0, Right = 1, Up = 2, Down = 3 }

/// <summary>Follows a drag along one axis, and decides at its end whether it was far or fast enough.</summary>
public sealed class ScreenSlider : IDisposable
{
    Vector2 _startPosition;
    SwipeType _swipeType;
    /// <summary>
    /// The speed is the way between the last two drag events, not per second: offsets of 10 and
    /// then 25 give 15.
    /// </summary>
    float _slideSpeedTrigger, _lastDragDelta, _dragSpeed;

    public ScreenSlider(PointerHandler? handler, SwipeType swipeType, Vector2 slideDelta, float slideSpeedTrigger) =>
        Setup(handler, swipeType, slideDelta, slideSpeedTrigger);

    public event Action? onPointerDown, onSlideCancel;

    /// <summary>Raised with the pointer's place on the screen.</summary>
    public event Action<Vector2>? onPointerUp;

    /// <summary>Raised with the way since the press, along the axis.</summary>
    public event Action<Vector2>? onDrag;

    public event Action<SlideDirection>? onSlide;

    public Vector2 slideDelta { get; set; }

    public PointerHandler? pointerHandler
    {
        get;
        set
        {
            // Setting the same handler again must not subscribe twice. A new one is taken only
            // after the old one is let go, so one handler at a time drives the slider.
            if (field == value) return;
            field?.onPointerDown -= Press;
            field?.onDrag -= Drag;
            field?.onPointerUp -= Release;
            field = value;
            field?.onPointerDown += Press;
            field?.onDrag += Drag;
            field?.onPointerUp += Release;
        }
    }

    Vector2 Along => _swipeType == SwipeType.Horizontal ? Vector2.UnitX : Vector2.UnitY;

    /// <param name="speedTrigger">Units between two steps of a drag.</param>
    public void Setup(PointerHandler? handler, SwipeType swipeType, Vector2 delta, float speedTrigger) =>
        (pointerHandler, _swipeType, slideDelta, _slideSpeedTrigger) = (handler, swipeType, delta, speedTrigger);

    public void Dispose() => Setup(null, _swipeType, Vector2.Zero, 0);

    void Press(PointerEvent pointer)
    {
        (_lastDragDelta, _dragSpeed, _startPosition) = (0, 0, pointer.Position);
        onPointerDown?.Invoke();
    }

    void Drag(PointerEvent pointer)
    {
        float offset = OffsetOf(pointer);
        onDrag?.Invoke(Along * offset);
        (_dragSpeed, _lastDragDelta) = (offset - _lastDragDelta, offset);
    }

    void Release(PointerEvent pointer)
    {
        onPointerUp.SafeInvoke(pointer.Position);
        float offset = OffsetOf(pointer);
        // Either test is enough. With a slideDelta of 100 along the axis and a trigger of 20, an
        // offset of -120 slides however slow it was, 40 slides after a last step of 30, and 40
        // cancels after a last step of 5.
        if (Math.Abs(_dragSpeed) <= _slideSpeedTrigger && Math.Abs(offset) < Vector2.Dot(slideDelta, Along))
            onSlideCancel?.Invoke();
        else if (_swipeType == SwipeType.Horizontal)
            onSlide?.Invoke(offset < 0 ? SlideDirection.Left : SlideDirection.Right);
        else onSlide?.Invoke(offset < 0 ? SlideDirection.Down : SlideDirection.Up);
    }

    float OffsetOf(PointerEvent pointer) => Vector2.Dot(pointer.Position - _startPosition, Along);
}
