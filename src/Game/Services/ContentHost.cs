using System.Security.Cryptography;

namespace Purlpaws;

/// <summary>Stands in for the content host: it answers at once, from the game's own content.</summary>
static class ContentHost
{
    public const string Scheme = "content:/";

    public static bool Serves(string url) => url.StartsWith(Scheme, StringComparison.Ordinal);

    /// <param name="knownTag">The version that the asking side has already.</param>
    public static Answer Get(string url, string? knownTag)
    {
        string folder = Path.GetFullPath(Assets.Folder) + Path.DirectorySeparatorChar;
        string file = Path.GetFullPath(Path.Combine(folder, url[Scheme.Length..]));
        if (!file.StartsWith(folder, StringComparison.Ordinal) || !File.Exists(file)) return new Answer(404, []);

        byte[] body = File.ReadAllBytes(file);
        string tag = $"\"{Convert.ToHexStringLower(SHA1.HashData(body))}\"";
        return tag == knownTag ? new Answer(304, [], tag) : new Answer(200, body, tag);
    }
}
