namespace Purlpaws;

/// <summary>Tells a tap from a swipe by where the pointer went down and came up; its speed doesn't matter.</summary>
public sealed class SwipeUIDetection : Component, IDrag, IPointerDown, IPointerUp
{
    public enum SwipeType { Horizontal = 0, Vertical = 1, Both = 2, None = 3 }
    public enum SwipeHorizontalDirection { LeftToRight = 0, RightToLeft = 1, Both = 2, None = 3 }
    public enum SwipeVerticalDirection { UpToDown = 0, DownToUp = 1, Both = 2, None = 3 }
    public enum SwipeHorizontalResult { None = 0, LeftToRight = 1, RightToLeft = 2 }

    /// <summary>As if y grew downwards: a pointer that moves up the screen gives <see cref="UpToDown"/>.</summary>
    public enum SwipeVerticalResult { None = 0, UpToDown = 1, DownToUp = 2 }

    /// <summary>Pixels of the window: how far a hand slips doesn't depend on the window's size.</summary>
    const float _SWIPE_THRESHOLD = 100, _NON_TAP_THRESHOLD = 16;

    /// <summary>The place of the press; null unless a release is awaited.</summary>
    Vector2? _startPosition;

    /// <summary><see cref="SwipeType.Both"/> asks for a diagonal, and tells no directions.</summary>
    public SwipeType _swipeType { get; init; }

    public SwipeHorizontalDirection _swipeHorizontalDirection { get; init; }
    public SwipeVerticalDirection _swipeVerticalDirection { get; init; }

    public event Action? onClick;
    public event Action? OnSwipeUIDetected;
    public event Action<SwipeHorizontalResult>? OnSwipeUIDetectedHorizontal;
    public event Action<SwipeVerticalResult>? OnSwipeUIDetectedVertical;

    /// <summary>Keeps the drag from a scroll view above, which would end the press.</summary>
    public void OnDrag(PointerEvent pointer) { }

    public void OnPointerDown(PointerEvent pointer) => _startPosition = pointer.Position;

    public void OnPointerUp(PointerEvent pointer)
    {
        if (_startPosition is not { } start) return;
        _startPosition = null;
        if (Input.IsPressLost) return;
        var delta = (start - pointer.Position) * Screen.PixelsPerUnit;
        if (IsClickDetected(delta)) onClick?.Invoke();

        var horizontal = _swipeType == SwipeType.Horizontal ? Horizontal(delta.X) : default;
        var vertical = _swipeType == SwipeType.Vertical ? Vertical(delta.Y) : default;
        bool isDiagonal =
            _swipeType == SwipeType.Both && Math.Min(Math.Abs(delta.X), Math.Abs(delta.Y)) >= _SWIPE_THRESHOLD;
        if (horizontal != default || vertical != default || isDiagonal) RaiseOnSwipeDetect(horizontal, vertical);
    }

    static bool IsClickDetected(Vector2 delta) => Math.Max(Math.Abs(delta.X), Math.Abs(delta.Y)) < _NON_TAP_THRESHOLD;

    SwipeHorizontalResult Horizontal(float dx) => (dx, _swipeHorizontalDirection) switch
    {
        ( <= -_SWIPE_THRESHOLD, not SwipeHorizontalDirection.RightToLeft) => SwipeHorizontalResult.LeftToRight,
        ( >= _SWIPE_THRESHOLD, not SwipeHorizontalDirection.LeftToRight) => SwipeHorizontalResult.RightToLeft,
        _ => SwipeHorizontalResult.None,
    };

    SwipeVerticalResult Vertical(float dy) => (dy, _swipeVerticalDirection) switch
    {
        ( <= -_SWIPE_THRESHOLD, not SwipeVerticalDirection.DownToUp) => SwipeVerticalResult.UpToDown,
        ( >= _SWIPE_THRESHOLD, not SwipeVerticalDirection.UpToDown) => SwipeVerticalResult.DownToUp,
        _ => SwipeVerticalResult.None,
    };

    void RaiseOnSwipeDetect(SwipeHorizontalResult horizontal, SwipeVerticalResult vertical)
    {
        OnSwipeUIDetected?.Invoke();
        if (_swipeType != SwipeType.Vertical) OnSwipeUIDetectedHorizontal?.Invoke(horizontal);
        if (_swipeType != SwipeType.Horizontal) OnSwipeUIDetectedVertical?.Invoke(vertical);
        GameLogger.Debug("[SwipeUIDetection] RaiseonSwipeDetact - swipe was detected, vertical:{0}, horizontal: {1}",
            vertical, horizontal);
    }
}
