using System.Runtime.InteropServices;
using NLayer;

namespace Purlpaws.Engine;

/// <summary>Makes clips of recordings that arrive while the game runs. It is slow: call it in the background.</summary>
public static class Recordings
{
    /// <summary>No recording is decoded beyond this, however small its file.</summary>
    const int LongestSeconds = 300;

    /// <exception cref="InvalidDataException">It holds no sound.</exception>
    public static SoundClip FromMp3(string name, byte[] file)
    {
        using var mp3 = new MpegFile(new MemoryStream(file));
        var (samples, piece) = (new List<float>(), new float[8192]);
        while (samples.Count < LongestSeconds * mp3.SampleRate * mp3.Channels
            && mp3.ReadSamples(piece, 0, piece.Length) is > 0 and var count)
            samples.AddRange(piece.AsSpan(0, count));
        return ToClip(name, CollectionsMarshal.AsSpan(samples), mp3.Channels, mp3.SampleRate);
    }

    /// <summary>Makes a clip from a WAV file with samples of 16 bits, as voices write them.</summary>
    /// <exception cref="InvalidDataException">It holds no such sound.</exception>
    public static SoundClip FromWav(string name, ReadOnlySpan<byte> file)
    {
        const int chunkHead = 8, formatLength = 16;
        int format = file.IndexOf("fmt "u8) + chunkHead, data = file.IndexOf("data"u8) + chunkHead;
        if (!file.StartsWith("RIFF"u8) || format < chunkHead || data < format + formatLength || data > file.Length
            || BitConverter.ToInt16(file[(format + 14)..]) != 16)
            throw new InvalidDataException("Not a WAV file of 16 bits");

        float[] samples = Array.ConvertAll(
            MemoryMarshal.Cast<byte, short>(file[data..]).ToArray(), static sample => sample / 32768f);
        return ToClip(name, samples,
            channels: BitConverter.ToInt16(file[(format + 2)..]), rate: BitConverter.ToInt32(file[(format + 4)..]));
    }

    static SoundClip ToClip(string name, ReadOnlySpan<float> samples, int channels, int rate)
    {
        if (channels < 1 || rate < 1 || samples.Length < channels) throw new InvalidDataException("It holds no sound");
        var mono = new float[samples.Length / channels];
        for (int i = 0; i < mono.Length * channels; i++) mono[i / channels] += samples[i] / channels;

        var (resampler, converted) = (new Resampler(channels: 1, rate), new List<float>());
        resampler.Convert(mono, converted);
        resampler.Finish(converted);
        return SoundClip.Of(name, CollectionsMarshal.AsSpan(converted));
    }
}
