using System.Collections.Concurrent;
using System.Text.Json;

namespace Purlpaws.Engine;

/// <summary>
/// One downloaded version of a bundle, with the list that was written beside its files: a folder alone doesn't tell
/// whether somebody has deleted some of them.
/// </summary>
sealed class CachedBundle
{
    /// <summary>The list of the bundle's files. Its name begins with a dot, as no content file's does.</summary>
    const string ListName = ".files.json";

    readonly string folder;
    readonly Listing listing;

    /// <summary>Lost from the disk, or refused by a reader.</summary>
    readonly ConcurrentDictionary<string, string> unusable = new();

    CachedBundle(string folder, Listing listing)
    {
        (this.folder, this.listing) = (folder, listing);
        foreach (var (path, size) in listing.Files)
            if (new FileInfo(PathOf(path)) is not { Exists: true } file || file.Length != size) unusable[path] = "lost";
        IsWhole = unusable.IsEmpty;
    }

    public string Name => Path.GetFileName(Path.GetDirectoryName(folder)!);
    public string Hash => Path.GetFileName(folder);

    /// <summary>The version of the content that the bundle came with.</summary>
    public Version Version => listing.Version;

    /// <summary>The bundle had all its files when it was read.</summary>
    public bool IsWhole { get; }

    /// <summary>A reader has found the bundle's files at odds with each other.</summary>
    public bool IsRefused { get; set; }

    public IReadOnlyCollection<string> Paths => listing.Files.Keys;
    public long Size => listing.Files.Values.Sum();

    /// <summary>
    /// Opens an unpacked bundle; null if its folder has no readable list, as after a crash while it was being unpacked.
    /// </summary>
    public static CachedBundle? Open(string folder)
    {
        try
        {
            byte[] json = File.ReadAllBytes(Path.Combine(folder, ListName));
            return JsonSerializer.Deserialize<Listing>(json, CatalogDocument.Format) is { } listing
                && listing.Files.Keys.All(ContentFiles.IsSafe) ? new CachedBundle(folder, listing) : null;
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException or JsonException)
        {
            return null;
        }
    }

    public static void WriteList(string folder, Version version)
    {
        var files = ContentFiles.List(folder, "**")
            .ToDictionary(static path => path, path => new FileInfo(Path.Combine(folder, path)).Length);
        SafeFile.Write(Path.Combine(folder, ListName),
            JsonSerializer.SerializeToUtf8Bytes(new Listing(version, files), CatalogDocument.Format));
    }

    public string PathOf(string path) => Path.Combine(folder, path);

    public bool CanGive(string path) => listing.Files.ContainsKey(path) && !unusable.ContainsKey(path);

    public void Refuse(string path, string reason) => unusable[path] = reason;

    public void Accept(string path) => unusable.TryRemove(path, out _);

    sealed record Listing(Version Version, Dictionary<string, long> Files);
}
