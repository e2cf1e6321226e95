using System.Net;
using System.Net.Sockets;
using System.Text;

namespace Purlpaws.Tests;

public class HttpTests : EngineTest
{
    readonly TcpListener server = new(IPAddress.Loopback, 0);

    public HttpTests() => server.Start();

    public override void Dispose()
    {
        server.Dispose();
        base.Dispose();
    }

    string Address => $"http://{server.LocalEndpoint}/yarn";

    /// <summary>Answers one request with a text as it stands; gives the request as it came, as far as the end it looks for.</summary>
    async Task<string> Answer(string answer, string end = "\r\n\r\n")
    {
        using var connection = await server.AcceptTcpClientAsync();
        var stream = connection.GetStream();
        var request = new StringBuilder();
        byte[] part = new byte[4096];
        while (!request.ToString().Contains(end)) request.Append(Encoding.UTF8.GetString(part, 0, await stream.ReadAsync(part)));
        await stream.WriteAsync(Encoding.UTF8.GetBytes(answer));
        return request.ToString();
    }

    static void Finish(HttpRequest request) => Assert.True(SpinWait.SpinUntil(() => request.IsDone, 10_000), "The request never ended");

    [Fact]
    public void Headers_go_out_and_come_in_as_they_are()
    {
        var seen = Answer("HTTP/1.1 200 OK\r\nETag: no quotes\r\nContent-Length: 4\r\nContent-Type: odd;\r\n\r\nwool");
        using var request = HttpRequest.Get(Address);
        request.SetHeader("If-None-Match", "first");
        request.SetHeader("if-none-match", "W/no quotes");
        request.SetHeader("Content-Type", "application/json");
        request.Send();
        Finish(request);

        Assert.Contains("if-none-match: W/no quotes\r\n", seen.Result);
        Assert.DoesNotContain("first", seen.Result);
        Assert.Contains("Content-Type: application/json\r\n", seen.Result);
        Assert.Equal((HttpFailure.None, 200, "wool", 4L, 1f), (request.Failure, request.Status, request.Text, request.ReceivedBytes, request.Progress));
        Assert.Equal("no quotes", request.ResponseHeaders["etag"]);
        Assert.Equal("odd;", request.ResponseHeaders["Content-Type"]);
    }

    [Fact]
    public void A_form_carries_fields_and_files()
    {
        var seen = Answer("HTTP/1.1 200 OK\r\nContent-Length: 0\r\n\r\n", end: "PNG!");
        using var request = HttpRequest.PostParts(Address, [new("name", "Tom"u8.ToArray()), new("photo", "PNG!"u8.ToArray(), "cat.png", "image/png")]);
        request.Send();
        Finish(request);
        Assert.Matches("(?s)multipart/form-data.*name=name.*Tom.*image/png.*filename=cat.png.*PNG!", seen.Result);
    }

    [Theory]
    [InlineData("HTTP/1.1 404 Lost\r\nContent-Length: 4\r\n\r\nknot", HttpFailure.Status, 404, "knot")]
    [InlineData("HTTP/1.1 304 Same\r\n\r\n", HttpFailure.None, 304, "")]
    [InlineData("HTTP/1.1 200 OK\r\nContent-Length: 9\r\n\r\nwool", HttpFailure.Connection, 200, "wool")]
    [InlineData("meow\r\n\r\n", HttpFailure.Connection, 0, "")]
    public void A_failure_tells_its_kind_and_what_has_come(string answer, HttpFailure failure, int status, string body)
    {
        _ = Answer(answer);
        var request = HttpRequest.Get(Address);
        request.Send();
        Finish(request);
        request.Dispose();
        Assert.Equal((failure, status, body), (request.Failure, request.Status, request.Text));
        Assert.Equal(failure == HttpFailure.None, request.Error == "");
    }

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
    public void A_receiver_gets_the_body_in_pieces_and_may_refuse_the_rest()
    {
        _ = Answer("HTTP/1.1 200 OK\r\nContent-Length: 50000\r\n\r\n" + new string('x', 50000));
        int got = 0;
        using var request = new HttpRequest(HttpMethod.Get, Address) { Receiver = piece => (got += piece.Length) < 20000 };
        request.Send();
        Finish(request);
        Assert.Equal(HttpFailure.Data, request.Failure);
        Assert.InRange(got, 20000, 49999);
        Assert.Empty(request.Body);
    }

    [Fact]
    public async Task Progress_moves_while_a_body_goes_out_and_an_aborted_request_reports_nothing()
    {
        var accepted = server.AcceptTcpClientAsync();
        var request = HttpRequest.Put(Address, new byte[50_000_000]);
        request.Send();
        using var connection = await accepted.ConfigureAwait(false);
        byte[] part = new byte[5_000_000];
        await connection.GetStream().ReadExactlyAsync(part).ConfigureAwait(false);
        float first = request.Progress;
        await connection.GetStream().ReadExactlyAsync(part).ConfigureAwait(false);
        Assert.True(SpinWait.SpinUntil(() => request.Progress > first, 10_000));
        Assert.InRange(request.Progress, 0.05f, 0.49f);

        request.Abort();
        Thread.Sleep(50);
        Assert.False(request.IsDone);
        Assert.Equal((HttpFailure.None, 0), (request.Failure, request.Status));
    }
}
