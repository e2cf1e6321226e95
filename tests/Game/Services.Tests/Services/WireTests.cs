/*
 * Plays the game against Backend over a loopback HTTP server and checks what becomes of saves,
 * logins, clock, grants and deletions when requests go wrong. A typical test brings device and
 * backend into step with StartAndUpload, then bends the traffic: Replace swaps an answer through
 * server.Handler, Spoil disturbs the transport through server.Mishaps. It plays until something is
 * seen, and Mend makes both normal again. Quit followed by another start plays a later run on the
 * same save. ReachElsewhere acts as a second device.
 */
using System.Buffers.Text;
using Purlpaws.Tests.Profile;
using static Purlpaws.Tests.Services.LoopbackServer;
using Statuses = Purlpaws.AccountAssistant.Statuses;

namespace Purlpaws.Tests.Services;

/// <summary>The game and the backend's handler, with real HTTP between them.</summary>
public sealed class WireTests : ProfileTest
{
    /// <summary>
    /// Method and path without a query. Is compares the whole string, so "GET /me/data/" matches
    /// the heads only and not the fetch of a part below that path.
    /// </summary>
    const string Login = "POST /auth/orvanta", Heads = "GET /me/data/", Upload = "PATCH /me/data/",
        Character = "GET /me/data/characterData/", Clock = "GET /game/time", Deletion = "DELETE /me",
        GrantsDeletion = "DELETE /me/data/adminPatches";

    readonly LoopbackServer server;

    public WireTests()
    {
        // The address is known only once the server exists, and it must be set before a test
        // starts the game.
        server = new LoopbackServer(Backend.Handle);
        BackendAddress = server.Address;
    }

    public override void Dispose()
    {
        server.Dispose();
        base.Dispose();
    }

