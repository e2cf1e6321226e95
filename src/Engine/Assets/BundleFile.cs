using System.IO.Compression;
using System.Security.Cryptography;
using System.Text;

namespace Purlpaws.Engine;

/// <summary>A bundle on its way: a zip archive of content files under their paths.</summary>
static class BundleFile
{
    public const long MostBytes = 256 << 20;

    const int MostFiles = 20_000;

    /// <summary>A hash of the files' paths and bytes. It is the same whoever packs them, and when.</summary>
    public static string Hash(string folder, IEnumerable<string> paths)
    {
        using var hash = IncrementalHash.CreateHash(HashAlgorithmName.SHA256);
        foreach (string path in paths.Order(StringComparer.Ordinal))
        {
            byte[] bytes = File.ReadAllBytes(Path.Combine(folder, path));
            hash.AppendData(Encoding.UTF8.GetBytes($"{path}\n{bytes.Length}\n"));
            hash.AppendData(bytes);
        }
        return Convert.ToHexStringLower(hash.GetHashAndReset());
    }

    public static byte[] Pack(string folder, IEnumerable<string> paths)
    {
        var packed = new MemoryStream();
        using (var archive = new ZipArchive(packed, ZipArchiveMode.Create))
        {
            foreach (string path in paths) archive.CreateEntryFromFile(Path.Combine(folder, path), path);
        }
        return packed.ToArray();
    }

    /// <summary>Writes the files below the folder and nowhere else. Throws an <see cref="InvalidDataException"/> for
    /// an archive that is broken, too large, or not the one with that hash.</summary>
    /// <param name="room">Bytes that it may take; beyond them comes an <see cref="IOException"/>.</param>
    public static void Unpack(byte[] packed, string hash, string folder, long room)
    {
        using var archive = new ZipArchive(new MemoryStream(packed));
        var files = archive.Entries;
        double size = files.Sum(static file => (double)file.Length);
        if (files.Count > MostFiles || size > MostBytes) throw new InvalidDataException("it unpacks to too much");
        if (files.FirstOrDefault(static file => !ContentFiles.IsSafe(file.FullName)) is { } astray)
            throw new InvalidDataException($"'{astray.FullName}' is no path within the content");

        if (size > room) throw new IOException($"There is no room on the disk for {size / (1 << 20):F1} MB of content");

        Directory.CreateDirectory(folder);
        foreach (var file in files)
        {
            string path = Path.Combine(folder, file.FullName);
            Directory.CreateDirectory(Path.GetDirectoryName(path)!);
            using var source = file.Open();
            using var target = new FileStream(path, FileMode.CreateNew);
            // An entry may hold far more bytes than it declares.
            byte[] bytes = new byte[file.Length];
            target.Write(bytes, 0, source.ReadAtLeast(bytes, bytes.Length, throwOnEndOfStream: false));
            target.Flush(flushToDisk: true);
        }
        if (Hash(folder, files.Select(static file => file.FullName)) != hash)
            throw new InvalidDataException("its files are not those that the catalog names");
    }
}
