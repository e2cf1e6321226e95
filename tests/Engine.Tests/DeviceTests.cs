namespace Purlpaws.Tests;

public class DeviceTests : EngineTest
{
    sealed class Browser : IDeviceServices
    {
        public readonly List<string> Opened = new();

        public long MillisecondsSinceStart => 0;
        public bool IsOnline => true;
        public IReadOnlyList<System.Net.IPAddress> Addresses => [];
        public long FreeMegabytes => 0;

        public bool Open(Uri address)
        {
            Opened.Add(address.AbsoluteUri);
            return true;
        }

        public void ShowAlert(string title, string message, string button) { }
        public bool ShareText(string text) => false;
        public bool SharePhoto(string path) => false;
        public PhotoAnswer SavePhoto(string path) => PhotoAnswer.NotPermitted;
    }

    [Fact]
    public void Only_web_addresses_are_opened()
    {
        var browser = new Browser();
        Device.Services = browser;
        // Only the https address may reach the browser. The other four, among them a bare file
        // name and an empty string, leave four entries in Log.
        foreach (string address in new[] { "https://purlpaws.example/help", "file:///etc/passwd", "calc.exe",
            "javascript:alert(1)", "" })
            Device.Open(address);
        Assert.Equal(["https://purlpaws.example/help"], browser.Opened);
        Assert.Equal(4, Log.Count);
    }

    [Fact]
    public void Answers_come_later_and_once()
    {
        var answers = new List<PhotoAnswer>();
        Device.Services = new Browser();
        Device.SavePhoto("cat.png", answers.Add);
        // The service answers at once, yet the callback may run only when the loop steps, and
        // three steps must not repeat it.
        Assert.Empty(answers);
        GameLoop.Step(3);
        Assert.Equal([PhotoAnswer.NotPermitted], answers);
    }

    [Fact]
    public void In_a_stepped_game_the_machine_ages_with_the_steps()
    {
        long before = Device.MillisecondsSinceStart;
        // Game time stands still at scale 0, but two played seconds still have to add 2000
        // milliseconds to the machine's clock.
        Time.Scale = 0;
        Play(2);
        Assert.Equal(2000, Device.MillisecondsSinceStart - before);
    }
}
