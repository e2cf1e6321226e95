/*
 * Runs the whole game against a content host that can be absent, slow, outdated or faulty, and
 * checks which content is in force afterwards. A test publishes files, starts the game, calls
 * UseHost to give it the address, and plays until the Resolver reports the required content.
 * Restart and Crash begin a new session on the same disk, so the cache carries over while the
 * address has to be set again. Publish raises the version of the host's content, Server.Mishaps
 * and Server.Handler spoil its answers, and Fetched lists the bundles that were asked for.
 */
using System.IO.Compression;
using System.Text;
using Purlpaws.DLC;
using Purlpaws.Tests.Services;

namespace Purlpaws.Tests.Content;

/// <summary>The whole game, from its splash on, with and without a content host.</summary>
public class ResolverTests : HostedContentTest
{
    static DownloadingPopup? Popup => Nodes.First<DownloadingPopup>();

    /// <summary>
    /// Allows for a missing Resolver, since there is none in the first frames after a start. Most
    /// tests use this as the end of the start-up.
    /// </summary>
    static bool IsRequiredThere => Core.GetOrDefault<Resolver>() is { IsDownloadRequiredContent: true };
    static bool HasFailed => Core.GetOrDefault<Resolver>() is { HasAnyErrors: true };
    /// <summary>
    /// Quests are found by a GUID derived from their name, so this recognises the published
    /// "quest/new" without a GUID in the JSON.
    /// </summary>
    static bool HasNewQuest => Core.Get<QuestDB>()!.Contains(Tables.DerivedGuid("quest/new"));

    [Fact]
    public void As_shipped_all_content_is_ready_before_the_splash_needs_it_and_a_level_holds_nothing_back()
    {
        var stage = StartGame();
        StepUntil(Core.Exists<Resolver>);
        // The limit is the point: without a host the content must be ready within half a second of
        // the Resolver's appearance.
        StepUntil(static () => Resolver.AllContentReady, seconds: 0.5);
        Assert.Matches(@"^\d{4}\.\d\d\.\d\d\.\d+$", Resolver.ContentMapVersion);
        Assert.Matches("^[0-9a-f]{40}$", Resolver.ContentMapHash);
        Assert.Equal(Resolver.DownloadStatus.Done, Resolver.CheckLabelDownloadStatus("cloth"));
        // An unknown label is reported as an error, not as something still to come.
        Assert.Equal(Resolver.DownloadStatus.Error, Resolver.CheckLabelDownloadStatus("fish"));
        Assert.True(Resolver.IsWorldDownloaded(1));
        Assert.DoesNotContain(Log, static entry => entry.Kind != LogKind.Info);

        string[] databases = [.. Assets.Held];
        // Before the first screen nothing but databases may be held.
        Assert.All(databases, static held => Assert.StartsWith("db-", held));
        AwaitScreen(SceneName.Game);
        string[] inLevel = [.. Assets.Held];
        Core.Get<SceneManager>()!.LoadScene(SceneName.Map);
        stage.SkipToMap();
        Tap("Tab play");
        AwaitScreen(SceneName.Game);
        // The second visit to a level holds the same as the first, so neither the map nor the
        // first visit left anything behind. The order of loading is of no interest.
        Assert.Equal(inLevel.Order(), Assets.Held.Order());
    }

    [Fact]
    public void Copied_by_a_Mac_to_a_disk_for_all_systems_the_game_starts_in_spite_of_the_hidden_files_there()
    {
        string copy = Directory.CreateTempSubdirectory("content-").FullName;
        foreach (string file in Directory.GetFiles(Assets.Folder, "*", SearchOption.AllDirectories))
        {
            string folder = Path.Combine(copy, Path.GetRelativePath(Assets.Folder, Path.GetDirectoryName(file)!));
            Directory.CreateDirectory(folder);
            File.Copy(file, Path.Combine(folder, Path.GetFileName(file)));
            // macOS writes such companions on disks that cannot store its file attributes. They
            // keep the ending of the real file, so a search by ending finds them as content
            // although they cannot be read as such.
            File.WriteAllBytes(Path.Combine(folder, "._" + Path.GetFileName(file)), [0, 5, 22, 7]);
        }
        Assets.Folder = copy;
        StartGame();
        StepUntil(static () => Core.GetOrDefault<Resolver>() is { AllContentReady: true }, seconds: 2);
    }

