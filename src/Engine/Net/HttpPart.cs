/*
 * Turns one form field or file into a section of a multipart body, as HttpRequest.PostParts asks
 * for each part in turn.
 */
using System.Net.Http.Headers;

namespace Purlpaws.Engine;

/// <summary>One field of a form that also carries files.</summary>
public sealed record HttpPart(string Name, byte[] Content, string? FileName = null, string? ContentType = null)
{
    internal void AddTo(MultipartFormDataContent form)
    {
        var content = new ByteArrayContent(Content);
        // Parse throws on a malformed type, so PostParts then returns no request.
        if (ContentType != null) content.Headers.ContentType = MediaTypeHeaderValue.Parse(ContentType);
        if (FileName == null) form.Add(content, Name);
        else form.Add(content, Name, FileName);
    }
}
