using NVorbis;

namespace Purlpaws.Engine;

/// <summary>The samples of a clip, filled from the front while it may already play.</summary>
sealed class SoundSamples
{
    const int Portion = 8192;

    readonly short[] values;
    int ready;
    volatile bool abandoned;

    SoundSamples(int length, int channels)
    {
        values = new short[length * channels];
        Channels = channels;
    }

    public int Channels { get; }

    /// <summary>How many can be played so far.</summary>
    public int Ready => Volatile.Read(ref ready);

    /// <summary>Ends when all are there, or when no more will come.</summary>
    public Task Filled { get; private set; } = Task.CompletedTask;

    public float Left(int at) => values[at * Channels] / 32768f;
    public float Right(int at) => values[at * Channels + Channels - 1] / 32768f;

    /// <summary>Nobody needs the rest.</summary>
    public void Abandon() => abandoned = true;

    public static SoundSamples Of(ReadOnlySpan<float> mono)
    {
        var samples = new SoundSamples(mono.Length, 1);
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
        samples.Filled = Task.Factory.StartNew(() => samples.Fill(ogg), CancellationToken.None, kind, TaskScheduler.Default);
        return samples;
    }

    void Fill(OggFile ogg)
    {
        try
        {
            using var reader = new VorbisReader(ogg.Path);
            float[] portion = new float[Portion * Channels];
            while (!abandoned && reader.ReadSamples(portion, 0, portion.Length) is var read and > 0)
                if (!Append(portion.AsSpan(0, read * Channels))) break;
        }
        catch (Exception error)
        {
            OggFile.LogBroken(ogg.Path, error);
        }
    }

    /// <summary>False when there is no more room.</summary>
    bool Append(ReadOnlySpan<float> portion)
    {
        var free = values.AsSpan(ready * Channels);
        int count = Math.Min(free.Length, portion.Length);
        for (int i = 0; i < count; i++) free[i] = (short)Math.Clamp(portion[i] * 32768, short.MinValue, short.MaxValue);
        Volatile.Write(ref ready, ready + count / Channels);
        return count < free.Length;
    }
}
