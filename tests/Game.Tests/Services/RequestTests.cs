/*
 * Checks how requests end, with a result, a cached copy or an error, against a small server inside
 * the test. Answer waits on another thread for one connection and writes a raw HTTP reply; Send
 * steps the game loop on the test's own thread until one of the callbacks has come. Answer
 * therefore has to be called before Send, which doesn't return earlier.
 */
using System.Net;
using System.Net.Sockets;
using System.Text;

namespace Purlpaws.Tests.Services;

public sealed class RequestTests : GameTest
{
    /// <summary>
    /// Port 0 lets the system choose a free one; Address reads it back.
    /// </summary>
    readonly TcpListener server = new(IPAddress.Loopback, 0);
    /// <summary>
    /// Written by the answering thread and read by the test, hence volatile.
    /// </summary>
    volatile string asked = "";

    public RequestTests()
    {
        server.Start();
        new Node("Services").Add<Client>();
    }

    public override void Dispose()
    {
        server.Dispose();
        base.Dispose();
    }

    [Fact]
    public void Only_news_travel_and_the_last_copy_serves_when_nobody_answers()
    {
        Assert.Equal("OnlineWithRedownload: wool", Get("200 OK", "ETag: W/\"1\"\r\nContent-Length: 4\r\n\r\nwool"));
        Assert.DoesNotContain("If-None-Match", asked);

        // The reply has no body: the text comes from the copy kept with the first answer, whose
        // ETag is sent back as If-None-Match.
        Assert.Equal("OnlineNoChanges: wool", Get("304 Same"));
        Assert.Contains("If-None-Match: W/\"1\"\r\n", asked);

        // The answer breaks off.
        Assert.Equal("OfflineWithCache: wool", Get("200 OK", "Content-Length: 9\r\n\r\nsilk"));
        Assert.Equal("OnlineWithRedownload: silk", Get("200 OK", "Content-Length: 4\r\n\r\nsilk"));
        // A failed status is still an answer, so the cached silk does not step in as the wool did
        // for the broken transfer.
        Assert.Equal("None: RequestError <Network>: Request failed with status code 500", Get("500 No"));
    }

    [Fact]
    public void A_transfer_that_stands_still_is_given_up()
    {
        // Nobody calls Answer here: the listener lets the client connect, but nothing is ever sent
        // back.
        var request = Request<string>.Get(Address).SetMaxTime(0.5f);
        Send(request);
        Assert.Equal(RequestErrorType.Timeout, request.error?.type);
    }

    [Fact]
    public void An_answer_that_cannot_be_read_is_a_failure()
    {
        // The transfer itself succeeds; int.Parse throws on "wool", and that has to arrive as an
        // error of the request.
        var request = Request<int>.Get(Address).SetResultParser(int.Parse);
        Answer("HTTP/1.1 200 OK\r\nContent-Length: 4\r\n\r\nwool");
        Send(request);
        Assert.Equal(RequestErrorType.Parser, request.error?.type);
    }

    string Address => $"http://{server.LocalEndpoint}/yarn";

    /// <summary>How a cached request ends that gets this answer: with a text or with an error.</summary>
    string Get(string status, string rest = "\r\n")
    {
        // Each call makes a new request, so what is cached must outlive the request that fetched
        // it.
        var request = Request<string>.Get(Address).SetResultParser(static text => text).SetCacheableDownloadHandler();
        Answer($"HTTP/1.1 {status}\r\n{rest}");
        Send(request);
        return $"{request.cachableDownloadResult}: {request.error?.ToString() ?? request.result}";
    }

    void Answer(string answer) => Task.Run(() =>
    {
        // Closing the connection after the reply is what cuts off an answer that promised 9 bytes
        // and brought 4.
        using var connection = server.AcceptTcpClient();
        byte[] question = new byte[4096];
        asked = Encoding.UTF8.GetString(question, 0, connection.GetStream().Read(question));
        connection.GetStream().Write(Encoding.UTF8.GetBytes(answer));
    });

    static void Send<T>(Request<T> request)
    {
        bool succeeded = false, failed = false;
        Core.Get<Client>()!.Send(request, _ => succeeded = true, _ => failed = true);
        for (int i = 0; i < 5000 && !succeeded && !failed; i++)
        {
            GameLoop.Step();
            // The network needs real time, which the frames alone would not give it.
            Thread.Sleep(1);
        }
        // The request's own state must agree with the callback that was called.
        Assert.Equal(failed, request.isError);
        Assert.True(succeeded || failed);
    }
}