    [Fact]
    public void A_save_travels_to_the_other_device_and_the_clock_is_the_servers()
    {
        // Read as milliseconds since 1970 this is May 2033, so the year asserted below shows that
        // the server's time was taken.
        Replace(Clock, Answer.Text(200, """{ "utc_time": 2000000000000 }"""));
        StartAndUpload(level: 20);
        Assert.Equal(2033, UnbiasedTime.ServerTime.Year);
        Assert.Contains(server.Calls, static call => call.Address == "/auth/orvanta?checkOnly=true");
        Assert.DoesNotContain(Log, static entry => entry.Text.Contains(Account.TovariToken));
        Quit();

        // Brings the real clock route back, so the second device must end up within a minute of
        // its own time, with level 20 from the backend.
        Mend();
        StartAndWait("laptop");
        Assert.Equal(20, Profile.CurrentLevel);
        Assert.InRange((UnbiasedTime.ServerTime - Device.UtcNow).TotalMinutes, -1, 1);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_conflict_overwrites_nothing_and_lets_the_player_choose(bool backendNamesSenders)
    {
        // The order matters: both sides agree on level 10, then the backend moves on to 30, and
        // only then does this device save 11 on top of its outdated version.
        StartAndUpload(level: 10);
        ReachElsewhere(30);
        if (!backendNamesSenders)
            Replace(Heads, BackendCall.Json(new HeadVersionCollection(Backend.Heads(Player)).ToVersionPair()));

        Reach(11);
        // A wrong overwrite also ends the wait, so the assertion below reports it at once.
        PlayUntil(() => Question != null || LevelAtBackend() != 30);
        Assert.Equal(30, LevelAtBackend());
    }

    /// <summary>
    /// Status 0 means that no answer is replaced: the backend's handler stays, and only the mishap
    /// disturbs the upload.
    /// </summary>
    [Theory]
    [InlineData(500, Mishap.None)]
    [InlineData(401, Mishap.None)]
    [InlineData(0, Mishap.Cut)]
    public void An_upload_that_fails_or_loses_its_answer_is_made_good_without_a_question(int status, Mishap mishap)
    {
        StartAndUpload(level: 10);
        if (status != 0) Replace(Upload, new Answer(status, []));
        Spoil(Upload, mishap);
        Reach(11);
        // The failure must be in the log before Mend, or the upload might simply succeed and
        // nothing would be tested.
        PlayUntil(() => Log.ToArray().Any(static entry => entry.Text.Contains("Failed saving profile")));

        Mend();
        PlayUntil(static () => Document.commonData.unsentParts == PersistedDataFlags.None);
        Assert.Equal((null, 11), (Question, LevelAtBackend()));
    }

    [Fact]
    public void An_answer_with_nothing_for_a_part_doesnt_end_the_uploads()
    {
        StartAndUpload(level: 10);
        // The var pattern matches whatever comes, so the backend handles each call first and
        // stores the upload; only then is the answer swapped. With Replace the backend would never
        // get the upload, and the wait for level 11 could not end.
        server.Handler = call => Backend.Handle(call) is var answer && Is(call, Upload)
            ? Answer.Text(200, """{ "importantData": null, "characterData": { "version": 0 } }""") : answer;
        Reach(11);
        PlayUntil(() => LevelAtBackend() == 11 && Saves.lastSaveRequestCompleted);

        Mend();
        Reach(12);
        // Either end will do: after such an answer the game may upload or ask, but it may not fall
        // silent.
        PlayUntil(() => LevelAtBackend() == 12 || Question != null);
    }

    [Fact]
    public void A_login_that_brings_no_token_doesnt_make_the_device_forget_that_it_was_in_step()
    {
        StartAndUpload(level: 10);
        Quit();
        // The status is 200, so only the missing token tells the game that this login failed. The
        // run must still become ready from the save on the device.
        Replace(Login, Answer.Text(200, """{ "error": "busy" }"""));
        StartAndWait();
        Quit();

        Mend();
        Start(seconds: 0);
        PlayUntil(static () => Profile.isReady || Question != null);
        Assert.Null(Question);
    }

    [Fact]
    public void An_upload_that_was_never_sent_is_not_seen_in_what_another_device_has_stored()
    {
        StartAndUpload(level: 10);
        // Kept from this run, because the other device uploads after Quit, between two runs of the
        // game.
        string player = Player;
        Quit();
        Replace(Login, Answer.Text(200, """{ "error": "busy" }"""));
        StartAndWait();
        PlayFor(1);
        Quit();

        ReachElsewhere(30, player);
        // Not every backend names the device that has sent a part.
        Replace(Heads, BackendCall.Json(new HeadVersionCollection(Backend.Heads(player)).ToVersionPair()));
        // The server has a single handler, so replacing the heads has also ended the busy login.
        // This start logs in and finds a version that it must not take for its own unsent upload.
        Start(seconds: 0);
        PlayUntil(static () => Profile.isReady || Question != null);
        Assert.NotNull(Question);
    }

    [Fact]
    public void No_save_is_brought_into_play_before_the_clock_is_set()
    {
        StartAndUpload(level: 10);
        Quit();
        // With the clock stalled the profile must still become ready, and the launch time in the
        // save must carry the device's date.
        Spoil(Clock, Mishap.Stall);
        StartAndWait();
        Assert.Equal(Device.UtcNow.Date, Document.importantData.gameLaunchTime.Date);
    }

    [Fact]
    public void A_backend_that_refuses_every_upload_is_not_hammered()
    {
        StartAndUpload(level: 10);
        Replace(Upload, new Answer(409, []));
        // StartAndUpload has already sent uploads, so only the difference counts. At least one
        // more shows that the refusal was met, at most three in twelve seconds that the game holds
        // back.
        int before = Heard(Upload);
        Reach(11);
        PlayFor(12);
        Assert.InRange(Heard(Upload) - before, 1, 3);
    }

    /// <summary>
    /// Each row spoils the fetch in another way: an error, "not modified", a list where an object
    /// belongs, a cut connection, no answer. Status 0 leaves the handler alone.
    /// </summary>
    [Theory]
    [InlineData(500, "", Mishap.None)]
    [InlineData(304, "", Mishap.None)]
    [InlineData(200, "[1, 2]", Mishap.None)]
    [InlineData(0, "", Mishap.Cut)]
    [InlineData(0, "", Mishap.Stall)]
    public void A_fetch_that_is_not_whole_changes_neither_save(int status, string body, Mishap mishap)
    {
        StartAndUpload(level: 10);
        ReachElsewhere(30);
        Quit();
        if (status != 0) Replace(Character, Answer.Text(status, body, "1"));
        Spoil(Character, mishap);

        StartAndWait();
        // Counted after the start, so that the assertion below proves that even a forced save
        // sends nothing: 11 stays here, 30 stays there.
        int uploads = Heard(Upload);
        Reach(11);
        SaveGameAssistant.SaveAll(forceUpload: true);
        Assert.True(Saves.lastSaveRequestCompleted);
        Assert.Equal((11, 30, uploads), (Profile.CurrentLevel, LevelAtBackend(), Heard(Upload)));
        Assert.Single(Log.ToArray(), static entry => entry.Text.Contains("Failed fetching data"));
    }

    /// <summary>
    /// The rows go from a plain error to answers that arrive with status 200 and are wrong inside.
    /// In "a.!.c" the middle part can't be read, since "!" is no Base64Url character.
    /// </summary>
    [Theory]
    [InlineData(Login, 500, "Oops", "Code: 500")]
    [InlineData(Login, 200, "<html>", "RequestError <Parser>")]
    [InlineData(Login, 200, """{ "token": "" }""", "token is empty")]
    [InlineData(Login, 200, """{ "token": "a.!.c" }""", "token is unreadable")]
    [InlineData(Heads, 200, "[null]", "holds a null")]
    [InlineData(Heads, 200, """[{ "key": "importantData", "version": 1 }]""", "names only")]
    public void A_new_device_whose_login_fails_asks_after_five_seconds_and_tries_again(
        string route, int status, string body, string error)
    {
        ExpectError(error);
        Replace(route, Answer.Text(status, body));
        Start(seconds: 0);
        PlayUntil(static () => Account.IsErrorStatus);
        // The popup is due after five seconds: it must be missing after 4.5 and present after 6.5,
        // where the click below would fail on null.
        Play(4.5);
        Assert.Null(Nodes.First<NetworkErrorPopup>());
        Play(2);
        Assert.False(Profile.isReady);

        Mend();
        Nodes.First<NetworkErrorPopup>()!.retryButton.Click();
        PlayUntil(static () => Profile.isReady);
    }

    [Fact]
    public void A_device_with_a_save_plays_on_while_the_backend_stalls_and_catches_up_later()
    {
        ExpectError("RequestError <Timeout>");
        StartAndUpload(level: 10);
        Quit();
        // Every route stalls, so the profile can become ready only from what the device has
        // stored.
        server.Mishaps = static _ => Mishap.Stall;
        StartAndWait();
        PlayUntil(static () => UnbiasedTime.Synced);
        Reach(11);

        // Nothing is saved after this, so the game has to send level 11 again of its own accord.
        Mend();
        PlayUntil(() => LevelAtBackend() == 11);
    }

    [Fact]
    public void A_player_without_an_account_gets_one_with_the_first_upload()
    {
        // Is drops the query and so can't tell the check from the login itself; hence the search
        // for "checkOnly" in the whole address.
        server.Handler = call => call.Address.Contains("checkOnly") ? Answer.Text(200, "{}") : Backend.Handle(call);
        StartAndWait();
        Assert.Equal((Statuses.Online, null), (Account.Status, Account.VersionCollection));

        Reach(10);
        PlayUntil(() => LevelAtBackend() == 10);
    }

    [Fact]
    public void A_game_that_is_too_old_for_the_backend_says_so_and_sends_nothing()
    {
        // Only the middle part of the token has to be readable. It names protocol 38, while the
        // device below is given app version 1.37.0.
        string claims = Base64Url.EncodeToString("""{ "userId": "u", "protocolVersion": 38 }"""u8);
        Replace(Login, Answer.Text(200, $$"""{ "token": "a.{{claims}}.c" }"""));
        Device.Facts = Device.Facts with { AppVersion = "1.37.0" };
        new Node("UI").Add(new UIManager());
        // The manager is made before the start and must outlive the change of scenes to show the
        // popup.
        Nodes.First<UIManager>()!.Node.KeepAcrossScenes();
        StartAndWait();
        Assert.Equal(Statuses.ProtocolVersionMismatchError, Account.Status);
        Assert.NotNull(Nodes.First<ProtocolMismatchPopup>());

        bool failed = false;
        // A direct push must fail through its callback, without one request for heads or uploads
        // reaching the server.
        Account.PushUserData(Document, null, () => failed = true);
        Assert.Equal((true, 0, 0), (failed, Heard(Heads), Heard(Upload)));
    }

    [Fact]
    public void No_grant_is_lost_or_given_twice_when_its_deletion_fails_or_another_comes_meanwhile()
    {
        StartAndUpload(level: 10);
        string player = Player, coins = Core.Get<Inventory>()!.initialData.coinsItem;
        int before = Coins();
        Grant("first", 500);
        Replace(GrantsDeletion, new Answer(500, []));
        StartAgain();
        // The coins were given, but the failed deletion leaves the grant at the backend, so the
        // next start meets it again.
        Assert.Equal((500, 1), (Coins() - before, Backend.Grants(player).Count));

        server.Handler = call =>
        {
            // The second grant arrives just before the backend handles the deletion. Coins must
            // stay at 500: 1000 would mean the first was given twice, and a missing "second" that
            // the deletion took too much.
            if (Is(call, GrantsDeletion)) Grant("second", 7);
            return Backend.Handle(call);
        };
        StartAgain();
        Assert.Equal((500, "second"), (Coins() - before, Backend.Grants(player).Single().patch));

        int Coins() => Core.Get<Inventory>()!.GetInventoryItemByBaseGUID(coins)!.quantity;

        void Grant(string name, int quantity) =>
            Backend.AddGrant(player, name, new PatchData { guid = coins, value = { quantity = quantity } });

        void StartAgain()
        {
            // Quitting before the save is complete could lose the record of what was given.
            PlayUntil(static () => Saves.lastSaveRequestCompleted);
            Quit();
            int deletions = Heard(GrantsDeletion);
            StartAndWait();
            // Calls are kept over restarts, so a new deletion shows only as a higher count than
            // before the start.
            PlayUntil(() => Heard(GrantsDeletion) > deletions && Account.PatchState == default);
        }
    }

    [Fact]
    public void An_account_is_deleted_here_only_once_it_is_deleted_there()
    {
        StartAndUpload(level: 10);
        Replace(Deletion, new Answer(500, []));
        Account.TryDeleteUserData(null);
        PlayUntil(static () => Nodes.First<NetworkErrorPopup>() != null);
        Assert.Equal((10, 10), (Profile.CurrentLevel, LevelAtBackend()));

        Mend();
        // The old profile is ready too; comparing with it makes the wait last until the game has
        // built a new one.
        var old = Profile;
        Account.TryDeleteUserData(null);
        PlayUntil(() => Core.GetOrDefault<ProfileAssistant>() is { isReady: true } now && now != old);
        Assert.Equal((1, 0), (Profile.CurrentLevel, LevelAtBackend()));
    }

    [Fact]
    public void No_upload_brings_back_an_account_whose_deletion_is_slow_to_be_answered()
    {
        StartAndUpload(level: 10);
        // Only the answer stays away, while the backend does delete. Had the save of level 11 been
        // uploaded, the level there would be 11 and not 0.
        Spoil(Deletion, Mishap.Stall);
        Account.TryDeleteUserData(null);
        Reach(11);
        PlayFor(15);
        Assert.Equal(0, LevelAtBackend());
    }

    [Fact]
    public void Who_sits_down_during_the_login_of_another_does_not_get_that_players_account()
    {
        StartAndUpload(level: 10);
        string first = Player;
        Quit();

        Start(seconds: 0);
        // Stops the game in the middle of the login, so that the player changes while the first
        // one's token is still awaited.
        PlayUntil(() => Account.Status == Statuses.GetTovariToken);
        Backend.SignIn("second");
        SignIn("second");
        PlayUntil(static () => Core.GetOrDefault<ProfileAssistant>() is { isReady: true });
        Assert.Equal(("second", 1), (Player, Profile.CurrentLevel));

        Reach(6);
        PlayUntil(() => LevelAtBackend() == 6);
        Assert.Equal(10, ImportantData.Deserialize(Backend.Fetch(first, "importantData")?.Text)!.currentLevel);
    }

    /// <summary>
    /// A version may come quoted, bare or marked as weak, each giving 12; an empty tag counts as 0.
    /// </summary>
    [Theory]
    [InlineData("\"12\"", 12)]
    [InlineData("12", 12)]
    [InlineData("W/\"12\"", 12)]
    [InlineData("", 0)]
    public void A_fetched_part_brings_its_version_in_the_ETag(string tag, int version)
    {
        StartAndUpload(level: 10);
        Replace(Character, Answer.Text(200, "{}", tag));
        CharacterData? part = null;
        Account.FetchAndFillGenericData<CharacterData>(ESaveCaterogy.Character, fetched => part = fetched);
        PlayUntil(() => part != null);
        Assert.Equal(version, Account.VersionCollection!.GetHeadVersion(typeof(CharacterData)));
    }

    [Fact]
    public void With_pings_the_watch_tells_of_each_change_once()
    {
        StartAndWait();
        Configuration.SetBool("AllowPingToCheckConnection", true);
        var heard = new List<bool>();
        Core.Get<Connection>()!.OnConnectionChanged += heard.Add;
        Replace("GET /", new Answer(503, []));
        Connection.CheckForInternetConnection();
        // Three failed pings must give a single "false", and the first good one after Mend a
        // single "true".
        PlayUntil(() => Heard("GET /") == 3);

        Mend();
        PlayUntil(() => heard.Count == 2);
        Assert.Equal([false, true], heard);
    }

    void StartAndWait(string device = "desk")
    {
        Start(device, seconds: 0);
        PlayUntil(static () => Profile.isReady);
    }

    /// <summary>
    /// Returns only when no part is left unsent, so device and backend agree when a test starts to
    /// disturb them.
    /// </summary>
    void StartAndUpload(int level)
    {
        StartAndWait();
        Reach(level);
        SaveGameAssistant.SaveAll(forceUpload: true);
        PlayUntil(static () => Document.commonData.unsentParts == PersistedDataFlags.None);
    }

    /// <summary>
    /// Writes the level straight into the document and saves that part alone, without playing for
    /// it.
    /// </summary>
    static void Reach(int level)
    {
        Document.importantData.currentLevel = level;
        SaveGameAssistant.Save(ESaveCaterogy.Important, force: true);
    }

    void ReachElsewhere(int level) => ReachElsewhere(level, Player);

    /// <summary>
    /// Goes to the backend directly, so Heard doesn't count it. It passes the backend's present
    /// heads, as a device that is in step would.
    /// </summary>
    void ReachElsewhere(int level, string player) => Backend.Upload(player, "laptop", Backend.Heads(player),
        new Dictionary<string, string>
        {
            ["importantData"] = new ImportantData { currentLevel = level }.GetSaveData(),
        });

    static void PlayFor(double seconds)
    {
        double end = Time.Real + seconds;
        PlayUntil(() => Time.Real > end);
    }

    /// <summary>The backend never hears of that route; this answer comes instead.</summary>
    void Replace(string route, Answer answer) =>
        server.Handler = call => Is(call, route) ? answer : Backend.Handle(call);

    void Spoil(string route, Mishap mishap) => server.Mishaps = call => Is(call, route) ? mishap : Mishap.None;

    /// <summary>
    /// Restores answers and transport together but keeps the recorded calls.
    /// </summary>
    void Mend() => (server.Handler, server.Mishaps) = (Backend.Handle, static _ => Mishap.None);

    /// <summary>
    /// Counts from the start of the test, over all runs of the game, so compare two counts to see
    /// what is new.
    /// </summary>
    int Heard(string route) => server.Calls.Count(call => Is(call, route));

    static bool Is(HttpCall call, string route) => $"{call.Method} {call.Address.Split('?')[0]}" == route;
}
