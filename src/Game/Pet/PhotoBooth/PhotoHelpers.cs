using System.Globalization;

namespace Purlpaws;

/// <summary>The device takes a photo only as a file, so each is one until the device has answered.</summary>
public static class PhotoHelpers
{
    public const string PhotoSaveFormat = "yyyyMMdd_HHmmss";

    /// <summary>The record of the photo booth's settings in the <see cref="MiscDB"/>.</summary>
    internal const string BoothGuid = "5e340643-3a97-4d40-a30e-1bd0acbcbcf8";

    public static readonly LocalizedString NotWritten = new() { localizationKey = "ui/photo/save_photo_failed" };

    public static readonly LocalizedString Written =
        new() { localizationKey = "ui/photo/photo_successfully_saved" };

    static readonly LocalizedString title = new() { localizationKey = "share_photo_title" };
    static readonly LocalizedString shared = new() { localizationKey = "ui/photo/shared" };

    /// <summary>The photo booth's content has been downloaded.</summary>
    public static bool BoothIsReady => Core.GetOrDefault<MiscDBLoader>()?.dataBase?.Get(BoothGuid) != null;

    public static string Folder => Path.Combine(Folders.Data, "CatPhotos");

    /// <param name="onBegin">Does not come if the photo could not be written.</param>
    /// <param name="onComplete">Comes in every case, also if the player shares nothing.</param>
    public static void SharePhoto(Sprite shareTexture, Action? onBegin = null, Action? onComplete = null) =>
        Share(shareTexture, onBegin, onComplete).Forget();

    internal static string NewPath(string prefix) =>
        Path.Combine(Folder, $"{prefix}{Device.Now.ToString(PhotoSaveFormat, CultureInfo.InvariantCulture)}.png");

    internal static Task<byte[]> Pack(Sprite photo) => BesideTheFrames(photo.ToPng);

    internal static async Task<bool> TryWrite(string path, byte[] png)
    {
        try
        {
            return await BesideTheFrames(() =>
            {
                Directory.CreateDirectory(Path.GetDirectoryName(path)!);
                File.WriteAllBytes(path, png);
                return true;
            });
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
            if (File.Exists(path)) File.Delete(path);
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            GameLogger.Error("Exception while trying to delete photo: {0}", error);
        }
    }

    /// <summary>Deletes photos that the device had not answered for when the game ended.</summary>
    internal static void DeleteLeftovers()
    {
        try
        {
            if (Directory.Exists(Folder)) Directory.Delete(Folder, recursive: true);
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            GameLogger.Warn("Old photos stay in {0}: {1}", Folder, error.Message);
        }
    }

    static async Task Share(Sprite photo, Action? onBegin, Action? onComplete)
    {
        string path = NewPath("share_");
        if (!await TryWrite(path, await Pack(photo)))
        {
            Delete(path);
            onComplete?.Invoke();
            return;
        }
        GameLogger.General.Debug("save path {0}", path);
        onBegin?.Invoke();
        NativeSharingWrapper.SharePhoto(path, title.value, isSuccess =>
        {
            Delete(path);
            onComplete?.Invoke();
            // The system may show nothing of it, and nobody has the photo yet.
            MessagePool.ShowMessage((isSuccess ? shared : NotWritten).value, showTime: 4);
            GameLogger.Backend.Info("Sharing was complete with state {0}", isSuccess);
        });
    }

    /// <summary>
    /// Does work on another thread: three million pixels, or a slow disk, would hold up the game for many frames.
    /// </summary>
    static async Task<T> BesideTheFrames<T>(Func<T> work)
    {
        var running = Tasks.InBackground(work);
        await Tasks.Until(() => running.IsCompleted);
        return await running;
    }
}