    [Fact]
    public void Newer_content_comes_behind_the_popup_and_serves_later_starts_without_the_host()
    {
        Publish("quests/new.json", """[{ "name": "quest/new", "kind": "lesson", "goal": "votes" }]""");
        var stage = StartGame();
        UseHost();
        PlayUntil(static () => Popup is { downloadingParent.Active: true });
        PlayUntil(static () => IsRequiredThere);
        Assert.Equal(["quests"], Fetched);
        Assert.Equal(("2031.05.17.1", true), (Resolver.ContentMapVersion, HasNewQuest));
        AwaitScreen(SceneName.Game);
        Assert.Null(Nodes.First<DownloadingPopup>(inactive: true));

        // Marks the calls made so far, so that the check further down looks at the later starts
        // alone.
        int calls = Server.Calls.Count;
        stage.Restart();
        UseAbsentHost();
        StepUntil(static () => Core.GetOrDefault<Resolver>() is { AllContentReady: true }, seconds: 2);
        Assert.Equal(("2031.05.17.1", true), (Resolver.ContentMapVersion, HasNewQuest));

        // With the host in reach, one question tells that nothing is new.
        stage.Restart();
        UseHost();
        PlayUntil(static () => IsRequiredThere);
        // An unchanged hash ends the check: neither the catalog nor a bundle is requested.
        Assert.All(Server.Calls.Skip(calls), static call => Assert.Equal("/android/1/catalog_1.hash", call.Address));

        // Without an address the game is as it was shipped.
        stage.Restart();
        // UseHost is not called after this restart, so there is no address and the cached quest is
        // left aside.
        StepUntil(static () => IsRequiredThere);
        Assert.False(HasNewQuest);
    }

    [Fact]
    public void A_host_that_is_back_at_an_older_state_takes_nothing_away()
    {
        Publish("quests/new.json", """[{ "name": "quest/new", "kind": "lesson", "goal": "votes" }]""");
        var stage = StartGame();
        UseHost();
        PlayUntil(static () => IsRequiredThere);

        Publish("quests/new.json", "[]");
        // Lower than the version already cached, so the emptied quest list must not replace the
        // newer one.
        PublishVersion("2030.01.01.0");
        stage.Restart();
        UseHost();
        PlayUntil(static () => IsRequiredThere);
        Assert.True(HasNewQuest);
    }

    [Fact]
    public void A_slow_host_holds_a_start_up_for_a_while_and_the_next_one_has_what_came_meanwhile()
    {
        Publish("quests/new.json", """[{ "name": "quest/new", "kind": "lesson", "goal": "votes" }]""");
        // The catalog gets through and the quests bundle stands still, so the game knows of newer
        // content that it cannot get.
        Server.Mishaps = static call => call.Address.EndsWith("quests.bundle") ? Mishap.Stall : Mishap.None;
        var stage = StartGame();
        UseHost();
        double start = Time.Real;
        PlayUntil(static () => IsRequiredThere);
        // The start-up gives up waiting after 15 to 25 seconds and goes on with what it has.
        Assert.InRange(Time.Real - start, 15, 25);
        Assert.False(HasNewQuest);
        AwaitScreen(SceneName.Game);

        // While the rest is on its way, a restart would begin it anew.
        int frames = 0;
        // Ends early if a restart is offered, otherwise after 61 polls; the next line tells which
        // it was.
        PlayUntil(() => IsRestartOffered() || ++frames > 60);
        Assert.False(IsRestartOffered());
        PlayUntil(IsRestartOffered);

        Server.Mishaps = static _ => Mishap.None;
        stage.Restart();
        UseHost();
        PlayUntil(static () => IsRequiredThere);
        Assert.True(HasNewQuest);
        // Counted over both starts: what arrived in the first is kept and not fetched again.
        Assert.Equal(1, Server.Calls.Count(static call => call.Address.EndsWith("version_data.bundle")));

        static bool IsRestartOffered()
        {
            var news = Core.Get<UpdateDetectionManager>()!;
            news.StartUpdatesCheckAsync();
            return news.isUpdateAvailable;
        }
    }

