using System.Collections.Concurrent;
using System.Net;
using System.Net.Sockets;
using System.Text;

namespace Purlpaws.Tests.Services;

/// <summary>What happens to an answer on its way.</summary>
public enum Mishap
{
    None,

    /// <summary>The server hears the request, and nothing ever comes back.</summary>
    Stall,

    /// <summary>The connection ends in the middle of the body.</summary>
    Cut,
}

/// <summary>A real HTTP server on this machine, in front of a handler that a test can change at any time.</summary>
public sealed class LoopbackServer : IDisposable
{
    static readonly List<Socket> stalled = new();

    readonly TcpListener listener = new(IPAddress.Loopback, 0);
    readonly ConcurrentQueue<HttpCall> calls = new();
    readonly List<(TcpClient Connection, Thread Thread)> served = new();
    readonly Thread listening;

    /// <param name="handler">Gets calls whose address is the path from "/" on, with the query.</param>
    public LoopbackServer(Func<HttpCall, Answer> handler)
    {
        Handler = handler;
        listener.Start();
        Address = $"http://{listener.LocalEndpoint}/";
        listening = Begin(Listen);
    }

    /// <summary>Ends in "/".</summary>
    public string Address { get; }

    public Func<HttpCall, Answer> Handler { get; set; }
    public Func<HttpCall, Mishap> Mishaps { get; set; } = static _ => Mishap.None;

    /// <summary>All that it has heard, in order.</summary>
    public IReadOnlyList<HttpCall> Calls => [.. calls];

    /// <summary>Steps the game until the condition holds. Answers take no game time, unless they stall.</summary>
    public static void PlayUntil(Func<bool> condition)
    {
        // No test waits for longer than an upload may stall.
        for (int frame = 0; frame < 150 * 60 && !condition(); frame++)
        {
            GameLoop.Step();
            SpinWait.SpinUntil(static () => HttpRequest.OnTheNetwork <= CountStalled(), 60_000);
        }
        Assert.True(condition(), "The game never got there");
    }

    /// <summary>Returns when no handler runs any more, so that the files that they work on can be deleted.</summary>
    public void Dispose()
    {
        listener.Dispose();
        listening.Join();
        foreach (var (connection, thread) in served)
        {
            connection.Dispose();
            thread.Join();
        }
    }

    static Thread Begin(ThreadStart work)
    {
        var thread = new Thread(work) { IsBackground = true };
        thread.Start();
        return thread;
    }

    /// <summary>Asks the sockets whether the game has hung up: their threads may notice that much later.</summary>
    static int CountStalled()
    {
        lock (stalled) return stalled.Count(static socket => !socket.Poll(0, SelectMode.SelectRead));
    }

    void Listen()
    {
        try
        {
            while (true)
            {
                var connection = listener.AcceptTcpClient();
                served.Add((connection, Begin(() => Serve(connection))));
            }
        }
        catch (Exception error) when (error is SocketException or InvalidOperationException)
        {
            // The test is over.
        }
    }

    void Serve(TcpClient connection)
    {
        using var _ = connection;
        try
        {
            var stream = connection.GetStream();
            var call = Read(stream);
            var answer = Handler(call);
            var mishap = Mishaps(call);
            calls.Enqueue(call);
            if (mishap == Mishap.Stall) Stall(stream);
            else Write(stream, answer, mishap == Mishap.Cut ? answer.Body.Length / 2 : answer.Body.Length);
        }
        catch (Exception error) when (error is IOException or InvalidOperationException)
        {
            // The game has hung up, or the test is over.
        }
    }

    /// <summary>Returns when the game hangs up.</summary>
    static void Stall(NetworkStream stream)
    {
        lock (stalled) stalled.Add(stream.Socket);
        try
        {
            stream.ReadByte();
        }
        finally
        {
            lock (stalled) stalled.Remove(stream.Socket);
        }
    }

    static HttpCall Read(Stream stream)
    {
        string[] start = ReadLine(stream).Split(' ');
        var headers = new Dictionary<string, string>(StringComparer.OrdinalIgnoreCase);
        while (ReadLine(stream).Split(": ", 2) is [var name, var value]) headers[name] = value;
        byte[] body = new byte[int.Parse(headers.GetValueOrDefault("Content-Length", "0"))];
        stream.ReadExactly(body);
        return new HttpCall(start[0], start[1], headers, body);
    }

    static string ReadLine(Stream stream)
    {
        var line = new StringBuilder();
        for (int letter = stream.ReadByte(); letter != '\n'; letter = stream.ReadByte())
            line.Append(letter >= 0 ? (char)letter : throw new EndOfStreamException());
        return line.ToString().TrimEnd('\r');
    }

    static void Write(Stream stream, Answer answer, int length)
    {
        string tag = answer.Tag == "" ? "" : $"ETag: {answer.Tag}\r\n";
        stream.Write(Encoding.UTF8.GetBytes(
            $"HTTP/1.1 {answer.Status} -\r\nConnection: close\r\nContent-Length: {answer.Body.Length}\r\n{tag}\r\n"));
        stream.Write(answer.Body, 0, length);
    }
}
