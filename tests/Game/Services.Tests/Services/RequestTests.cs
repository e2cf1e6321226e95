/*
 * Checks web requests against a server inside the test process: caching, offline use, failures,
 * what is sent, and how requests end. Run sends a request through the client and plays frames
 * until a callback comes; GetCached scripts one reply, uses Run and puts the outcome into a text.
 * The server's Handler chooses the reply, Mishaps spoils the transfer, and Heard is the latest
 * call it received. Within a caching test the steps build on each other, as each finds the copy
 * and tag left by the one before.
 */
using System.IO.Compression;
using System.Text;

namespace Purlpaws.Tests.Services;

public sealed class RequestTests : GameTest
{
    readonly LoopbackServer server = new(static _ => Answer.Text(200, "wool"));
    readonly Client client;

    public RequestTests()
    {
        client = new Node("Client").Add<Client>();
        new Node("Connection").Add<Connection>();
    }

    string Address => server.Address + "yarn";
    HttpCall Heard => server.Calls[^1];

    public override void Dispose()
    {
        server.Dispose();
        base.Dispose();
    }

    [Fact]
    public void Only_news_travel_and_no_mishap_costs_the_last_good_copy()
    {
        Assert.Equal("OnlineWithRedownload: 1", GetCached(Answer.Text(200, "1", "W/\"a\"")));
        Assert.Null(Heard.Header("If-None-Match"));
        // The 304 has no body, so the "1" must come from the stored copy, whose tag went out with
        // this request.
        Assert.Equal("OnlineNoChanges: 1", GetCached(new Answer(304, [])));
        Assert.Equal("W/\"a\"", Heard.Header("If-None-Match"));

        // A server error, a cut transfer, a body one byte over the limit and a text that is no
        // number follow. They carry the tag "b", so a wrongly stored one would show in the check
        // of copy and tag below.
        Assert.Equal("None: Network", GetCached(Answer.Text(500, "2", "b")));
        Assert.Equal("None: Network", GetCached(Answer.Text(200, "2222", "b"), Mishap.Cut));
        Assert.Equal("None: Network", GetCached(new Answer(200, new byte[HttpRequest.MaxBodyBytes + 1], "b")));
        Assert.Equal("OnlineWithRedownload: Parser", GetCached(Answer.Text(200, "<html>", "b")));
        Assert.Equal(("1", "W/\"a\""),
            (TextCacheableDownloadHandler.LoadText(Address), CacheableDownloadHandler.GetCacheEtag(Address)));

        // This answer has no tag, so storing it must also remove the old one. Otherwise the next
        // request would send the tag of a text that is gone, and a 304 would confirm the wrong
        // copy.
        Assert.Equal("OnlineWithRedownload: 3", GetCached(Answer.Text(200, "3")));
        GetCached(Answer.Text(200, "3"));
        Assert.Null(Heard.Header("If-None-Match"));
    }

    [Fact]
    public void Offline_the_stored_copy_serves_in_the_same_frame_and_without_one_the_transfer_counts()
    {
        Connection.SetOfflineModeForSeconds(1000);
        // Nothing is stored yet, so even in offline mode the transfer's result is used.
        Assert.Equal("OnlineWithRedownload: 1", GetCached(Answer.Text(200, "1")));

        int frame = Time.Frame;
        // The copy answers although the server stalls, and the unchanged frame number shows that
        // nothing was waited for.
        Assert.Equal("OfflineWithCache: 1", GetCached(Answer.Text(200, "2"), Mishap.Stall));
        Assert.Equal(frame, Time.Frame);

        // A text without its tag file does not count as a stored copy.
        File.Delete(CacheableDownloadHandler.GetCachePath(Address) + CacheableDownloadHandler.ETAG_POSTFIX);
        Assert.Null(TextCacheableDownloadHandler.LoadText(Address));
    }

    /// <summary>
    /// The limit lies between 399 and 400. The empty text in the first row is a prefix of anything,
    /// so isError carries the check there.
    /// </summary>
    [Theory]
    [InlineData(399, Mishap.None, "")]
    [InlineData(400, Mishap.None, "RequestError <Network>: Request failed with status code 400")]
    [InlineData(200, Mishap.Cut, "RequestError <Network>: ")]
    [InlineData(200, Mishap.Stall, "RequestError <Timeout>")]
    public void An_exchange_fails_by_its_status_or_on_the_way(int status, Mishap mishap, string error)
    {
        (server.Handler, server.Mishaps) = (_ => Answer.Text(status, "wool"), _ => mishap);
        var request = Run(Request<string>.Get(Address));
        Assert.Equal(error != "", request.isError);
        Assert.StartsWith(error, request.error?.ToString() ?? "");
        // With no limit set on the request, a stalled transfer is given up after 20 seconds.
        if (mishap == Mishap.Stall) Assert.InRange(Time.Real, 20, 21);
    }

