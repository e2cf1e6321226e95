using System.Text.Json;

namespace Purlpaws.Native;

/// <summary>
/// Notifications are a list, kept with the preferences; the debug panel shows it. A desktop wakes no closed game, so
/// the player hears only of those that are due while the program runs.
/// </summary>
public sealed class DesktopNotifications : NativeObject
{
    const string ListKey = "desktop.notifications";

    /// <summary>Spares the loop a look at the list.</summary>
    static DateTime nextDue = DateTime.MaxValue;

    public DesktopNotifications()
    {
        Offer("initialize", RemoveShown);
        // A list needs neither permission nor channels.
        Offer("requestPermission", static () => { });
        Offer("register", static (NotificationChannel _) => { });
        Offer("send", Send);
        Offer("cancelAll", static () => Write([]));
    }

    /// <summary>The notifications to come, the earliest first.</summary>
    public static IReadOnlyList<DeviceNotification> Planned => InOrder(Read());

    /// <summary>
    /// Shows the notifications that are due. The program calls this all the time, also while the game stands still,
    /// minimised.
    /// </summary>
    public static void ShowDue()
    {
        if (Device.Now < nextDue) return;
        foreach (var one in Planned.TakeWhile(static one => one.FireTime <= Device.Now))
            Device.ShowNotice(one.Title, one.Text);
        RemoveShown();
    }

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
        nextDue = all.Count > 0 ? all.Values.Min(static one => one.FireTime) : DateTime.MaxValue;
        Show(all);
    }

    static void Show(Dictionary<int, DeviceNotification> all) => DebugPanel.Log("Planned: ", "Notifications",
        string.Concat(InOrder(all).Select(static one => $"\n{one.FireTime:g} {one.Title}: {one.Text}")));

    static List<DeviceNotification> InOrder(Dictionary<int, DeviceNotification> all) =>
        [.. all.Values.OrderBy(static one => one.FireTime)];
}
