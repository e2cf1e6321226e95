/*
 * Shares a photo by way of a temporary PNG: SharePhoto gets a path from NewPath, has TryWrite fill
 * it, and passes it to the native sharing. TryWrite and Delete log file and access errors instead
 * of throwing them.
 */
using System.Globalization;

namespace Purlpaws;

/// <summary>The device takes a photo only as a file, so each is one until the device has answered.</summary>
public static class PhotoHelpers
{
    public const string PhotoSaveFormat = "yyyyMMdd_HHmmss";

    static readonly LocalizedString title = new() { localizationKey = "share_photo_title" };

    public static string Folder => Path.Combine(Folders.Data, "CatPhotos");

    /// <param name="onComplete">Comes in every case, also if the player shares nothing.</param>
    /// <returns>False if the photo could not be written.</returns>
    public static bool SharePhoto(Sprite shareTexture, Action? onBegin = null, Action? onComplete = null)
    {
        string path = NewPath("tmp_");
        if (!TryWrite(path, shareTexture.ToPng()))
        {
            // A write that broke off can leave part of a file behind.
            Delete(path);
            onComplete?.Invoke();
            return false;
        }
        GameLogger.General.Debug("save path {0}", path);
        onBegin?.Invoke();
        // The file must outlast this method, so only the callback deletes it. True therefore means
        // handed over, not shared.
        NativeSharingWrapper.SharePhoto(path, title.value, isSuccess =>
        {
            Delete(path);
            onComplete?.Invoke();
            GameLogger.Backend.Info("Sharing was complete with state {0}", isSuccess);
        });
        return true;
    }

    /// <summary>
    /// Names are exact to the second: two with one prefix in the same second get the same path, and
    /// the later write replaces the earlier.
    /// </summary>
    internal static string NewPath(string prefix) =>
        Path.Combine(Folder, $"{prefix}{Device.Now.ToString(PhotoSaveFormat, CultureInfo.InvariantCulture)}.png");

    internal static bool TryWrite(string path, byte[] png)
    {
        try
        {
            Directory.CreateDirectory(Folder);
            File.WriteAllBytes(path, png);
            return true;
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            GameLogger.Error("The photo {0} cannot be written: {1}", path, error.Message);
            return false;
        }
    }

    internal static void Delete(string path)
    {
        try
        {
            // File.Delete accepts a missing file but throws for a missing folder, which a failed
            // CreateDirectory can leave.
            if (File.Exists(path)) File.Delete(path);
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            GameLogger.Error("Exception while trying to delete photo: {0}", error);
        }
    }
}
