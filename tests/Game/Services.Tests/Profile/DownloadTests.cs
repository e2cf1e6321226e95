/*
 * Follows the configuration documents from the server to the running game: the download at the
 * start, the copy kept on the device, the search for updates and the retries after a failure.
 * Start builds the services up to the configuration stage and Check runs one search for updates.
 * Content comes from a temporary folder or a loopback server, and nothing moves on until the tests
 * step or play the game loop. A document found while the game runs is only reported; the stored
 * copy takes effect at the next start.
 */
using Purlpaws.Tests.Services;

namespace Purlpaws.Tests.Profile;

public sealed class DownloadTests : GameTest
{
    const string ConfigurationFile = "settings/profile/Configuration.json";

    [Fact]
    public void Everything_is_ready_in_a_few_frames_without_a_network()
    {
        UnbiasedTime.SyncWithLocalTime();
        Subsystems.BuildServices(StartStage.Configuration);
        GameLoop.Step(5);

        Assert.True(Core.Get<ConfigurationAssistent>()!.IsRemoteReady);
        Assert.True(Core.Get<IGlobalConfig>()!.IsRemoteReady);
        Assert.True(Core.Get<DLC.Resolver>()!.IsInited);
        Assert.False(Core.Get<UpdateDetectionManager>()!.isUpdateAvailable);
        Assert.DoesNotContain(Log, static entry => entry.Kind != LogKind.Info);
    }

    [Fact]
    public void A_new_document_is_told_now_and_used_from_the_next_start()
    {
        ExpectError("Cant find param");
        using var content = new TemporaryContent();
        Start();

        content.Write(ConfigurationFile,
            """{ "Params": [{ "Key": "ProfileSyncTime", "Type": "Int32", "IntValue": 77 }] }""");
        // The new document is already there, but the last check was made at the start, so this one
        // comes too early and finds nothing.
        Check();
        Assert.False(Core.Get<UpdateDetectionManager>()!.isUpdateAvailable);

        new Node("Debug").Add(new DebugPanel());
        // 61 * 60 is 3660 seconds, enough for the next check to be due.
        UnbiasedTime.AddDebugTime(61 * 60);
        Check();
        Assert.True(Core.Get<UpdateDetectionManager>()!.isUpdateAvailable);
        // The news is reported, but the running game goes on with the value it started with.
        Assert.Equal(5, ProjectParameters.ProfileSyncTime);

        // The server is gone, the copy stays.
        File.Delete(Path.Combine(Assets.Folder, ConfigurationFile));
        // Clears the static state as a new process would, so the 77 can come only from the stored
        // copy.
        Statics.Reset();
        Start();
        Assert.Equal(77, ProjectParameters.ProfileSyncTime);
    }

    [Fact]
    public void A_document_that_comes_again_as_it_was_is_no_news()
    {
        Start();
        int answers = 0;
        string text = "news";
        // As web servers do for a file that was written anew.
        using var server = new LoopbackServer(_ => Answer.Text(200, text, $"\"{++answers}\""));
        Assert.True(HasNews());
        Assert.False(HasNews());
        text = "more";
        Assert.True(HasNews());

        bool HasNews()
        {
            var check = new ConfigurationUpdateDetector(server.Address, "news", 60, static () => true)
                .CheckUpdate(default);
            // The loop has to run until the check is completed; reading Result earlier would block
            // the thread that moves it on.
            LoopbackServer.PlayUntil(() => check.IsCompleted);
            return check.Result;
        }
    }

    [Fact]
    public void A_broken_document_leaves_the_last_good_copy_for_the_next_start()
    {
        ExpectError("Cant find param");
        ExpectError("The configuration cannot be read");
        using var content = new TemporaryContent();
        content.Write(ConfigurationFile,
            """{ "Params": [{ "Key": "ProfileSyncTime", "Type": "Int32", "IntValue": 77 }] }""");
        Start();

        content.Write(ConfigurationFile, """{ "Params": [{""");
        Core.Get<ConfigurationAssistent>()!.UpdateConfiguration();
        Play(0.5);
        // The broken text was fetched but must not replace the stored one, or the next start would
        // have nothing to read.
        Assert.Contains("77", TextCacheableDownloadHandler.LoadText(ServerApi.ConfigurationUrl.value));
    }