    [Fact]
    public void Of_a_cache_that_has_lost_files_the_others_serve_until_the_host_is_in_reach()
    {
        const string lost = "items/coils.csv", kept = "items/toys.csv";
        // An added line break makes the file a different one for the catalog without touching its
        // data.
        Publish(lost, ContentFiles.ReadText(lost) + "\n");
        Publish(kept, ContentFiles.ReadText(kept) + "\n");
        var stage = StartGame();
        UseHost();
        PlayUntil(static () => IsRequiredThere);
        Assert.Equal((true, true), (IsNewest(lost), IsNewest(kept)));

        // Removes one file from the cache behind the game's back.
        File.Delete(ContentFiles.Locate(lost));
        stage.Restart();
        UseAbsentHost();
        PlayUntil(static () => IsRequiredThere);
        // The fallback works file by file: the lost one comes from the shipped content, the other
        // still from the cache.
        Assert.Equal((false, true), (IsNewest(lost), IsNewest(kept)));
        Assert.True(ContentFiles.Exists(lost));

        stage.Restart();
        UseHost();
        PlayUntil(static () => IsRequiredThere);
        Assert.Equal((true, true), (IsNewest(lost), IsNewest(kept)));

        // A path below the cache folder means the downloaded copy, any other the shipped one.
        static bool IsNewest(string path) =>
            ContentFiles.Locate(path).StartsWith(BundleCache.Folder, StringComparison.Ordinal);
    }

    [Fact]
    public void A_faulty_newer_file_leaves_its_players_the_one_from_before()
    {
        // Each faulty file is named in an error of its own, so one refusal does not hide the
        // others.
        ExpectError("The newest levels/045.txt cannot be read", "The newest items/knitted.csv cannot be read",
            "The newest art/items/backdrop_aquarium.svg cannot be read", "'items/backdrop_aquarium' cannot be drawn");
        Publish("art/items/backdrop_aquarium.svg",
            """<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 40 40"><rect width="20" """);
        Publish("levels/045.txt", "no board at all");
        // Drawn art stays in memory: an earlier test may have left it there.
        Art.Folder = Art.Folder;
        string garments = ContentFiles.ReadText("items/knitted.csv");
        // Cut in the middle, so the table starts well and breaks off.
        Publish("items/knitted.csv", garments[..(garments.Length / 2)]);
        var stage = StartGame();
        // Counted before the host is known, so this is the number of the shipped tables.
        int items = Count();
        UseHost();
        PlayUntil(static () => Core.GetOrDefault<Resolver>() is { AllContentReady: true });
        Play(1);
        Assert.Equal(items, Count());
        // Forces the drawing, since a broken picture is not noticed until somebody draws it.
        Art.SharpenNow([Art.Get("items/backdrop_aquarium")], 1);

        // The faulty files are in the cache by now; the next start has to cope with them as well.
        stage.Restart();
        UseHost();
        PlayUntil(static () => Core.GetOrDefault<Resolver>() is { AllContentReady: true });
        Assert.NotNull(Core.Get<LevelDB>()!.FindLevelInfo(45));
        Assert.Equal(items, Count());

        static int Count() => ItemTables.Read(new Tables()).Count;
    }

