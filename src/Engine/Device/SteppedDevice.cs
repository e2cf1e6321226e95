using System.Net;

namespace Purlpaws.Engine;

/// <summary>
/// The device of a game that is stepped by a test or a tool: it agrees to everything and shows nothing. Its clock
/// starts at the same moment in every run, and follows the steps.
/// </summary>
public sealed class SteppedDevice : IDeviceServices
{
    const long StartedBefore = 3_600_000;

    /// <summary>The date at which stepped time begins: a Wednesday.</summary>
    static readonly DateTime start = new(2026, 3, 4, 12, 0, 0, DateTimeKind.Utc);

    /// <summary>Time that has passed without steps.</summary>
    public TimeSpan Skipped { get; set; }

    public TimeSpan Passed => Skipped + TimeSpan.FromSeconds(Time.Real);

    /// <summary>How far the machine's date is off. Nothing else is.</summary>
    public TimeSpan DateError { get; set; }

    /// <summary>How much time had passed when the machine was last switched on.</summary>
    public TimeSpan SwitchedOnAfter { get; set; }

    public DateTime UtcNow => start + Passed + DateError;
    public long MillisecondsSinceStart => StartedBefore + (long)(Passed - SwitchedOnAfter).TotalMilliseconds;
    public bool IsOnline { get; set; }
    public IReadOnlyList<IPAddress> Addresses => [IPAddress.Loopback];
    public long FreeMegabytes { get; set; } = 100_000;

    /// <summary>The pages that a browser would have shown.</summary>
    public List<Uri> Opened { get; } = new();

    /// <summary>The notices that the player would have got outside of the window.</summary>
    public List<string> Notices { get; } = new();

    /// <summary>The answer to each photo that is saved, and the files of those saved so far.</summary>
    public PhotoAnswer PhotoAnswer { get; set; } = PhotoAnswer.Saved;

    /// <inheritdoc cref="PhotoAnswer"/>
    public List<byte[]> Album { get; } = new();

    public bool Open(Uri address)
    {
        Opened.Add(address);
        return true;
    }

    /// <summary>
    /// Whether the player presses the second button of a message with two. By default nobody answers.
    /// </summary>
    public Func<string, bool?> Answer { get; set; } = static _ => null;

    public void ShowAlert(string title, string message, string button) { }
    public bool? ShowAlert(string title, string message, string button, string other) => Answer(message);
    public void ShowNotice(string title, string text) => Notices.Add(text);
    public bool ShareText(string text) => true;
    public bool SharePhoto(string path) => true;

    public PhotoAnswer SavePhoto(string path)
    {
        if (PhotoAnswer == PhotoAnswer.Saved && File.Exists(path)) Album.Add(File.ReadAllBytes(path));
        return PhotoAnswer;
    }
}
