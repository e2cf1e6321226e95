/*
 * Checks HTTP requests against a bare TCP listener on this machine, which can send answers that a
 * proper web server would not. A test first calls Answer, which serves one connection on another
 * thread, then sends its request and waits in Finish until it is done. What the server received is
 * handed back through one shared field. The last test accepts the connection itself, to control
 * how fast the body is read.
 */
using System.Net;
using System.Net.Sockets;
using System.Text;

namespace Purlpaws.Tests;

public class HttpTests : EngineTest
{
    /// <summary>
    /// Port 0 lets the system choose a free port. The address is therefore known only after Start,
    /// which the constructor calls.
    /// </summary>
    readonly TcpListener server = new(IPAddress.Loopback, 0);
    /// <summary>
    /// Written by the answering thread and read by the test, hence volatile.
    /// </summary>
    volatile string seen = "";

    public HttpTests() => server.Start();

    public override void Dispose()
    {
        server.Dispose();
        base.Dispose();
    }

    string Address => $"http://{server.LocalEndpoint}/yarn";

    /// <summary>Reads one request up to an end into <see cref="seen"/> and answers with a text as it stands.</summary>
    void Answer(string answer, string end = "\r\n\r\n") => Task.Run(() =>
    {
        // Leaving this block closes the connection. An answer that promises more bytes than it has
        // is cut short that way, instead of leaving the client waiting.
        using var connection = server.AcceptTcpClient();
        var stream = connection.GetStream();
        // A request may arrive in several reads, so the pieces are joined before the end is looked
        // for.
        var request = new StringBuilder();
        byte[] part = new byte[4096];
        while (!request.ToString().Contains(end)) request.Append(Encoding.UTF8.GetString(part, 0, stream.Read(part)));
        // Must be set before the answer goes out, because the test may read it as soon as the
        // request is done.
        seen = request.ToString();
        stream.Write(Encoding.UTF8.GetBytes(answer));
    });

    static void Finish(HttpRequest request) =>
        Assert.True(SpinWait.SpinUntil(() => request.IsDone, 10_000), "The request never ended");

    [Fact]
    public void Headers_go_out_and_come_in_as_they_are()
    {
        Answer("HTTP/1.1 200 OK\r\nETag: no quotes\r\nContent-Length: 4\r\nContent-Type: odd;\r\n\r\nwool");
        using var request = HttpRequest.Get(Address);
        request.SetHeader("If-None-Match", "first");
        // Names match whatever their case: this value replaces the first one, and the header goes
        // out once.
        request.SetHeader("if-none-match", "W/no quotes");
        request.SetHeader("Content-Type", "application/json");
        request.Send();
        Finish(request);

        Assert.Contains("If-None-Match: W/no quotes\r\n", seen);
        Assert.DoesNotContain("first", seen);
        Assert.Contains("Content-Type: application/json\r\n", seen);
        Assert.Equal((HttpFailure.None, 200, "wool", 4L, 1f),
            (request.Failure, request.Status, request.Text, request.ReceivedBytes, request.Progress));
        Assert.Equal("no quotes", request.ResponseHeaders["etag"]);
        Assert.Equal("odd;", request.ResponseHeaders["Content-Type"]);
    }

    [Fact]
    public void A_form_carries_fields_and_files()
    {
        // The default end is the blank line after the headers, which comes before the parts.
        // Reading has to go on to the content of the last one.
        Answer("HTTP/1.1 200 OK\r\nContent-Length: 0\r\n\r\n", end: "PNG!");
        using var request = HttpRequest.PostParts(Address,
            [new("name", "Tom"u8.ToArray()), new("photo", "PNG!"u8.ToArray(), "cat.png", "image/png")]);
        request.Send();
        Finish(request);
        Assert.Matches("(?s)multipart/form-data.*name=name.*Tom.*image/png.*filename=cat.png.*PNG!", seen);
    }

