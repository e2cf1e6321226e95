namespace Purlpaws;

public static partial class HelpersUI
{
    /// <summary>Takes a picture of what a camera sees, once this frame is laid out and its art is sharp.</summary>
    /// <param name="size">In units of the screen.</param>
    /// <param name="offset">From the lower left corner.</param>
    public static void MakeScreenShot(Camera camera, Vector2 size, Action<Sprite> cb, Vector2 offset = default) =>
        camera.Node.GetOrAdd<PhotoMaker>().MakePhoto(size, offset, cb);

    /// <summary>Draws what the player sees at the moment into an image.</summary>
    public static void ScreenToRenderTexture(RenderImage image) => Camera.DrawAll(image);
}
