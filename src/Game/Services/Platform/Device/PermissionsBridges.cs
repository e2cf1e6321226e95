using Purlpaws.Native;

namespace Purlpaws;

// The game ships without access to a camera: neither bridge has it, nor asks for it.

public static class AndroidPermissionsBridge
{
    public const int MinSDKVersionForRequestPermission = 29;

    public static bool CanRequestPermission() =>
        AndroidHelpers.GetAndroidSKDVersion() >= MinSDKVersionForRequestPermission;

    public static bool GetCameraPermissions() => false;

    /// <param name="requestCallback">Never called.</param>
    public static void RequesCameraPermission(Action<bool>? requestCallback) { }

    /// <summary>Takes the device's answer to a request for a permission.</summary>
    public sealed class PermissionProxy : NativeObject
    {
        public PermissionProxy(string javaInterface, Action<bool> callback)
        {
            Interface = javaInterface;
            Offer("onComplete", (bool granted) => callback(granted));
        }

        public string Interface { get; }
    }
}

public static class iOSPermissionsBridge
{
    public const int CamAuthStatusAuthorized = 1, CamAuthStatusDenied = 0, CamAuthStatusRestricted = -1,
        CamAuthStatusNotDetermined = -2, CamAuthStatusUnknown = -3;

    public static int GetCameraPermissions() => CamAuthStatusDenied;
    public static bool CanOpenDeviceSettings() => false;
    public static void TryOpenSettingsMenu() { }
}
