/*
 * Checks the SDK as the game uses it: its start, pushed events, telemetry and crash reports. Most
 * tests script the bridge, call Initialize and then work through Sdk, since the start reads the
 * platform and the reporter's settings. Events and new settings arrive on another thread through
 * the proxies registered at the start. Results are read from the bridge's calls, the log and the
 * files in the data folder.
 */
using System.Text.Json;
using Orvanta;
using Purlpaws.Native;
using Purlpaws.Tests.Services;

namespace Purlpaws.Tests;

public class SdkTests : BridgeTest
{
    static PlatformSdk Sdk => (PlatformSdk)OrvantaGamesSdk.Instance!;

    /// <summary>
    /// Needs Initialize first, because the proxy comes from the registration call. The message is a
    /// JSON text that is packed as a string into the event's own JSON.
    /// </summary>
    void Push(string channel, string id, string message = "") => CallFromElsewhere(
        Bridge.ProxyOf("registerOrvantaCallback"), channel, JsonSerializer.Serialize(new OrvantaEvent(id, message)));

    [Fact]
    public void The_platform_is_started_once_and_before_any_other_call()
    {
        Initialization.Initialize();
        Sdk.TelemetryApi.LogEvent(new NewGameStart());
        Assert.Equal(["init", "registerOrvantaCallback"], Bridge.Calls.Take(2).Select(call => call.Method));
        Assert.Single(Bridge.CallsOf("init"));
    }

    [Fact]
    public async Task Without_a_platform_every_api_works_and_nothing_crosses_the_bridge()
    {
        // Set before Initialize, so that the start itself already leaves the bridge alone.
        Bridge.Platform = RuntimePlatform.Other;
        Initialization.Initialize();
        Sdk.AccessApi.ShowOrvantaAccessButton();
        Sdk.TelemetryApi.LogEvent(new GameComplete());
        Sdk.NotificationsApi.RegisterNotificationToken("secret");
        var profile = Sdk.ProfilesApi.GetCurrentProfile().Data!;

        // The profile is usable without a platform, and asking for its legacy id gives an error
        // result instead of throwing.
        Assert.Equal(("0", -9), (profile.PlayerID, profile.GetLegacyGamerProfileID().Error!.code));
        Assert.Equal("no-OP", (await Sdk.ProfilesApi.ResetPreferredLanguage()).Data);
        Assert.Empty(Bridge.Calls);
        Assert.DoesNotContain(Log, entry => entry.Text.Contains("secret"));
    }

    [Fact]
    public void Pushed_events_come_in_order_on_the_main_thread_and_an_unknown_one_holds_up_nothing()
    {
        Initialization.Initialize();
        Push("onOvEvent", "onOrvantaUiVisible");
        Push("onOvEvent", "onSomethingNew");
        Push("onOvEvent", "onOrvantaUiHidden");
        // Text that is not JSON and a profile with an empty id are both passed over, so "Tom" is
        // the one profile heard.
        Push("onProfileEvent", "onProfileUpdated", "no json");
        Push("onProfileEvent", "onProfileUpdated", """{"playerId":"","handle":"Nobody"}""");
        Push("onProfileEvent", "onProfileUpdated", """{"playerId":"7","handle":"Tom"}""");
        // A 1 counts as true for the flag, and a missing flag as false. The status "away" of the
        // next event comes out as Offline.
        Push("onSocialEvent", "onPresenceUpdated", """{"playerId":"7","status":"Online","isPlayingSameGame":1}""");
        Push("onSocialEvent", "onPresenceUpdated", """{"playerId":"8","status":"away"}""");
        Push("onSocialEvent", "onBlockAdded", """{"playerId":"9"}""");

        // The handlers are attached after the pushes and still hear them, because events wait in
        // order for the next frame.
        var heard = new List<string>();
        void Hear(string what) => heard.Add(MainThread.IsCurrent ? what : "on another thread");
        Sdk.AccessApi.OnOrvantaUIShown += () => Hear("shown");
        Sdk.AccessApi.OnOrvantaUIHidden += () => Hear("hidden");
        ((ProfilesApi)Sdk.ProfilesApi).OnProfileUpdated += profile => Hear(profile.Handle!);
        ((SocialApi)Sdk.SocialApi).OnPresenceUpdated += who => Hear($"{who.Status} {who.IsPlayingSameGame}");
        ((SocialApi)Sdk.SocialApi).OnBlockAdded += who => Hear($"blocked {who.PlayerID}");
        GameLoop.Step();
        Assert.Equal(["shown", "hidden", "Tom", "Online True", "Offline False", "blocked 9"], heard);
    }

