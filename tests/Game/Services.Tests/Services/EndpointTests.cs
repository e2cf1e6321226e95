/*
 * Checks the addresses, headers and bodies of requests to the backend and how their answers are
 * parsed. Exchange sets the answer of a loopback server, sends a request through the Client made
 * in the constructor and plays the game until the request is disposed; Heard then shows what
 * arrived. Other tests need no exchange and only build addresses or parse data.
 */
using System.Text;
using System.Text.Json;

namespace Purlpaws.Tests.Services;

public sealed class EndpointTests : GameTest
{
    /// <summary>
    /// Answers 404 until Exchange puts in a handler of its own.
    /// </summary>
    readonly LoopbackServer server = new(static _ => new Answer(404, []));

    public EndpointTests()
    {
        new Node("Client").Add<Client>();
        Use(ServerApi.TovariUri, server.Address);
    }

    /// <summary>
    /// The latest call; reading it before one has arrived throws.
    /// </summary>
    HttpCall Heard => server.Calls[^1];

    public override void Dispose()
    {
        server.Dispose();
        base.Dispose();
    }

    /// <summary>
    /// The parameter is joined with &amp; if the ? has text on both sides; "a?" and "?a" get a
    /// further ? instead.
    /// </summary>
    [Theory]
    [InlineData("a", "a?n=v")]
    [InlineData("a?b=c", "a?b=c&n=v")]
    [InlineData("a?", "a??n=v")]
    [InlineData("?a", "?a?n=v")]
    public void A_parameter_joins_the_query_or_begins_it(string url, string joined) =>
        Assert.Equal(joined, ServerApi.AddParamToURL(url, "n", "v"));

    [Fact]
    public void The_backends_address_names_the_environment_and_is_formatted_only_once()
    {
        // One formatting turns {0} into Release and {{v}} into {v}, whose braces are then escaped
        // as %7B and %7D. A second formatting would meet {v} and fail.
        Use(ServerApi.TovariUri, "http://cats/{0}/{{v}}/");
        Assert.Equal("http://cats/Release/%7Bv%7D/vote/w/count", FashionWeekAPI.ParticipantsCount("w").url);
        Assert.EndsWith("/me/data/questProgressData/7/",
            BackendHelper.GetGenericUserDataRequest<QuestProgressData>("", ESaveCaterogy.Quest, 7).url);
    }

    [Theory]
    [InlineData("""{ "formatVersion": "2", "content": { "Levels": LEVELS } }""")]
    [InlineData("""{ "Levels": LEVELS }""")]
    public void A_content_map_of_either_format_gets_the_addresses_of_its_files(string map)
    {
        AllowError("Old content map format");
        Use(ServerApi.DlcUrl, server.Address + "dlc");
        ServerApi.SetDlcVersion("v9");
        var request = Exchange(ServerApi.FetchContentMap(),
            map.Replace("LEVELS", """{ "version": "3", "content": [null, { "file": "a.json" }] }"""));

        ServerApi.FixContentMapURLs(request);
        // Single passes only if the null entry in the list has been dropped.
        Assert.EndsWith("/dlc/android/v9/levels/3/a.json", request.result![Domain.Levels].content.Single().url);
    }

    [Fact]
    public void Grants_add_up_however_often_they_are_asked()
    {
        var grants = AdminPatchData.Deserialize(DotNetJsonParser.Serialize(new[] { Grant(1, 2), Grant(2, 3) }));
        // The grant with timestamp 2 is listed before the one with timestamp 1, although it was
        // passed in last.
        Assert.Equal("guid yarn with qauntity 3\nguid yarn with qauntity 2\n", grants.ToString());
        // Quantities 2 and 3 make 5. The sum is asked for twice because adding into the stored
        // patches would give more the second time.
        Assert.Equal((5, 5), (grants.GetUpdatedItems()["yarn"].quantity, grants.GetUpdatedItems()["yarn"].quantity));
        Assert.ThrowsAny<JsonException>(static () => AdminPatchData.Deserialize("""[{ "patch": "[null]" }]"""));

        static Patch Grant(long timestamp, int quantity) => new()
        {
            timestamp = timestamp,
            patch = $$"""[{ "guid": "yarn", "value": { "quantity": {{quantity}} } }]""",
        };
    }

    [Fact]
    public void Versions_of_unknown_parts_are_passed_over()
    {
        ExpectError("No type for hats");
        // One unknown part and a known one at version 0 still count as empty, yet conversion to a
        // version pair must throw.
        var heads = new HeadVersionCollection([new("hats", 3), new("importantData", 0)]);
        Assert.Equal((true, false), (heads.IsEmpty, heads.HoldsAllParts));
        Assert.Throws<HeadVersionCollectionNoTypeException>(heads.ToVersionPair);
    }

    [Fact]
    public void The_contests_rows_keep_their_order_and_the_short_ones_are_left_out()
    {
        var rows = Exchange(FashionWeekAPI.AboveScoreParticipants("w1", 10, 20, 5, "key"),
            """{ "9": ["bow", "12"], "2": ["hat"], "3": null, "4": ["cape", "many"] }""");

        // Row 2 has just one value and row 3 is null, so both are dropped; "many" is no number and
        // becomes 0. Row 9 stays before row 4, as in the answer, without sorting.
        Assert.Equal([new(9, "bow", 12), new(4, "cape", 0)], rows.result!);
        Assert.Equal(("/vote/w1/byscore?&limit=10&offset=20&min=5", "Bearer key"),
            (Heard.Address, Heard.Header("Authorization")));
    }

    [Fact]
    public void The_contest_counts_without_a_token_and_a_look_cannot_lead_to_another_route()
    {
        Assert.Equal(7, Exchange(FashionWeekAPI.ParticipantsWithScoreCount("w1", 3), "[7, 1]").result);
        Assert.Equal(("/vote/w1/count?&min=3", null), (Heard.Address, Heard.Header("Authorization")));

        var stats = Exchange(FashionWeekAPI.CatLookPosition("w1", "../../me"),
            """{ "look": "bow", "voted": 2.5, "score": 3, "rank": 4, "of": 9 }""");
        Assert.Equal("Look: bow  Voted: 2.5 Score: 3 Rank: 4 of 9", stats.result!.ToString());
        // The slashes are escaped, so the look stays a single segment of the path.
        Assert.Equal("/vote/w1/get/..%2F..%2Fme", Heard.Address);

        Exchange(FashionWeekAPI.Vote("w1", new Dictionary<string, int> { ["bow"] = 2 }), "");
        Assert.Equal(("POST", """{"bow":2}"""), (Heard.Method, Encoding.UTF8.GetString(Heard.Body)));
        // An empty object must surface here as an error, not as an empty result.
        Assert.True(Exchange(FashionWeekAPI.GetContestants("w1", 9), "{}").isError);
    }

    static void Use(EnvString setting, string value) => setting.SetAndroid(PurlpawsEnvironment.envType, value);

    /// <summary>
    /// The handler has to be in place before Send. The answer comes in while the game plays, so
    /// result and isError are to be read only after the wait.
    /// </summary>
    Request<T> Exchange<T>(Request<T> request, string answer)
    {
        server.Handler = _ => Answer.Text(200, answer);
        Core.Get<Client>()!.Send(request, null);
        LoopbackServer.PlayUntil(() => request.wasDisposed);
        return request;
    }
}
