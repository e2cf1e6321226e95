namespace Purlpaws;

/// <summary>
/// The pet as screens show it. It breathes and blinks by itself, looks where the pointer goes, and answers what
/// happens in a level; see <c>CatView.Emotions</c>.
/// </summary>
public sealed partial class CatView : Component
{
    /// <summary>How far the eyes and the head follow the pointer; units and degrees.</summary>
    const float EyeRadius = 9, HeadTurn = 5, HeadShift = 7;

    /// <summary>At this distance the pointer has the pet's full attention.</summary>
    const float FullAttention = 500;

    /// <summary>Seconds after which a pointer that stands still is no longer interesting.</summary>
    const float RETURN_EYE_TIME = 3;

    /// <summary>The share of the way to the pointer that the look covers in a frame.</summary>
    const float GazeSpeed = 0.12f;

    Vector2 lastPointer, gaze, neckHome;
    float sincePointerMoved = RETURN_EYE_TIME;
    SkeletonBone? face, eyes, neck;

    public required Skeleton Figure { get; init; }

    /// <summary>It doesn't follow the pointer.</summary>
    public bool DisableTouchReactions { get; set; }

    public static CatView Create(string pet)
    {
        var figure = new Node("Cat") { Layer = "UI" }.Add(new Skeleton { Data = SkeletonData.Get($"pets/{pet}") });
        return figure.Node.Add(new CatView { Figure = figure });
    }

    public void SetStaticAnimation() => Figure.Play("STATIC", loop: true);

    protected override void OnCreate()
    {
        (face, eyes, neck) = (Figure.Bone("eyes"), Figure.Bone("gaze"), Figure.Bone("neck"));
        eyes?.IsDriven = true;
        if (neck != null) (neck.IsDriven, neckHome) = (true, neck.At);
        lastPointer = Input.Position;
    }

    protected override void OnEnable() => PlayIdleAnim();

    protected override void OnFrame()
    {
        sincePointerMoved = Input.Position == lastPointer ? sincePointerMoved + Time.UnscaledDelta : 0;
        lastPointer = Input.Position;
        LookTowards(DisableTouchReactions || sincePointerMoved >= RETURN_EYE_TIME ? Vector2.Zero : ToPointer());
    }

    /// <summary>The pointer's direction; 1 long if it is far away.</summary>
    Vector2 ToPointer()
    {
        if (face == null || Camera.Showing(Node) is not { } camera) return Vector2.Zero;
        var way = (camera.ScreenToWorld(lastPointer) - Node.FromLocal(face.ToFigure.Translation)) / FullAttention;
        return way.Length() > 1 ? Vector2.Normalize(way) : way;
    }

    void LookTowards(Vector2 direction)
    {
        if (eyes == null || neck == null || Vector2.DistanceSquared(gaze, direction) < 0.00001f) return;
        gaze = Vector2.Lerp(gaze, direction, GazeSpeed);
        eyes.At = gaze * EyeRadius;
        neck.At = neckHome + gaze * HeadShift;
        neck.Turn = -gaze.X * HeadTurn;
    }
}
