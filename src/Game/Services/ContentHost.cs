using System.Security.Cryptography;

namespace Purlpaws;

/// <summary>
/// The content host: it serves the files of a content folder, and that folder's catalog and bundles. As shipped it is
/// asked inside the game, about the game's own content.
/// </summary>
sealed class ContentHost(string folder)
{
    public const string Scheme = "content:/";

    static readonly Answer notFound = new(404, []);

    readonly Lazy<ContentBuild> build = new(() => new ContentBuild(folder));
    readonly DateTime today = DatedDocuments.StartDay;

    public static bool Serves(string url) => url.StartsWith(Scheme, StringComparison.Ordinal);

    /// <summary>Answers a call whose address is a path, or begins with <see cref="Scheme"/>.</summary>
    public Answer Answer(HttpCall call)
    {
        string address = Serves(call.Address) ? call.Address[Scheme.Length..] : call.Address;
        if (Read(Uri.UnescapeDataString(address.Split('?')[0]).TrimStart('/')) is not { } body) return notFound;
        string tag = $"\"{Convert.ToHexStringLower(SHA1.HashData(body))}\"";
        return tag == call.Header("If-None-Match") ? new Answer(304, [], tag) : new Answer(200, body, tag);
    }

    /// <summary>All systems and content versions get the same catalog.</summary>
    byte[]? Read(string path) => (Path.GetExtension(path), path.Split('/')) switch
    {
        (".hash", [.., var name]) when IsCatalog(name) => build.Value.WriteStamp(),
        (".json", [.., var name]) when IsCatalog(name) => build.Value.WriteCatalog(),
        (".bundle", [.., var hash, var name]) => build.Value.WriteBundle(Path.GetFileNameWithoutExtension(name), hash),
        _ => ReadFile(path) is { } file ? DatedDocuments.Fill(folder, path, file, today) : null,
    };

    static bool IsCatalog(string name) => name.StartsWith("catalog_", StringComparison.Ordinal);

    byte[]? ReadFile(string path)
    {
        if (path.Contains('\0')) return null;
        string root = Path.GetFullPath(folder) + Path.DirectorySeparatorChar;
        string file = Path.GetFullPath(Path.Combine(root, path));
        return file.StartsWith(root, StringComparison.Ordinal) && File.Exists(file) ? File.ReadAllBytes(file) : null;
    }
}
