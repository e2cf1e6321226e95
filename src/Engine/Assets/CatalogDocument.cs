using System.Security.Cryptography;
using System.Text.Json;
using System.Text.Json.Serialization;

namespace Purlpaws.Engine;

/// <summary>An asset in a catalog. It is found by its address (by default its path), its GUID and its labels.</summary>
public sealed record CatalogEntry
{
    public string Path { get; init; } = "";

    /// <summary>
    /// A pattern, which only the lists in content/catalog have in place of a path. Each file that fits becomes an
    /// asset, and is packed into the bundle of the first label.
    /// </summary>
    public string? Files { get; init; }

    public string? Address { get; init; }
    public string? Guid { get; init; }

    /// <summary>The tag of a sprite's <see cref="SpriteAtlas"/>.</summary>
    public string? Atlas { get; init; }

    /// <summary>The asset needs the bundles of these names.</summary>
    public string[] Labels { get; init; } = [];
}

/// <summary>One version of a bundle.</summary>
/// <param name="Size">Bytes to download.</param>
public sealed record BundleInfo(string Name, string Hash, long Size)
{
    /// <summary>The name of a bundle has to be usable as the name of a folder.</summary>
    internal static bool IsName(string name) => ContentFiles.IsSafe(name) && !name.Contains('/');

    internal static bool IsHash(string text) => text.Length == 64 && text.All(char.IsAsciiHexDigitLower);
}

/// <summary>A catalog as the content host serves it.</summary>
/// <param name="Version">The version of the whole content. The game only takes a later one than it has.</param>
/// <param name="Labels">All labels, also those without assets yet.</param>
sealed record CatalogDocument(Version Version, CatalogEntry[] Assets, string[] Labels, BundleInfo[] Bundles)
{
    public static readonly JsonSerializerOptions Format = new(JsonSerializerDefaults.Web)
    {
        ReadCommentHandling = JsonCommentHandling.Skip,
        AllowTrailingCommas = true,
        RespectNullableAnnotations = true,
        RespectRequiredConstructorParameters = true,
        DefaultIgnoreCondition = JsonIgnoreCondition.WhenWritingNull,
    };

    /// <summary>
    /// Reads a catalog. Throws an <see cref="InvalidDataException"/> if it is broken or leads out of the content.
    /// </summary>
    /// <param name="announced">The stamp that lay beside the catalog. While a host is being copied, that can be the
    /// stamp of another build.</param>
    public static CatalogDocument Read(byte[] json, CatalogStamp? announced = null)
    {
        CatalogDocument? document;
        try
        {
            document = JsonSerializer.Deserialize<CatalogDocument>(json, Format);
        }
        catch (JsonException error)
        {
            throw Refusal(error.Message);
        }
        if (document == null) throw Refusal("it is empty");
        if (document.FindFault() is { } fault) throw Refusal(fault);
        return announced == null || announced.Hash == document.Hash() ? document
            : throw Refusal("it is not the one that its hash belongs to");

        static InvalidDataException Refusal(string reason) => new($"The catalog is refused: {reason}");
    }

    public byte[] Write() => JsonSerializer.SerializeToUtf8Bytes(this, Format);

    /// <summary>A hash of the catalog without the bundles' sizes, which depend on the packer.</summary>
    public string Hash() => Convert.ToHexStringLower(SHA256.HashData(
        (this with { Bundles = [.. Bundles.Select(static bundle => bundle with { Size = 0 })] }).Write()));

    string? FindFault()
    {
        // The reader lets null pass within an array.
        if (Assets.Contains(null) || Bundles.Contains(null)
            || Labels.Concat(Assets.SelectMany(static asset => asset.Labels)).Contains(null))
            return "a list has a gap";
        if (Assets.FirstOrDefault(static asset => !IsSafe(asset.Path) || !IsSafe(asset.Atlas)) is { } astray)
            return $"'{astray.Path}' is no path within the content";
        if (Bundles.FirstOrDefault(static bundle => !IsSound(bundle)) is { } faulty)
            return $"the bundle '{faulty.Name}' has no fit name, hash or size";
        return Bundles.DistinctBy(static bundle => bundle.Name).Count() < Bundles.Length
            ? "two bundles have one name" : null;

        static bool IsSafe(string? path) => path == null || ContentFiles.IsSafe(path);

        static bool IsSound(BundleInfo bundle) => BundleInfo.IsName(bundle.Name) && BundleInfo.IsHash(bundle.Hash)
            && bundle.Size is > 0 and <= BundleFile.MostBytes;
    }
}
