/*
 * Takes a finished photo out of the booth by one of two routes. Saving packs the sprite into
 * bytes, compares their size with the free disk space, writes them to a file and hands its path to
 * the native album call; the answer comes back through SavePhotoToAlbumCallback, which tidies up
 * and tells the player. Sharing runs as a routine that puts up a share backdrop and leaves the
 * work to it. A failed write, a failed save and a failed share lead to the same popup.
 */
using System.Collections;
using Purlpaws.Native;

namespace Purlpaws;

// A photo's way out of the game: into the album, or to somebody else.
public partial class PhotoController
{
    const string CloseText = "ui/photo/android_close_info_button_text", ShareText = "ui/photo/sharing";
    const float ShareStep = 0.1f;
    const int Megabyte = 1024 * 1024;

    public void SaveToAlbumButtonOnClick(ScreenMode screenMode, Sprite texture) => Save(screenMode, texture).Forget();

    public void SavePhotoToAlbumCallback(ScreenMode screenMode, string filePath, SavePhotoResult result)
    {
        // The file only carries the photo to the album, so it goes whatever the result was.
        PhotoHelpers.Delete(filePath);
        if (result == SavePhotoResult.OtherError) SolveSavePhotoError();
        else if (result == SavePhotoResult.PermissionsError) SolveSavePhotoPermissionsError();
        else if (result == SavePhotoResult.Success) TellSaved(screenMode);
        View?.SetSaveButtonEnabled(true);
    }

    public void ShareButtonOnClick(ScreenMode screenMode, Sprite texture) =>
        StartRoutine(SharePhotoCor(screenMode, texture));

    /// <summary>
    /// Save's file is deleted only when an answer comes, so a game that ends before that leaves one
    /// behind for the next start.
    /// </summary>
    protected override void OnCreate() => PhotoHelpers.DeleteLeftovers();

    async Task Save(ScreenMode screenMode, Sprite texture)
    {
        string path = PhotoHelpers.NewPath("img_");
        GameLogger.General.Debug("Save image {0} to {1}", Path.GetFileNameWithoutExtension(path), path);
        View?.SetSaveButtonEnabled(false);
        byte[] png = await PhotoHelpers.Pack(texture);
        // Rounds the image up to whole megabytes: 1,048,576 bytes count as 1, one byte more as 2.
        // With 2 free, an image of 2 is refused, because the test below wants more room than the
        // image takes.
        int size = (png.Length + Megabyte - 1) / Megabyte, free = DiskSpaceChecker.GetFreeSpace();
        GameLogger.General.Debug("Space check: disc {0} mb image {1} mb", free, size);
        if (free <= size)
        {
            MessagePool.ShowMessage(LocalizedString.Of("ui/photo/no_space"));
            EngineLog.Warning("No Disc space");
            View?.SetSaveButtonEnabled(true);
            return;
        }
        // A failed write takes the same way out as an answer from the album, so the save button
        // comes back then too.
        if (await PhotoHelpers.TryWrite(path, png)) NativeSharingWrapper.SavePhotoToAlbum(path, Answer);
        else Answer(SavePhotoResult.OtherError);

        // The player may have left for another screen, where this controller gets no frames.
        void Answer(SavePhotoResult result)
        {
            SavePhotoToAlbumCallback(screenMode, path, result);
            // The news of the save is told even after the booth has closed; the flying print needs
            // the booth open.
            if (result == SavePhotoResult.Success && _cts != null) View?.FlyToAlbum(texture);
        }
    }

    static void TellSaved(ScreenMode screenMode)
    {
        var payload = Payload.Empty.Add("screenMode", screenMode.ToString());
        Core.GetOrDefault<ISocialAnalyticsLogger>()?.LogSavePhoto(payload);
        AnalyticHelper.LogDynamicFtue($"save_photo_{screenMode}");
        MessagePool.ShowMessage(PhotoHelpers.Written.value);
    }

    static void SolveSavePhotoPermissionsError()
    {
        // On Android the popup only explains and closes; elsewhere its button also opens the
        // settings.
        if (NativeBridge.Platform == RuntimePlatform.Android) Explain("ui/photo/save_photo_permission_android");
        else
            Explain("ui/photo/save_photo_permission_ios", "ui/photo/open_settings_button_text",
                iOSPermissionsBridge.TryOpenSettingsMenu);
    }

    static void SolveSavePhotoError() => Explain(PhotoHelpers.NotWritten.localizationKey);

    static void Explain(string text, string button = CloseText, Action? confirmed = null) =>
        Core.Get<UIManager>()?.ShowInfoPopup(
            LocalizedString.Of(text), LocalizedString.Of(button), showConfirm: true, confirmed);

    static IEnumerator SharePhotoCor(ScreenMode screenMode, Sprite texture)
    {
        if (Helpers.CreateInstance<ShareBackground>(Footprint.ShareBackground) is not { } share) yield break;
        var type = screenMode == ScreenMode.CatLook ? PhotoType.Photo : PhotoType.Selfie;
        share.SetupPhotoShare(ShareText, texture, screenMode.ToAnalyticShareName(), type);
        // Both handlers are attached before SharePhoto is called, so an outcome that is reported
        // at once still finds them.
        share.onShareFailed += SolveSavePhotoError;
        share.onShareComplete += () =>
        {
            share.Node.Destroy();
            Core.GetOrDefault<AchievementController>()?.OnPhotoShared();
            Core.GetOrDefault<QuestController>()?.CheckCompletedQuests(afterPurchase: false);
        };
        // The backdrop is seen while the file is written.
        yield return Wait.Seconds(ShareStep);
        share.SharePhoto();
    }
}
