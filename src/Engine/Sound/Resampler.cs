namespace Purlpaws.Engine;

/// <summary>Brings a recording to the rate of the mix, piece by piece: a smooth curve through its samples, read at the
/// mix's own moments.</summary>
sealed class Resampler(int channels, int rate)
{
    readonly float[] last = new float[4 * channels];
    readonly double step = (double)rate / Audio.Rate;

    // Moments of the recording, counted in its samples. The curve reaches from the second to the third of the last
    // four.
    double next;
    long taken;

    /// <summary>Takes the next piece and adds what can be played by now.</summary>
    public void Convert(ReadOnlySpan<float> piece, List<float> into)
    {
        for (int i = 0; i + channels <= piece.Length; i += channels)
        {
            last.AsSpan(channels).CopyTo(last);
            piece.Slice(i, channels).CopyTo(last.AsSpan(3 * channels));
            // Before its first sample a sound is silent.
            for (taken++; next < taken - 2; next += step) AddAt((float)(next - (taken - 3)), into);
        }
    }

    /// <summary>Adds what the last samples still hold back.</summary>
    public void Finish(List<float> into) => Convert(new float[2 * channels], into);

    void AddAt(float way, List<float> into)
    {
        for (int side = 0; side < channels; side++)
        {
            float a = last[side], b = last[side + channels], c = last[side + 2 * channels],
                d = last[side + 3 * channels];
            float slope = (c - a) / 2, bend = a - 2.5f * b + 2 * c - d / 2, twist = (d - a) / 2 + 1.5f * (b - c);
            into.Add(((twist * way + bend) * way + slope) * way + b);
        }
    }
}
