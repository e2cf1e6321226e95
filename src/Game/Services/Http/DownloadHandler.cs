using System.Text;

namespace Purlpaws;

/// <summary>Holds the body of an answer for the parser of its request.</summary>
public abstract class DownloadHandler
{
    const char ByteOrderMark = '\uFEFF';

    /// <summary>The body of the answer; null if there is none.</summary>
    public byte[]? data => GetData();

    /// <summary>The body read as UTF-8; null if there is none to be had.</summary>
    public string? text => GetText();

    protected abstract byte[]? GetData();

    protected virtual string? GetText() => GetData() is { } body ? Decode(body) : null;

    protected static string Decode(byte[] body) => Encoding.UTF8.GetString(body).TrimStart(ByteOrderMark);
}

/// <summary>Keeps the body as it has come.</summary>
public sealed class BufferDownloadHandler(HttpRequest webRequest) : DownloadHandler
{
    string? decoded;

    protected override byte[] GetData() => webRequest.Body;

    protected override string GetText() => webRequest.IsDone ? decoded ??= Decode(webRequest.Body) : "";
}

/// <summary>A text that takes the place of an answer.</summary>
public sealed class FakeDownloadHandler(string? fakeText) : DownloadHandler
{
    public string? fakeText { get; } = fakeText;

    protected override byte[]? GetData() => fakeText == null ? null : Encoding.UTF8.GetBytes(fakeText);

    protected override string? GetText() => fakeText;
}
