/*
 * Runs the game against a content server held by the test and checks what Resolver fetches,
 * refuses, keeps and asks for again. A test publishes content, starts the game, points it at the
 * host and plays until Resolver reports success or failure. Mishaps and a replaced handler spoil
 * the answers on the way. Downloaded content outlives a restart of the stage, but the host address
 * does not, so it is set again after each one. The helpers at the end build the spoilt answers.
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
    /// Resolver does not exist in the first steps after a start. These two properties are false
    /// until it does, so tests can wait on them from the outset.
    /// </summary>
    static bool IsRequiredThere => Core.GetOrDefault<Resolver>() is { IsDownloadRequiredContent: true };
    static bool HasFailed => Core.GetOrDefault<Resolver>() is { HasAnyErrors: true };
    /// <summary>
    /// The GUID is derived from the name, so this finds the row that the tests publish as
    /// quest/new.
    /// </summary>
    static bool HasNewQuest => Core.Get<QuestDB>()!.Contains(Tables.DerivedGuid("quest/new"));

    [Fact]
    public void As_shipped_all_content_is_ready_before_the_splash_needs_it_and_a_level_holds_nothing_back()
    {
        var stage = StartGame();
        StepUntil(Core.Exists<Resolver>);
        StepUntil(static () => Resolver.AllContentReady, seconds: 0.5);
        // Four digits, two, two and a running number, as in 2031.05.17.1.
        Assert.Matches(@"^\d{4}\.\d\d\.\d\d\.\d+$", Resolver.ContentMapVersion);
        Assert.Matches("^[0-9a-f]{40}$", Resolver.ContentMapHash);
        Assert.Equal(Resolver.DownloadStatus.Done, Resolver.CheckLabelDownloadStatus("cloth"));
        Assert.Equal(Resolver.DownloadStatus.Error, Resolver.CheckLabelDownloadStatus("fish"));
        Assert.True(Resolver.IsWorldDownloaded(1));
        Assert.DoesNotContain(Log, static entry => entry.Kind != LogKind.Info);

        string[] databases = [.. Assets.Held];
        // Before the level opens, nothing but databases may be held.
        Assert.All(databases, static held => Assert.StartsWith("db-", held));
        AwaitScreen(SceneName.Game);
        // What is held on the first visit to the level is the measure for the second: anything
        // that the map or the first visit failed to release would show up as an extra entry.
        string[] inLevel = [.. Assets.Held];
        Core.Get<SceneManager>()!.LoadScene(SceneName.Map);
        stage.SkipToMap();
        Tap("Tab play");
        AwaitScreen(SceneName.Game);
        Assert.Equal(inLevel.Order(), Assets.Held.Order());
    }

    [Fact]
    public void Newer_content_comes_behind_the_popup_survives_a_cut_connection_and_serves_the_next_start()
    {
        Publish("quests/new.json", """[{ "name": "quest/new", "kind": "lesson", "goal": "votes" }]""");
        // Only the bundle is cut off. The catalog gets through, so the game knows that there is
        // something new and fails while fetching it.
        Server.Mishaps = static call => call.Address.EndsWith("quests.bundle") ? Mishap.Cut : Mishap.None;
        var stage = StartGame();
        UseHost();

        // A failure also ends this wait, since it may come before the popup is seen downloading.
        // The next line then insists on the failure.
        PlayUntil(static () => Popup is { downloadingParent.Active: true } || HasFailed);
        PlayUntil(static () => HasFailed);
        // Two seconds are well below the wait of about 15 s before the game tries again by itself,
        // so the log must still hold a single complaint.
        Play(2);
        Assert.True(Popup!.noConnectionParent.ActiveInHierarchy);
        Assert.False(IsRequiredThere);
        Assert.Equal(1, Told("quests.bundle cannot be downloaded"));

        Server.Mishaps = static _ => Mishap.None;
        Tap("Retry");
        double tapped = Time.Real;
        PlayUntil(static () => IsRequiredThere);
        // Far sooner than the game's own retry would come, so it was the tap that started the
        // download.
        Assert.InRange(Time.Real - tapped, 0, 2);
        // One entry for the attempt that was cut off and one for the whole download.
        Assert.Equal(["quests", "quests"], Fetched);
        Assert.Equal(("2031.05.17.1", true), (Resolver.ContentMapVersion, HasNewQuest));
        AwaitScreen(SceneName.Game);
        Assert.Null(Nodes.First<DownloadingPopup>(inactive: true));

        // Marks where the calls of the later starts begin, so that the check on them leaves out
        // the downloads above.
        int calls = Server.Calls.Count;
        stage.Restart();
        // Nothing can be fetched from here, so the new quest can only come from what the first run
        // stored.
        ServerApi.DlcUrl.SetAndroid(PurlpawsEnvironment.envType, "http://out-of-reach.example");
        StepUntil(static () => Core.GetOrDefault<Resolver>() is { AllContentReady: true }, seconds: 2);
        Assert.Equal(("2031.05.17.1", true), (Resolver.ContentMapVersion, HasNewQuest));

        // With the host in reach, one question tells that nothing is new.
        stage.Restart();
        UseHost();
        PlayUntil(static () => IsRequiredThere);
        // The hash matches the stored catalog, so neither the catalog nor a bundle is asked for
        // again.
        Assert.All(Server.Calls.Skip(calls), static call => Assert.Equal("/android/1/catalog_1.hash", call.Address));

        // Without an address the game is as it was shipped.
        stage.Restart();
        StepUntil(static () => IsRequiredThere);
        Assert.False(HasNewQuest);
    }

    [Fact]
    public void Newer_quests_with_one_faulty_row_are_refused_as_a_whole()
    {
        // The faulty row stands on the second line of the JSON below, hence the 2. The first row
        // is sound, and still must not get in.
        ExpectError("older ones serve: quests/new.json:2: 'kind' is 'riddle'");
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
    public void After_an_update_that_broke_off_a_start_without_a_network_has_the_last_whole_content()
    {
        Publish("quests/new.json", """[{ "name": "quest/new", "kind": "lesson", "goal": "votes" }]""");
        var stage = StartGame();
        UseHost();
        PlayUntil(static () => IsRequiredThere);

        // The second update replaces quest/new with quest/newer and is cut off. Finding quest/new
        // at the end shows that the first update still serves, not the shipped content and not a
        // mixture.
        Publish("quests/new.json", """[{ "name": "quest/newer", "kind": "lesson", "goal": "votes" }]""");
        Server.Mishaps = static call => call.Address.EndsWith(".bundle") ? Mishap.Cut : Mishap.None;
        stage.Restart();
        UseHost();
        PlayUntil(static () => HasFailed);

        stage.Restart();
        ServerApi.DlcUrl.SetAndroid(PurlpawsEnvironment.envType, "http://out-of-reach.example");
        // Waits for either outcome, so that a failure is reported by the assertion and not by
        // running out of time.
        PlayUntil(static () => IsRequiredThere || HasFailed);
        Assert.True(IsRequiredThere);
        Assert.True(HasNewQuest);
    }

    /// <summary>
    /// Each row gives the end of the address whose answer is spoilt, the way Spoil changes it, and
    /// a piece of the log line that must follow.
    /// </summary>
    [Theory]
    [InlineData(".hash", "a page", "is no catalog hash")]
    [InlineData(".hash", "huge", "is longer than")]
    [InlineData(".json", "500", "answered with 500")]
    [InlineData(".json", "a page", "The catalog is refused")]
    [InlineData(".json", "{}", "The catalog is refused")]
    [InlineData(".json", """{ "version": "3000.1.1.1", "assets": [null], "labels": [], "bundles": [] }""", "a list has a gap")]
    [InlineData(".json", "bundle out of the cache", "has no fit name")]
    [InlineData(".json", "asset out of the content", "is no path within the content")]
    [InlineData("patch.bundle", "huge", "is longer than")]
    [InlineData("patch.bundle", "a page", "The bundle 'patch' is refused")]
    [InlineData("patch.bundle", "zip:new/patch.txt", "not those that the catalog names")]
    [InlineData("patch.bundle", "zip:../../../../x", "is no path within the content")]
    [InlineData("patch.bundle", @"zip:..\..\..\..\x", "is no path within the content")]
    [InlineData("patch.bundle", "zip:/x", "is no path within the content")]
    public void A_bad_answer_is_one_line_in_the_log_and_is_asked_for_again_after_a_while(
        string ending, string answer, string line)
    {
        // A bad hash also logs this as an error, which has to be announced beforehand. The rows
        // for the catalog and the bundle do without it.
        if (ending == ".hash") ExpectError("Update catalog failed");
        PublishBundles("patch");
        // So that the catalog allows for a bundle of some length.
        Publish("new/patch.txt", string.Concat(Enumerable.Range(0, 200)));
        // Other requests get their proper answer, so the game gets just as far as the spoilt one.
        Server.Handler = call => call.Address.EndsWith(ending) ? Spoil(Serve(call), answer) : Serve(call);
        StartGame();
        UseHost();

        PlayUntil(static () => HasFailed);
        double failed = Time.Real;
        Assert.Equal(1, Told(line));
        Assert.True(Popup!.noConnectionParent.ActiveInHierarchy);
        Assert.False(ContentFiles.Exists("new/patch.txt"));
        // The names that lead out of the folder end in a file called x. One found anywhere below
        // the data folder would have been written from a refused answer.
        Assert.Empty(Directory.GetFiles(Folders.Data, "x", SearchOption.AllDirectories));
        string patch = Path.Combine(BundleCache.Folder, "patch");
        // The folder may not exist at all, and listing a missing folder would throw.
        Assert.Empty(Directory.Exists(patch) ? Directory.GetFiles(patch, "*", SearchOption.AllDirectories) : []);

        Server.Handler = Serve;
        PlayUntil(static () => !HasFailed);
        // The time from the failure to the next attempt: 15 s, give or take a tenth.
        Assert.InRange(Time.Real - failed, 14.9, 15.1);
        PlayUntil(static () => IsRequiredThere);
        Assert.True(ContentFiles.Exists("new/patch.txt"));
    }

    [Fact]
    public void The_rest_comes_as_the_player_gets_on_and_old_versions_leave_the_cache()
    {
        PublishBundles("icons", "daily_reward", "pins", "cloth");
        StartGame();
        UseHost();
        // Stands for a version of the bundle that an earlier run left in the cache. It has to be
        // gone once the new cloth bundle has arrived.
        string stale = Directory.CreateDirectory(Path.Combine(BundleCache.Folder, "cloth", "older")).FullName;
        PlayUntil(static () => IsRequiredThere);
        // None of the four bundles is required for the start, so even with time to spare nothing
        // may be fetched yet.
        Play(3);
        Assert.Empty(Fetched);
        Assert.False(Resolver.IsDailyRewardReady);

        // At level 6 the daily reward and the icons are due. The 3 s that follow give pins a
        // chance to come too early; level 41 then lets in the rest.
        Stage.AwaitSave().importantData.currentLevel = 6;
        PlayUntil(static () => Resolver.CheckLabelDownloadStatus("icons") == Resolver.DownloadStatus.Done);
        Play(3);
        Assert.Equal(["daily_reward", "icons"], Fetched);
        Assert.Equal((true, false), (Resolver.IsDailyRewardReady, Resolver.AllContentReady));
        Assert.Contains("[pins]: Pending\n", Resolver.GetDownloadsStatusString());

        Stage.AwaitSave().importantData.currentLevel = 41;
        PlayUntil(static () => Resolver.AllContentReady);
        Assert.Equal(["daily_reward", "icons", "pins", "cloth"], Fetched);
        Assert.Equal("new cloth", Assets.Get<string>("new/cloth.txt"));
        Assert.False(Directory.Exists(stale));
    }

    [Fact]
    public void The_worlds_so_far_are_required_and_a_later_one_comes_on_request_with_a_retry()
    {
        PublishBundles("world_2", "world_3");
        var stage = StartGame();
        // Each world below has one level, so level 2 lies in world 2. That makes world_2 required
        // at the start and leaves world_3 pending.
        Stage.AwaitSave().importantData.currentLevel = 2;
        // Without a forced save the restarted game might not find the new level.
        SaveGameAssistant.Save(ESaveCaterogy.Important, force: true);
        stage.Restart();
        UseHost();
        // The worlds are handed over as 3, 1, 2 and the save still has to land in w2: the index
        // decides and not the place in the list.
        DataBaseLoader.Offer(Domain.Worlds, static () => new WorldDB { dataList = [World(3), World(1), World(2)] });
        PlayUntil(static () => IsRequiredThere);
        Assert.Equal("w2", Stage.AwaitSave().mapProgressData.currentWorld);
        Assert.Equal(["world_2"], Fetched);
        Assert.Equal(Resolver.DownloadStatus.Pending, Resolver.CheckWorldDownloadStatus(3));

        Server.Mishaps = static _ => Mishap.Cut;
        // Nobody awaits the task, so its failure can be seen only in the log.
        Resolver.PreloadWorld(3).Forget();
        PlayUntil(() => Told("WorldPreloadException") == 1);
        Server.Mishaps = static _ => Mishap.None;
        Resolver.PreloadWorld(3).Forget();
        // The second request does not fetch at once. After 14 s there are still two entries,
        // world_2 and the cut world_3; the third comes when the wait is over.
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
        bool isTangled = true;
        // The reader looks at the variable each time it runs, so clearing it below lets the next
        // attempt succeed.
        DataBaseLoader.Offer(Domain.Items, "items",
            () => isTangled ? throw new FormatException("tangled") : ItemTables.Read(new Tables()),
            ItemTables.BuildItems);
        StepUntil(static () => HasFailed);
        Assert.True(Popup!.noConnectionParent.ActiveInHierarchy);

        isTangled = false;
        // Cuts the usual wait short: the content has to be ready within a second.
        Resolver.ForceRetry();
        StepUntil(static () => Resolver.AllContentReady, seconds: 1);
        // An asset held twice would appear twice, so the attempt that failed must not leave its
        // holds behind for the second to add to.
        Assert.Equal(Assets.Held.Distinct(), Assets.Held);
    }

    /// <summary>
    /// In names of catalogs the version, be it 0 or 0.9, becomes 1 for .json and .hash. A bundle,
    /// or a file with another name, keeps its address.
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
    /// The named cases come first. After "zip:" the rest is the name of an archive entry, so
    /// "zip:/x" packs "/x". Any other text is itself the body of a successful answer, as with "{}".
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
    /// Text that is not found leaves the answer as good as it was, so the old text has to match the
    /// served catalog to the letter, down to the missing spaces.
    /// </summary>
    static Answer Replace(Answer answer, string old, string bad) =>
        Answer.Text(200, Encoding.UTF8.GetString(answer.Body).Replace(old, bad));

    static byte[] Zip(string name)
    {
        var packed = new MemoryStream();
        // The archive writes its directory only when it is disposed, so this has to happen before
        // the bytes are taken. It closes the stream too, but ToArray still works on a closed
        // MemoryStream.
        using (var archive = new ZipArchive(packed, ZipArchiveMode.Create)) archive.CreateEntry(name);
        return packed.ToArray();
    }
}