    [Fact]
    public void Content_that_ends_the_game_twice_before_the_first_screen_is_not_taken_a_third_time()
    {
        Publish("quests/new.json", """[{ "name": "quest/new", "kind": "lesson", "goal": "votes" }]""");
        var stage = StartGame();
        // Both sessions take the content and end before the first screen is reached, which is what
        // counts against it.
        for (int crash = 1; crash <= 2; crash++)
        {
            UseHost();
            PlayUntil(static () => IsRequiredThere);
            Assert.True(HasNewQuest);
            stage.Crash();
        }
        UseHost();
        PlayUntil(static () => IsRequiredThere);
        // The third start leaves the suspect content aside, so the game gets to its first screen.
        Assert.False(HasNewQuest);
        AwaitScreen(SceneName.Game);

        // The same text under a higher version counts as new content and gets a fresh chance.
        Publish("quests/new.json", """[{ "name": "quest/new", "kind": "lesson", "goal": "votes" }]""");
        stage.Restart();
        UseHost();
        PlayUntil(static () => IsRequiredThere);
        Assert.True(HasNewQuest);
    }

    [Fact]
    public void Downloads_leave_the_settings_alone_and_the_disk_some_room()
    {
        const string settings = "settings/profile/Configuration.json";
        Publish(settings, "{}");
        // Puts the settings file into the bundle "patch", so that it travels like any other
        // content.
        Publish("catalog/slip.json", $$"""[{ "files": "{{settings}}", "labels": ["patch"] }]""");
        var stage = StartGame();
        ((SteppedDevice)Device.Services).FreeMegabytes = 500;
        UseHost();
        PlayUntil(static () => IsRequiredThere);
        // With 500 megabytes free nothing is stored.
        Assert.Empty(Directory.GetFiles(Folders.Cache, "Configuration.json", SearchOption.AllDirectories));

        ((SteppedDevice)Device.Services).FreeMegabytes = 10_000;
        stage.Restart();
        UseHost();
        PlayUntil(static () => IsRequiredThere);
        // With room on the disk the file does arrive in the cache, yet the read below still gets
        // the shipped settings.
        Assert.Single(Directory.GetFiles(Folders.Cache, "Configuration.json", SearchOption.AllDirectories));
        Assert.NotEqual("{}", ContentFiles.ReadText(settings));
    }

    [Fact]
    public void Newer_content_that_is_on_its_way_closes_nothing_that_was_open()
    {
        // Level 13 under the name of level 12 is a valid board that differs from the shipped one.
        Publish("levels/012.txt", ContentFiles.ReadText("levels/013.txt"));
        Server.Mishaps = static call => call.Address.EndsWith("levels.bundle") ? Mishap.Cut : Mishap.None;
        StartGame();
        UseHost();
        PlayUntil(static () => IsRequiredThere);
        // The first attempt has been made and cut off.
        PlayUntil(() => Fetched.Count == 1);
        // Levels are shipped with the game, so a pending update of them does not count as missing
        // content. A bundle that was never there does, as the test with the cut "cloth" bundle
        // shows.
        Assert.True(Resolver.AllContentReady);

        Server.Mishaps = static _ => Mishap.None;
        PlayUntil(static () => Resolver.CheckLabelDownloadStatus("levels") == Resolver.DownloadStatus.Done);
        // One attempt was cut and one succeeded.
        Assert.Equal(2, Fetched.Count);
    }

    [Fact]
    public void A_game_that_is_ended_while_it_waits_for_the_host_takes_the_content_later()
    {
        Publish("quests/new.json", """[{ "name": "quest/new", "kind": "lesson", "goal": "votes" }]""");
        var stage = StartGame();
        UseHost();
        PlayUntil(static () => IsRequiredThere);
        AwaitScreen(SceneName.Game);

        Publish("items/toys.csv", ContentFiles.ReadText("items/toys.csv") + "\n");
        Server.Mishaps = static call => call.Address.EndsWith("items.bundle") ? Mishap.Stall : Mishap.None;
        stage.Restart();
        // Three endings are one more than the two crashes after which content is refused. Ending
        // the game during the wait must not be counted as such a crash.
        for (int end = 1; end <= 3; end++)
        {
            UseHost();
            // Makes sure that the download is under way when the game ends: each session adds one
            // request for "items".
            PlayUntil(() => Fetched.Count(static name => name == "items") == end);
            stage.Crash();
        }
        Server.Mishaps = static _ => Mishap.None;
        UseHost();
        PlayUntil(static () => IsRequiredThere);
        // Version 2 is in force and the quest of version 1 is still there.
        Assert.Equal(("2031.05.17.2", true), (Resolver.ContentMapVersion, HasNewQuest));
    }

