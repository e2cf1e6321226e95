using System.Net;

namespace Purlpaws.Engine;

/// <summary>The device of a game that is stepped by a test or a tool: it
/// agrees to everything and shows nothing.</summary>
sealed class SteppedDevice : IDeviceServices
{
    const long StartedBefore = 3_600_000;

    public long MillisecondsSinceStart => StartedBefore + (long)(Time.Real * 1000);
    public bool IsOnline => false;
    public IReadOnlyList<IPAddress> Addresses => [IPAddress.Loopback];
    public long FreeMegabytes => 100_000;

    public void Open(Uri address) { }
    public void ShowAlert(string title, string message, string button) { }
    public bool ShareText(string text) => true;
    public bool SharePhoto(string path) => true;
    public PhotoAnswer SavePhoto(string path) => PhotoAnswer.Saved;
}
