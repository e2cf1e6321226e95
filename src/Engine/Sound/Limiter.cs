namespace Purlpaws.Engine;

/// <summary>
/// Keeps the mix below full scale without distortion: it looks a few milliseconds ahead, turns down before a peak
/// comes and slowly up again after it.
/// </summary>
sealed class Limiter
{
    const float Ceiling = 0.97f;
    const int Ahead = 128;

    /// <summary>The growth of the gain with each sample: it doubles in a quarter of a second.</summary>
    const float Recovery = 1 + 0.7f / (0.25f * Audio.Rate);

    /// <summary>A peak this near the ceiling counts, too: else the gain could grow before it leaves.</summary>
    const float Margin = 0.98f;

    readonly float[] delayed = new float[Ahead * 2];
    int at;
    int hold;
    float gain = 1, wanted = 1, slope;

    public void Apply(Span<float> stereo)
    {
        for (int i = 0; i + 1 < stereo.Length; i += 2)
        {
            LookAt(Math.Max(Math.Abs(stereo[i]), Math.Abs(stereo[i + 1])));
            MoveGain();

            float left = delayed[at] * gain, right = delayed[at + 1] * gain;
            (delayed[at], delayed[at + 1]) = (stereo[i], stereo[i + 1]);
            at = (at + 2) % delayed.Length;

            stereo[i] = Math.Clamp(left, -1, 1);
            stereo[i + 1] = Math.Clamp(right, -1, 1);
        }
    }

    public void Clear()
    {
        Array.Clear(delayed);
        (at, hold, gain, wanted, slope) = (0, 0, 1, 1, 0);
    }

    /// <summary>A peak that enters now leaves in <see cref="Ahead"/> samples;
    /// until then the gain has to be down.</summary>
    void LookAt(float peak)
    {
        if (peak * wanted < Ceiling * Margin) return;
        hold = Ahead;
        if (peak * wanted <= Ceiling) return;
        wanted = Ceiling / peak;
        slope = Math.Max(slope, (gain - wanted) / Ahead);
    }

    void MoveGain()
    {
        if (gain > wanted)
        {
            gain = Math.Max(wanted, gain - slope);
            return;
        }
        slope = 0;
        if (hold > 0) hold--;
        else if (wanted < 1) gain = wanted = Math.Min(1, wanted * Recovery);
    }
}
