namespace Purlpaws;

/// <summary>Carries things from one camera to another, and draws into images.</summary>
public static class CameraHelper
{
    /// <summary>The place of the screen that lies over a place of the board.</summary>
    public static Vector2 OverBoard(Vector2 place) =>
        Core.Get<CameraManager>() is { } cameras ? cameras.board.CameraToCameraPoint(cameras.main, place) : place;

    /// <summary>Lets a piece of the board fly over the screen. It keeps its place and size in the picture.</summary>
    /// <param name="renderers">What of it goes above the screen's own pictures.</param>
    public static void SwitchFromBoardScreenToUIScreen(Node target, params ReadOnlySpan<Drawable?> renderers)
    {
        if (Core.Get<CameraManager>() is { } cameras) SwitchToUICamera(target, cameras.board, renderers);
    }

    /// <summary>Lets a piece of the map fly over the screen. It keeps its place and size in the picture.</summary>
    public static void SwitchFromMapScreenToUIScreen(Node target, params ReadOnlySpan<Drawable?> renderers)
    {
        if (Core.Get<CameraManager>() is { } cameras) SwitchToUICamera(target, cameras.mapCamera, renderers);
    }

    public static void SwitchToUICamera(Node target, Camera sourceCamera, params ReadOnlySpan<Drawable?> renderers)
    {
        if (Core.Get<CameraManager>() is not { main: var main }) return;

        foreach (var renderer in renderers)
            if (renderer.IsAlive()) renderer.SortingLayer = DrawLayers.UI;
        target.SetLayerRecursively("UI");
        target.Position = sourceCamera.CameraToCameraPoint(main, target.Position);
        target.LocalScale *= sourceCamera.ScaleTo(main);
    }

    /// <summary>Takes a picture of what a camera sees.</summary>
    /// <param name="image">Draws into this one first.</param>
    /// <param name="part">In pixels of the image; all of it unless given.</param>
    public static Sprite Render(Camera camera, RenderImage image, Area? part = null, bool withAlpha = false)
    {
        DrawInto(image, camera, camera.Shows);
        return image.Read(part ?? new Area(0, 0, image.Width, image.Height), withAlpha);
    }

    /// <summary>Draws what a camera sees of one object layer into an image, and nothing else.</summary>
    /// <param name="replacement">Paints everything with this material.</param>
    public static void RenderLayer(Camera camera, RenderImage image, string layerName, Material? replacement = null) =>
        DrawInto(image, camera, Layers.Mask(layerName), replacement);

    static void DrawInto(RenderImage image, Camera camera, uint layers, Material? replacement = null)
    {
        var (shown, target) = (camera.Shows, camera.Target);
        (camera.Shows, camera.Target) = (layers, image);
        image.Clear();
        camera.DrawNow(replacement);
        (camera.Shows, camera.Target) = (shown, target);
    }

    /// <summary>Lets a camera draw only a part of its view, which looks as it does in the whole.</summary>
    /// <param name="rect">From 0 to 1; what lies outside of the view is cut off.</param>
    public static void SetCameraProjectionRect(Camera camera, Area rect)
    {
        var part = Area.Between(Vector2.Max(rect.Min, Vector2.Zero), Vector2.Min(rect.Max, Vector2.One));
        camera.Viewport = new Area(0, 0, 1, 1);
        camera.ResetProjection();
        camera.Projection = camera.Projection
            * Matrix3x2.CreateTranslation(Vector2.One - 2 * part.Center)
            * Matrix3x2.CreateScale(Vector2.One / part.Size);
        camera.Viewport = part;
    }

    /// <summary>Blurs an image in place.</summary>
    /// <param name="downsample">How often it is halved first: each time makes it softer and cheaper.</param>
    /// <param name="blurSize">In pixels of the image.</param>
    public static void BlurTexture(RenderImage image, int downsample, float blurSize, int iterations)
    {
        int width = image.Width >> downsample, height = image.Height >> downsample;
        var blur = new Material("blur");
        var result = RenderImage.Temporary(width, height);
        var between = RenderImage.Temporary(width, height);

        image.CopyTo(result, blur);
        for (int i = 0; i < iterations; i++)
        {
            blur.Set("_Parameter", blurSize / (1 << downsample) + i);
            result.CopyTo(between, blur, pass: 1);
            between.CopyTo(result, blur, pass: 2);
        }
        result.CopyTo(image);
        result.Release();
        between.Release();
    }
}
