namespace Purlpaws;

/// <summary>
/// A rectangle that one finger or the mouse moves within its parent, and that two fingers or the wheel scale.
/// </summary>
public sealed class PinchController : Component, IPointerDown, IPointerUp, IWheel
{
    /// <summary>A notch of the wheel is like fingers that part by so many units.</summary>
    const float UnitsPerNotch = 25;

    IPinchControllable? _controllable;
    Vector2 _startMousePos, _startPos;
    bool _isMouseDown, _wasPinching;

    public bool allowZoom { get; set; } = true;
    public float zoomSpeed { get; init; } = 0.004f;
    public float minScaleFactor { get; init; } = 0.5f;
    public float maxScaleFactor { get; init; } = 2.5f;

    public void SetListener(IPinchControllable? listener) => _controllable = listener;

    public void OnPointerDown(PointerEvent pointer)
    {
        (_isMouseDown, _wasPinching) = (true, false);
        BeginDrag(pointer.Position);
    }

    public void OnPointerUp(PointerEvent pointer) => _isMouseDown = false;

    public void OnWheel(Vector2 notches) => Zoom(notches.Y * UnitsPerNotch);

    protected override void OnEnable() => (Node.LocalPosition, _isMouseDown) = (Vector2.Zero, false);

    protected override void OnFrame()
    {
        if (!_isMouseDown) return;
        var touches = Input.Touches;
        if (touches is [var one, var other])
        {
            var span = one.Position - other.Position;
            Zoom(span.Length() - (span - one.Movement + other.Movement).Length());
            _wasPinching = true;
        }
        else if (touches.Count < 2) Drag(touches is [var finger] ? finger.Position : Input.Position);
    }

    void BeginDrag(Vector2 pointer) => (_startMousePos, _startPos) = (pointer, Node.Position);

    void Drag(Vector2 pointer)
    {
        // The finger that stays may not be the one that began.
        if (_wasPinching) BeginDrag(pointer);
        _wasPinching = false;
        Node.Position = pointer - _startMousePos + _startPos;
        var half = Node.Parent!.Rect!.Size / 2;
        Node.LocalPosition = Vector2.Clamp(Node.LocalPosition, -half, half);
        _controllable?.SetPosition(Node.Position);
        (_controllable as CatView)?.LogFTUEScale();
    }

    void Zoom(float units)
    {
        if (!allowZoom) return;
        float scale = Math.Clamp(Node.LocalScale.X + units * zoomSpeed, minScaleFactor, maxScaleFactor);
        Node.LocalScale = new Vector2(scale);
        _controllable?.SetScale(scale);
        (_controllable as CatView)?.LogFTUEScale();
    }
}
