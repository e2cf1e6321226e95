using System.Runtime.InteropServices;
using NVorbis;

namespace Purlpaws.Engine;

/// <summary>The samples of a clip, filled from the front while it may already play.</summary>
sealed class SoundSamples
{
    const int Portion = 8192;

    readonly int length, channels;
    short[] values = [];
    int ready;
    volatile bool abandoned;

    SoundSamples(int length, int channels)
    {
        this.length = length;
        this.channels = channels;
    }

    /// <summary>How many can be played so far.</summary>
    public int Ready => Volatile.Read(ref ready);

    /// <summary>Completes when all samples are there, or when no more will come.</summary>
    public Task Filled { get; private set; } = Task.CompletedTask;

    public float Left(int at) => values[at * channels] / 32768f;
    public float Right(int at) => values[at * channels + channels - 1] / 32768f;

    /// <summary>Stops decoding, as nobody needs the rest.</summary>
    public void Abandon() => abandoned = true;

    public static SoundSamples Of(ReadOnlySpan<float> mono)
    {
        var samples = new SoundSamples(mono.Length, 1);
        samples.Reserve();
        samples.Append(mono);
        return samples;
    }

    /// <summary>Decodes in the background.</summary>
    public static SoundSamples Decode(OggFile ogg)
    {
        var samples = new SoundSamples(ogg.SampleCount, ogg.Channels);
        if (ogg.SampleCount == 0) return samples;

        // Music gets a thread of its own: it must not wait behind a hundred effects.
        var kind = ogg.SampleCount > Audio.Rate * 10 ? TaskCreationOptions.LongRunning : TaskCreationOptions.None;
        samples.Filled =
            Task.Factory.StartNew(() => samples.Fill(ogg), CancellationToken.None, kind, TaskScheduler.Default);
        return samples;
    }

    void Fill(OggFile ogg)
    {
        try
        {
            Reserve();
            using var file = new EndingStream(ogg.Path);
            using var reader = new VorbisReader(file, closeOnDispose: false);
            var resampler = ogg.Rate == Audio.Rate ? null : new Resampler(channels, ogg.Rate);
            var converted = new List<float>();
            float[] portion = new float[Portion * channels];
            while (!abandoned && ready < length && reader.ReadSamples(portion, 0, portion.Length) is var read and > 0)
            {
                resampler?.Convert(portion.AsSpan(0, read), converted);
                Append(resampler == null ? portion.AsSpan(0, read) : CollectionsMarshal.AsSpan(converted));
                converted.Clear();
            }
            resampler?.Finish(converted);
            Append(CollectionsMarshal.AsSpan(converted));
        }
        catch (Exception error)
        {
            OggFile.LogBroken(ogg.Path, error);
        }
    }

    /// <summary>Music does this in the background: a minute of it takes ten megabytes.</summary>
    void Reserve() => values = GC.AllocateUninitializedArray<short>(length * channels);

    void Append(ReadOnlySpan<float> portion)
    {
        var free = values.AsSpan(ready * channels);
        int count = Math.Min(free.Length, portion.Length);
        for (int i = 0; i < count; i++) free[i] = (short)Math.Clamp(portion[i] * 32768, short.MinValue, short.MaxValue);
        Volatile.Write(ref ready, ready + count / channels);
    }
}
