namespace Purlpaws.Native;

public enum ChannelImportance { None = 0, Low = 2, Default = 3, High = 4 }

public enum LockScreenVisibility { Secret = -1, Private = 0, Public = 1 }

public enum NotificationStyle { None = 0, BigPicture = 1, BigText = 2 }

/// <summary>A kind of notifications that the player can switch off in the device's settings.</summary>
public sealed record NotificationChannel(string Id, string Name, string Description)
{
    public ChannelImportance Importance { get; init; }
    public bool CanShowBadge { get; init; }
    public bool EnableLights { get; init; }
    public bool EnableVibration { get; init; }
    public LockScreenVisibility LockScreenVisibility { get; init; }
}

/// <param name="FireTime">By the device's local clock.</param>
public sealed record DeviceNotification(
    string Title, string Text, DateTime FireTime, string SmallIcon, NotificationStyle Style);

/// <summary>The device's service for local notifications.</summary>
public static class NotificationCenter
{
    public const string ClassName = "NotificationCenter";

    public static void Initialize() => NativeBridge.CallStatic(ClassName, "initialize");
    public static void RequestPermission() => NativeBridge.CallStatic(ClassName, "requestPermission");
    public static void Register(NotificationChannel channel) => NativeBridge.CallStatic(ClassName, "register", channel);
    public static void CancelAll() => NativeBridge.CallStatic(ClassName, "cancelAll");

    /// <summary>Sends a notification, in place of an earlier one with the same id.</summary>
    public static void Send(int id, DeviceNotification notification, string channelId) =>
        NativeBridge.CallStatic(ClassName, "send", id, notification, channelId);
}
