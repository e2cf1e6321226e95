using System.Net;
using System.Net.Http.Headers;
using System.Text;

namespace Purlpaws.Engine;

public enum HttpFailure
{
    None,

    /// <summary>There was no answer, or it broke off.</summary>
    Connection,

    /// <summary>The server answered with 400 or above.</summary>
    Status,

    /// <summary>The answer came, but it is too long or its receiver refused it.</summary>
    Data,
}

/// <summary>
/// One exchange with a server. It runs in the background; the game looks at it each frame. It has no time limit:
/// whoever waits watches <see cref="Progress"/> and calls <see cref="Abort"/>.
/// </summary>
public sealed class HttpRequest : IWaitable, IDisposable
{
    /// <summary>The longest answer that is held in memory; a longer one fails.</summary>
    public const int MaxBodyBytes = 32 * 1024 * 1024;

    const int ChunkSize = 16 * 1024;

    // Lazy: a game whose servers all run in its own process never loads the network's libraries.
    static readonly Lazy<HttpClient> client = new(static () =>
        new HttpClient(new SocketsHttpHandler { UseCookies = false }) { Timeout = Timeout.InfiniteTimeSpan });

    static int onTheNetwork;

    readonly HttpRequestMessage message;
    readonly CancellationTokenSource aborted = new();
    readonly Lock reporting = new();
    readonly MemoryStream received = new();
    long receivedBytes, expectedBytes;
    volatile bool done;

    public HttpRequest(HttpMethod method, string address, HttpContent? body = null)
    {
        message = new HttpRequestMessage { Method = method, Content = body == null ? null : new UploadContent(body) };
        Address = address;
    }

    /// <summary>How many exchanges wait for the network now, so that a stepped game can wait with them.</summary>
    public static int OnTheNetwork => Volatile.Read(ref onTheNetwork);

    public static HttpRequest Get(string address) => new(HttpMethod.Get, address);
    public static HttpRequest Delete(string address) => new(HttpMethod.Delete, address);
    public static HttpRequest Put(string address, byte[] body) =>
        new(HttpMethod.Put, address, new ByteArrayContent(body));
    public static HttpRequest Patch(string address, byte[] body) =>
        new(HttpMethod.Patch, address, new ByteArrayContent(body));
    public static HttpRequest Post(string address, byte[] body) =>
        new(HttpMethod.Post, address, new ByteArrayContent(body));

    /// <summary>A form of plain fields.</summary>
    public static HttpRequest PostForm(string address, IEnumerable<KeyValuePair<string, string>> fields) =>
        new(HttpMethod.Post, address, new FormUrlEncodedContent(fields));

    /// <summary>A form of fields and files.</summary>
    public static HttpRequest PostParts(string address, IEnumerable<HttpPart> parts)
    {
        var form = new MultipartFormDataContent();
        foreach (var part in parts) part.AddTo(form);
        return new HttpRequest(HttpMethod.Post, address, form);
    }

    /// <summary>The address, which can be changed until the request is sent.</summary>
    public string Address
    {
        get;
        set
        {
            field = value;
            // An address that makes no sense fails like one that nobody answers at.
            message.RequestUri = Uri.TryCreate(value, UriKind.Absolute, out var uri) ? uri : null;
        }
    }

    /// <summary>Whether the server has to agree before the body is sent; null leaves that to the client.</summary>
    public bool? ExpectContinue
    {
        get => message.Headers.ExpectContinue;
        set => message.Headers.ExpectContinue = value;
    }

    /// <summary>
    /// Gets the body piece by piece, on a thread of the exchange, instead of <see cref="Body"/>. It returns false to
    /// refuse the rest.
    /// </summary>
    public HttpReceiver? Receiver { get; set; }

    /// <summary>Called on a thread of the exchange when the last piece of the body has come.</summary>
    public Action? BodyCompleted { get; set; }

    /// <summary>A short description of the request's body for the log; empty if it has none.</summary>
    public string UploadDescription => message.Content?.Headers is { ContentLength: > 0 } body
        ? $"{body.ContentLength} bytes of {body.ContentType}" : "";

    /// <summary>The request went to a server in this process, which needs no network.</summary>
    public bool IsInProcess { get; private set; }

    /// <summary>The exchange is over, with or without success. Stays false after <see cref="Abort"/>.</summary>
    public bool IsDone => done;

    public HttpFailure Failure { get; private set; }

    public string Error { get; private set; } = "";

    /// <summary>The HTTP status; 0 until the server has answered.</summary>
    public int Status { get; private set; }

    /// <summary>The headers of the answer by name, whatever its case; the values are as the server sent them.</summary>
    public IReadOnlyDictionary<string, string> ResponseHeaders { get; private set; } = new Dictionary<string, string>();

    public byte[] Body { get; private set; } = [];

    public string Text => Encoding.UTF8.GetString(Body);

    public long ReceivedBytes => Volatile.Read(ref receivedBytes);

    /// <summary>
    /// The progress of the whole exchange, from 0 to 1: half for the way there, half for the way back.
    /// </summary>
    public float Progress => done ? 1 : (UploadProgress + DownloadProgress) / 2;

    /// <summary>The progress of the answer, from 0 to 1.</summary>
    public float DownloadProgress
    {
        get
        {
            if (done) return 1;
            // Without a length it still moves, ever slower.
            double received = ReceivedBytes, expected = Volatile.Read(ref expectedBytes);
            return (float)(expected > 0 ? Math.Min(1, received / expected) : received / (received + 1_000_000));
        }
    }

