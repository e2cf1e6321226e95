using System.Text;

namespace Purlpaws.Engine;

/// <summary>The short file beside a catalog: one line with the catalog's hash and its content's version.</summary>
public sealed record CatalogStamp(string Hash, Version Version)
{
    /// <summary>Throws an <see cref="InvalidDataException"/> if it is something else.</summary>
    public static CatalogStamp Read(byte[] text) =>
        Encoding.UTF8.GetString(text).Split((char[]?)null, StringSplitOptions.RemoveEmptyEntries)
            is [var hash, var number]
        && BundleInfo.IsHash(hash) && Version.TryParse(number, out var version) ? new CatalogStamp(hash, version)
            : throw new InvalidDataException("The content host's answer is no catalog hash");

    public byte[] Write() => Encoding.UTF8.GetBytes($"{Hash} {Version}\n");
}
