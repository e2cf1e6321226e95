using SkiaSharp;

namespace Purlpaws.Engine;

public sealed partial class Camera
{
    static readonly List<Camera> all = new();

    readonly Painter painter = new();

    /// <summary>The cameras that are on, in the order in which they draw.</summary>
    internal static IReadOnlyList<Camera> InOrder
    {
        get
        {
            // Insertion sort: there are few, mostly in order, and equal ones have to stay as they were.
            for (int i = 1; i < all.Count; i++)
                for (int k = i; k > 0 && all[k - 1].Order > all[k].Order; k--)
                    (all[k - 1], all[k]) = (all[k], all[k - 1]);
            return all;
        }
    }

    /// <summary>Grows by one with each whole picture.</summary>
    public static int Picture => DrawOrder.Picture;

    /// <summary>The topmost camera that shows an object on the screen.</summary>
    public static Camera? Showing(Node node)
    {
        var cameras = InOrder;
        for (int i = cameras.Count - 1; i >= 0; i--)
            if (cameras[i].Target == null && (cameras[i].Shows & 1u << node.LayerIndex) != 0) return cameras[i];
        return null;
    }

    /// <summary>Draws a whole picture: what all cameras show in the play area, and what lies around it.</summary>
    public static void DrawAll(SKCanvas canvas, SKRect playArea)
    {
        DrawOrder.Prepare();
        var cameras = InOrder;
        for (int i = 0; i < cameras.Count; i++)
            if (cameras[i].Target != null) cameras[i].DrawNow();

        canvas.Save();
        canvas.ResetMatrix();
        ScreenEffect.Begin(canvas);
        canvas.Clear(SKColors.Black);
        Surroundings.Draw(canvas, playArea);
        canvas.ClipRect(playArea);
        for (int i = 0; i < cameras.Count; i++)
            if (cameras[i].Target == null) cameras[i].Draw(canvas, playArea, null);
        ScreenEffect.End(canvas);
        canvas.Restore();
        DrawOrder.TellWhoIsSeen();
    }

    /// <summary>Draws what the cameras show in the play area into an image.</summary>
    public static void DrawAll(RenderImage image)
    {
        if (!RenderImage.AreDrawn) return;
        DrawOrder.Prepare();
        var canvas = image.Open();
        canvas.Clear();
        var cameras = InOrder;
        for (int i = 0; i < cameras.Count; i++)
            if (cameras[i].Target == null) cameras[i].Draw(canvas, SKRect.Create(image.Width, image.Height), null);
    }

    /// <summary>
    /// Draws the camera's view into its target now, also if the camera is off. With a material, everything is painted
    /// with that one.
    /// </summary>
    public void DrawNow(Material? replacement = null)
    {
        if (!RenderImage.AreDrawn) return;
        if (Target == null)
        {
            EngineLog.Error($"{this} has no image to draw into");
            return;
        }
        DrawOrder.Prepare();
        Draw(Target.Open(), SKRect.Create(Target.Width, Target.Height), replacement);
    }

    /// <summary>Paints nothing, but sends for all art in its view as sharp as an image of that size needs it.</summary>
    public void Rehearse(int width, int height)
    {
        using var nowhere = new SKNoDrawCanvas(width, height);
        DrawOrder.Prepare();
        Draw(nowhere, SKRect.Create(width, height), null);
    }

    /// <summary>Draws the play area's scenery alone.</summary>
    internal static void DrawScenery(SKCanvas canvas, SKRect area)
    {
        var cameras = InOrder;
        for (int i = 0; i < cameras.Count; i++)
            if (cameras[i].Target == null) cameras[i].Draw(canvas, area, null, onlyScenery: true);
    }

    void Draw(SKCanvas canvas, SKRect area, Material? replacement, bool onlyScenery = false)
    {
        var part = new SKRect(
            area.Left + Viewport.Left * area.Width, area.Bottom - Viewport.Top * area.Height,
            area.Left + Viewport.Right * area.Width, area.Bottom - Viewport.Bottom * area.Height);
        canvas.Save();
        canvas.ResetMatrix();
        canvas.ClipRect(part);
        if (Clears == CameraClear.Color) canvas.Clear(Background);
        painter.Begin(canvas, ToViewport, part, replacement);
        if (onlyScenery) DrawOrder.DrawScenery(painter, Shows);
        else DrawOrder.Draw(painter, Shows);
        canvas.Restore();
    }
}
