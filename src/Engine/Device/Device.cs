using System.Net;

namespace Purlpaws.Engine;

/// <summary>What the machine tells the game, and what the game asks of it.</summary>
public static class Device
{
    const string IdKey = "device.id";

    static Action? quitting;

    /// <summary>Set by the program that carries the game. By default nothing is
    /// shown and time follows the steps.</summary>
    public static IDeviceServices Services { get; set; } = new SteppedDevice();

    public static DeviceFacts Facts { get; set; } = new();

    /// <summary>
    /// An id of this installation. It is stored with the player's data, and so stays the same in every run.
    /// </summary>
    public static string Id
    {
        get
        {
            if (!Preferences.Has(IdKey))
            {
                Preferences.SetText(IdKey, Guid.NewGuid().ToString("N"));
                Preferences.Flush();
            }
            return Preferences.GetText(IdKey);
        }
    }

    /// <summary>
    /// Time since the machine was switched on. It goes on while the game is closed, and a player cannot set it.
    /// </summary>
    public static long MillisecondsSinceStart => Services.MillisecondsSinceStart;

    /// <summary>The machine's clock, which a player can set: no reward or event should follow it.</summary>
    public static DateTime UtcNow => Services.UtcNow;

    public static DateTime Now => UtcNow.ToLocalTime();

    public static bool IsOnline => Services.IsOnline;
    public static IReadOnlyList<IPAddress> Addresses => Services.Addresses;

    /// <summary>Free space on the disk that holds the game's data.</summary>
    public static long FreeMegabytes => Services.FreeMegabytes;

    public static long AllocatedBytes => GC.GetTotalMemory(forceFullCollection: false);

    /// <summary>The window went out of sight (true) or came back.</summary>
    public static event Action<bool>? Paused;

    /// <summary>The window got the keyboard (true) or lost it.</summary>
    public static event Action<bool>? Focused;

    public static event Action? LowMemory;

    /// <summary>
    /// The last call before the program ends. Whoever subscribed last is called first, so that what it still changes
    /// gets into the save.
    /// </summary>
    public static event Action? Quitting
    {
        add => quitting = value + quitting;
        remove => quitting -= value;
    }

    public static bool QuitRequested { get; private set; }

    /// <summary>Ends the game after this frame.</summary>
    public static void Quit() => QuitRequested = true;

    /// <summary>Opens a page in the player's browser. Anything but a web address is refused.</summary>
    /// <returns>False if the player will see nothing of it.</returns>
    public static bool Open(string address)
    {
        if (Uri.TryCreate(address, UriKind.Absolute, out var uri)
            && (uri.Scheme == Uri.UriSchemeHttps || uri.Scheme == Uri.UriSchemeHttp))
            return Services.Open(uri);
        EngineLog.Error($"Not a web address: '{address}'");
        return false;
    }

    public static void KeepScreenOn(bool always) => Services.KeepScreenOn(always);

    /// <summary>An alert is shown. No frame runs until the player has confirmed it.</summary>
    public static bool IsAlertOpen { get; private set; }

    public static void ShowAlert(string title, string message, string button)
    {
        IsAlertOpen = true;
        Services.ShowAlert(title, message, button);
        IsAlertOpen = false;
    }

    /// <summary>Offers to quit the game as well: as long as an alert is open, its window can't be closed.</summary>
    public static void ShowAlert(string title, string message, string button, string quit, Action confirmed)
    {
        if (Ask(title, message, button, quit) == true) Quit();
        else MainThread.Post(confirmed);
    }

    /// <inheritdoc cref="IDeviceServices.ShowAlert(string, string, string, string)"/>
    public static bool? Ask(string title, string message, string button, string other)
    {
        IsAlertOpen = true;
        bool? isOther = Services.ShowAlert(title, message, button, other);
        IsAlertOpen = false;
        return isOther;
    }

    /// <inheritdoc cref="IDeviceServices.ShowNotice"/>
    public static void ShowNotice(string title, string text) => Services.ShowNotice(title, text);

    public static void SetIcon(string path) => Services.SetIcon(path);

    public static void ShareText(string text, Action<bool>? answered = null) =>
        Answer(answered, Services.ShareText(text));
    public static void SharePhoto(string path, Action<bool>? answered = null) =>
        Answer(answered, Services.SharePhoto(path));

    /// <summary>Puts a copy of a picture among the player's own. No frame waits for the disk.</summary>
    public static void SavePhoto(string path, Action<PhotoAnswer>? answered = null)
    {
        var device = Services;
        Copy().Forget();

        async Task Copy() => Answer(answered, await Tasks.InBackground(() => device.SavePhoto(path)));
    }

    // Never inside the call: whoever asks may still have things to do before the answer.
    static void Answer<T>(Action<T>? answered, T answer)
    {
        if (answered != null) MainThread.Post(() => answered(answer));
    }

    public static void TellPause(bool paused) => Guard.Tell(Paused, paused);
    public static void TellFocus(bool focused) => Guard.Tell(Focused, focused);
    public static void TellLowMemory() => Guard.Tell(LowMemory);

    public static void TellQuit()
    {
        Guard.Tell(quitting);
        Preferences.Flush();
    }

    internal static void Clear()
    {
        Paused = null;
        Focused = null;
        LowMemory = null;
        quitting = null;
        QuitRequested = false;
        Services = new SteppedDevice();
        Facts = new DeviceFacts();
    }
}
