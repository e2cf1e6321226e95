using SkiaSharp;

namespace Purlpaws.Engine;

/// <summary>Paints one camera's view. Drawables find its canvas set to their own space, y down.</summary>
public sealed partial class Painter
{
    internal static readonly SKSamplingOptions Smooth = new(SKFilterMode.Linear);
    static readonly SKSamplingOptions smoothAndSmall = new(SKFilterMode.Linear, SKMipmapMode.Nearest);

    readonly SKPaint paint = new();
    Matrix3x2 toPixels;
    Area view;
    Material? replacement;
    Material? material;
    float pixelsPerOwnUnit;
    bool isTurned;
    int saves;

    public SKCanvas Canvas { get; private set; } = null!;

    /// <summary>How many pixels a unit of the world takes, for choosing the sharpness of art.</summary>
    public float PixelsPerUnit { get; private set; } = 1;

    /// <summary>
    /// The opacity that the groups above leave to the current drawable. The painter's own methods apply it.
    /// </summary>
    public float Alpha { get; private set; } = 1;

    /// <summary>The part of the world that is being drawn.</summary>
    internal Area View => view;

    /// <summary>Starts a view: a matrix from the world to 0 to 1, shown in a rectangle of the canvas.</summary>
    internal void Begin(SKCanvas canvas, in Matrix3x2 toView, SKRect pixels, Material? replacement = null)
    {
        Canvas = canvas;
        this.replacement = replacement;
        toPixels = toView * new Matrix3x2(pixels.Width, 0, 0, -pixels.Height, pixels.Left, pixels.Bottom);
        PixelsPerUnit = ScaleOf(toPixels);
        view = Matrix3x2.Invert(toView, out var back) ? new Area(0, 0, 1, 1).Transformed(back) : Area.None;
        saves = canvas.SaveCount;
    }

    /// <summary>Draws a drawable if any of it lies in the view.</summary>
    internal bool Draw(Drawable drawable, in DrawOrder.Scope scope)
    {
        try
        {
            return DrawIfInView(drawable, scope);
        }
        catch (Exception error)
        {
            Canvas.RestoreToCount(saves);
            // It will fail in every picture from now on; one message is enough.
            if (!drawable.HasFailed) EngineLog.Exception(error, drawable);
            drawable.HasFailed = true;
            return false;
        }
    }

    bool DrawIfInView(Drawable drawable, in DrawOrder.Scope scope)
    {
        var world = drawable.Node.ToWorld;
        var bounds = drawable.LocalBounds;
        if (!view.Overlaps(bounds.Transformed(world))) return false;

        Alpha = scope.Alpha;
        material = replacement ?? drawable.Material;
        UseClips(scope.Mask);
        if (drawable.Clip is { } clip) ClipTo(clip, drawable.Node);
        EnterSpace(world);

        bool needsHelp = material is { IsPlain: false } && drawable.IgnoresMaterial;
        bool isMasked = isUnderSoftMask || drawable.Masking != Masking.None;
        if (isMasked) Canvas.SaveLayer(ToPaper(bounds), null);
        if (needsHelp) Canvas.SaveLayer(ToPaper(bounds), material!.LayerPaint);
        drawable.Draw(this);
        if (needsHelp) Canvas.Restore();
        if (isMasked)
        {
            CutWithMasks(scope.Mask, drawable.Masking);
            Canvas.Restore();
        }
        if (drawable.Clip != null) Canvas.Restore();
        return true;
    }

    /// <summary>Sets the canvas to an object's own space, with y turned to point down.</summary>
    void EnterSpace(in Matrix3x2 world)
    {
        var own = new Matrix3x2(world.M11, world.M12, -world.M21, -world.M22, world.M31, world.M32) * toPixels;
        pixelsPerOwnUnit = ScaleOf(own);
        isTurned = !IsSmall(own.M12, own.M21) && !IsSmall(own.M11, own.M22);
        Canvas.SetMatrix(new SKMatrix(own.M11, own.M21, own.M31, own.M12, own.M22, own.M32, 0, 0, 1));
    }

    static bool IsSmall(float a, float b) => MathF.Abs(a) + MathF.Abs(b) < 0.0001f;

    static float ScaleOf(in Matrix3x2 matrix) => MathF.Sqrt(MathF.Abs(matrix.GetDeterminant()));
}
