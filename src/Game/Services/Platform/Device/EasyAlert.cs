using Purlpaws.Native;

namespace Purlpaws;

public enum AlertStyle { Default = 0, SecureTextInput = 1, PlainTextInput = 2, LoginAndPasswordInput = 3 }

public delegate void AlertDismissedEventHandler(int alertTag, int buttonIndex, string string0, string string1);

/// <summary>
/// The system's own message box, with one button; the desktop adds one that quits the game. It needs nothing of the
/// game to be loaded.
/// </summary>
public sealed class EasyAlert : Component
{
    static EasyAlert() => Statics.OnReset(static () => alertDismissedEvent = null);

    /// <summary>Told on the main thread, to those who had subscribed when the alert was shown.</summary>
    public static event AlertDismissedEventHandler? alertDismissedEvent;

    public static string? gameObjectName { get; private set; }

    /// <summary>The device knows neither tags nor styles nor further buttons.</summary>
    public static void ShowNativeAlert(int tag, AlertStyle style, string title, string message,
        string cancelButtonTitle, params string[] otherButtonTitles) =>
        showNativeAlert(title, message, cancelButtonTitle, alertDismissedEvent);

    public static void showNativeAlert(
        string title, string message, string cancelButtonTitle, AlertDismissedEventHandler? handler) =>
        NativeBridge.CallStatic(
            "PurlpawsAlertDialog", "showAlert", title, message, cancelButtonTitle, new AlertCallback(handler));

    public static void PrintPlatformNotSupportedMessage() => EngineLog.Info("This plugin works on iOS only.");

    protected override void OnCreate() => gameObjectName = Node.Name;

    sealed class AlertCallback : NativeObject
    {
        public AlertCallback(AlertDismissedEventHandler? handler) =>
            Offer("onConfirm", () => MainThread.Post(() => handler?.Invoke(0, 0, "", "")));
    }
}
