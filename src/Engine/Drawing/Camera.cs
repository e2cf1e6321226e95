using SkiaSharp;

namespace Purlpaws.Engine;

/// <summary>
/// Shows the objects of some layers. Cameras draw one after another, by their order; what is converted from one
/// to another keeps its place in the view.
/// </summary>
public sealed class Camera : Component
{
    static readonly List<Camera> all = new();

    /// <summary>Later cameras draw over earlier ones.</summary>
    public int Order { get; set; }

    /// <summary>Half the visible height.</summary>
    public float Size { get; set; } = Screen.Height / 2;

    /// <summary>Shows 1536 units across, whatever the window's shape.</summary>
    public bool FitsScreen { get; set; }

    /// <summary>The object layers it shows; see <see cref="Layers.Mask"/>.</summary>
    public uint Shows { get; set; } = Layers.All;

    public float Aspect => Screen.Aspect;

    /// <summary>From the world to 0 to 1 from the lower left corner of the view.</summary>
    public Matrix3x2 ToViewport
    {
        get
        {
            float height = FitsScreen ? Screen.Height : Size * 2;
            Matrix3x2.Invert(Node.ToWorld, out var view);
            return view * Matrix3x2.CreateScale(1 / (height * Aspect), 1 / height) * Matrix3x2.CreateTranslation(0.5f, 0.5f);
        }
    }

    public Vector2 WorldToViewport(Vector2 point) => Vector2.Transform(point, ToViewport);

    public Vector2 ViewportToWorld(Vector2 point) =>
        Matrix3x2.Invert(ToViewport, out var back) ? Vector2.Transform(point, back) : Node.Position;

    public Vector2 WorldToScreen(Vector2 point) => WorldToViewport(point) * Screen.Size;
    public Vector2 ScreenToWorld(Vector2 point) => ViewportToWorld(point / Screen.Size);

    protected override void OnEnable() => all.Add(this);
    protected override void OnDisable() => all.Remove(this);

    /// <summary>The cameras that are on, in the order in which they draw.</summary>
    internal static IReadOnlyList<Camera> InOrder
    {
        get
        {
            all.Sort(static (a, b) => a.Order.CompareTo(b.Order));
            return all;
        }
    }

    /// <summary>The topmost camera that shows an object.</summary>
    public static Camera? Showing(Node node)
    {
        var cameras = InOrder;
        for (int i = cameras.Count - 1; i >= 0; i--)
            if ((cameras[i].Shows & 1u << node.LayerIndex) != 0) return cameras[i];
        return null;
    }

    /// <summary>Draws what all cameras show into the play area of a picture.</summary>
    public static void DrawAll(SKCanvas canvas, SKRect playArea)
    {
        _ = InOrder;
        canvas.Save();
        canvas.ClipRect(playArea);
        foreach (var camera in all)
        {
            painter.Begin(canvas, camera, playArea);
            DrawOrder.Draw(painter, camera.Shows);
        }
        canvas.Restore();
    }

    static readonly Painter painter = new();
}
