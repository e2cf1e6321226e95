using System.Collections;

namespace Purlpaws;

/// <summary>Takes one picture with the camera on its object, at the end of the frame.</summary>
public sealed class PhotoMaker : Component
{
    Routine? _pending;

    /// <summary>Replaces a request that is still waiting.</summary>
    /// <param name="size">In units of the screen, which are the picture's pixels.</param>
    /// <param name="offset">From the screen's lower left corner.</param>
    public void MakePhoto(Vector2 size, Vector2 offset, Action<Sprite>? onMake, bool withAlpha = false)
    {
        ResetPhotoMaker();
        _pending = StartRoutine(Take());

        IEnumerator Take()
        {
            yield return Wait.EndOfFrame;
            var image = RenderImage.Temporary((int)Screen.Width, (int)Screen.Height);
            var part = new Area(offset.X, offset.Y, size.X, size.Y);
            // Art is only as sharp as the window needs it. A photo is kept, so it waits for sharper pixels.
            (bool usedThreads, Art.UsesThreads) = (Art.UsesThreads, false);
            var photo = CameraHelper.Render(Node.Get<Camera>()!, image, part, withAlpha);
            Art.UsesThreads = usedThreads;
            image.Release();
            _pending = null;
            onMake?.Invoke(photo);
        }
    }

    public void ResetPhotoMaker()
    {
        _pending?.Stop();
        _pending = null;
    }
}
