namespace Purlpaws.Native;

/// <summary>The desktop's end of the bridge: it answers the calls that an Android device would.</summary>
public sealed class DesktopBridge : INativeBridge
{
    const string IconKey = "desktop.icon";

    /// <summary>An alert blocks the window. The pause lets the player close it before the next alert comes.</summary>
    const int MillisecondsAfterAlert = 2000;

    /// <summary>The version of the system that the game is told: new enough for all that it asks about.</summary>
    const int ApiLevel = 34;

    static readonly NativeObject activity =
        new NativeObject().Offer("getApplicationContext", static () => new NativeObject());

    readonly Dictionary<string, NativeObject> classes = new()
    {
        [NativeBridge.PlayerClass] = new NativeObject { ["currentActivity"] = activity },
        [NotificationCenter.ClassName] = new DesktopNotifications(),
        ["PurlpawsLocalNotifications"] = new NativeObject()
            .Offer("RemoveNotificationFromStatusBar", DesktopNotifications.RemoveShown),
        ["PurlpawsUtils"] = new NativeObject()
            .Offer("GetAndroidVersion", static () => ApiLevel)
            .Offer("GetVersionCode", static () => Device.Facts.BuildNumber),
        ["PurlpawsFsUtils"] = new NativeObject().Offer("getAvalableMemory", static () => Device.FreeMegabytes),
        ["PurlpawsAlertDialog"] = new NativeObject().Offer("showAlert", ShowAlert),
        ["PurlpawsSharing"] = new NativeObject()
            .Offer("SharePhoto", SharePhoto)
            .Offer("ShareText", ShareText)
            .Offer("SavePhotoToAlbum", SavePhotoToAlbum),
        ["AppIconSwitcher"] = new NativeObject().Offer("SetAppIcon", SetAppIcon),
    };

    public RuntimePlatform Platform => RuntimePlatform.Android;

    /// <summary>Gives the window its icon. A launcher keeps it, but a window needs it at each start.</summary>
    public static void RestoreIcon()
    {
        if (Preferences.Has(IconKey)) SetAppIcon(activity, Preferences.GetText(IconKey));
    }

    public INativeObject Class(string name) => classes.GetValueOrDefault(name) ?? throw Unknown(name);

    public INativeObject New(string className) => className switch
    {
        NativeBridge.SdkClass => new DesktopPlatform(),
        // No store has a form of its own here: without review info, the game opens its page in the store.
        ReviewManager.ClassName => new NativeObject().Offer("requestReviewFlow",
            static (INativeObject answer) => answer.Call("onComplete", (int)ReviewErrorCode.NoError, null)),
        _ => throw Unknown(className),
    };

    static void ShowAlert(string title, string message, string button, INativeObject callback)
    {
        Device.ShowAlert(
            title, message, button, LocalizationAssistant.ForSystemBox("start/quit"), () => Confirm().Forget());

        async Task Confirm()
        {
            await Tasks.Delay(MillisecondsAfterAlert);
            callback.Call("onConfirm");
        }
    }

    static void SharePhoto(string path, string title, INativeObject callback) =>
        Device.SharePhoto(path, shared => callback.Call("onComplete", shared));

    static void ShareText(string text, string title, INativeObject callback) =>
        Device.ShareText(text, shared => callback.Call("onComplete", shared));

    static void SavePhotoToAlbum(string path, INativeObject callback) =>
        Device.SavePhoto(path, answer => callback.Call("onComplete", (int)answer));

    static void SetAppIcon(INativeObject activity, string? iconName)
    {
        if (iconName == null) Preferences.Delete(IconKey);
        else Preferences.SetText(IconKey, iconName);
        string file = iconName == null ? "icon.png" : $"icons/{Path.GetFileName(iconName)}.png";
        Device.SetIcon(Path.Combine(Assets.Folder, "art", file));
    }

    static TypeLoadException Unknown(string name) => new($"The desktop has no class '{name}'");
}
