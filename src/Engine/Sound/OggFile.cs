using System.Buffers.Binary;

namespace Purlpaws.Engine;

/// <summary>What the first and the last page of an OGG file tell, without decoding it.</summary>
/// <param name="Rate">Samples a second as recorded.</param>
/// <param name="SampleCount">At the rate of the mix, on each side.</param>
sealed record OggFile(string Path, int Channels, int Rate, int SampleCount)
{
    const int FirstPageHeader = 28;
    const int LargestPage = 65307;
    const int LastPage = 4;

    static ReadOnlySpan<byte> PageMark => "OggS"u8;
    static ReadOnlySpan<byte> VorbisMark => "\u0001vorbis"u8;

    /// <summary>A file that cannot be read is logged with its name and comes out with no samples.</summary>
    public static OggFile Open(string path)
    {
        try
        {
            using var file = File.OpenRead(path);
            var (channels, rate) = ReadFirstPage(file);
            if (channels is < 1 or > 2) throw new InvalidDataException($"it has {channels} channels");
            if (rate is < 4000 or > 384_000) throw new InvalidDataException($"it has {rate} samples a second");
            return new OggFile(path, channels, rate, checked((int)((Int128)ReadLength(file) * Audio.Rate / rate)));
        }
        catch (Exception error) when (error
            is IOException or UnauthorizedAccessException or InvalidDataException or OverflowException)
        {
            LogBroken(path, error);
            return new OggFile(path, 1, Audio.Rate, 0);
        }
    }

    public static void LogBroken(string path, Exception error) =>
        EngineLog.Error($"The sound {path} cannot be played: {error.Message}");

    static (int Channels, int Rate) ReadFirstPage(Stream file)
    {
        Span<byte> start = stackalloc byte[FirstPageHeader + 16];
        file.ReadExactly(start);
        var packet = start[FirstPageHeader..];
        if (!start.StartsWith(PageMark) || !packet.StartsWith(VorbisMark))
            throw new InvalidDataException("it is no OGG Vorbis file");
        return (packet[11], BinaryPrimitives.ReadInt32LittleEndian(packet[12..]));
    }

    /// <summary>
    /// Reads the number of samples from the last page: each page says how many there are up to its end.
    /// </summary>
    static long ReadLength(FileStream file)
    {
        byte[] end = new byte[Math.Min(file.Length, LargestPage)];
        file.Position = file.Length - end.Length;
        file.ReadExactly(end);
        int page = end.AsSpan().LastIndexOf(PageMark);
        if (page < 0 || page + 14 > end.Length) throw new InvalidDataException("it has no end");
        if (!IsWholeLastPage(end.AsSpan(page))) EngineLog.Error($"The sound {file.Name} breaks off");
        return Math.Max(0, BinaryPrimitives.ReadInt64LittleEndian(end.AsSpan(page + 6)));
    }

    /// <summary>A page ends its head with the number of its pieces and the length of each.</summary>
    static bool IsWholeLastPage(ReadOnlySpan<byte> page)
    {
        const int count = 26, lengths = 27;
        if (page.Length < lengths || page.Length < lengths + page[count] || (page[5] & LastPage) == 0) return false;
        int end = lengths + page[count];
        foreach (byte length in page[lengths..end]) end += length;
        return end <= page.Length;
    }
}
