using System.Text.Json;

namespace Purlpaws.Native;

/// <summary>
/// A desktop wakes no closed game, so notifications are only kept as a list, with the preferences. The debug panel
/// shows it.
/// </summary>
public sealed class DesktopNotifications : NativeObject
{
    const string ListKey = "desktop.notifications";

    public DesktopNotifications()
    {
        Offer("initialize", static () => Show(Read()));
        // A list needs neither permission nor channels.
        Offer("requestPermission", static () => { });
        Offer("register", static (NotificationChannel _) => { });
        Offer("send", Send);
        Offer("cancelAll", static () => Write([]));
    }

    /// <summary>Earliest first.</summary>
    public static IReadOnlyList<DeviceNotification> Planned => InOrder(Read());

    internal static void RemoveShown() =>
        Write(Read().Where(static one => one.Value.FireTime > Device.Now).ToDictionary());

    static void Send(int id, DeviceNotification notification, string channelId) =>
        Write(new(Read()) { [id] = notification });

    static Dictionary<int, DeviceNotification> Read()
    {
        try
        {
            return JsonSerializer.Deserialize<Dictionary<int, DeviceNotification>>(Preferences.GetText(ListKey, "{}"))
                ?.Where(static one => one.Value != null).ToDictionary() ?? [];
        }
        catch (JsonException)
        {
            // The next plan replaces it anyway.
            return [];
        }
    }

    static void Write(Dictionary<int, DeviceNotification> all)
    {
        Preferences.SetText(ListKey, JsonSerializer.Serialize(all));
        Show(all);
    }

    static void Show(Dictionary<int, DeviceNotification> all) => DebugPanel.Log("Planned: ", "Notifications",
        string.Concat(InOrder(all).Select(static one => $"\n{one.FireTime:g} {one.Title}: {one.Text}")));

    static List<DeviceNotification> InOrder(Dictionary<int, DeviceNotification> all) =>
        [.. all.Values.OrderBy(static one => one.FireTime)];
}
