namespace Purlpaws.Engine;

/// <summary>What a camera wipes before it draws. In a flat world depth is nothing to look at.</summary>
public enum CameraClear { Nothing, Depth, Color }

/// <summary>
/// Shows the objects of some layers. Cameras draw one after another, by their order; what is converted from one
/// to another keeps its place in the view.
/// </summary>
public sealed partial class Camera : Component
{
    static readonly Matrix3x2 clipToViewport = Matrix3x2.CreateScale(0.5f) * Matrix3x2.CreateTranslation(0.5f, 0.5f);

    float size = Screen.Height / 2;
    float? aspect;
    Matrix3x2? projection;

    /// <summary>The order in which cameras draw: higher ones draw over lower ones.</summary>
    public int Order { get; set; }

    /// <summary>The view is 1536 units wide, whatever the window's shape.</summary>
    public bool FitsScreen { get; set; }

    /// <summary>Half the visible height; one that fits the screen takes it from there.</summary>
    public float Size
    {
        get => FitsScreen ? Screen.Height / 2 : size;
        set => size = value;
    }

    /// <summary>The object layers that the camera shows; see <see cref="Layers.Mask"/>.</summary>
    public uint Shows { get; set; } = Layers.All;

    public CameraClear Clears { get; set; }
    public Color Background { get; set; } = Color.Black;

    /// <summary>The part of the play area, or of the target, that it draws into, from 0 to 1.</summary>
    public Area Viewport { get; set; } = new(0, 0, 1, 1);

    /// <summary>Draws into this image instead of the play area.</summary>
    public RenderImage? Target { get; set; }

    /// <summary>The view's width by its height: that of the place it draws into, unless set.</summary>
    public float Aspect
    {
        get => aspect
            ?? (Target == null ? Screen.Aspect : (float)Target.Width / Target.Height)
            * Viewport.Width / Viewport.Height;
        set => aspect = value;
    }

    /// <summary>Turns positions in the world into those in the camera's own space.</summary>
    public Matrix3x2 ToCamera => Matrix3x2.Invert(Node.ToWorld, out var inverse) ? inverse : Matrix3x2.Identity;

    /// <summary>
    /// Turns positions in the camera's own space into those in the view, which runs from (-1, -1) to (1, 1).
    /// </summary>
    public Matrix3x2 Projection
    {
        get => projection ?? Matrix3x2.CreateScale(1 / (Size * Aspect), 1 / Size);
        set => projection = value;
    }

    /// <summary>
    /// Turns positions in the world into those in the view, from (0, 0) at its lower left corner to (1, 1).
    /// </summary>
    public Matrix3x2 ToViewport => ToCamera * Projection * clipToViewport;

    public void ResetAspect() => aspect = null;
    public void ResetProjection() => projection = null;

    public Vector2 WorldToViewport(Vector2 point) => Vector2.Transform(point, ToViewport);

    public Vector2 ViewportToWorld(Vector2 point) =>
        Matrix3x2.Invert(ToViewport, out var back) ? Vector2.Transform(point, back) : Node.Position;

    public Vector2 WorldToScreen(Vector2 point) =>
        (Viewport.Min + WorldToViewport(point) * Viewport.Size) * Screen.Size;
    public Vector2 ScreenToWorld(Vector2 point) =>
        ViewportToWorld((point / Screen.Size - Viewport.Min) / Viewport.Size);

    /// <summary>
    /// Finds the point of an object's plane that lies under a point of the screen, in that object's space. Fails if the
    /// view or the object is squeezed flat.
    /// </summary>
    public bool TryScreenToLocal(Vector2 point, Node plane, out Vector2 local)
    {
        local = default;
        if (!Matrix3x2.Invert(ToViewport, out _) || !Matrix3x2.Invert(plane.ToWorld, out var toLocal)) return false;
        local = Vector2.Transform(ScreenToWorld(point), toLocal);
        return true;
    }

    /// <summary>The point that another camera shows at the same place of its view.</summary>
    public Vector2 CameraToCameraPoint(Camera other, Vector2 point) =>
        other.ViewportToWorld(WorldToViewport(point));

    /// <summary>The factor by which a thing has to grow to look the same to another camera.</summary>
    public float ScaleTo(Camera other) => other.Size / Size;

    protected override void OnEnable() => all.Add(this);
    protected override void OnDisable() => all.Remove(this);
}