    float UploadProgress => message.Content is UploadContent upload ? upload.Progress : Status > 0 ? 1 : 0;

    /// <summary>Sets a header, in the place of an earlier one of that name. It is sent as it is.</summary>
    public void SetHeader(string name, string value)
    {
        if (name.StartsWith("Content-", StringComparison.OrdinalIgnoreCase))
        {
            message.Content ??= new UploadContent(new ByteArrayContent([]));
            Set(message.Content.Headers, name, value);
        }
        else
        {
            Set(message.Headers, name, value);
        }
    }

    static void Set(HttpHeaders headers, string name, string value)
    {
        headers.Remove(name);
        if (!headers.TryAddWithoutValidation(name, value)) EngineLog.Error($"Not a header: {name}");
    }

    /// <summary>Starts the exchange. A request can be sent only once.</summary>
    public void Send()
    {
        Interlocked.Increment(ref onTheNetwork);
        Task.Run(async () =>
        {
            await Exchange(AskNetwork).ConfigureAwait(false);
            Interlocked.Decrement(ref onTheNetwork);
        });
    }

    /// <summary>
    /// Sends the request to a server in this process. If that answers at once, the exchange is over when this call
    /// returns.
    /// </summary>
    public void SendTo(Func<HttpCall, Task<Answer>> server)
    {
        IsInProcess = true;
        _ = Exchange(() => Ask(server));
    }

    /// <summary>Ends the exchange; nothing more is reported.</summary>
    public void Abort()
    {
        lock (reporting) aborted.Cancel();
    }

    public void Dispose()
    {
        Abort();
        message.Dispose();
    }

    async Task<HttpResponseMessage> AskNetwork()
    {
        // Anybody in the same network could read the login, and send what they like in the place of the answer.
        if (message.RequestUri is { Scheme: "http", IsLoopback: false })
            throw new HttpRequestException("Only addresses that begin with https are asked.");
        return await client.Value
            .SendAsync(message, HttpCompletionOption.ResponseHeadersRead, aborted.Token).ConfigureAwait(false);
    }

    async Task<HttpResponseMessage> Ask(Func<HttpCall, Task<Answer>> server)
    {
        byte[] body = message.Content == null ? [] : await message.Content.ReadAsByteArrayAsync().ConfigureAwait(false);
        var call = new HttpCall(message.Method.Method, Address, Collect(message.Headers, message.Content), body);
        var answer = await server(call).ConfigureAwait(false);

        var response = new HttpResponseMessage((HttpStatusCode)answer.Status);
        response.Content = new ByteArrayContent(answer.Body);
        if (answer.Tag != "") response.Headers.TryAddWithoutValidation("ETag", answer.Tag);
        return response;
    }

    async Task Exchange(Func<Task<HttpResponseMessage>> ask)
    {
        try
        {
            using var response = await ask().ConfigureAwait(false);
            Report(() => TakeHead(response));
            await using var body = await response.Content.ReadAsStreamAsync(aborted.Token).ConfigureAwait(false);
            await Receive(body).ConfigureAwait(false);
            Report(Finish);
        }
        catch (Exception error)
        {
            Report(() => Fail(HttpFailure.Connection, error.InnerException is { } cause
                ? $"{error.Message} {cause.Message}" : error.Message));
        }
    }

    /// <summary>Calls back, unless <see cref="Abort"/> has returned already.</summary>
    void Report(Action report)
    {
        lock (reporting)
        {
            if (!aborted.IsCancellationRequested) report();
        }
    }

    void TakeHead(HttpResponseMessage response)
    {
        ResponseHeaders = Collect(response.Headers, response.Content);
        Volatile.Write(ref expectedBytes, response.Content.Headers.ContentLength ?? 0);
        Status = (int)response.StatusCode;
    }

    static Dictionary<string, string> Collect(HttpHeaders head, HttpContent? content)
    {
        var headers = new Dictionary<string, string>(StringComparer.OrdinalIgnoreCase);
        foreach (var (name, value) in head.NonValidated) headers[name] = value.ToString();
        if (content == null) return headers;
        foreach (var (name, value) in content.Headers.NonValidated) headers[name] = value.ToString();
        return headers;
    }

    async Task Receive(Stream body)
    {
        byte[] chunk = new byte[ChunkSize];
        int count;
        while ((count = await body.ReadAsync(chunk, aborted.Token).ConfigureAwait(false)) > 0)
        {
            bool wanted = true;
            Report(() =>
            {
                Volatile.Write(ref receivedBytes, receivedBytes + count);
                wanted = (Receiver ?? Keep)(chunk.AsSpan(0, count));
            });
            if (wanted) continue;
            Report(() => Fail(HttpFailure.Data, $"The answer was refused after {ReceivedBytes} bytes"));
            return;
        }
    }

    bool Keep(ReadOnlySpan<byte> piece)
    {
        if (received.Length + piece.Length > MaxBodyBytes) return false;
        received.Write(piece);
        return true;
    }

    void Finish()
    {
        if (done) return;
        BodyCompleted?.Invoke();
        if (Status >= 400) Fail(HttpFailure.Status, $"The server answered with {Status}");
        else End();
    }

    void Fail(HttpFailure failure, string error)
    {
        Failure = failure;
        Error = error;
        End();
    }

    void End()
    {
        Body = received.ToArray();
        done = true;
    }
}

/// <summary>Takes a piece of a body; false refuses the rest.</summary>
public delegate bool HttpReceiver(ReadOnlySpan<byte> piece);
