using System.Net;

namespace Purlpaws.Engine;

public enum PhotoAnswer { Saved = 0, NotPermitted = 1, Failed = 2 }

/// <summary>What the program that carries the game does for it. All calls come on the game's thread, except for
/// both clocks, <see cref="FreeMegabytes"/> and <see cref="SavePhoto"/>.</summary>
public interface IDeviceServices
{
    /// <summary>
    /// Time since the machine was switched on. It goes on while the game is closed and while the machine sleeps.
    /// </summary>
    long MillisecondsSinceStart { get; }

#pragma warning disable RS0030 // The one place where the machine's clock comes in.
    DateTime UtcNow => DateTime.UtcNow;
#pragma warning restore RS0030

    bool IsOnline { get; }
    IReadOnlyList<IPAddress> Addresses { get; }
    long FreeMegabytes { get; }

    /// <summary>Sets the window's size in pixels. A device without windows ignores it.</summary>
    void ResizeWindow(int width, int height) { }

    /// <param name="address">A web address.</param>
    /// <returns>False if there is nothing to open it with.</returns>
    bool Open(Uri address);

    /// <summary>Shows a message and returns when the player has confirmed it.</summary>
    void ShowAlert(string title, string message, string button);

    /// <summary>Shows a message with two buttons, and returns when the player has pressed one.</summary>
    /// <returns>Whether it was the second one; null if nobody has answered.</returns>
    bool? ShowAlert(string title, string message, string button, string other)
    {
        ShowAlert(title, message, button);
        return null;
    }

    /// <summary>Shows a notice outside of the game's window, and returns at once.</summary>
    void ShowNotice(string title, string text) { }

    /// <param name="path">A PNG file. A device without icons ignores it.</param>
    void SetIcon(string path) { }

    /// <summary>Keeps the screen from dimming, or leaves that to the system again.</summary>
    void KeepScreenOn(bool always) { }

    bool ShareText(string text);
    bool SharePhoto(string path);
    PhotoAnswer SavePhoto(string path);
}