    [Fact]
    public void A_transfer_that_brings_too_little_is_given_up_even_without_a_limit_on_standing_still()
    {
        server.Mishaps = static _ => Mishap.Stall;
        // The zero takes away the time limit, so the one on downloaded bytes has to end the
        // stalled transfer after its 2 seconds.
        var request = Run(Request<string>.Get(Address).SetMaxTime(0).SetDownloadedBytesTimeout(2, 100));
        Assert.Equal(RequestErrorType.Timeout, request.error?.type);
        Assert.InRange(Time.Real, 2, 2.1);
    }

    [Fact]
    public void Queries_headers_and_bodies_arrive_as_they_were_meant()
    {
        var query = new Dictionary<string, string> { ["a"] = "x y", ["b"] = "1&admin=1#" };
        Run(Request<string>.Get(Address + " ball", query).SetRequestHeader("Cache-Control", "public"));
        // The & and # in the value are escaped, so it stays the value of "b" and adds no
        // parameter. The caller's Cache-Control is overruled, as the next check shows.
        Assert.Equal("/yarn%20ball?a=x%20y&b=1%26admin%3D1%23", Heard.Address);
        Assert.Equal(("max-age=0, no-cache, no-store", "no-cache"),
            (Heard.Header("Cache-Control"), Heard.Header("Pragma")));

        Run(Request<string>.PatchJSON(Address, "{}"));
        Assert.Equal(("PATCH", "application/json", "gzip"),
            (Heard.Method, Heard.Header("Content-Type"), Heard.Header("Content-Encoding")));
        // A JSON patch is sent compressed, so the body has to be unpacked before it can be
        // compared.
        var unpacked = new GZipStream(new MemoryStream(Heard.Body), CompressionMode.Decompress);
        Assert.Equal("{}", new StreamReader(unpacked).ReadToEnd());

        Run(Request<string>.Post(Address, new HttpForm().AddField("cat", "Tom & Co")));
        // Forms write a space as a plus sign, unlike the %20 in the query above.
        Assert.Equal("cat=Tom+%26+Co", Encoding.UTF8.GetString(Heard.Body));

        // A deletion has no download handler, so the parser is called with null and its true
        // becomes the result.
        var deletion = Run(Request<bool>.Delete(Address).SetResultParser(static handler => handler == null));
        Assert.Equal((true, null), (deletion.result, deletion.rawResult));
    }

    [Fact]
    public void A_request_waits_for_its_requirement()
    {
        // The requirement holds after 16 seconds, later than the limit of 15. The request still
        // succeeds, so the wait does not count towards its time.
        var request = Run(Request<string>.Get(Address).SetMaxTime(15).SetRequirement(static () => Time.Real > 16));
        Assert.Equal("wool", request.rawResult);
        Assert.True(Time.Real > 16);
    }

    [Fact]
    public void A_sequence_ends_at_its_first_failure()
    {
        // The status is taken from the path: "/404" without its slash gives 404.
        server.Handler = static call => new Answer(int.Parse(call.Address[1..]), []);
        var requests = Array.ConvertAll([200, 404, 200], status => Request<string>.Get(server.Address + status));
        Request<string>? failed = null;
        client.Sequence(requests, static () => Assert.Fail(), request => failed = request);
        LoopbackServer.PlayUntil(() => failed != null);

        Assert.Same(requests[1], failed);
        // The third request must not reach the server once the second has failed.
        Assert.Equal(2, server.Calls.Count);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Nobody_hears_of_a_request_that_was_aborted_or_lost_its_client(bool abort)
    {
        // The stall keeps the request under way while it is aborted or loses its client.
        server.Mishaps = static _ => Mishap.Stall;
        var request = Request<string>.Get(Address);
        int heard = 0;
        // The routine runs on a node of its own, so destroying the client does not simply end it
        // along with the client. It must finish by itself, call nobody and let go of the web
        // request.
        var caller = new Node("Caller").Add<SingleCoroutineBehaviour>();
        var waiting = caller.StartRoutine(client.SendRoutine(request, _ => heard++, _ => heard++));
        if (abort) request.Abort();
        else client.Node.Destroy();
        GameLoop.Step(3);

        Assert.Equal((true, 0, null), (waiting.IsDone, heard, request.webRequest));
    }

    /// <summary>How a cached request for a number ends when this answer comes.</summary>
    string GetCached(Answer answer, Mishap mishap = Mishap.None)
    {
        (server.Handler, server.Mishaps) = (_ => answer, _ => mishap);
        var request = Run(Request<int>.Get(Address).SetTextParser(int.Parse).SetCacheableDownloadHandler());
        // An error's type takes the place of the number. A text that does not parse gives
        // "OnlineWithRedownload: Parser", because the download itself went well.
        object outcome = request.error?.type ?? (object)request.result;
        return $"{request.cacheableDownloadHandler!.cachableDownloadResult}: {outcome}";
    }

    Request<T> Run<T>(Request<T> request)
    {
        // Null means that no callback has come yet. Afterwards the callback that came must agree
        // with isError, and the request must be disposed of in both cases.
        bool? failed = null;
        client.Send(request, _ => failed = false, _ => failed = true);
        LoopbackServer.PlayUntil(() => failed != null);
        Assert.Equal((request.isError, true), (failed, request.wasDisposed));
        return request;
    }
}
