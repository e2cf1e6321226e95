namespace Purlpaws.Engine;

/// <summary>
/// A sound that sources play. Its length is known at once; its samples are made in the background, those of short
/// sounds when they are opened, those of music while something plays it.
/// </summary>
public sealed class SoundClip
{
    /// <summary>
    /// Clips longer than this many seconds free their samples after use: a minute of music takes ten megabytes.
    /// </summary>
    const double LongestKept = 10;

    readonly Func<SoundSamples> make;
    readonly Lock counting = new();
    SoundSamples? samples;
    int players;

    SoundClip(string name, int length, Func<SoundSamples> make)
    {
        Name = name;
        SampleCount = length;
        this.make = make;
        if (Audio.HasDevice && IsKept) samples = make();
    }

    /// <summary>Opens an OGG file. One that cannot be read is logged with its name and stays silent.</summary>
    public static SoundClip Open(string path)
    {
        string name = Path.GetFileNameWithoutExtension(path);
        var ogg = OggFile.Open(path);
        return new SoundClip(name, ogg.SampleCount, () => SoundSamples.Decode(ogg));
    }

    /// <summary>A sound made by the caller; mono, from -1 to 1.</summary>
    public static SoundClip Of(string name, ReadOnlySpan<float> mono)
    {
        var samples = SoundSamples.Of(mono);
        return new SoundClip(name, mono.Length, () => samples);
    }

    public string Name { get; }

    /// <summary>How many samples the clip has for each ear.</summary>
    public int SampleCount { get; }

    /// <summary>How many samples play in a second.</summary>
    public int Frequency => Audio.Rate;

    /// <summary>The length in seconds.</summary>
    public double Length => SampleCount / (double)Frequency;

    /// <summary>The samples; null as long as no device needs them.</summary>
    internal SoundSamples? Samples => Volatile.Read(ref samples);

    bool IsKept => Length <= LongestKept;

    /// <summary>Called for each voice that begins to play it; <see cref="LetGo"/> when that one ends.</summary>
    internal void Hold()
    {
        lock (counting) players++;
        Load();
    }

    /// <summary>Makes the samples, if a device needs them.</summary>
    internal void Load()
    {
        if (Audio.HasDevice && Samples == null) Volatile.Write(ref samples, make());
    }

    internal void LetGo()
    {
        lock (counting)
        {
            if (--players > 0 || IsKept) return;
            Samples?.Abandon();
            Volatile.Write(ref samples, null);
        }
    }

    public override string ToString() => Name;
}
