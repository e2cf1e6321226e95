using System.Security.Cryptography;

namespace Purlpaws;

/// <summary>Knows the dates of live events.</summary>
interface IDatedDocuments
{
    /// <summary>Returns the file with the rounds of its live events filled in; any other file as it is.</summary>
    byte[] Fill(string folder, string path, byte[] file, DateTime today);
}

/// <summary>
/// The content host: it serves the files of a content folder, and that folder's catalog and bundles. As shipped it is
/// asked inside the game, about the game's own content.
/// </summary>
/// <param name="dated">Without it, the documents of events are served as they are.</param>
sealed class ContentHost(string folder, IDatedDocuments? dated)
{
    public const string Scheme = "content:/";

    static readonly Answer notFound = new(404, []);
    static DateTime? startDay;

    readonly Lazy<ContentBuild> build = new(() => new ContentBuild(folder));
    readonly DateTime today = StartDay;

    static ContentHost() => Statics.OnReset(static () => startDay = null);

    /// <summary>
    /// The day for which the documents are written. It stays while the game runs: a document that changed at midnight
    /// would pass for an update.
    /// </summary>
    public static DateTime StartDay => startDay ??= UnbiasedTime.PresumedServerTime.Date;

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
        _ => ReadFile(path) is { } file ? dated?.Fill(folder, path, file, today) ?? file : null,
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