    [Fact]
    public void Faulty_quests_leave_those_of_the_download_before()
    {
        Publish("quests/new.json", """[{ "name": "quest/new", "kind": "lesson", "goal": "votes" }]""");
        var stage = StartGame();
        UseHost();
        PlayUntil(static () => IsRequiredThere);

        // The expected text names the file, the row and the field at fault.
        ExpectError("older ones serve: quests/newer.json:1: 'kind' is 'riddle'");
        Publish("quests/newer.json", """[{ "name": "quest/newer", "kind": "riddle" }]""");
        // Several starts, because the refusal must neither wear out the older quests nor turn the
        // whole download away after a few sessions.
        for (int start = 1; start <= 3; start++)
        {
            stage.Restart();
            UseHost();
            PlayUntil(static () => Core.GetOrDefault<Resolver>() is { AllContentReady: true });
            Play(1);
            Assert.True(HasNewQuest);
        }
    }

    [Fact]
    public void Newer_quests_with_one_faulty_row_are_refused_as_a_whole()
    {
        ExpectError("older ones serve: quests/new.json:2: 'kind' is 'riddle'");
        // The first row is sound and the second is not. If rows were taken one by one, "quest/new"
        // would get in.
        Publish("quests/new.json", """
            [{ "name": "quest/new", "kind": "lesson", "goal": "votes" },
             { "name": "quest/newer", "kind": "riddle" }]
            """);
        StartGame();
        UseHost();
        PlayUntil(static () => IsRequiredThere);
        Assert.False(HasNewQuest);
        Assert.NotEmpty(Core.Get<QuestDB>()!.All);
    }

    [Fact]
    public void An_update_that_breaks_off_leaves_the_last_whole_content()
    {
        Publish("quests/new.json", """[{ "name": "quest/new", "kind": "lesson", "goal": "votes" }]""");
        var stage = StartGame();
        UseHost();
        PlayUntil(static () => IsRequiredThere);

        // Replaces "quest/new" by another name, so finding the old one proves that the earlier
        // content is in force.
        Publish("quests/new.json", """[{ "name": "quest/newer", "kind": "lesson", "goal": "votes" }]""");
        Server.Mishaps = static call => call.Address.EndsWith(".bundle") ? Mishap.Cut : Mishap.None;
        stage.Restart();
        UseHost();
        PlayUntil(static () => IsRequiredThere);
        Assert.True(HasNewQuest);

        stage.Restart();
        // Without the host the cache has to serve alone, which shows that the broken update did
        // not replace the older catalog on disk.
        UseAbsentHost();
        PlayUntil(static () => IsRequiredThere);
        Assert.True(HasNewQuest);
    }

