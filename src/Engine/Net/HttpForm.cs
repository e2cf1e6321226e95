using System.Text;

namespace Purlpaws.Engine;

/// <summary>A form that is filled field by field. It travels URL-encoded, or in parts once it holds a file.</summary>
public sealed class HttpForm
{
    readonly List<HttpPart> parts = new();

    public HttpForm AddField(string name, string value)
    {
        parts.Add(new HttpPart(name, Encoding.UTF8.GetBytes(value)));
        return this;
    }

    public HttpForm AddFile(string name, byte[] content, string fileName, string? contentType = null)
    {
        parts.Add(new HttpPart(name, content, fileName, contentType));
        return this;
    }

    public HttpRequest PostTo(string address) => parts.Exists(static part => part.FileName != null)
        ? HttpRequest.PostParts(address, parts)
        : HttpRequest.PostForm(address,
            parts.Select(static part => KeyValuePair.Create(part.Name, Encoding.UTF8.GetString(part.Content))));
}