    /// <summary>
    /// A 404 is a failure that keeps its body, while a 304 is none. Four bytes where nine were
    /// promised fail as a connection, but the status and the bytes that came stay readable. Without
    /// a valid status line the status is 0.
    /// </summary>
    [Theory]
    [InlineData("HTTP/1.1 404 Lost\r\nContent-Length: 4\r\n\r\nknot", HttpFailure.Status, 404, "knot")]
    [InlineData("HTTP/1.1 304 Same\r\n\r\n", HttpFailure.None, 304, "")]
    [InlineData("HTTP/1.1 200 OK\r\nContent-Length: 9\r\n\r\nwool", HttpFailure.Connection, 200, "wool")]
    [InlineData("meow\r\n\r\n", HttpFailure.Connection, 0, "")]
    public void A_failure_tells_its_kind_and_what_has_come(string answer, HttpFailure failure, int status, string body)
    {
        Answer(answer);
        var request = HttpRequest.Get(Address);
        request.Send();
        Finish(request);
        // The results are read after this on purpose: they have to outlive the request.
        request.Dispose();
        Assert.Equal((failure, status, body), (request.Failure, request.Status, request.Text));
        Assert.Equal(failure == HttpFailure.None, request.Error == "");
    }

    /// <summary>
    /// A refused port, a malformed address and a foreign scheme are all reported through Failure,
    /// not thrown by Get or Send.
    /// </summary>
    [Theory]
    [InlineData("http://127.0.0.1:1/")]
    [InlineData("not an address")]
    [InlineData("file:///etc/hostname")]
    public void Where_nobody_answers_the_connection_fails(string address)
    {
        using var request = HttpRequest.Get(address);
        request.Send();
        Finish(request);
        Assert.Equal(HttpFailure.Connection, request.Failure);
        Assert.NotEqual("", request.Error);
    }

    [Fact]
    public void No_request_leaves_the_machine_without_encryption()
    {
        // Plain http works for the loopback address of the other tests; for any other host the
        // error must point to https.
        using var request = HttpRequest.Get("http://host.example/");
        request.Send();
        Finish(request);
        Assert.Equal(HttpFailure.Connection, request.Failure);
        Assert.Contains("https", request.Error);
    }

    [Fact]
    public void A_receiver_gets_the_body_in_pieces_and_may_refuse_the_rest()
    {
        Answer("HTTP/1.1 200 OK\r\nContent-Length: 50000\r\n\r\n" + new string('x', 50000));
        int got = 0;
        // Returning false ends the transfer, here once 20000 bytes have come. Pieces given to a
        // receiver are not collected in Body.
        using var request =
            new HttpRequest(HttpMethod.Get, Address) { Receiver = piece => (got += piece.Length) < 20000 };
        request.Send();
        Finish(request);
        Assert.Equal(HttpFailure.Data, request.Failure);
        Assert.InRange(got, 20000, 49999);
        Assert.Empty(request.Body);
    }

    [Fact]
    public void Progress_moves_while_a_body_goes_out_and_an_aborted_request_reports_nothing()
    {
        // The body is far larger than what the test reads, so the upload is still under way when
        // progress is compared.
        var request = HttpRequest.Put(Address, new byte[50_000_000]);
        request.Send();
        using var connection = server.AcceptTcpClient();
        byte[] part = new byte[5_000_000];
        connection.GetStream().ReadExactly(part);
        float first = request.Progress;
        connection.GetStream().ReadExactly(part);
        Assert.True(SpinWait.SpinUntil(() => request.Progress > first, 10_000));
        Assert.InRange(request.Progress, 0.05f, 0.49f);

        request.Abort();
        // Leaves time for a late report to show up. An aborted request stays not done, so code
        // that waits for IsDone would wait in vain.
        Thread.Sleep(50);
        Assert.False(request.IsDone);
        Assert.Equal((HttpFailure.None, 0), (request.Failure, request.Status));
    }
}
