namespace Purlpaws.Engine;

/// <summary>
/// The sound clock and the sum of all that plays. A sound device pulls the mix from a thread of its own; without one
/// the clock follows the frames and everything else works alike.
/// </summary>
public static class Audio
{
    /// <summary>Samples a second, of the mix and of every clip.</summary>
    public const int Rate = 44100;

    /// <summary>The game plays everything at a tenth of its volume; this brings the sum back up.</summary>
    public const float MakeUpDecibels = 20;

    const int SamplesPerFrame = Rate / 60;

    /// <summary>What the mix gains or loses with each sample while it is hushed or comes back: 0.3 seconds.</summary>
    const float HushStep = 1 / (0.3f * Rate);

    /// <summary>The same at the end of the game, which nobody is to wait for: a hundredth of a second.</summary>
    const float EndStep = 1 / (0.01f * Rate);

    /// <summary>Milliseconds for a device to ask for that much; one that is gone never asks.</summary>
    const int LongestEnd = 100;

    static readonly Lock gate = new();
    static readonly List<Voice> voices = new();
    static readonly Limiter limiter = new();
    static readonly float makeUp = Mixer.Linear(MakeUpDecibels);
    static long mixed;
    static volatile bool isHushed, isEnding;
    static float share = 1;

    /// <summary>Seconds of sound so far, whatever the time scale. What is due from then on starts exactly on its
    /// sample.</summary>
    public static double Clock => Volatile.Read(ref mixed) / (double)Rate;

    /// <summary>A sound device plays the mix.</summary>
    public static bool HasDevice { get; private set; }

    /// <summary>Called by a device that will call <see cref="Mix"/>. From now on clips load their samples, also those
    /// that play already.</summary>
    public static void Connect()
    {
        HasDevice = true;
        lock (gate)
            foreach (var voice in voices) voice.Clip.Load();
    }

    public static void Disconnect() => HasDevice = false;

    /// <summary>Fades the whole mix out, and holds the clock until it may come back.</summary>
    public static void Hush(bool hushed) => isHushed = hushed;

    /// <summary>Fades the whole mix out for good, and returns when it is silent: cut in mid-wave, it ticks.</summary>
    public static void End()
    {
        isHushed = isEnding = true;
        SpinWait.SpinUntil(static () => Volatile.Read(ref share) <= 0, LongestEnd);
    }

    /// <summary>Fills a buffer with the next part of the mix, left and right in turn.
    /// For the device, from any thread.</summary>
    public static void Mix(Span<float> stereo)
    {
        stereo.Clear();
        lock (gate)
        {
            if (isHushed && share <= 0) return;
            Advance(stereo.Length / 2, stereo);
            for (int i = 0; i < stereo.Length; i++) stereo[i] *= makeUp;
            limiter.Apply(stereo);
            if (isHushed || share < 1) Fade(stereo);
        }
    }

    /// <summary>The time on the sound clock in samples.</summary>
    internal static long SampleAt(double time) => (long)Math.Round(time * Rate);

    internal static void Add(Voice voice)
    {
        voice.Clip.Hold();
        lock (gate) voices.Add(voice);
    }

    internal static void Step()
    {
        if (HasDevice) return;
        lock (gate) Advance(SamplesPerFrame, default);
    }

    internal static void Clear()
    {
        lock (gate)
        {
            HasDevice = isHushed = isEnding = false;
            share = 1;
            voices.Clear();
            limiter.Clear();
            Volatile.Write(ref mixed, 0);
        }
    }

    static void Fade(Span<float> stereo)
    {
        float step = isEnding ? -EndStep : isHushed ? -HushStep : HushStep;
        for (int i = 0; i + 1 < stereo.Length; i += 2)
        {
            share = Math.Clamp(share + step, 0, 1);
            stereo[i] *= share;
            stereo[i + 1] *= share;
        }
    }

    static void Advance(int samples, Span<float> stereo)
    {
        int living = 0;
        for (int i = 0; i < voices.Count; i++)
        {
            var voice = voices[i];
            voice.Advance(mixed, samples, stereo);
            if (voice.IsOver) voice.Clip.LetGo();
            else voices[living++] = voice;
        }
        voices.RemoveRange(living, voices.Count - living);
        Volatile.Write(ref mixed, mixed + samples);
    }
}