    [Fact]
    public void Telemetry_leaves_nulls_out_and_gives_whole_numbers_a_decimal_point()
    {
        Initialization.Initialize();
        Sdk.TelemetryApi.LogEvent(new NewGameStart());
        // The null argument disappears from the JSON, and the 3 is written as 3.0.
        Sdk.TelemetryApi.LogEvent(new FirstTimeUserExperienceStepComplete(3, "beret", null));
        Assert.Equal(
            [["game.inGame.NewGameStart", "{}"],
                ["game.inGame.FTUEStepComplete", """{"stepNumber":3.0,"stepName":"beret"}"""]],
            Bridge.CallsOf("sendTelemetryEvent"));
        // Both events are also written to a local file, one line each.
        Assert.Equal(2, File.ReadAllLines(Path.Combine(Folders.Data, "telemetry.jsonl")).Length);
    }

    [Fact]
    public void A_report_is_kept_once_and_loses_personal_data_as_soon_as_the_platform_asks()
    {
        Bridge.Answers["getCrashReporterConfig"] = _ => Config(scrub: false);
        Initialization.Initialize();
        var client = Sdk.CrashReporter!.reportingClient!;
        // The new settings must hold for the very next report, without a frame in between; the
        // player id "scrub True" proves that they did.
        CallFromElsewhere(Bridge.ProxyOf("registerCrashReporterConfigChangeListener"), "onConfigChanged", Config(true));
        client.Report("The yarn snapped", "at the needles");
        // The message differs but the place is the same, and no second file appears.
        client.Report("The yarn snapped again", "at the needles");

        string file = Assert.Single(Directory.GetFiles(Path.Combine(Folders.Data, "reports")));
        var report = JsonSerializer.Deserialize<CrashReport>(File.ReadAllText(file))!;
        Assert.Equal("scrub True", report.Attributes["orvanta.player.id"]);
        // The variables' names stay and their values are emptied. Case is ignored because Windows
        // may write the name as "Path".
        Assert.Contains("PATH", report.EnvironmentVariables!.Keys, StringComparer.OrdinalIgnoreCase);
        Assert.All(report.EnvironmentVariables.Values, value => Assert.Equal("", value));

        static NativeObject Config(bool scrub) => new()
        {
            ["playerId"] = $"scrub {scrub}",
            ["applicationIsInForeground"] = true,
            ["isAttachmentEnabled"] = false,
            ["shouldScrubData"] = scrub,
        };
    }

    [Fact]
    public void A_report_that_the_service_refuses_keeps_back_no_other()
    {
        string folder = Path.Combine(Folders.Data, "reports");
        Directory.CreateDirectory(folder);
        File.WriteAllText(Path.Combine(folder, "1.json"), "far too long");
        File.WriteAllText(Path.Combine(folder, "2.json"), "short");
        // Bodies over five bytes are refused: "far too long" has 12 and gets 413, while "short"
        // has exactly 5 and passes.
        using var service = new LoopbackServer(static call => new Answer(call.Body.Length > 5 ? 413 : 200, []));

        CrashReportingClient.Initialize(service.Address, folder, new Dictionary<string, string?>());
        // The refused report comes first by name and stays on disk; the one after it must still be
        // sent and its file removed.
        LoopbackServer.PlayUntil(() => Directory.GetFiles(folder) is [var left] && Path.GetFileName(left) == "1.json");
    }
}
