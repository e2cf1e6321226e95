using System.Globalization;
using System.Security.Cryptography;
using System.Text;
using SkiaSharp;

namespace Purlpaws.Engine;

/// <summary>Keeps the pixels of vector art on disk, by what the art contains, so
/// that the next start needn't draw it.</summary>
static class ArtCache
{
    /// <summary>The version of the cached pictures. Raise it when the same art is drawn differently.</summary>
    const int Version = 1;

    /// <summary>With less, nothing more is kept: without room on the disk the next start would ask for some, and no
    /// program could save.</summary>
    const int MegabytesLeftFree = 200;

    static readonly Lock givingUp = new();

    /// <summary>Does one thing at a time, which leaves the other cores to the art that is needed now.</summary>
    static readonly TaskFactory inTurn = new(new ConcurrentExclusiveSchedulerPair().ExclusiveScheduler);

    public static SKImage GetOrMake(ArtFile file, float pixelsPerUnit)
    {
        if (PathOf(file, pixelsPerUnit) is not { } path) return file.Draw(pixelsPerUnit);
        if (Read(path) is { } kept) return kept;

        var image = file.Draw(pixelsPerUnit);
        if (HasRoom) Write(path, image);
        return image;
    }

    public static Task MakeLater(ArtFile file, float pixelsPerUnit) => inTurn.StartNew(() =>
    {
        if (PathOf(file, pixelsPerUnit) is not { } path || File.Exists(path) || !HasRoom) return;
        using var image = file.Draw(pixelsPerUnit);
        Write(path, image);
    });

    static bool HasRoom => Device.FreeMegabytes >= MegabytesLeftFree;

    /// <summary>The file of the finished pixels; null if they cannot be kept.</summary>
    static string? PathOf(ArtFile file, float pixelsPerUnit)
    {
        if (Art.CacheFolder is not { } folder || file.Content is not { } content) return null;
        string key = string.Create(CultureInfo.InvariantCulture, $"{Version} {pixelsPerUnit} {content}");
        return Path.Combine(folder,
            Convert.ToHexStringLower(SHA256.HashData(Encoding.UTF8.GetBytes(key)).AsSpan(0, 16)) + ".png");
    }

    /// <summary>Reads finished pixels; null if the file is missing or damaged.</summary>
    static SKImage? Read(string path)
    {
        if (!File.Exists(path)) return null;
        using var codec = SKCodec.Create(path);
        if (codec == null) return null;
        var info = new SKImageInfo(codec.Info.Width, codec.Info.Height);
        using var bitmap = new SKBitmap(info);
        if (codec.GetPixels(info, bitmap.GetPixels()) != SKCodecResult.Success) return null;
        bitmap.SetImmutable();
        return SKImage.FromBitmap(bitmap);
    }

    static void Write(string path, SKImage image)
    {
        // Beside, then renamed: nobody ever finds half a file.
        string beside = $"{path}.{Environment.CurrentManagedThreadId}";
        try
        {
            Directory.CreateDirectory(Path.GetDirectoryName(path)!);
            using (var pixels = image.PeekPixels())
            using (var data = pixels.Encode(new SKPngEncoderOptions(SKPngEncoderFilterFlags.Sub, 3))!)
            using (var stream = File.Create(beside))
                data.SaveTo(stream);
            SafeFile.Replace(path, beside);
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            SafeFile.Discard(beside);
            // Another thread has kept the same picture, and somebody is reading it.
            if (File.Exists(path)) return;
            lock (givingUp)
            {
                // The next one would fare no better.
                if (Art.CacheFolder != null) EngineLog.Warning($"Drawn art cannot be kept: {error.Message}");
                Art.CacheFolder = null;
            }
        }
    }
}
