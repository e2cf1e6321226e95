namespace Purlpaws;

/// <summary>The pet looks at the pointer while that is pressed or moves, and turns its head a little.</summary>
sealed class PetEyes(CatView pet)
{
    /// <summary>After more whole seconds than this without a movement, the pet stops looking at the pointer.</summary>
    const int RETURN_EYE_TIME = 3;

    const float GlideBackTime = 0.3f;

    /// <summary>How far the eyes move from their middle.</summary>
    const float eyeRadius = 9;

    /// <summary>How far the head follows the eyes; degrees and units.</summary>
    const float HeadTurn = 4, HeadShift = 6;

    /// <summary>The share of the way to the pointer that the look covers in a frame.</summary>
    const float GazeSpeed = 0.25f;

    /// <summary>The direction in which the pet looks, at most 1 long.</summary>
    Vector2 gaze;

    Vector2 eyesInWorld, lastPointer = Input.Position;
    Tween? glideBack;
    bool _resetToInitPos;
    double _lastEyesUpdatedTime = double.NegativeInfinity;

    /// <summary>They may follow the pointer.</summary>
    public bool CanMove { get; set; } = true;

    /// <summary>Remembers where in the world the eyes are.</summary>
    public void Locate() => eyesInWorld = pet.catSpineView?.EyesPosition ?? Vector2.Zero;

    /// <summary>The eyes glide back to their middle.</summary>
    public void GlideBack()
    {
        glideBack?.Kill();
        var from = gaze;
        if (from == Vector2.Zero || !pet.IsAlive()) return;
        glideBack = Tweens.Value(1, 0, GlideBackTime, share => Look(from * share)).On(pet.Clock).LivingWith(pet);
    }

    /// <summary>As <see cref="GlideBack"/>, once the pointer has been at rest for long enough.</summary>
    public void GlideBackSoon() => _resetToInitPos = true;

    public void Move()
    {
        bool isInteresting = Input.Held || Input.Position != lastPointer;
        lastPointer = Input.Position;
        if (CanMove && !pet._photoMode && isInteresting) FollowPointer();
        if (!_resetToInitPos || Math.Floor(Time.Real - _lastEyesUpdatedTime) <= RETURN_EYE_TIME) return;
        _resetToInitPos = false;
        GlideBack();
    }

    public void Reset()
    {
        glideBack?.Kill();
        Look(Vector2.Zero);
        (CanMove, _resetToInitPos) = (true, false);
        (eyesInWorld, _lastEyesUpdatedTime) = (Vector2.Zero, double.NegativeInfinity);
    }

    void FollowPointer()
    {
        if (pet.ToWorld(Input.Position) is not { } target) return;
        // Screens move the view after they have taken it.
        Locate();
        var way = target - eyesInWorld;
        glideBack?.Kill();
        Look(Vector2.Lerp(gaze, Floats.AboutEqual(way, Vector2.Zero) ? default : Vector2.Normalize(way), GazeSpeed));
        (_lastEyesUpdatedTime, _resetToInitPos) = (Time.Real, true);
    }

    void Look(Vector2 direction)
    {
        gaze = direction;
        pet.catSpineView?.Look(gaze * eyeRadius, gaze * HeadShift, -gaze.X * HeadTurn);
    }
}
