using System.Text;

namespace Purlpaws.Engine;

/// <summary>A request as a server sees it.</summary>
/// <param name="Headers">By name, whatever its case.</param>
public sealed record HttpCall(string Method, string Address, IReadOnlyDictionary<string, string> Headers, byte[] Body)
{
    /// <summary>The value of a header; null if the request doesn't have it.</summary>
    public string? Header(string name) => Headers.GetValueOrDefault(name);
}

/// <summary>A server's answer to a <see cref="HttpCall"/>.</summary>
/// <param name="Tag">The ETag, which names this version of the body; empty for none.</param>
public sealed record Answer(int Status, byte[] Body, string Tag = "")
{
    public static Answer Text(int status, string text, string tag = "") =>
        new(status, Encoding.UTF8.GetBytes(text), tag);
}
