/*
 * Checks how the game's services deal with the platform: a start held up by a full disk, sharing,
 * and the app icon. The tests put answers into Bridge.Answers, drive the service, and then compare
 * the recorded calls or what the callbacks wrote down.
 */
using Purlpaws.Native;

namespace Purlpaws.Tests;

public class DeviceServiceTests : BridgeTest
{
    [Fact]
    public void A_full_disk_holds_the_start_and_says_so_until_there_is_room()
    {
        Bridge.Answers["getAvalableMemory"] = _ => 50L;
        using var stage = new Stage(language: "Japanese");
        // The system's box would be empty in Japanese.
        Device.Facts = Device.Facts with { BoxesShowOnlyLatin = true };
        Play(10);
        Assert.True(Core.Exists<SplashScreen>());
        // While the answer stays at 50 the start asks again, so the alert shows up more than once.
        Assert.True(Bridge.CallsOf("showAlert").Count() > 1);
        Assert.Contains("more than 50 MB", (string)Bridge.CallsOf("showAlert").Last()[1]!);

        Bridge.Answers["getAvalableMemory"] = _ => 1L << 32;
        AwaitTurn();
    }

    [Fact]
    public void Each_share_gets_its_own_answer_on_the_main_thread()
    {
        var answers = new List<string>();
        // The null answer replaces the desktop's own, so nothing completes this share until the
        // test uses its proxy.
        Bridge.Answers["ShareText"] = _ => null;
        NativeSharingWrapper.ShareMsg("one", "Share", shared => answers.Add($"one {shared} {MainThread.IsCurrent}"));
        var first = Bridge.ProxyOf("ShareText");
        NativeSharingWrapper.SharePhoto("cat.png", "Share", shared => answers.Add($"two {shared}"));
        NativeSharingWrapper.SavePhotoToAlbum("cat.png", result => answers.Add($"{result}"));
        CallFromElsewhere(first, "onComplete", false);
        // The other thread has already ended here, but callbacks wait for a frame on the main
        // thread.
        Assert.Empty(answers);
        GameLoop.Step(2);
        Assert.Equal(["one False True", "two True", "Success"], answers);
    }

    [Fact]
    public void A_pet_gives_the_game_the_first_icon_that_it_has()
    {
        var icons = new Node("Icons").Add(new DynamicAppIconsService
        {
            iconsMap = [new("tabby", "stripes"), new("tabby", "spots"), new("rex", "  ")],
        });
        // The first "tabby" entry wins, "rex" has just a blank name, and "dog" has no entry.
        Assert.Equal([true, false, false], new[] { "tabby", "rex", "dog" }.Select(icons.SetIconForItem));
        icons.ResetIcon();
        Assert.Equal(["stripes", null], Bridge.CallsOf("SetAppIcon").Select(call => call[1]));
    }
}
