/*
 * Passes photos and texts to the device's sharing code by static calls into one native class. Each
 * call hands over a new proxy that offers "onComplete" to the native side. When the answer comes,
 * the proxy posts the caller's callback to the main thread, and a null callback just drops the
 * answer.
 */
using Purlpaws.Native;

namespace Purlpaws;

/// <summary>
/// The native side answers with these numbers and they are cast straight to the enum, so 1 arrives
/// as PermissionsError. Renumbering would change what an answer means.
/// </summary>
public enum SavePhotoResult { Success = 0, PermissionsError = 1, OtherError = 2 }

/// <summary>Hands photos and texts to the device. Each call is answered later, on the main thread.</summary>
public static class NativeSharingWrapper
{
    const string Sharing = "PurlpawsSharing";

    public delegate void SharingCallback(bool isSuccess);

    public static void SharePhoto(string imageUrl, string shareDialogTitle, SharingCallback? callback) =>
        NativeBridge.CallStatic(Sharing, "SharePhoto", imageUrl, shareDialogTitle, new ShareCallbackProxy(callback));

    public static void ShareMsg(string msg, string shareDialogTitle, SharingCallback? callback) =>
        NativeBridge.CallStatic(Sharing, "ShareText", msg, shareDialogTitle, new ShareCallbackProxy(callback));

    public static void SavePhotoToAlbum(string imageUrl, Action<SavePhotoResult>? callback) =>
        NativeBridge.CallStatic(Sharing, "SavePhotoToAlbum", imageUrl, new SavePhotoCallbackProxy(callback));

    sealed class ShareCallbackProxy : NativeObject
    {
        public ShareCallbackProxy(SharingCallback? callback) =>
            Offer("onComplete", (bool success) => MainThread.Post(() => callback?.Invoke(success)));
    }

    sealed class SavePhotoCallbackProxy : NativeObject
    {
        public SavePhotoCallbackProxy(Action<SavePhotoResult>? callback) =>
            Offer("onComplete", (int result) => MainThread.Post(() => callback?.Invoke((SavePhotoResult)result)));
    }
}
