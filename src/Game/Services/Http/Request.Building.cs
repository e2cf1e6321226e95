using System.IO.Compression;
using System.Text;

namespace Purlpaws;

// How a request is made: one of the builders, then setters in a chain.
public sealed partial class Request<T>
{
    const string Json = "application/json";

    public static Request<T> Get(string url) => new(Method.Get, HttpRequest.Get(Addresses.Escape(url)));

    public static Request<T> Get(string url, IReadOnlyDictionary<string, string> query) =>
        Get(Addresses.WithQuery(url, query));

    public static Request<T> GetJSON(string url) => Get(url).SetResultParser(ParseJSON);

    public static Request<T> GetJSON(string url, IReadOnlyDictionary<string, string> query) =>
        Get(url, query).SetResultParser(ParseJSON);

    public static Request<T> Post(string url, IEnumerable<HttpPart> formSections) =>
        new(Method.Post, HttpRequest.PostParts(Addresses.Escape(url), formSections));

    public static Request<T> Post(string url, IReadOnlyDictionary<string, string> formFields) =>
        new(Method.Post, HttpRequest.PostForm(Addresses.Escape(url), formFields));

    public static Request<T> Post(string url, HttpForm form) => new(Method.Post, form.PostTo(Addresses.Escape(url)));

    public static Request<T> PostJSON(string url, string json) =>
        new Request<T>(Method.Post, HttpRequest.Post(Addresses.Escape(url), Encoding.UTF8.GetBytes(json)))
            .SetRequestHeader("Content-Type", Json);

    public static Request<T> PostJSON(string url, string authToken, string json) =>
        PostJSON(url, json).SetRequestHeader("Authorization", "Bearer " + authToken);

    /// <summary>The body travels compressed.</summary>
    public static Request<T> PatchJSON(string url, string json)
    {
        byte[] plain = Encoding.UTF8.GetBytes(json), packed = CompressGzip(plain);
        GameLogger.Backend.Info("PatchJSON: length of body is {0} bytes. Compressed {1}", plain.Length, packed.Length);
        return new Request<T>(Method.Patch, HttpRequest.Patch(Addresses.Escape(url), packed))
            .SetRequestHeader("Content-Type", Json)
            .SetRequestHeader("content-encoding", "gzip");
    }

    public static Request<T> Put(string url, byte[] data) =>
        new(Method.Put, HttpRequest.Put(Addresses.Escape(url), data));

    /// <summary>A DELETE request. Its answer is not read, so its parser gets null.</summary>
    public static Request<T> Delete(string url) => new(Method.Delete, HttpRequest.Delete(Addresses.Escape(url)));

    /// <summary>A request that is answered from the file cache, without any server.</summary>
    public static Request<T> FakeGet(string url) =>
        new() { url = url, isFakeRequest = true, fakeHandlerData = FileCache.Retrieve(url) };

    public static byte[] CompressGzip(byte[] bytes)
    {
        var packed = new MemoryStream();
        using (var gzip = new GZipStream(packed, CompressionLevel.Fastest)) gzip.Write(bytes);
        return packed.ToArray();
    }

    public static T? ParseJSON(DownloadHandler? handler) => DotNetJsonParser.Deserialize<T>(handler?.text ?? "");

    public Request<T> SetMaxTime(float maxTime)
    {
        this.maxTime = maxTime;
        return this;
    }

    public Request<T> SetDownloadedBytesTimeout(float time, ulong bytes)
    {
        (downloadTimeoutTime, downloadTimeoutThreshold) = (time, bytes);
        return this;
    }

    /// <summary>Sets a header, in the place of an earlier one of that name.</summary>
    public Request<T> SetRequestHeader(string name, string value)
    {
        webRequest?.SetHeader(name, value);
        return this;
    }

    /// <summary>Whether the body waits for the server's "100 Continue".</summary>
    public Request<T> SetHTTPContinue(bool state)
    {
        webRequest?.ExpectContinue = state;
        return this;
    }

    public Request<T> SetDownloadGroupData(DownloadGroupData downloadGroupData)
    {
        this.downloadGroupData = downloadGroupData;
        return this;
    }

    /// <summary>Keeps the answer on the disk, and asks only for what is newer.</summary>
    public Request<T> SetCacheableDownloadHandler()
    {
        if (webRequest != null) downloadHandler = TextCacheableDownloadHandler.SetupHandler(webRequest);
        return this;
    }

    /// <summary>Sets the function that reads the answer. If it throws, the request fails.</summary>
    public Request<T> SetResultParser(Func<DownloadHandler?, T?> parser)
    {
        resultParser = parser;
        return this;
    }

    /// <summary>Sets the function that reads the answer's text, which is empty if there is none.</summary>
    public Request<T> SetTextParser(Func<string, T?> parser) =>
        SetResultParser(handler => parser(handler?.text ?? ""));

    /// <summary>The request isn't sent before this holds.</summary>
    public Request<T> SetRequirement(Func<bool> requirement)
    {
        this.requirement = requirement;
        return this;
    }
}
