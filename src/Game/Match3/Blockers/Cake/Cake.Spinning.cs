namespace Purlpaws;

// The plate follows a drag and spins on when it is let go. It is only a toy: nothing on the board changes.
public sealed partial class Cake
{
    const float FollowSpeed = 10, FlingFactor = 3, FlingTime = 1.618f, LeastTurn = 0.0001f;

    /// <summary>How far the pointer has turned in each of the last frames, counter-clockwise.</summary>
    readonly float[] _accumulatedPool = new float[5];

    int _poolIndex;
    bool _isDown;
    Vector2 _touchInput, _currentPoint, _lastPoint, _touchDownDirection;
    float _touchDownAngle;

    /// <summary>How far the pointer has turned since the grab, clockwise.</summary>
    float _lastRotationAngle;

    /// <summary>A press in here grabs the plate; null on the parts that are not seen.</summary>
    public Collider? dragCollider { get; init; }

    /// <summary>The middle, where the pointer's angle jumps too much to be followed.</summary>
    public Collider? ignoreCollider { get; init; }

    Vector2 TouchDirection => _touchInput - plateView.Node.Position;

    protected override void OnFrame()
    {
        if (dragCollider == null) return;
        UpdateInput();
        if (!_isDown || isLeaving) return;

        if (!IsHitCollider(ignoreCollider))
        {
            var (from, to) = (_touchDownDirection, TouchDirection);
            float angle = -float.RadiansToDegrees(MathF.Atan2(from.X * to.Y - from.Y * to.X, Vector2.Dot(from, to)));
            Accumulate(_lastRotationAngle - angle);
            _lastRotationAngle = angle;
        }
        float rest = MathF.IEEERemainder(_touchDownAngle - _lastRotationAngle - plateView.Node.LocalRotation, 360);
        TurnPlate(plateView.Node.LocalRotation + rest * MathF.Min(1, FollowSpeed * Time.Delta));
    }

    void UpdateInput()
    {
        if (_isDown && !Input.Held) OnTouchUp(_lastPoint - _touchInput);
        if (!_isDown && !Input.WentDown || !UIEvents.Enabled || UIEvents.IsPointerOver) return;
        if (Session.currentState != SessionAssistant.State.Field || Session.matchBlockers.Count > 0) return;
        if (Core.GetOrDefault<ControlAssistant>() is not { } control) return;

        _touchInput = control.GetTouchRay();
        _lastPoint = _currentPoint;
        if (Input.WentDown) OnTouchDown();
        if (_isDown) _currentPoint = _touchInput;
    }

    bool IsHitCollider(Collider? collider) => collider?.Contains(_touchInput) == true;

    void OnTouchDown()
    {
        if (!IsHitCollider(dragCollider)) return;
        Tweens.Kill(this);
        _touchDownAngle = plateView.Node.LocalRotation;
        _touchDownDirection = TouchDirection;
        _currentPoint = _lastPoint = _touchInput;
        _isDown = true;
    }

    void OnTouchUp(Vector2 movement)
    {
        _isDown = false;
        if (isLeaving) return;
        float from = plateView.Node.LocalRotation;
        float fling = GetRotationDir() * MathF.Min(movement.Length(), 1) * FlingFactor * GetAccumulatedAngle();
        Tweens.Value(from, from + fling, FlingTime, TurnPlate).WithEase(Ease.OutSine).Id(this);
    }

    void TurnPlate(float degrees)
    {
        plateView.Node.LocalRotation = degrees;
        FireRotationChanged();
    }

    void Accumulate(float turn)
    {
        _accumulatedPool[_poolIndex] = turn;
        _poolIndex = (_poolIndex + 1) % _accumulatedPool.Length;
    }

    int GetRotationDir() => 2 * _accumulatedPool.Count(static turn => turn > 0) > _accumulatedPool.Length ? 1 : -1;

    /// <summary>A frame without a counter-clockwise turn counts as much as the best one before it.</summary>
    float GetAccumulatedAngle()
    {
        float sum = 0, best = _accumulatedPool[0];
        foreach (float turn in _accumulatedPool)
        {
            sum += turn > LeastTurn ? turn : best;
            if (turn > LeastTurn) best = MathF.Max(best, turn);
        }
        return MathF.Abs(sum);
    }
}