    [Fact]
    public void A_broken_document_is_fetched_again_until_it_is_whole()
    {
        ExpectError("The configuration cannot be read");
        using var content = new TemporaryContent();
        content.Write("other.json", """{ "Params": [{""");
        // Points both addresses at files of this test: one is cut short, the other doesn't exist
        // yet.
        content.Write("settings/services/ServerApi.json", """
            { "ConfigurationUrl": "content:/other.json", "GlobalConfigUrl": "content:/missing.json" }
            """);
        Start();

        var configuration = Core.Get<ConfigurationAssistent>()!;
        // Ready without being remotely ready means that the start may go on with the built-in
        // values, such as 5 for ProfileSyncTime.
        Assert.Equal((true, false), (configuration.IsReady, configuration.IsRemoteReady));
        Assert.Equal(5, ProjectParameters.ProfileSyncTime);
        Assert.Equal((true, false), (Core.Get<IGlobalConfig>()!.IsReady, Core.Get<IGlobalConfig>()!.IsRemoteReady));

        content.Write("other.json", """{ "Params": [{ "Key": "ProfileSyncTime", "Type": "Int32", "IntValue": 8 }] }""");
        content.Write("missing.json", """{ "version": "2.0.0", "fashionWeeks": {} }""");
        // Nobody asks for the documents again here; the services retry by themselves within this
        // time.
        Play(1.1);
        Assert.True(configuration.IsRemoteReady);
        Assert.Equal(8, ProjectParameters.ProfileSyncTime);
        Assert.Equal("2.0.0", Core.Get<IGlobalConfig>()!.FashionWeek.Version);
    }

    [Fact]
    public void The_start_does_not_wait_for_a_configuration_that_takes_too_long()
    {
        // Without a client nothing ever comes.
        var configuration = new Node("Services").Add(new ConfigurationAssistent());
        // Stops one second before the timeout and then goes one second past it, so that both sides
        // of the limit are checked.
        Play(ServerApi.RequestTimeout - 1);
        Assert.False(configuration.IsReady);
        Play(2);
        Assert.Equal((true, false), (configuration.IsReady, configuration.IsRemoteReady));
    }

    /// <summary>
    /// The first isn't a number. The second fits into a long but lies far beyond the last date. The
    /// third is the last second of the year 9999, a valid date to which no interval can be added.
    /// </summary>
    [Theory]
    [InlineData("soon")]
    [InlineData("9000000000000000000")]
    [InlineData("253402300799")]
    public void A_stored_time_that_is_no_date_counts_as_never_checked(string stored)
    {
        Preferences.SetText("configuration_last_update_check_date", stored);
        Start();
        Check();
        // The check was made in spite of the stored text and has put the present time in its
        // place; five seconds are allowed for the run itself.
        Assert.Equal(UnbiasedTime.Now.ToLinuxTimestamp(),
            long.Parse(Preferences.GetText("configuration_last_update_check_date")), tolerance: 5.0);
    }

    [Fact]
    public void A_check_that_is_cancelled_gives_up_its_request()
    {
        Start();
        using var server = new LoopbackServer(static _ => Answer.Text(200, "news"));
        using var cancel = new CancellationTokenSource();
        string address = server.Address + "news";
        var check = new ConfigurationUpdateDetector(address, "news", 60, static () => true).CheckUpdate(cancel.Token);
        cancel.Cancel();

        // Time enough for an answer to arrive and be stored.
        for (int wait = 0; wait < 20 && !SpinWait.SpinUntil(IsCached, 25); wait++) GameLoop.Step();
        Assert.True(check.IsCompleted);
        Assert.False(IsCached());

        bool IsCached() => !string.IsNullOrEmpty(TextCacheableDownloadHandler.LoadText(address));
    }

    static void Start()
    {
        UnbiasedTime.SyncWithLocalTime();
        Subsystems.BuildServices(StartStage.Configuration);
        GameLoop.Step(5);
    }

    /// <summary>
    /// The search isn't awaited; the ten steps give it the frames it needs to finish.
    /// </summary>
    static void Check()
    {
        Core.Get<UpdateDetectionManager>()!.StartUpdatesCheckAsync();
        GameLoop.Step(10);
    }
}