    /// <summary>
    /// The ending picks the request to spoil, the answer says how (see Spoil), and the line is the
    /// text that the log must hold exactly once. The "zip" cases with "..", a backslash or a
    /// leading slash would write outside the cache if their names were used as paths.
    /// </summary>
    [Theory]
    [InlineData(".hash", "a page", "is no catalog hash")]
    [InlineData(".hash", "huge", "is longer than")]
    [InlineData(".json", "500", "answered with 500")]
    [InlineData(".json", "a page", "The catalog is refused")]
    [InlineData(".json", "{}", "The catalog is refused")]
    [InlineData(".json", """{ "version": "3000.1.1.1", "assets": [null], "labels": [], "bundles": [] }""",
        "a list has a gap")]
    [InlineData(".json", "bundle out of the cache", "has no fit name")]
    [InlineData(".json", "asset out of the content", "is no path within the content")]
    [InlineData("patch.bundle", "huge", "is longer than")]
    [InlineData("patch.bundle", "a page", "The bundle 'patch' is refused")]
    [InlineData("patch.bundle", "zip:new/patch.txt", "not those that the catalog names")]
    [InlineData("patch.bundle", "zip:../../../../x", "is no path within the content")]
    [InlineData("patch.bundle", @"zip:..\..\..\..\x", "is no path within the content")]
    [InlineData("patch.bundle", "zip:/x", "is no path within the content")]
    public void A_bad_answer_is_one_line_in_the_log_and_keeps_nobody_from_playing(
        string ending, string answer, string line)
    {
        if (ending == ".hash") ExpectError("Update catalog failed");
        PublishBundles("patch");
        // So that the catalog allows for a bundle of some length.
        Publish("new/patch.txt", string.Concat(Enumerable.Range(0, 200)));
        // Every other request gets its proper answer, so the fault lies in one place.
        Server.Handler = call => call.Address.EndsWith(ending) ? Spoil(Serve(call), answer) : Serve(call);
        var stage = StartGame();
        UseHost();

        PlayUntil(static () => IsRequiredThere);
        Assert.Equal(1, Told(line));
        // A bad answer costs the update but not the start: the game goes on with the shipped
        // content.
        Assert.False(HasFailed);
        Assert.False(ContentFiles.Exists("new/patch.txt"));
        // The hostile entries end in "x", so a file of that name anywhere in the data folder would
        // mean that one had been written.
        Assert.Empty(Directory.GetFiles(Folders.Data, "x", SearchOption.AllDirectories));
        string patch = Path.Combine(BundleCache.Folder, "patch");
        // The folder may or may not exist after a refusal, but it must not hold a file.
        Assert.Empty(Directory.Exists(patch) ? Directory.GetFiles(patch, "*", SearchOption.AllDirectories) : []);

        Server.Handler = Serve;
        // Nothing of the refusal sticks: with good answers the next start takes the same version.
        stage.Restart();
        UseHost();
        PlayUntil(static () => IsRequiredThere);
        Assert.True(ContentFiles.Exists("new/patch.txt"));
    }

    [Fact]
    public void The_rest_comes_as_the_player_gets_on_and_old_versions_leave_the_cache()
    {
        PublishBundles("icons", "daily_reward", "pins", "cloth");
        StartGame();
        UseHost();
        // Looks like an unpacking that was broken off, which has to be cleared away in the course
        // of the session.
        string torn = Directory.CreateDirectory(Path.Combine(BundleCache.Folder, "cloth", "half.unpacked")).FullName;
        PlayUntil(static () => IsRequiredThere);
        Play(3);
        // At the first levels nothing is due yet, even though four bundles are known.
        Assert.Empty(Fetched);
        Assert.False(Resolver.IsDailyRewardReady);

        Stage.AwaitSave().importantData.currentLevel = 6;
        PlayUntil(static () => Resolver.CheckLabelDownloadStatus("icons") == Resolver.DownloadStatus.Done);
        Play(3);
        // Level 6 makes two bundles due. They come in the order of their priority, not in that of
        // publishing.
        Assert.Equal(["daily_reward", "icons"], Fetched);
        Assert.Equal((true, false), (Resolver.IsDailyRewardReady, Resolver.AllContentReady));
        Assert.Contains("[pins]: Pending\n", Resolver.GetDownloadsStatusString());

        // Far enough for the rest as well.
        Stage.AwaitSave().importantData.currentLevel = 41;
        PlayUntil(static () => Resolver.AllContentReady);
        Assert.Equal(["daily_reward", "icons", "pins", "cloth"], Fetched);
        Assert.Equal("new cloth", Assets.Get<string>("new/cloth.txt"));
        Assert.False(Directory.Exists(torn));
    }

