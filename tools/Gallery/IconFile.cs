/*
 * Packs pictures of one icon into the two container formats, which differ in byte order and in how
 * they find their contents. WriteWindows puts a directory of offsets first and all contents after
 * it, while WriteMac puts a type and a length before each content. Both encode every picture
 * before writing lengths, because the headers need them. Callers pass pictures in the order of the
 * matching size list.
 */
using System.Buffers.Binary;
using System.Text;
using SkiaSharp;

namespace Purlpaws.Tools;

/// <summary>One icon in several sizes in a single file, as Windows (.ico) and macOS (.icns) want it.</summary>
static class IconFile
{
    public static readonly int[] WindowsSizes = [16, 20, 24, 32, 40, 48, 64, 256];

    /// <summary>The sizes of an icon on the Mac, each with its type in the file.</summary>
    public static readonly (int Size, string Type)[] MacSizes =
        [(32, "ic11"), (64, "ic12"), (128, "ic07"), (256, "ic08"), (512, "ic09"), (1024, "ic10")];

    public static void WriteWindows(string path, IReadOnlyList<SKImage> pictures)
    {
        const int headerLength = 6, entryLength = 16;
        using var file = new BinaryWriter(File.Create(path));
        file.Write((short)0);
        file.Write((short)1);
        file.Write((short)pictures.Count);

        // The contents are kept in the order of the pictures, as the directory entries below refer
        // to them by position.
        byte[][] contents = [.. pictures.Select(picture => picture.Width < 256 ? ToBitmap(picture) : ToPng(picture))];
        // The first content starts right behind the directory: with eight pictures at 6 + 16 * 8 =
        // 134. Each entry then moves the offset on by its own length.
        int offset = headerLength + entryLength * pictures.Count;
        for (int i = 0; i < contents.Length; i++)
        {
            // 0 stands for 256.
            file.Write((byte)pictures[i].Width);
            file.Write((byte)pictures[i].Height);
            file.Write((short)0);
            file.Write((short)1);
            file.Write((short)32);
            file.Write(contents[i].Length);
            file.Write(offset);
            offset += contents[i].Length;
        }
        foreach (byte[] content in contents) file.Write(content);
    }

    public static void WriteMac(string path, IReadOnlyList<SKImage> pictures)
    {
        const int headerLength = 8;
        byte[][] contents = [.. pictures.Select(ToPng)];
        using var file = File.Create(path);
        // The outer length covers the contents and their headers; WriteHeader adds the outer
        // header's own 8 bytes.
        WriteHeader("icns", contents.Sum(static content => headerLength + content.Length));
        // Types are matched by position, not by the picture's width, so there must be exactly one
        // picture for each entry of MacSizes, in that order.
        foreach (var ((_, type), content) in MacSizes.Zip(contents))
        {
            WriteHeader(type, content.Length);
            file.Write(content);
        }

        void WriteHeader(string type, int contentLength)
        {
            Span<byte> length = stackalloc byte[4];
            // Lengths here are big-endian and include the header itself, unlike the little-endian
            // ones that BinaryWriter writes for Windows.
            BinaryPrimitives.WriteInt32BigEndian(length, headerLength + contentLength);
            file.Write(Encoding.ASCII.GetBytes(type));
            file.Write(length);
        }
    }

    /// <summary>Parts of Windows read PNG only in the largest size.</summary>
    static byte[] ToBitmap(SKImage picture)
    {
        const int headerLength = 40;
        // Icon bitmaps hold blue, green, red and straight alpha, so ReadPixels converts to that
        // whatever the picture's own format is.
        var info = new SKImageInfo(picture.Width, picture.Height, SKColorType.Bgra8888, SKAlphaType.Unpremul);
        using var bitmap = new SKBitmap(info);
        picture.ReadPixels(info, bitmap.GetPixels(), bitmap.RowBytes, 0, 0);

        using var memory = new MemoryStream();
        using var file = new BinaryWriter(memory);
        file.Write(headerLength);
        file.Write(info.Width);
        // The pixels and a mask, which nothing reads where there is transparency, but which has to be there.
        file.Write(info.Height * 2);
        file.Write((short)1);
        file.Write((short)32);
        // 16 bytes of the header are written by now; the other 24 stay zero.
        file.Write(new byte[headerLength - 16]);
        // Bitmaps store the lowest row first.
        for (int row = info.Height - 1; row >= 0; row--)
            file.Write(bitmap.GetPixelSpan().Slice(row * bitmap.RowBytes, info.Width * 4));
        // One bit for each pixel, with rows padded to 4 bytes: a width of 40 takes 8 bytes a row.
        file.Write(new byte[(info.Width + 31) / 32 * 4 * info.Height]);
        return memory.ToArray();
    }

    static byte[] ToPng(SKImage picture)
    {
        using var data = picture.Encode(SKEncodedImageFormat.Png, 100);
        return data.ToArray();
    }
}
