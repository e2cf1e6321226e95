/*
 * Checks how the controller follows the platform's player and looks after the menu button. Start
 * scripts the current profile, initialises the SDK and adds the controller to a node, with
 * handlers that write its events into heard. The tests then report a profile change, play frames
 * or ask for the button, and compare results, events and bridge calls.
 */
using Orvanta;
using Purlpaws.Native;
using static Purlpaws.OrvantaController.OverlayState;

namespace Purlpaws.Tests;

public class OrvantaControllerTests : BridgeTest
{
    readonly List<string> heard = new();

    /// <summary>
    /// Without a legacy id just that one lookup fails, with -2, while the rest of the profile still
    /// answers.
    /// </summary>
    static NativeObject SignedIn(string? legacyId) => Data(new NativeObject()
        .Offer("getPlayerId", () => "new-id").Offer("getHandle", () => "Tom").Offer("getPreferredLanguage", () => "de")
        .Offer("getLegacyGamerProfileId",
            () => legacyId == null ? Error(-2, "Later") : Data(NativeObject.Text(legacyId))));

    OrvantaController Start(NativeObject profile)
    {
        Bridge.Answers["getCurrentProfile"] = _ => profile;
        Initialization.Initialize();
        var controller = new Node("Platform").Add(new OrvantaController());
        controller.UserLoggedIn += id => heard.Add($"in {id}");
        controller.UserLoggedOut += id => heard.Add($"out {id}");
        controller.UserAccountSwitch += (from, to) => heard.Add($"{from} to {to}");
        controller.LocaleUpdated += heard.Add;
        return controller;
    }

    /// <summary>
    /// The notified id must match the platform's current "new-id", or be empty for a logout;
    /// "other-id" is an error. After that the legacy id is compared with the saved one: nothing
    /// saved is a login, "tom" no change, "ann" a switch. If the legacy id cannot be had, no event
    /// is raised.
    /// </summary>
    [Theory]
    [InlineData("new-id", "", "tom", ProfileChangeResult.Login, "in tom")]
    [InlineData("new-id", "tom", "tom", ProfileChangeResult.NoChange, "")]
    [InlineData("new-id", "ann", "tom", ProfileChangeResult.Switch, "ann to tom")]
    [InlineData("", "ann", "tom", ProfileChangeResult.Logout, "out ann")]
    [InlineData("other-id", "ann", "tom", ProfileChangeResult.Error, "")]
    [InlineData("new-id", "ann", null, ProfileChangeResult.Error, "")]
    public void The_platforms_player_is_compared_with_the_saves(
        string notified, string saved, string? legacyId, ProfileChangeResult result, string told)
    {
        if (result == ProfileChangeResult.Error) ExpectError("OrvantaController");
        var controller = Start(SignedIn(legacyId));
        Assert.Equal(result, controller.OnCurrentProfileChanged(notified, saved));
        Assert.Equal(told, string.Concat(heard));
        Assert.Equal(result is not (ProfileChangeResult.Logout or ProfileChangeResult.Error), controller.IsLoggedIn);
    }

    [Fact]
    public void A_platform_that_is_not_ready_is_asked_until_it_is()
    {
        ExpectError("Not yet (-1)");
        var controller = Start(Error(-1, "Not yet"));
        Play(0.9);
        // Four calls in 0.9 seconds show that it asks again after a pause, not in each frame.
        Assert.Equal(4, Bridge.CallsOf("getCurrentProfile").Count());

        Bridge.Answers["getCurrentProfile"] = _ => SignedIn("tom");
        Play(2);
        Assert.Equal(["in tom", "de"], heard);
        Assert.Equal("tom", controller.ProfileId);
    }

    [Fact]
    public void A_locked_menu_button_stays_until_it_is_unlocked()
    {
        var controller = Start(SignedIn("tom"));
        // Each call returns whether the button was showing before it. The plain request to hide is
        // ignored while the lock holds, so the third call still finds the button; that one unlocks
        // and hides it, and the fourth finds it gone.
        bool[] before =
        [
            controller.ShowMenuButton(true, Locked), controller.ShowMenuButton(false, None),
            controller.ShowMenuButton(false, Unlocked), controller.ShowMenuButton(false, None),
        ];
        Assert.Equal([false, true, true, false], before);
        Assert.Single(Bridge.CallsOf("showOrvantaAccessButton"));
        Assert.Single(Bridge.CallsOf("hideOrvantaAccessButton"));
    }
}