    [Fact]
    public void Newer_levels_reach_players_who_are_not_due_for_the_first_garments()
    {
        PublishBundles("cloth");
        Publish("levels/012.txt", ContentFiles.ReadText("levels/013.txt"));
        StartGame();
        UseHost();
        PlayUntil(static () => IsRequiredThere);
        PlayUntil(static () => Resolver.CheckLabelDownloadStatus("levels") == Resolver.DownloadStatus.Done);
        // The "cloth" bundle waits for a higher level and must not hold up the update of the
        // levels behind it.
        Assert.Equal(["levels"], Fetched);
    }

    [Fact]
    public void Content_that_the_host_fails_to_send_counts_as_missing_until_it_comes()
    {
        PublishBundles("cloth");
        Server.Mishaps = static call => call.Address.EndsWith("cloth.bundle") ? Mishap.Cut : Mishap.None;
        StartGame();
        UseHost();
        PlayUntil(static () => IsRequiredThere);
        Stage.AwaitSave().importantData.currentLevel = 41;
        // Waits until one attempt has failed, so that the check below does not merely see a
        // download that has not begun.
        PlayUntil(() => Told("PreloadContentException") == 1);
        Play(3);
        Assert.False(Resolver.AllContentReady);

        Server.Mishaps = static _ => Mishap.None;
        // The loader tries again by itself, with no restart and no call from here.
        PlayUntil(static () => Resolver.AllContentReady);
        Assert.Equal("new cloth", Assets.Get<string>("new/cloth.txt"));
    }

    [Fact]
    public void What_the_contest_needs_is_fetched_before_it_opens()
    {
        StartGame();
        StepUntil(static () => Core.GetOrDefault<Resolver>() is { AllContentReady: true });
        int opens = Core.Get<IGlobalConfig>()!.FashionWeek.UserLevelRequired;
        // The levels at which the stages of the download begin. One above the opening level would
        // let players into the contest before its content had even been asked for.
        int[] levels =
        [
            ProjectParameters.MinLevelFirstPriorityDownload, ProjectParameters.MinLevelQuestPriorityDownload,
            ProjectParameters.MinLevelLevelsPriorityDownload, ProjectParameters.MinLevelFashionPriorityDownload,
        ];
        Assert.All(levels, level => Assert.InRange(level, 0, opens));
    }

    [Fact]
    public void The_worlds_so_far_are_required_and_a_later_one_comes_on_request_with_a_retry()
    {
        LeaveWorldsToTheHost();
        PublishBundles("world_2", "world_3");
        var stage = StartGame();
        // Each world below has one location with one level, so level 2 belongs to world 2.
        Stage.AwaitSave().importantData.currentLevel = 2;
        // Saved by force because the restart reads the progress back from the disk.
        SaveGameAssistant.Save(ESaveCaterogy.Important, force: true);
        stage.Restart();
        UseHost();
        // Listed as 3, 1, 2, so the index has to decide which world comes when, not the place in
        // the list.
        DataBaseLoader.Offer(Domain.Worlds, static () => new WorldDB { dataList = [World(3), World(1), World(2)] });
        PlayUntil(static () => IsRequiredThere);
        Assert.Equal("w2", Stage.AwaitSave().mapProgressData.currentWorld);
        Assert.Equal(["world_2"], Fetched);
        Assert.Equal(Resolver.DownloadStatus.Pending, Resolver.CheckWorldDownloadStatus(3));

        Server.Mishaps = static _ => Mishap.Cut;
        Resolver.PreloadWorld(3).Forget();
        PlayUntil(() => Told("WorldPreloadException") == 1);
        Server.Mishaps = static _ => Mishap.None;
        Resolver.PreloadWorld(3).Forget();
        // The new request does not fetch at once after a failure: for 14 seconds the count stays
        // at two, "world_2" and the failed attempt at "world_3".
        Play(14);
        Assert.Equal(2, Fetched.Count);
        PlayUntil(static () => Resolver.IsWorldDownloaded(3));

        static World World(int index) =>
            new()
            {
                index = index,
                name = "world/buttonhole_lane",
                worldGUID = $"w{index}",
                locations = [new Location { levelsCount = 1 }],
            };
    }

