/*
 * Checks the local backend: login and tokens, refused uploads, versions, locking and added routes.
 * Ask hands a call straight to Handle without a network, and LogIn trades a platform token for the
 * backend's own token, which Ask then sends as a bearer token. Tests of uploading and locking go
 * below the routes and call Upload and Lock directly.
 */
using System.Text;

namespace Purlpaws.Tests.Services;

public sealed class LocalBackendTests : GameTest
{
    static LocalBackend Backend => LocalBackend.Open();

    [Theory]
    [InlineData("GET", "/me/data/")]
    [InlineData("GET", "/me/data/importantData/")]
    [InlineData("PATCH", "/me/data/")]
    [InlineData("GET", "/me/data/adminPatches")]
    [InlineData("DELETE", "/me/data/adminPatches")]
    [InlineData("DELETE", "/me")]
    public void Nothing_of_a_player_is_served_without_a_valid_token(string method, string path)
    {
        string[] own = LogIn("tom").Split('.'), other = LogIn("kitty").Split('.');
        // In turn: no token, a malformed one, tom's token with kitty's middle part, and a platform
        // token that was not traded at login.
        string[] forged = ["", "a.b.c", $"{own[0]}.{other[1]}.{own[2]}", LocalTokens.PlatformToken("tom")];
        Assert.All(forged, token => Assert.Equal(401, Ask(method, path, token).Status));

        MoveClock(TimeSpan.FromDays(365));
        // The routes may answer with different statuses here, so only 401 is ruled out. A token
        // must outlast 365 days but not 4015.
        Assert.NotEqual(401, Ask(method, path, string.Join('.', own)).Status);
        MoveClock(TimeSpan.FromDays(3650));
        Assert.Equal(401, Ask(method, path, string.Join('.', own)).Status);
    }

    [Fact]
    public void An_id_alone_opens_no_account()
    {
        // The token was issued for kitty, so it cannot vouch for the id tom.
        var login = new OrvantaAuthData { orvantaId = "tom", orvantaToken = LocalTokens.PlatformToken("kitty") };
        Assert.Equal(401, Ask("POST", "/auth/orvanta", body: DotNetJsonParser.Serialize(login)).Status);
    }

    [Theory]
    [InlineData("""{ "importantData": { "value": "", "version": 1 } }""", 200)]
    [InlineData("""{ "importantData": { "value": "{}", "version": 0 } }""", 409)]
    [InlineData("""{ "importantData": { "value": "{ \"cut", "version": 1 } }""", 400)]
    [InlineData("""{ "importantData": { "value": "null", "version": 1 } }""", 400)]
    [InlineData("[]", 400)]
    public void No_part_is_overwritten_by_an_empty_older_or_broken_one(string upload, int status)
    {
        string token = LogIn("tom");
        // This upload names no version and is stored as version 1. The cases build on that: 1 is
        // current, 0 is outdated and gets 409.
        Ask("PATCH", "/me/data/", token, """{ "importantData": { "value": "{\"currentLevel\":7}" } }""");

        Assert.Equal(status, Ask("PATCH", "/me/data/", token, upload).Status);
        // This holds even for the case answered with 200: an empty value is accepted but leaves
        // the stored part as it was.
        Assert.Equal((1, """{"currentLevel":7}"""), Backend.Fetch("tom", "importantData"));
        Assert.Equal(304, Ask("GET", "/me/data/importantData/1/", token, known: "1").Status);
        Assert.Equal(404, Ask("GET", "/me/data/importantData/", LogIn("kitty")).Status);
        // Kitty has no such part herself, and the escaped slashes must not lead her into tom's
        // folder.
        Assert.Equal(404, Ask("GET", "/me/data/..%2Ftom%2FimportantData/", LogIn("kitty")).Status);
    }

    [Fact]
    public void An_upload_counts_although_another_program_still_reads_what_it_replaces()
    {
        Assert.NotNull(Upload("{}"));
        // Only Windows refuses to delete a file that is read; a folder of its name is in the way everywhere.
        string outdated = Path.Combine(Backend.Home("tom"), "importantData.1.json");
        File.Delete(outdated);
        Directory.CreateDirectory(outdated);
        // The folder now blocks the removal of version 1, which must not cost the new upload its
        // success.
        Assert.NotNull(Upload("{}"));

        static VersionKeyPair[]? Upload(string text) => Backend.Upload("tom", "desk", Backend.Heads("tom"),
            new Dictionary<string, string> { ["importantData"] = text });
    }

    [Fact]
    public void Who_waits_in_vain_for_a_folder_is_told_so_in_time()
    {
        using var others = LocalBackend.Lock(Folders.Data);
        long start = Environment.TickCount64;
        Assert.Throws<IOException>(() => LocalBackend.Lock(Folders.Data, seconds: 2));
        // The lower bound shows that Lock did wait; the upper one leaves a slow machine room
        // beyond the two seconds.
        Assert.InRange(Environment.TickCount64 - start, 1000, 20_000);
    }

    [Fact]
    public void A_feature_adds_routes_of_its_own()
    {
        // The call's indexer serves both the {shelf} segment of the path and the query value min.
        LocalBackend.Map("GET", "basket/{shelf}/count",
            static call => BackendCall.Json(new[] { call.Player, call["shelf"], call["min"] }));

        // The token check covers added routes too, though the handler does nothing for it.
        Assert.Equal(401, Ask("GET", "/basket/top/count").Status);
        Assert.Equal("""["tom","a/b","3"]""",
            Encoding.UTF8.GetString(Ask("GET", "/basket/a%2Fb/count?&min=3", LogIn("tom")).Body));
    }

    static string LogIn(string player)
    {
        var login = new OrvantaAuthData { orvantaId = player, orvantaToken = LocalTokens.PlatformToken(player) };
        var answer = Ask("POST", "/auth/orvanta", body: DotNetJsonParser.Serialize(login));
        return DotNetJsonParser.Deserialize<AuthMessage>(Encoding.UTF8.GetString(answer.Body))!.token!;
    }

    static Answer Ask(string method, string path, string token = "", string body = "", string known = "0")
    {
        var headers = new Dictionary<string, string> { ["If-None-Match"] = known };
        // An empty token sends no header at all, which is how the tests call without a login.
        if (token != "") headers["Authorization"] = "Bearer " + token;
        return Backend.Handle(new HttpCall(method, path, headers, Encoding.UTF8.GetBytes(body)));
    }
}
