using Purlpaws.Native;

namespace Purlpaws;

/// <summary>Small questions to the device.</summary>
public static class AndroidHelpers
{
    static int _androidVersion, _buildVersionCode;

    static AndroidHelpers() => Statics.OnReset(static () => _androidVersion = _buildVersionCode = 0);

    /// <summary>Reads both numbers from the device. They are 0 until then.</summary>
    public static void CacheAndroidSpecificData()
    {
        _androidVersion = NativeBridge.CallStatic<int>("PurlpawsUtils", "GetAndroidVersion");
        _buildVersionCode = NativeBridge.CallStatic<int>("PurlpawsUtils", "GetVersionCode");
    }

    /// <summary>The system's API level.</summary>
    public static int GetAndroidSKDVersion() => _androidVersion;

    public static int GetVersionCode() => _buildVersionCode;

    public static void RemoveNotificationsFromStatusBar() =>
        NativeBridge.CallStatic("PurlpawsLocalNotifications", "RemoveNotificationFromStatusBar");

    /// <summary>Does nothing: no device that the game runs on needs it.</summary>
    public static void ForceRemoveNavigationBar(int delayMs) { }
}
