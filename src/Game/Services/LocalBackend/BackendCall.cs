using System.IO.Compression;
using System.Text.Json;

namespace Purlpaws;

/// <summary>A request as a route of the <see cref="LocalBackend"/> gets it.</summary>
public sealed class BackendCall
{
    readonly Dictionary<string, string> values;
    readonly LocalTokens.Session? session;

    internal BackendCall(
        LocalBackend backend, HttpCall http, Dictionary<string, string> values, LocalTokens.Session? session)
    {
        (Backend, Http) = (backend, http);
        (this.values, this.session) = (values, session);
    }

    public LocalBackend Backend { get; }
    public HttpCall Http { get; }

    /// <summary>The player whose access token came with the request; empty on a public route without a token.</summary>
    public string Player => session?.Player ?? "";

    /// <summary>The device that this token was given to.</summary>
    public string Device => session?.Device ?? "";

    /// <summary>
    /// A part of the path or a value of the query, by its name; empty if there is none. It is the sender's own text:
    /// escape it before it becomes part of a file's name.
    /// </summary>
    public string this[string name] => values.GetValueOrDefault(name, "");

    public static Answer Json(object body) => Answer.Text(200, DotNetJsonParser.Serialize(body));

    /// <summary>The body; if it isn't such a record, the route ends here with status 400.</summary>
    public T ReadJson<T>()
    {
        Stream body = new MemoryStream(Http.Header("Content-Encoding") == "gzip" ? Unpack(Http.Body) : Http.Body);
        return DotNetJsonParser.Deserialize<T>(body) ?? throw new JsonException("The body holds nothing");
    }

    static byte[] Unpack(byte[] packed)
    {
        using var gzip = new GZipStream(new MemoryStream(packed), CompressionMode.Decompress);
        var plain = new MemoryStream();
        byte[] piece = new byte[16 * 1024];
        for (int count; (count = gzip.Read(piece)) > 0;)
        {
            plain.Write(piece, 0, count);
            if (plain.Length > HttpRequest.MaxBodyBytes) throw new InvalidDataException("The body is too long");
        }
        return plain.ToArray();
    }
}
