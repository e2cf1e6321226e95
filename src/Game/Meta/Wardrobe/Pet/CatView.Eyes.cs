namespace Purlpaws;

// The pet looks at the pointer while that is pressed or moves, and turns its head a little.
public sealed partial class CatView
{
    /// <summary>After more whole seconds than this without a movement, the pet stops looking at the pointer.</summary>
    const int RETURN_EYE_TIME = 3;

    const float GlideBackTime = 0.3f;

    /// <summary>How far the head follows the eyes; degrees and units.</summary>
    const float HeadTurn = 4, HeadShift = 6;

    /// <summary>The share of the way to the pointer that the look covers in a frame.</summary>
    const float GazeSpeed = 0.25f;

    /// <summary>The direction in which the pet looks, at most 1 long.</summary>
    Vector2 gaze;

    Vector2 eyesInWorld, lastPointer = Input.Position;
    Tween? glideBack;
    bool _canMoveEyes = true, _resetToInitPos;
    double _lastEyesUpdatedTime = double.NegativeInfinity;

    /// <summary>The pet sits up and looks into the camera, wherever the pointer is.</summary>
    public bool _photoMode
    {
        get;
        set
        {
            field = value;
            if (value && IsAnimationPlaying(_homeIdleAnimations)) StopCatAnimation();
        }
    }

    public void CanMoveEyes(bool can) => _canMoveEyes = can;

    public void RememberEyesGlobalPosition() => eyesInWorld = catSpineView?.EyesPosition ?? Vector2.Zero;

    /// <summary>The eyes glide back to their middle.</summary>
    public void ResetEyes()
    {
        glideBack?.Kill();
        var from = gaze;
        if (from == Vector2.Zero || !this.IsAlive()) return;
        glideBack = Tweens.Value(1, 0, GlideBackTime, share => Look(from * share)).On(Clock).LivingWith(this);
    }

    void MoveEyes()
    {
        bool isInteresting = Input.Held || Input.Position != lastPointer;
        lastPointer = Input.Position;
        if (_canMoveEyes && !_photoMode && isInteresting) FollowPointer();
        if (!_resetToInitPos || Math.Floor(Time.Real - _lastEyesUpdatedTime) <= RETURN_EYE_TIME) return;
        _resetToInitPos = false;
        ResetEyes();
    }

    void FollowPointer()
    {
        if (ToWorld(Input.Position) is not { } target) return;
        // Screens move the view after they have taken it.
        RememberEyesGlobalPosition();
        var way = target - eyesInWorld;
        glideBack?.Kill();
        Look(Vector2.Lerp(gaze, Floats.AboutEqual(way, Vector2.Zero) ? default : Vector2.Normalize(way), GazeSpeed));
        (_lastEyesUpdatedTime, _resetToInitPos) = (Time.Real, true);
    }

    void Look(Vector2 direction)
    {
        gaze = direction;
        catSpineView?.Look(gaze * eyeRadius, gaze * HeadShift, -gaze.X * HeadTurn);
    }

    void ResetGaze()
    {
        glideBack?.Kill();
        Look(Vector2.Zero);
        (_canMoveEyes, _photoMode, _resetToInitPos) = (true, false, false);
        (eyesInWorld, _lastEyesUpdatedTime) = (Vector2.Zero, double.NegativeInfinity);
    }
}
