using System.Collections;

namespace Purlpaws;

/// <summary>
/// Takes one picture with the camera on its object, at the end of a frame. Art is only as sharp as the window needs it,
/// and a photo is kept: so the picture waits for sharper pixels, while the frames go on.
/// </summary>
public sealed class PhotoMaker : Component
{
    /// <summary>Seconds to wait for sharp pixels. After that the picture is taken with those there are.</summary>
    const double LongestWait = 10;

    Routine? _pending;

    Camera Lens => Node.Get<Camera>()!;

    /// <summary>Starts to draw the art of a photo sharply on other threads; true if there is anything to do.</summary>
    public bool SendForSharpArt()
    {
        if (!Art.UsesThreads) return false;
        Lens.Rehearse((int)Screen.Width, (int)Screen.Height);
        return Art.IsBeingMade;
    }

    /// <summary>Replaces a request that is still waiting.</summary>
    /// <param name="size">In units of the screen, which are the picture's pixels.</param>
    /// <param name="offset">From the screen's lower left corner.</param>
    public void MakePhoto(Vector2 size, Vector2 offset, Action<Sprite>? onMake, bool withAlpha = false)
    {
        ResetPhotoMaker();
        _pending = StartRoutine(Take());

        IEnumerator Take()
        {
            double latest = Time.Real + LongestWait;
            yield return Wait.EndOfFrame;
            while (SendForSharpArt() && Time.Real < latest)
            {
                yield return null;
                yield return Wait.EndOfFrame;
            }
            var image = RenderImage.Temporary((int)Screen.Width, (int)Screen.Height);
            var part = new Area(offset.X, offset.Y, size.X, size.Y);
            var photo = CameraHelper.Render(Lens, image, part, withAlpha);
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