    [Fact]
    public void A_database_that_cannot_be_read_says_so_and_is_tried_again()
    {
        ExpectError("tangled");
        StartGame();
        // The reader sees this variable, so the same offer fails first and works later.
        bool isTangled = true;
        DataBaseLoader.Offer(Domain.Items, "items",
            () => isTangled ? throw new FormatException("tangled") : ItemTables.Read(new Tables()),
            ItemTables.BuildItems);
        StepUntil(static () => HasFailed);
        // A database that cannot be read shows the same panel as a lost connection.
        Assert.True(Popup!.noConnectionParent.ActiveInHierarchy);

        isTangled = false;
        Resolver.ForceRetry();
        StepUntil(static () => Resolver.AllContentReady, seconds: 1);
        // No asset is listed twice, so the retry has not loaded a second time what was there
        // already.
        Assert.Equal(Assets.Held.Distinct(), Assets.Held);
    }

    /// <summary>
    /// A "catalog_" name gets the version in force, here 1, if it ends in .json or .hash, whatever
    /// number it had. Bundles and other files keep their address.
    /// </summary>
    [Theory]
    [InlineData("http://h/a/catalog_0.json", "http://h/a/catalog_1.json")]
    [InlineData("http://h/a/catalog_0.9.hash", "http://h/a/catalog_1.hash")]
    [InlineData("http://h/a/catalog_0.bundle", "http://h/a/catalog_0.bundle")]
    [InlineData("http://h/a/list.json", "http://h/a/list.json")]
    public void Catalogs_are_asked_for_under_the_version_in_force(string address, string sent)
    {
        using var request = HttpRequest.Get(address);
        Resolver.EditWebRequestURL(request);
        Assert.Equal(sent, request.Address);
    }

    /// <summary>
    /// An address that leads nowhere differs from none at all: with it the game still uses its
    /// cache, without it the shipped content alone.
    /// </summary>
    static void UseAbsentHost() =>
        ServerApi.DlcUrl.SetAndroid(PurlpawsEnvironment.envType, "https://out-of-reach.example");

    /// <summary>
    /// The named ways come first. A text that starts with "zip:" gives an archive with one entry
    /// named by the rest, so "zip:/x" holds "/x". Anything else, such as "{}", is sent as the body
    /// itself.
    /// </summary>
    static Answer Spoil(Answer good, string how) => how switch
    {
        "500" => new Answer(500, []),
        "huge" => new Answer(200, new byte[1 << 20]),
        "a page" => Answer.Text(200, "<html>Please log in</html>"),
        "bundle out of the cache" => Replace(good, "\"name\":\"patch\"", "\"name\":\"../../x\""),
        "asset out of the content" => Replace(good, "new/patch.txt", "../../x"),
        ['z', 'i', 'p', ':', .. var name] => new Answer(200, Zip(name)),
        _ => Answer.Text(200, how),
    };

    /// <summary>
    /// The old text must match the catalog's JSON to the letter, without spaces; otherwise the
    /// answer stays good and the case tests nothing.
    /// </summary>
    static Answer Replace(Answer answer, string old, string bad) =>
        Answer.Text(200, Encoding.UTF8.GetString(answer.Body).Replace(old, bad));

    static byte[] Zip(string name)
    {
        var packed = new MemoryStream();
        // The archive has to be disposed before the bytes are taken, since it writes its directory
        // at that point. The entry name goes in unchecked, which the cases with bad paths rely on.
        using (var archive = new ZipArchive(packed, ZipArchiveMode.Create)) archive.CreateEntry(name);
        return packed.ToArray();
    }
}
